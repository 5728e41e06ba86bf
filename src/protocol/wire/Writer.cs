using System.Runtime.CompilerServices;
using System.Text;

namespace protocol;

/// <summary>Writes tagged values into a span that has room for them: messages know their size before they are written.</summary>
public ref struct Writer(Span<byte> target)
{
    readonly Span<byte> target = target;

    /// <summary>How many bytes have been written.</summary>
    public int position { get; private set; }

    /// <summary>A negative number takes ten bytes, like the 64-bit number of the same value.</summary>
    public void write(uint tag, int value) => write(tag, (long)value);

    public void write(uint tag, long value)
    {
        varint(tag);
        varint((ulong)value);
    }

    public void write(uint tag, bool value)
    {
        varint(tag);
        target[position++] = value ? (byte)1 : (byte)0;
    }

    public void write(uint tag, string value)
    {
        varint(tag);
        varint((uint)Encoding.UTF8.GetByteCount(value));
        position += Encoding.UTF8.GetBytes(value, target[position..]);
    }

    public void write(uint tag, Message value)
    {
        varint(tag);
        varint((uint)value.SerializedSize);
        value.WriteTo(ref this);
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    internal void varint(ulong value)
    {
        while (value >= 0x80)
        {
            target[position++] = (byte)(value | 0x80);
            value >>= 7;
        }
        target[position++] = (byte)value;
    }
}
