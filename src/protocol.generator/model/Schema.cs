using System.IO;

namespace protocol.generator;

/// <summary>One schema file: the types of one namespace, as far as they could be read.</summary>
internal sealed class Schema(string path)
{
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
        return unread.Count > 0 ? unread : schemas.SelectMany(schema => schema.missingTypes(types));
    }

    IEnumerable<SchemaError> missingTypes(TypeIndex types) =>
        messages.SelectMany(message => message.allFields)
            .Where(field => field.isDeclared && types.find(field) is null)
            .Select(field => new SchemaError(path, field.line, $"No schema declares the type {field.type} of the field {field.name}."));
}
