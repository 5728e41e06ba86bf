namespace protocol.generator;

/// <summary>A message as the generated code sees it.</summary>
internal sealed class MessageCode(MessageType message, TypeIndex types)
{
    public string name => message.name;
    public string className { get; } = $"global::{message.className}";

    public IReadOnlyList<FieldCode> fields { get; } = message.fields.ConvertAll(field => new FieldCode(field, types));
    public IReadOnlyList<MessageCode> messages { get; } = message.messages.ConvertAll(nested => new MessageCode(nested, types));
    public IReadOnlyList<EnumType> enums => message.enums;

    /// <summary>
    /// What a server message reports stands in its first field, under names like `result` and `error`. Only there does it
    /// matter that a value was unknown.
    /// </summary>
    public FieldCode? outcome => name.StartsWith("S_", StringComparison.Ordinal) ? fields.FirstOrDefault(one => one.isOutcome) : null;
}
