using System.IO.Compression;

namespace engine;

/// <summary>Collects items and writes them as one bundle file. Equal items in equal order give equal bytes.</summary>
public sealed class BundleWriter
{
    readonly Dictionary<(string kind, string name), byte[]> items = [];

    /// <summary>False if the bundle already has an item of that kind and name.</summary>
    public bool add(string kind, string name, byte[] bytes) => items.TryAdd((kind, name), bytes);

    /// <summary>Writes the file if it does not hold exactly these items yet; true if it did write.</summary>
    public bool save(string path)
    {
        var entries = items.Select(item => new BundleEntry(item.Key.kind, item.Key.name, item.Value.Length, 0, BundleIndex.digest(item.Value))).ToArray();
        if (holds(path, entries)) return false;

        var packed = items.Values.AsParallel().AsOrdered().Select(pack).ToArray();
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        string unfinished = path + ".new";
        using (var file = File.Create(unfinished))
        {
            BundleIndex.write(file, [.. entries.Zip(packed, (entry, bytes) => entry with { packedSize = bytes.Length })]);
            foreach (var bytes in packed) file.Write(bytes);
        }
        File.Move(unfinished, path, overwrite: true);
        return true;
    }

    static bool holds(string path, BundleEntry[] entries)
    {
        if (!File.Exists(path)) return false;
        try
        {
            return BundleIndex.read(File.ReadAllBytes(path), out _).Select(e => e with { packedSize = 0 }).SequenceEqual(entries);
        }
        catch (InvalidDataException)
        {
            return false;
        }
    }

    /// <summary>
    /// Packs only what gets a tenth smaller at least; equal length means not packed. A window beyond the item would only cost time.
    /// </summary>
    static byte[] pack(byte[] bytes)
    {
        var packed = new byte[bytes.Length - bytes.Length / 10];
        return bytes.Length > 64 && BrotliEncoder.TryCompress(bytes, packed, out int written, quality: 9,
            window: Math.Clamp(BitOperations.Log2((uint)bytes.Length) + 1, 10, 22)) ? packed[..written] : bytes;
    }
}
