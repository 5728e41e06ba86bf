namespace protocol.generator;

/// <summary>A field as its schema declares it; its type is the name given there.</summary>
internal sealed record Field(MessageType message, int line, bool repeated, string type, string name, int number, bool secret)
{
    /// <summary>The type is a message or an enumeration, no plain value.</summary>
    public bool isDeclared => type is not ("int32" or "int64" or "bool" or "string");
}
