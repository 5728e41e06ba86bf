/*
 * Emits the fields of the class and their public getters. A single value stands beside a flag that
 * tells whether it was set, while a list is null until something is put into it. The code of the
 * other writers works directly on these members.
 */
namespace protocol.generator;

/// <summary>What a message holds, and how it is read.</summary>
internal static class StorageWriter
{
    public static void write(Code code, MessageCode message)
    {
        foreach (var field in message.fields)
        {
            code.line($"public const int {field.property}FieldNumber = {field.number};");
            if (field.repeated)
                writeList(code, field);
            else
                writeValue(code, field);
        }
        if (message.outcome is { } outcome)
        {
            code.line("bool outcomeWasDropped;");
            // Any known value wins: if an unknown number and a known one both arrive, in either
            // order, the flag is set and this is false.
            code.line($"public override bool resultIsUnknown => outcomeWasDropped && !{outcome.has};");
        }
    }

    static void writeValue(Code code, FieldCode field)
    {
        // Lets an unset message or text read as an empty one instead of null; numbers and enums
        // need nothing, as their storage starts at zero.
        string absent = field.isMessage ? $" ?? {field.type}.DefaultInstance" : field.isText ? " ?? \"\"" : "";
        code.line($"bool {field.has};");
        code.line($"{field.type}{(field.isReference ? "?" : "")} {field.value};");
        code.line($"public bool Has{field.property} => {field.has};");
        code.line($"public {field.type} {field.property} => {field.value}{absent};");
    }

    static void writeList(Code code, FieldCode field)
    {
        code.line($"{field.list}? {field.value};");
        // The shared Empty is frozen, so a caller can't add values through this getter.
        code.line($"public {field.list} {field.property}List => {field.value} ?? {field.list}.Empty;");
        code.line($"public int {field.property}Count => {field.property}List.Count;");
        code.line($"public {field.type} Get{field.property}(int index) => {field.property}List[index];");
    }
}
