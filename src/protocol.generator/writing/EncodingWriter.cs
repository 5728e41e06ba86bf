/*
 * Writes the two methods that measure and encode a message. Both run through each with the same
 * fields and conditions, because the size has to agree with the bytes written; a change to one
 * needs its match in the other.
 */
namespace protocol.generator;

/// <summary>How a message is measured and written: present fields in the order of their numbers, lists value by value.</summary>
internal static class EncodingWriter
{
    public static void write(Code code, MessageCode message)
    {
        code.block("private protected override int CalcSerializedSize()", () =>
        {
            code.line("int size = 0;");
            // The tag's size is known here and becomes a constant: field 15 adds 1, field 16 adds
            // 2.
            foreach (var field in message.fields)
                each(code, field, value => $"size += {field.tagSize} + global::protocol.Size.of({field.wire(value)});");
            code.line("return size;");
        });
        code.block("public override void WriteTo(ref global::protocol.Writer output)", () =>
        {
            foreach (var field in message.fields)
                each(code, field, value => $"output.write({field.tag}, {field.wire(value)});");
        });
    }

    /// <summary>
    /// Puts the statement behind a presence check: a list that is null writes nothing, a single
    /// value needs its has flag. The statement gets the name of the value to handle.
    /// </summary>
    static void each(Code code, FieldCode field, Func<string, string> statement)
    {
        if (field.repeated)
            code.line($"if ({field.value} != null) foreach (var value in {field.value}.span) {statement("value")}");
        else
            code.line($"if ({field.has}) {statement(field.value + (field.isReference ? "!" : ""))}");
    }
}
