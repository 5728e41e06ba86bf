namespace protocol;

/// <summary>
/// What every message of the protocol can do without its class being known. Messages never change once they are built,
/// so they may be shared by threads.
/// </summary>
public abstract class Message
{
    /// <summary>-1 until the size is asked for. Two threads that ask at once store the same number.</summary>
    int memoizedSerializedSize = -1;

    public abstract Message DefaultInstanceForType { get; }

    /// <summary>No field of the protocol is required.</summary>
    public bool IsInitialized => true;

    /// <summary>
    /// The answer came with a result that this client does not know. Such a value is dropped, and the field then reads
    /// like a success, so whoever judges an answer asks here first.
    /// </summary>
    public virtual bool resultIsUnknown => false;

    public int SerializedSize
    {
        get
        {
            if (memoizedSerializedSize < 0)
                memoizedSerializedSize = CalcSerializedSize();
            return memoizedSerializedSize;
        }
    }

    public abstract MessageBuilder ToBuilder();

    public abstract MessageBuilder CreateBuilderForType();

    public abstract void WriteTo(ref Writer output);

    public void WriteTo(Stream output) => output.Write(ToByteArray());

    /// <summary>Writes the size before the message, so that several can follow each other.</summary>
    public void WriteDelimitedTo(Stream output)
    {
        Span<byte> prefix = stackalloc byte[Size.of(SerializedSize)];
        new Writer(prefix).varint((uint)SerializedSize);
        output.Write(prefix);
        WriteTo(output);
    }

    public byte[] ToByteArray()
    {
        var bytes = new byte[SerializedSize];
        var writer = new Writer(bytes);
        WriteTo(ref writer);
        if (writer.position != bytes.Length)
            throw new InvalidOperationException($"{GetType()} wrote {writer.position} bytes where it had announced {bytes.Length}.");
        return bytes;
    }

    public ReadOnlyMemory<byte> ToByteString() => ToByteArray();

    /// <summary>Appends the text form, in which secrets are named but never shown.</summary>
    public abstract void PrintTo(TextWriter writer);

    public override string ToString()
    {
        var writer = new StringWriter();
        PrintTo(writer);
        return writer.ToString();
    }

    /// <summary>The default instance of a message class of which nothing but the type is known.</summary>
    public static Message defaultInstance(Type messageClass) => ((Message)Activator.CreateInstance(messageClass)!).DefaultInstanceForType;

    /// <summary>The wire tag of the field with this name in the schema; 0 when the class has none.</summary>
    public uint fieldTag(string name)
    {
        int index = Array.BinarySearch(fieldNames, name, StringComparer.Ordinal);
        return index < 0 ? 0 : fieldTags[index];
    }

    /// <summary>In ordinal order, beside them their tags.</summary>
    private protected abstract string[] fieldNames { get; }
    private protected abstract uint[] fieldTags { get; }

    private protected abstract int CalcSerializedSize();

    internal abstract void readFields(ref Reader input);

    /// <summary>Merges a message of the same class.</summary>
    internal abstract void mergeSame(Message other);

    internal virtual void MakeReadOnly() { }

    /// <summary>A builder's message may have been measured before its last change.</summary>
    internal void forgetSize() => memoizedSerializedSize = -1;
}
