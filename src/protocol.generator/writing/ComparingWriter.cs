/*
 * Writes Equals and GetHashCode for a message from the same fields and the same has flags. The two
 * must be changed together: a field that counts for the hash but not for equality would give equal
 * messages different hashes.
 */
namespace protocol.generator;

/// <summary>Equality and the hash that goes with it. What an absent field happens to hold does not count.</summary>
internal static class ComparingWriter
{
    public static void write(Code code, MessageCode message)
    {
        code.block("public override bool Equals(object? obj)", () =>
        {
            code.line("if (ReferenceEquals(this, obj)) return true;");
            code.line($"if (obj is not {message.className} other) return false;");
            foreach (var field in message.fields)
                code.line($"if ({differs(field)}) return false;");
            code.line("return true;");
        });
        code.block("public override int GetHashCode()", () =>
        {
            code.line("int hash = GetType().GetHashCode();");
            foreach (var field in message.fields)
                code.line(field.repeated
                    ? $"hash ^= {field.list}.hash({field.value});"
                    : $"if ({field.has}) hash ^= {field.value}{(field.isReference ? "!" : "")}.GetHashCode();");
            code.line("return hash;");
        });
    }

    /// <summary>
    /// Gives the condition under which two messages differ in a field, for example hasLevel !=
    /// other.hasLevel || hasLevel &amp;&amp; level_ != other.level_. As &amp;&amp; binds tighter,
    /// values are compared only when both sides have one. Messages go through Equals, to be
    /// compared by content.
    /// </summary>
    static string differs(FieldCode field)
    {
        if (field.repeated)
            return $"!{field.list}.equal({field.value}, other.{field.value})";
        string values = field.isMessage ? $"!{field.value}!.Equals(other.{field.value})" : $"{field.value} != other.{field.value}";
        return $"{field.has} != other.{field.has} || {field.has} && {values}";
    }
}
