/*
 * Writes an enumeration in the schema's order, each number spelled out, so gaps and order don't
 * alter values.
 */
namespace protocol.generator;

internal static class EnumWriter
{
    public static void write(Code code, EnumType type) => code.block($"public enum {type.name}", () =>
    {
        foreach (var (name, value, _) in type.values)
            code.line($"{name} = {value},");
    });
}
