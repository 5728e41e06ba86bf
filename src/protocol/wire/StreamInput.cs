namespace protocol;

/// <summary>Brings the bytes of a stream into memory, never more of them than a message may have.</summary>
internal static class StreamInput
{
    const int largestMessage = 64 << 20;

    public static ReadOnlySpan<byte> readAll(Stream input)
    {
        // One byte more than allowed tells a stream that is too long from one that just fits.
        var bytes = read(input, largestMessage + 1);
        return bytes.Length <= largestMessage ? bytes : throw tooLarge();
    }

    public static ReadOnlySpan<byte> readDelimited(Stream input)
    {
        int length = readLength(input);
        var bytes = read(input, length);
        return bytes.Length == length ? bytes : throw cutShort();
    }

    static int readLength(Stream input)
    {
        Span<byte> prefix = stackalloc byte[10];
        int count = 0;
        do
        {
            if (count == prefix.Length)
                break;
            int next = input.ReadByte();
            if (next < 0)
                throw cutShort();
            prefix[count++] = (byte)next;
        }
        while (prefix[count - 1] >= 0x80);

        int length = new Reader(prefix[..count]).int32();
        if (length < 0)
            throw new MalformedMessageException("a length is negative");
        return length <= largestMessage ? length : throw tooLarge();
    }

    /// <summary>Grows with what really arrives: a length that someone claims reserves nothing.</summary>
    static ReadOnlySpan<byte> read(Stream input, int most)
    {
        var buffer = new byte[Math.Min(most, 4096)];
        int count = 0;
        while (count < most)
        {
            if (count == buffer.Length)
                Array.Resize(ref buffer, (int)Math.Min(most, buffer.Length * 2L));
            int read = input.Read(buffer, count, buffer.Length - count);
            if (read == 0)
                break;
            count += read;
        }
        return buffer.AsSpan(0, count);
    }

    static MalformedMessageException tooLarge() => new($"it is larger than {largestMessage >> 20} MiB");

    static MalformedMessageException cutShort() => new("the stream ends before it does");
}
