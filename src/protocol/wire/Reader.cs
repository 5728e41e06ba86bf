using System.Runtime.CompilerServices;
using System.Text;

namespace protocol;

/// <summary>
/// Reads the tags and values of one payload. It never looks past the bytes it was given, whatever lengths they claim,
/// and reserves nothing before those bytes are there.
/// </summary>
public ref struct Reader(ReadOnlySpan<byte> payload)
{
    const int deepestNesting = 64;

    readonly ReadOnlySpan<byte> data = payload;
    int position;
    /// <summary>Where the message that is being read ends.</summary>
    int end = payload.Length;
    int depth;
    bool stoppedAtGroupEnd;

    /// <summary>The next tag; false at the end of the current message.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public bool next(out uint tag)
    {
        if (position >= end)
        {
            tag = 0;
            return false;
        }
        tag = (uint)varint();
        if (tag == 0)
            throw new MalformedMessageException("a tag is zero");
        return true;
    }

    public int int32() => (int)varint();

    public long int64() => (long)varint();

    public bool boolean() => varint() != 0;

    public string text()
    {
        var bytes = take(length());
        return bytes.IsEmpty ? "" : Encoding.UTF8.GetString(bytes);
    }

    /// <summary>Reads an embedded message into a fresh one, on top of the value that the field already holds.</summary>
    public T message<T>(T fresh, T? current = null) where T : Message
    {
        if (current is not null)
            fresh.mergeSame(current);
        readEmbedded(fresh);
        return fresh;
    }

    void readEmbedded(Message message)
    {
        int outer = enter();
        if (++depth > deepestNesting)
            throw new MalformedMessageException($"messages are nested deeper than {deepestNesting} levels");
        message.readFields(ref this);
        expectEnd();
        message.MakeReadOnly();
        depth--;
        leave(outer);
    }

    /// <summary>Narrows the reader to the length-delimited bytes that follow. Give the result to <see cref="leave"/>.</summary>
    public int enter()
    {
        int outer = end;
        end = length() + position;
        return outer;
    }

    public void leave(int outer) => end = outer;

    public readonly bool atEnd => position >= end;

    /// <summary>Skips a field that the message does not declare; false when the tag ends a group, and with it the message.</summary>
    public bool skip(uint tag)
    {
        switch (tag & 7)
        {
            case 0: varint(); return true;
            case 1: take(8); return true;
            case 2: take(length()); return true;
            case 3: skipGroup(tag >> 3); return true;
            case 4: stoppedAtGroupEnd = true; return false;
            case 5: take(4); return true;
            default: throw new MalformedMessageException($"wire type {tag & 7} does not exist");
        }
    }

    void skipGroup(uint number)
    {
        if (++depth > deepestNesting)
            throw new MalformedMessageException($"groups are nested deeper than {deepestNesting} levels");
        while (true)
        {
            if (!next(out uint tag))
                throw new MalformedMessageException("a group has no end");
            if (skip(tag))
                continue;
            if (tag >> 3 != number)
                throw new MalformedMessageException("a group ends under another number");
            break;
        }
        stoppedAtGroupEnd = false;
        depth--;
    }

    /// <summary>Whoever knows where a message ends calls this after reading it.</summary>
    internal readonly void expectEnd()
    {
        if (stoppedAtGroupEnd)
            throw new MalformedMessageException("a group ends that never began");
    }

    int length()
    {
        int length = (int)varint();
        if (length < 0)
            throw new MalformedMessageException("a length is negative");
        if (length > end - position)
            throw cutShort();
        return length;
    }

    ReadOnlySpan<byte> take(int count)
    {
        if (count > end - position)
            throw cutShort();
        position += count;
        return data.Slice(position - count, count);
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    ulong varint()
    {
        // Most values of the game fit into one byte.
        if (position < end && data[position] < 0x80)
            return data[position++];
        return longVarint();
    }

    ulong longVarint()
    {
        ulong value = 0;
        for (int shift = 0; shift < 70; shift += 7)
        {
            if (position >= end)
                throw cutShort();
            byte part = data[position++];
            value |= (ulong)(part & 0x7F) << shift;
            if (part < 0x80)
                return value;
        }
        throw new MalformedMessageException("a number is longer than ten bytes");
    }

    static MalformedMessageException cutShort() => new("it ends in the middle of a field");
}
