using System.Globalization;
using System.Xml.Linq;

namespace engine;

/// <summary>
/// The colours of the theme. Everything that is painted names them, so that a colour is changed in one place.
/// </summary>
public sealed class Colors
{
    readonly Dictionary<string, Color> named = [];
    readonly Dictionary<string, Palette> palettes = [];

    /// <summary>Knows no name at all.</summary>
    public static readonly Colors none = new("", new("theme"), []);

    /// <summary>Takes the elements <c>color</c> and <c>palette</c> of the theme and leaves the others alone.</summary>
    internal Colors(string file, XElement theme, List<string> mistakes)
    {
        foreach (var e in theme.Elements())
            if (e.Name == "color" || e.Name == "palette") FileLine.of(file, e).attempt(mistakes, () => add(e));
    }

    void add(XElement e)
    {
        string read(string key) => e.Attribute(key)?.Value ?? throw new FormatException($"<{e.Name}> needs '{key}'");
        string name = read("name");
        if (e.Name == "color")
        {
            if (!named.TryAdd(name, get(read("value")))) throw new FormatException($"there is already a colour '{name}'");
            return;
        }
        var colors = gradient(read("colors"));
        var palette = new Palette(colors, e.Attribute("lit") != null ? Finish.lit : colors.Length == 1 ? Finish.flat : Finish.solid,
            e.Attribute("detail") is { } detail ? get(detail.Value) : null);
        if (!palettes.TryAdd(name, palette)) throw new FormatException($"there is already a palette '{name}'");
        named[name + "_light"] = palette.light;
        named[name + "_middle"] = palette.middle;
        named[name + "_dark"] = palette.dark;
        named[name + "_detail"] = palette.detail;
    }

    /// <summary>Reads "#RRGGBB", "gold", "fire_dark" or, 40 percent opaque, "gold/40".</summary>
    public Color get(string text)
    {
        var (name, alpha) = split(text);
        if (!named.TryGetValue(name, out var color) && !(name.StartsWith('#') && Color.tryParse(name, out color)))
            throw new FormatException($"there is no colour '{name}'{Guess.among(name, named.Keys)}");
        return alpha is { } part ? color.withAlpha(part) : color;
    }

    /// <summary>Colours one after the other. The name of a palette stands for all its colours, unless a colour has the same name.</summary>
    public Color[] gradient(string text)
    {
        var found = new List<Color>();
        foreach (string word in text.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            var (name, alpha) = split(word);
            if (named.ContainsKey(name) || !palettes.TryGetValue(name, out var palette)) found.Add(get(word));
            else found.AddRange(palette.colors.Select(c => alpha is { } part ? c.withAlpha(part) : c));
        }
        return found.Count > 0 ? [.. found] : throw new FormatException("a colour is missing");
    }

    static (string name, float? alpha) split(string text)
    {
        int cut = text.IndexOf('/');
        if (cut < 0) return (text, null);
        return float.TryParse(text.AsSpan(cut + 1), CultureInfo.InvariantCulture, out float percent) ? (text[..cut], percent / 100)
            : throw new FormatException($"'{text}' should end with a number of percent, as in 'gold/40'");
    }

    internal Palette palette(string name) =>
        palettes.TryGetValue(name, out var found) ? found : throw new FormatException($"there is no palette '{name}'{Guess.among(name, palettes.Keys)}");
}
