/*
 * Emits readFields, a loop that switches on each tag until the message or an enclosing group ends.
 * A repeated field whose values are not references gets a second case, for its packed form. Enum
 * numbers are tested before they are stored, in single fields and in lists.
 */
namespace protocol.generator;

/// <summary>How a message takes up what arrives. Lists of numbers may come value by value or packed into one field.</summary>
internal static class ReadingWriter
{
    public static void write(Code code, MessageCode message) =>
        code.block("internal override void readFields(ref global::protocol.Reader input)", () =>
            code.block("while (input.next(out uint tag))", () =>
                code.block("switch (tag)", () =>
                {
                    foreach (var field in message.fields)
                    {
                        if (field.repeated)
                            writeList(code, field);
                        else
                            writeValue(code, field, field == message.outcome);
                    }
                    // The break leaves only the switch, so reading goes on; the return follows a
                    // group end, which expectEnd then judges.
                    code.line("default: if (input.skip(tag)) break; else return;");
                })));

    static void writeValue(Code code, FieldCode field, bool isOutcome)
    {
        if (field.isEnum)
            code.block($"case {field.tag}:", () =>
            {
                code.line($"int number = {field.read};");
                // An unknown number leaves the earlier value and its flag untouched.
                code.line($"if ({field.isMember("number")}) {{ {field.value} = ({field.type})number; {field.has} = true; }}");
                if (isOutcome)
                    code.line("else outcomeWasDropped = true;");
                code.line("break;");
            });
        else
        {
            // Passing the present value makes a field that arrives twice merge into a fresh
            // message, so the earlier one stays unchanged.
            string read = field.isMessage ? $"input.message(new {field.type}(), {field.value})" : field.read;
            code.line($"case {field.tag}: {field.value} = {read}; {field.has} = true; break;");
        }
    }

    static void writeList(Code code, FieldCode field)
    {
        // Evaluated before the value is read, so a shared list is copied first.
        string list = $"{field.list}.writable(ref {field.value})";
        string add = field.isEnum
            ? $"{{ int number = {field.read}; if ({field.isMember("number")}) list.Add(({field.type})number); }}"
            : $"list.Add({field.read});";
        code.line($"case {field.tag}: {{ var list = {list}; {add} break; }}");
        // With varints, the bytes 03 01 96 01 narrow the reader to three bytes and add 1 and 150;
        // leave then restores the outer end.
        if (!field.isReference)
            code.line($"case {field.packedTag}: {{ var list = {list}; var outer = input.enter(); while (!input.atEnd) {add} input.leave(outer); break; }}");
    }
}
