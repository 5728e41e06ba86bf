using System.IO;

namespace protocol.generator;

/// <summary>One schema file: the types of one namespace, as far as they could be read.</summary>
internal sealed class Schema(string path)
{
    readonly string path = path;
    SchemaError? readingError;

    public string name { get; } = Path.GetFileNameWithoutExtension(path);
    public string package { get; set; } = Path.GetFileNameWithoutExtension(path);
    public List<MessageType> messages { get; } = [];
    public List<EnumType> enums { get; } = [];

    public IEnumerable<DeclaredType> declaredTypes =>
        enums.Select(type => type.declaration).Concat(messages.SelectMany(message => message.declarations));

    /// <summary>The class that stands for the file is named after it: `pb_rune.proto` gives `Rune`.</summary>
    public string fileClass => Names.pascal(name.StartsWith("pb_", StringComparison.Ordinal) ? name.Substring(3) : name);

    public static Schema read(string path, string text)
    {
        var schema = new Schema(path);
        try
        {
            new SchemaReader(text).readInto(schema);
        }
        catch (SchemaException exception)
        {
            schema.readingError = new(path, exception.line, exception.Message);
        }
        return schema;
    }

    /// <summary>Types can only be missed once every schema has been read to its end.</summary>
    public static IEnumerable<SchemaError> errors(IReadOnlyList<Schema> schemas, TypeIndex types)
    {
        var unread = schemas.Select(schema => schema.readingError).OfType<SchemaError>().ToList();
        return unread.Count > 0 ? unread : schemas.SelectMany(schema => schema.missingTypes(types)).Concat(strayOpcodes(schemas));
    }

    /// <summary>
    /// `RUNE_C_SELL` is the number of `pb_rune.C_SELL`; without the other neither can be sent. A feature that has no numbers at all
    /// is not played yet.
    /// </summary>
    static IEnumerable<SchemaError> strayOpcodes(IReadOnlyList<Schema> schemas)
    {
        var numbers = schemas.Where(schema => schema.package == "op").SelectMany(schema => schema.enums.SelectMany(type => type.values)
            .Where(value => value.name.Contains("_")).Select(value => (schema.path, value.line, value.name))).ToList();
        var sent = schemas.SelectMany(schema => schema.messages.Where(message => message.name.StartsWith("C_") || message.name.StartsWith("S_"))
            .Select(message => (schema.path, message.line, message.fullName, opcode: opcodeOf(message)))).ToList();
        var (known, needed) = (new HashSet<string>(numbers.Select(number => number.name)), new HashSet<string>(sent.Select(message => message.opcode)));
        var played = new HashSet<string>(known.Select(featureOf));
        return numbers.Where(number => !needed.Contains(number.name))
            .Select(number => new SchemaError(number.path, number.line, $"No schema declares the message of {number.name}."))
            .Concat(sent.Where(message => played.Contains(featureOf(message.opcode)) && !known.Contains(message.opcode))
                .Select(message => new SchemaError(message.path, message.line, $"{message.fullName} has no number: opcode.proto lacks {message.opcode}.")));
    }

    static string opcodeOf(MessageType message) => message.fullName.Substring(message.fullName.IndexOf('_') + 1).Replace('.', '_').ToUpperInvariant();
    static string featureOf(string opcode) => opcode.Substring(0, opcode.IndexOf('_'));

    IEnumerable<SchemaError> missingTypes(TypeIndex types) =>
        messages.SelectMany(message => message.allFields)
            .Where(field => field.isDeclared && types.find(field) is null)
            .Select(field => new SchemaError(path, field.line, $"No schema declares the type {field.type} of the field {field.name}."));
}
