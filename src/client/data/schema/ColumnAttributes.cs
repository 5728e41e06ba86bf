namespace client.data;

/// <summary>A text that players read: its cell holds the number of the text in the language's string table.</summary>
/// <remarks>On a type it holds for all its fields.</remarks>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Class)]
public sealed class LocalizedAttribute : Attribute;

/// <summary>Filled after loading, so never a column.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class DerivedAttribute : Attribute;

/// <summary>Holds the key of a row in another table; 0 and less stand for none.</summary>
/// <remarks>
/// With <c>when</c> this holds only where the field of that name has one of the values. Of several tables that a field may
/// refer to, one must have the row.
/// </remarks>
[AttributeUsage(AttributeTargets.Field, AllowMultiple = true)]
public sealed class RefersAttribute(string file, string? when = null, params object[] values) : Attribute
{
    public string file { get; } = file;
    public string? when { get; } = when;
    public IReadOnlyList<int> values { get; } = [.. values.Select(Convert.ToInt32)];

    /// <summary>Whether every row must name one, so that 0 is an error too.</summary>
    public bool needed { get; init; }
}
