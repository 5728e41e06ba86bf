/*
 * Emits two parallel arrays for Message.fieldTag, which finds a name by binary search and takes
 * the tag at the same index.
 */
namespace protocol.generator;

/// <summary>The names of the fields in ordinal order, and beside them their tags.</summary>
internal static class NameTableWriter
{
    public static void write(Code code, MessageCode message)
    {
        // Must match the ordinal comparer of that search, where `Zone` stands before `area`; both
        // arrays come from this one sorted list.
        var fields = message.fields.OrderBy(field => field.name, StringComparer.Ordinal).ToList();
        string table = $"_{Names.lowerFirst(message.name.Replace("_", ""))}Field";
        code.line($"static readonly string[] {table}Names = [{string.Join(", ", fields.Select(field => $"\"{field.name}\""))}];");
        code.line($"static readonly uint[] {table}Tags = [{string.Join(", ", fields.Select(field => field.tag))}];");
        code.line($"private protected override string[] fieldNames => {table}Names;");
        code.line($"private protected override uint[] fieldTags => {table}Tags;");
    }
}
