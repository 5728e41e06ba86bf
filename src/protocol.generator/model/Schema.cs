using System.IO;

namespace protocol.generator;

/// <summary>One schema file: the types of one namespace, or the error that kept them from being read.</summary>
internal sealed class Schema(string path)
{
    public string path { get; } = path;
    public string package { get; set; } = "";
    public List<MessageType> messages { get; } = [];
    public List<EnumType> enums { get; } = [];
    public SchemaError? error { get; private set; }

    public IEnumerable<DeclaredType> declaredTypes =>
        enums.Select(type => type.declaration).Concat(messages.SelectMany(message => message.declarations));

    public static Schema read(string path, string text)
    {
        var schema = new Schema(path);
        try
        {
            new SchemaReader(text).readInto(schema);
        }
        catch (SchemaException exception)
        {
            schema.error = new(path, exception.line, exception.Message);
        }
        return schema;
    }

    /// <summary>The class that stands for the file is named after it: `pb_rune.proto` gives `Rune`.</summary>
    public string fileClass
    {
        get
        {
            string name = Path.GetFileNameWithoutExtension(path);
            return Names.pascal(name.StartsWith("pb_", StringComparison.Ordinal) ? name.Substring(3) : name);
        }
    }
}
