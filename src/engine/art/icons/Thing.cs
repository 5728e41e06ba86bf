using System.Globalization;
using System.Text.RegularExpressions;

namespace engine;

/// <summary>
/// A shape with its colours and its place, written <c>Shape.palette*scale@x,y^degrees</c>. Only the shape is
/// required, the rest may come in any order; <c>~</c> mirrors it, <c>%</c> darkens its holes (the eyes of a skull).
/// Places are counted from the middle of a box 64 units high.
/// </summary>
sealed partial record Thing(string shape, string? palette, float scale, float x, float y, float degrees, bool mirrored, bool darkHoles)
{
    [GeneratedRegex(@"^(?<shape>\w+)(\.(?<palette>\w+))?(\*(?<scale>[\d.]+)|@(?<x>[-\d.]+),(?<y>[-\d.]+)|\^(?<degrees>[-\d.]+)|(?<mirrored>~)|(?<dark>%))*$")]
    private static partial Regex form();

    public static Thing parse(string text)
    {
        var match = form().Match(text);
        if (!match.Success) throw new FormatException($"'{text}' should look like Shape.palette*scale@x,y^degrees");
        string? word(string group) => match.Groups[group] is { Success: true } found ? found.Value : null;
        float number(string group, float otherwise) => word(group) is { } digits ? float.Parse(digits, CultureInfo.InvariantCulture) : otherwise;
        // "{Leaf*1.2|Paw}*1.1" gives two scales in a row.
        float scale = match.Groups["scale"].Captures.Aggregate(1f, (product, digits) => product * float.Parse(digits.Value, CultureInfo.InvariantCulture));
        return new(word("shape")!, word("palette"), scale, number("x", 0), number("y", 0), number("degrees", 0),
            word("mirrored") != null, word("dark") != null);
    }
}
