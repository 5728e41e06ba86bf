/*
 * Emits PrintTo, which prints a single field only when its flag is set and a repeated one once per
 * value.
 */
namespace protocol.generator;

/// <summary>The text form: one entry for each value, but only the name of a secret.</summary>
internal static class PrintingWriter
{
    public static void write(Code code, MessageCode message) =>
        code.block("public override void PrintTo(global::System.IO.TextWriter writer)", () =>
        {
            foreach (var field in message.fields)
            {
                // For a secret the value is not even passed on; a repeated secret still prints its
                // name once per value.
                string print(string value) => field.secret
                    ? $"global::protocol.TextForm.printSecret(writer, \"{field.name}\");"
                    : $"global::protocol.TextForm.print(writer, \"{field.name}\", {value});";
                code.line(field.repeated
                    ? $"foreach (var value in {field.property}List) {print("value")}"
                    : $"if ({field.has}) {print(field.value + (field.isReference ? "!" : ""))}");
            }
        });
}
