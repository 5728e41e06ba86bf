using System.Globalization;
using System.Xml.Linq;

namespace engine;

/// <summary>Reads the theme. A definition may build on earlier ones.</summary>
sealed class ThemeFile
{
    public static readonly Look plain = new("plain", []);
    public static readonly ThemeFile empty = new();

    static readonly Dictionary<string, FontFace> faces = new() { ["bold"] = FontFace.bold, ["plain"] = FontFace.plain, ["title"] = FontFace.title };

    public readonly Dictionary<string, Look> looks = new() { ["plain"] = plain };
    public readonly Dictionary<string, TextStyle> texts = [];
    public readonly List<string> mistakes = [];
    public readonly Colors colors = Art.colors;
    readonly Dictionary<string, float> spaces = [];
    /// <summary>The attributes and sheets of each look, for those that are like it.</summary>
    readonly Dictionary<string, (Dictionary<string, string> settings, List<XElement> sheets)> sources = [];

    ThemeFile() { }

    public ThemeFile(string file, string text)
    {
        new FileLine(file, 1).attempt(mistakes, () =>
        {
            foreach (var e in FileLine.parse(file, text).Elements()) FileLine.of(file, e).attempt(mistakes, () => read(e));
        });
        foreach (var (name, look) in looks)
            if (sources.TryGetValue(name, out var source) && source.settings.TryGetValue("on", out string? on))
                if (looks.TryGetValue(on, out var selected)) look.on = selected;
                else mistakes.Add($"{file}: look '{name}' wears '{on}' while it is on, but there is no such look{Guess.among(on, looks.Keys)}");
    }

    void read(XElement e)
    {
        string name = e.Attribute("name")?.Value ?? throw new FormatException($"<{e.Name}> needs 'name'");
        switch (e.Name.LocalName)
        {
            case "color" or "palette": break;
            case "space": spaces[name] = e.number("value", 0); break;
            case "text": texts[name] = readText(e); break;
            case "look": looks[name] = readLook(name, e); break;
            default: throw new FormatException($"a theme has no <{e.Name}>{Guess.among(e.Name.LocalName, ["color", "palette", "space", "text", "look"])}");
        }
    }

    static T known<T>(Dictionary<string, T> all, string what, string name) =>
        all.TryGetValue(name, out var found) ? found : throw new FormatException($"there is no {what} '{name}'{Guess.among(name, all.Keys)}");

    static string[] words(string text) => text.Split(' ', StringSplitOptions.RemoveEmptyEntries);

    /// <summary>A number, or a step such as "m".</summary>
    public float length(string word) => spaces.TryGetValue(word, out float step) ? step
        : float.TryParse(word, CultureInfo.InvariantCulture, out float number) ? number
        : throw new FormatException($"'{word}' is no length; it should be a number or one of {string.Join(", ", spaces.Keys)}");

    public float[] lengths(string text) => [.. words(text).Select(length)];

    TextStyle readText(XElement e)
    {
        string? word(string key) => e.Attribute(key)?.Value;
        var style = word("like") is { } like ? known(texts, "text style", like) : new();
        style = style with { size = e.number("size", style.size) };
        if (word("face") is { } face) style = style with { face = known(faces, "face", face) };
        if (word("fill") is { } fill && colors.gradient(fill) is var run) style = style with { top = run[0], foot = run[^1] };
        // A width and a colour, as in "2 night".
        if (word("outline") is { } edge) style = style with { outline = length(words(edge)[0]), outlineColor = colors.get(words(edge)[^1]) };
        // Right, down and a colour.
        if (word("shadow") is { } shadow && words(shadow) is [var right, var down, var color])
            style = style with { shadow = new(length(right), -length(down)), shadowColor = colors.get(color) };
        return style;
    }

    Look readLook(string name, XElement e)
    {
        var like = e.Attribute("like") is { } other ? known(sources, "look", other.Value) : ([], []);
        var settings = new Dictionary<string, string>(like.settings);
        foreach (var attribute in e.Attributes()) settings[attribute.Name.LocalName] = attribute.Value;
        List<XElement> sheets = e.HasElements ? [.. e.Elements()] : like.sheets;
        sources[name] = (settings, sheets);
        string read(string key, string otherwise) => settings.GetValueOrDefault(key, otherwise);
        return new(name, [.. sheets.Select(sheet => new Sheet(fill(sheet, settings), colors))])
        {
            pad = Edges.of(lengths(read("pad", ""))), gap = length(read("gap", "0")), height = length(read("height", "0")), minWidth = length(read("minWidth", "0")),
            outside = length(read("outside", "12")), whole = read("whole", "no") == "yes", text = known(texts, "text style", read("text", "body")),
        };
    }

    /// <summary>In a sheet, "$hi" stands for the attribute "hi" of the look.</summary>
    static XElement fill(XElement sheet, Dictionary<string, string> settings) => new(sheet.Name, sheet.Attributes().Select(a => new XAttribute(a.Name,
        string.Join(' ', words(a.Value).Select(word => word.StartsWith('$') ? known(settings, "setting", word[1..]) : word)))));
}
