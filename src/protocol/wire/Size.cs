using System.Numerics;
using System.Text;

namespace protocol;

/// <summary>How many bytes a value takes behind its tag.</summary>
public static class Size
{
    public static int of(int value) => of((long)value);

    /// <summary>Seven bits go into each byte; a multiplication and a shift stand in for the division by seven.</summary>
    public static int of(long value) => (BitOperations.Log2((ulong)value | 1) * 9 + 73) >> 6;

    public static int of(bool value) => 1;

    public static int of(string value) => withLength(Encoding.UTF8.GetByteCount(value));

    public static int of(Message value) => withLength(value.SerializedSize);

    static int withLength(int size) => of(size) + size;
}
