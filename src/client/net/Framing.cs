using System.Buffers.Binary;

/// <summary>How a message travels: the length of its payload and its opcode, each 16 bits with the high byte first, and the payload.</summary>
public static class Framing
{
    public const int header = 4, longest = ushort.MaxValue;

    public static byte[] write(int opcode, ReadOnlySpan<byte> payload)
    {
        if (payload.Length > longest) throw new ArgumentException($"Message {opcode} has {payload.Length} bytes, but a frame holds {longest}.");
        byte[] frame = new byte[header + payload.Length];
        BinaryPrimitives.WriteUInt16BigEndian(frame, (ushort)payload.Length);
        BinaryPrimitives.WriteUInt16BigEndian(frame.AsSpan(2), (ushort)opcode);
        payload.CopyTo(frame.AsSpan(header));
        return frame;
    }

    public static (int length, int opcode) readHeader(ReadOnlySpan<byte> frame) =>
        (BinaryPrimitives.ReadUInt16BigEndian(frame), BinaryPrimitives.ReadUInt16BigEndian(frame[2..]));
}
