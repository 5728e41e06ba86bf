using System.Xml.Linq;

namespace engine;

/// <summary>Template files and texts, wherever they come from. Files are read once, when they are first needed.</summary>
/// <param name="open">Gives the text of a file such as "window/mail", or nothing if there is none.</param>
/// <param name="names">All that are known, for guesses and checks.</param>
sealed class TemplateSource(Func<string, string?> open, IReadOnlyCollection<string> names)
{
    public sealed record Source(XElement root, HashSet<string> holes);

    /// <summary>A file of this name serves for everything in its folder that has no file of its own, such as one creature of many.</summary>
    const string each = "each";

    readonly Dictionary<string, Source> read = [];

    /// <summary>The texts of the player's language by key.</summary>
    public IReadOnlyDictionary<string, string> texts { get; set; } = new Dictionary<string, string>();

    /// <summary>To see whether a language with longer words fits as well.</summary>
    public bool longTexts { get; set; }

    public IReadOnlyCollection<string> names { get; } = names;

    /// <summary>Throws a ContentException if the file is no XML.</summary>
    public Source? file(string name)
    {
        if (read.TryGetValue(name, out var source)) return source;
        if ((open(name) ?? (folderFor(name) is { } folder ? open(folder + each) : null)) is not { } text) return null;
        var holes = Attributes.holes().Matches(text).Select(hole => hole.Groups[1].Value).ToHashSet();
        return read[name] = new(FileLine.parse(name + ".xml", text), holes);
    }

    /// <summary>What a shared file is asked for: it stands there as {name}, and its words as {name1}, {name2}.</summary>
    public Dictionary<string, string> nameFor(string name)
    {
        if (open(name) != null || folderFor(name) is not { } folder) return [];
        string own = name[folder.Length..];
        var values = new Dictionary<string, string> { ["name"] = own };
        string[] words = own.Split('_');
        for (int i = 0; i < words.Length; i++) values[$"name{i + 1}"] = words[i];
        return values;
    }

    /// <summary>The nearest folder around a name that has a file for everything in it.</summary>
    string? folderFor(string name)
    {
        for (int end = name.LastIndexOf('/'); end > 0; end = name.LastIndexOf('/', end - 1))
            if (open(name[..(end + 1)] + each) != null) return name[..(end + 1)];
        return null;
    }

    /// <summary>A file that is no XML exists all the same; whoever reads it learns what is wrong.</summary>
    public bool exists(string name)
    {
        try
        {
            return file(name) != null;
        }
        catch (ContentException)
        {
            return true;
        }
    }

    public string? text(string key) => !texts.TryGetValue(key, out string? text) ? null : longTexts ? text + new string('n', text.Length * 2 / 5) : text;
}
