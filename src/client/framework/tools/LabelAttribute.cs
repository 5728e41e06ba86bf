/// <summary>How a field of the configuration is called where people edit it.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class LabelAttribute(string name) : Attribute
{
    public string Name { get; } = name;
}
