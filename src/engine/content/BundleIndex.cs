/*
 * Writes and checks the front of a bundle, from which the places of the packed items follow.
 * BundleWriter calls write and then appends the items in the same order; Bundle calls read and
 * adds up the packed sizes from start to find each item. read tests mark, length and digest before
 * it parses an entry, and reports each misfit as InvalidDataException, which its callers catch.
 */
using System.Buffers.Binary;
using System.Security.Cryptography;

namespace engine;

/// <summary>
/// The front of a bundle file: a mark, the length and digest of the index, the index. The packed items follow in the order of the index.
/// </summary>
static class BundleIndex
{
    /// <summary>No item may be larger, so that a forged index cannot ask for all memory.</summary>
    public const int largestItem = 256 << 20;

    /// <summary>
    /// The mark fills bytes 0 to 7, the length 8 to 11, the digest 12 to 27; the index starts at
    /// 28.
    /// </summary>
    const int headSize = 8 + 4 + 16;
    static ReadOnlySpan<byte> mark => "glimfld1"u8;

    /// <summary>
    /// Keeps the first 16 of the 32 bytes of a SHA-256 hash.
    /// </summary>
    public static UInt128 digest(ReadOnlySpan<byte> bytes)
    {
        Span<byte> hash = stackalloc byte[SHA256.HashSizeInBytes];
        SHA256.HashData(bytes, hash);
        return BinaryPrimitives.ReadUInt128LittleEndian(hash);
    }

    public static void write(Stream to, IReadOnlyCollection<BundleEntry> entries)
    {
        var index = new MemoryStream();
        using var writer = new BinaryWriter(index);
        writer.Write(entries.Count);
        Span<byte> number = stackalloc byte[16];
        // Order and types of these fields must match readEntries.
        foreach (var entry in entries)
        {
            writer.Write(entry.kind);
            writer.Write(entry.name);
            writer.Write(entry.size);
            writer.Write(entry.packedSize);
            BinaryPrimitives.WriteUInt128LittleEndian(number, entry.digest);
            writer.Write(number);
        }

        // GetBuffer gives the whole array with its spare room, so it is cut to the length written.
        var bytes = index.GetBuffer().AsSpan(0, (int)index.Length);
        Span<byte> head = stackalloc byte[headSize];
        mark.CopyTo(head);
        BinaryPrimitives.WriteInt32LittleEndian(head[8..], bytes.Length);
        BinaryPrimitives.WriteUInt128LittleEndian(head[12..], digest(bytes));
        to.Write(head);
        to.Write(bytes);
    }

    /// <summary>Reads the index and gives the place of the first item. Throws InvalidDataException if anything does not fit.</summary>
    public static List<BundleEntry> read(byte[] file, out int start)
    {
        if (file.Length < headSize || !file.AsSpan(0, 8).SequenceEqual(mark)) throw new InvalidDataException("it is not a bundle");
        int length = BinaryPrimitives.ReadInt32LittleEndian(file.AsSpan(8));
        // The test above ensures that the subtraction is not negative.
        if (length < 0 || length > file.Length - headSize) throw new InvalidDataException("it is cut off");
        if (digest(file.AsSpan(headSize, length)) != BinaryPrimitives.ReadUInt128LittleEndian(file.AsSpan(12)))
            throw new InvalidDataException("its index is damaged");

        start = headSize + length;
        var entries = readEntries(new BinaryReader(new MemoryStream(file, headSize, length)));
        // The sum is a long because many sizes could overflow an int. It must match exactly: an
        // index of 100 bytes and items of 40 and 60 need a file of 228, so surplus bytes are
        // refused too.
        if (start + entries.Sum(e => (long)e.packedSize) != file.Length) throw new InvalidDataException("it is cut off");
        return entries;
    }

    static List<BundleEntry> readEntries(BinaryReader reader)
    {
        try
        {
            var entries = new List<BundleEntry>();
            for (int left = reader.ReadInt32(); left > 0; left--)
            {
                // Arguments are evaluated from left to right, which keeps the reads in file order.
                // A digest cut short makes ReadUInt128LittleEndian throw an ArgumentException,
                // caught below.
                var entry = new BundleEntry(reader.ReadString(), reader.ReadString(), reader.ReadInt32(), reader.ReadInt32(),
                    BinaryPrimitives.ReadUInt128LittleEndian(reader.ReadBytes(16)));
                // Packed may equal size, which marks an item stored unpacked, but never exceed it.
                if (entry.size is < 0 or > largestItem || entry.packedSize < 0 || entry.packedSize > entry.size)
                    throw new InvalidDataException($"'{entry.name}' has an impossible size");
                entries.Add(entry);
            }
            return entries;
        }
        catch (Exception e) when (e is EndOfStreamException or FormatException or ArgumentException)
        {
            throw new InvalidDataException("its index makes no sense", e);
        }
    }
}
