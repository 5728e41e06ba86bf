using System.Globalization;
using System.Text;

namespace protocol;

/// <summary>The lines in which messages appear in the protocol log: one per value, nested ones not indented.</summary>
public static class TextForm
{
    // Bytes that are written as a backslash and a letter, and those letters.
    const string escaped = "\a\b\t\n\v\f\r\"'\\";
    const string letters = "abtnvfr\"'\\";

    public static void print(TextWriter writer, string name, long value) =>
        line(writer, name, value.ToString(CultureInfo.InvariantCulture));

    public static void print(TextWriter writer, string name, bool value) => line(writer, name, value ? "true" : "false");

    public static void print<E>(TextWriter writer, string name, E value) where E : struct, Enum =>
        line(writer, name, value.ToString());

    public static void print(TextWriter writer, string name, string value)
    {
        var quoted = new StringBuilder("\"");
        foreach (byte part in Encoding.UTF8.GetBytes(value))
        {
            int letter = escaped.IndexOf((char)part);
            if (letter >= 0)
                quoted.Append('\\').Append(letters[letter]);
            else if (part is >= 0x20 and <= 0x7F)
                quoted.Append((char)part);
            else
                quoted.Append('\\').Append((char)('0' + (part >> 6))).Append((char)('0' + (part >> 3 & 7))).Append((char)('0' + (part & 7)));
        }
        line(writer, name, quoted.Append('"').ToString());
    }

    public static void print(TextWriter writer, string name, Message value)
    {
        writer.Write($"{name} {{\n");
        value.PrintTo(writer);
        writer.Write("}\n");
    }

    /// <summary>A password, a token: that it was there is all that the log may say.</summary>
    public static void printSecret(TextWriter writer, string name) => writer.Write($"{name}\n");

    static void line(TextWriter writer, string name, string value) => writer.Write($"{name}: {value}\n");
}
