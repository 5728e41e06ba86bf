using System.Globalization;
using System.Xml.Linq;

namespace engine;

/// <summary>A picture as it stands in its file: a size and shapes from back to front.</summary>
sealed class Picture
{
    public readonly string name, atlas, file;
    public readonly XElement shapes;
    public readonly Vector2 size;
    public readonly Vector4 border;
    public readonly float detail;
    /// <summary>It keeps its shape, and what has no room is cut off.</summary>
    public readonly bool covers;

    public Picture(string file, XElement e)
    {
        this.file = file;
        shapes = e;
        atlas = Path.GetFileNameWithoutExtension(file);
        e.only(["name", "size", "border", "detail", "corner", "covers"]);
        name = e.Attribute("name")!.Value;
        float[] wide = e.numbers("size") ?? [64], edge = e.numbers("border") ?? [0];
        size = new(wide[0], wide[^1]);
        border = edge.Length == 4 ? new(edge[0], edge[1], edge[2], edge[3]) : new(edge[0]);
        detail = e.number("detail", 1);
        covers = e.Attribute("covers")?.Value == "yes";
    }
}

/// <summary>What was asked for beside the name: in "monster 3 fire" the third of several forms, in the colours of fire.</summary>
/// <param name="model">A certain creature instead.</param>
/// <param name="state">What it does, as in "tarnhide_dark idle2".</param>
readonly record struct Choice(int number, string palette, string? model = null, string state = Figures.atRest)
{
    public static Choice parse(ReadOnlySpan<string> words)
    {
        int number = 0;
        bool counted = words.Length > 1 && int.TryParse(words[1], NumberStyles.None, CultureInfo.InvariantCulture, out number);
        return new(number, words.Length > (counted ? 2 : 1) ? words[^1] : "neutral");
    }
}
