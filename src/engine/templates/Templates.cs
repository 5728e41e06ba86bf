using System.Xml.Linq;

namespace engine;

/// <summary>All templates by name.</summary>
public static class Templates
{
    static TemplateSource source = new(static _ => null, []);
    static readonly Dictionary<string, Template> found = [];
    static readonly HashSet<Template> reported = [];

    public static IEnumerable<string> names => source.names;

    /// <summary>A template of its own: neither a piece of others nor sample data.</summary>
    public static bool isWhole(string name) => !name.StartsWith("parts/", StringComparison.Ordinal) && !name.StartsWith("preview/", StringComparison.Ordinal);

    /// <summary>The texts of the player's language, which templates name as "@key". A new language means new templates.</summary>
    public static IReadOnlyDictionary<string, string> texts
    {
        get => source.texts;
        set
        {
            source.texts = value;
            found.Clear();
        }
    }

    /// <summary>Makes all texts 40 percent longer, to see whether other languages fit.</summary>
    internal static bool longTexts
    {
        set
        {
            source.longTexts = value;
            found.Clear();
        }
    }

    /// <summary>Where the files come from: gives the text of "window/mail" and the like, or nothing if there is none.</summary>
    public static void load(Func<string, string?> open, IReadOnlyCollection<string>? names = null)
    {
        source = new(open, names ?? []) { texts = source.texts };
        found.Clear();
        reported.Clear();
    }

    public static void load(IReadOnlyDictionary<string, string> files) => load(files.GetValueOrDefault, [.. files.Keys]);

    /// <summary>Gives nothing, with one line in the log, if there is no such template.</summary>
    public static Template? find(string name)
    {
        if (found.TryGetValue(name, out var template)) return template;
        if (source.exists(name)) return found[name] = new(name, source);
        Log.error($"There is no template '{name}'{Guess.among(name, source.names)}");
        return null;
    }

    /// <summary>Of all templates that were asked for, and of those that they name.</summary>
    public static IEnumerable<ContentException> mistakes
    {
        get
        {
            for (int i = 0; i < found.Count; i++)
                foreach (var mistake in found.ElementAt(i).Value.mistakes) yield return mistake;
        }
    }

    internal static XElement? file(string name) => source.file(name)?.root;

    /// <summary>Makes a new view. Gives nothing if the template is faulty; the log then says once what is wrong.</summary>
    public static Node? copy(Template template, Node? parent = null) => copy(template, parent, out _);

    internal static Node? copy(Template template, Node? parent, out Box[] made)
    {
        var node = template.copy(parent, out made);
        if (node == null && reported.Add(template))
            foreach (var mistake in template.mistakes) Log.error(mistake.Message);
        return node;
    }
}
