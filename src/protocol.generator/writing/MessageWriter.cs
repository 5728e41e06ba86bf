/*
 * Emits one sealed class per message by running the aspect writers in turn inside the same class
 * body. Their output is linked by member names: what ReadingWriter or MergingWriter assigns is
 * declared by StorageWriter, so a renamed member has to change in all of them. Nested messages
 * pass through write again, whatever their depth.
 */
namespace protocol.generator;

/// <summary>Writes the class of a message, one aspect after the other.</summary>
internal static class MessageWriter
{
    public static void write(Code code, MessageCode message)
    {
        string self = message.className;
        code.block($"public sealed class {message.name} : global::protocol.GeneratedMessage<{self}, {self}.Builder>", () =>
        {
            StorageWriter.write(code, message);
            NameTableWriter.write(code, message);
            EncodingWriter.write(code, message);
            ReadingWriter.write(code, message);
            MergingWriter.write(code, message);
            ComparingWriter.write(code, message);
            PrintingWriter.write(code, message);
            BuilderWriter.write(code, message);
            writeNestedTypes(code, message);
        });
    }

    static void writeNestedTypes(Code code, MessageCode message)
    {
        // Without this test, a message that nests nothing would get an empty Types class.
        if (message.enums.Count + message.messages.Count > 0)
            code.block("public static class Types", () =>
            {
                foreach (var type in message.enums)
                    EnumWriter.write(code, type);
                foreach (var nested in message.messages)
                    write(code, nested);
            });
    }
}
