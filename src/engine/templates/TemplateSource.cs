using System.Xml.Linq;

namespace engine;

/// <summary>Template files and texts, wherever they come from. Files are read once, when they are first needed.</summary>
sealed class TemplateSource(IReadOnlyDictionary<string, string> files)
{
    public sealed record Source(XElement root, HashSet<string> holes);

    readonly Dictionary<string, Source> read = [];

    /// <summary>The texts of the player's language by key.</summary>
    public IReadOnlyDictionary<string, string> texts { get; set; } = new Dictionary<string, string>();

    /// <summary>To see whether a language with longer words fits as well.</summary>
    public bool longTexts { get; set; }

    /// <summary>"window/mail", "parts/page" ...</summary>
    public IEnumerable<string> names => files.Keys;

    public Source? file(string name)
    {
        if (read.TryGetValue(name, out var source)) return source;
        if (!files.TryGetValue(name, out string? text)) return null;
        var holes = Attributes.holes().Matches(text).Select(hole => hole.Groups[1].Value).ToHashSet();
        return read[name] = new(FileLine.parse(name + ".xml", text), holes);
    }

    public string? text(string key) => !texts.TryGetValue(key, out string? text) ? null : longTexts ? text + new string('n', text.Length * 2 / 5) : text;
}
