namespace protocol.generator;

/// <summary>A message as its schema declares it. Fields are in the order of their numbers.</summary>
internal sealed class MessageType(string name, string fullName, string className, int line)
{
    public string name { get; } = name;
    public int line { get; } = line;

    /// <summary>`pb_common.Monster.TalentLevelEntry`</summary>
    public string fullName { get; } = fullName;

    /// <summary>`pb_common.Monster.Types.TalentLevelEntry`</summary>
    public string className { get; } = className;

    public List<Field> fields { get; } = [];
    public List<MessageType> messages { get; } = [];
    public List<EnumType> enums { get; } = [];

    /// <summary>Those of nested messages too.</summary>
    public IEnumerable<Field> allFields => fields.Concat(messages.SelectMany(message => message.allFields));

    public IEnumerable<DeclaredType> declarations =>
        enums.Select(type => type.declaration)
            .Concat(messages.SelectMany(message => message.declarations))
            .Append(new DeclaredType(fullName, className, members: null));
}
