/*
 * Collects an enumeration's values while SchemaReader reads them, and sums them up as a
 * DeclaredType for the fields that refer to it. The declaration is worked out anew at each access,
 * so it is complete only after the last value was added.
 */
namespace protocol.generator;

/// <summary>An enumeration as its schema declares it.</summary>
internal sealed class EnumType(string name, string fullName, string className)
{
    public string name { get; } = name;
    public string fullName { get; } = fullName;
    public string className { get; } = className;
    public List<(string name, int value, int line)> values { get; } = [];

    public DeclaredType declaration => new(fullName, className, memberPattern());

    /// <summary>The pattern that matches the values of the enumeration: `&gt;= 0 and &lt;= 5 or 7`.</summary>
    string memberPattern()
    {
        var ranges = new List<(int first, int last)>();
        foreach (int value in values.Select(member => member.value).OrderBy(value => value))
        {
            // A value one above the last range widens it, any other opens a new range: 5, 0, 2, 1
            // are sorted first and give >= 0 and <= 2 or 5.
            if (ranges.Count > 0 && ranges[ranges.Count - 1].last == value - 1)
                ranges[ranges.Count - 1] = (ranges[ranges.Count - 1].first, value);
            else
                ranges.Add((value, value));
        }
        return string.Join(" or ", ranges.Select(range => range.first == range.last ? $"{range.first}" : $">= {range.first} and <= {range.last}"));
    }
}
