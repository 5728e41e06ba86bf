using System.Text.RegularExpressions;
using System.Xml.Linq;

namespace engine;

/// <summary>Reads the attributes of one element and remembers which ones were asked for: the others are mistakes.</summary>
sealed partial class Attributes(TemplateReader reader, XElement element, FileLine line, Scope scope)
{
    readonly HashSet<string> taken = ["id", "class", "repeat", "if"];

    public readonly FileLine line = line;

    /// <summary>Names that it could have as well, for guesses.</summary>
    public IEnumerable<string> others { get; set; } = [];
    public bool hasChildren => element.HasElements;

    [GeneratedRegex(@"\{(\w+)(?:\|([^}]*))?\}")]
    public static partial Regex holes();

    /// <summary>The value with {name} and {name|otherwise} filled in; "@key" is a text in the player's language. Nothing if it is empty.</summary>
    public string? text(string name)
    {
        taken.Add(name);
        if (element.Attribute(name)?.Value is not { } raw) return null;
        string value = raw.Contains('{') ? holes()
            .Replace(raw, hole => scope.values.TryGetValue(hole.Groups[1].Value, out var given) ? given : hole.Groups[2].Value) : raw;
        return value == "" ? null : value[0] == '@' ? reader.translate(value[1..], line) : value;
    }

    /// <summary>Reads a value with a method that throws what is wrong with it.</summary>
    public T read<T>(string name, Func<string, T> parse, T otherwise)
    {
        if (text(name) is not { } value) return otherwise;
        try
        {
            return parse(value);
        }
        catch (FormatException wrong)
        {
            mistake($"{name}=\"{value}\": {wrong.Message}");
            return otherwise;
        }
    }

    public float length(string name, float otherwise = 0) => read(name, Theme.current.length, otherwise);
    public float[] lengths(string name) => read(name, Theme.current.lengths, []);
    public Color color(string name) => read(name, Theme.current.colors.get, Color.white);
    public Sprite? art(string name) => read<Sprite?>(name, Art.demand, null);

    public bool flag(string name, bool otherwise = false) => read(name, static value => value switch
    {
        "yes" => true,
        "no" => false,
        _ => throw new FormatException("it should be yes or no"),
    }, otherwise);

    /// <summary>One of a few things that have names.</summary>
    public T? named<T>(string name, Dictionary<string, T> all, string? usual = null) where T : class
    {
        if ((text(name) ?? usual) is not { } wanted) return null;
        if (all.TryGetValue(wanted, out var found)) return found;
        mistake($"there is no {name} '{wanted}'{Guess.among(wanted, all.Keys)}");
        return null;
    }

    public Align align(string name = "align") => read(name, static value =>
    {
        var align = default(Align);
        foreach (string word in value.Split(' '))
            if (!Align.tryWord(word, ref align)) throw new FormatException($"'{word}' is none of left, center, right, top, middle, bottom");
        return align;
    }, default);

    /// <summary>"top right 20 16", "fill 24", "bottom fill 0".</summary>
    public Spot? spot(string name) => read<Spot?>(name, static value =>
    {
        var (align, fills, numbers) = (default(Align), false, new List<float>());
        foreach (string word in value.Split(' ', StringSplitOptions.RemoveEmptyEntries))
            if (word == "fill") fills = true;
            else if (!Align.tryWord(word, ref align)) numbers.Add(Theme.current.length(word));
        // A single distance beside a filled direction holds for both; elsewhere the second one is 0.
        if (numbers.Count == 1 && !fills) numbers.Add(0);
        return new(align, fills, Edges.of([.. numbers]));
    }, null);

    /// <summary>What nobody has asked for yet.</summary>
    public IEnumerable<string> left => element.Attributes().Select(a => a.Name.LocalName).Where(name => !taken.Contains(name)).ToArray();

    public void reportLeft()
    {
        foreach (string name in left) mistake($"<{element.Name}> has no attribute '{name}'{Guess.among(name, taken.Concat(others))}");
    }

    public void mistake(string message) => reader.mistake(line, message);
}
