namespace client.data;

/// <summary>Marks a field of the registry as a table: its file, and the columns that are its keys.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class TableAttribute(string file, params string[] keys) : Attribute
{
    public string file { get; } = file;
    public string[] keys { get; } = keys;
}
