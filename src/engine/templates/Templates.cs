using System.Xml.Linq;

namespace engine;

/// <summary>All templates by name.</summary>
public static class Templates
{
    static TemplateSource source = new(new Dictionary<string, string>());
    static readonly Dictionary<string, Template> found = [];
    static readonly HashSet<Template> reported = [];

    public static IEnumerable<string> names => source.names;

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

    /// <summary>Takes the texts of template files by their names, such as "window/mail".</summary>
    public static void load(IReadOnlyDictionary<string, string> files)
    {
        source = new(files) { texts = source.texts };
        found.Clear();
        reported.Clear();
    }

    /// <summary>Gives nothing, with a line in the log, if there is no such template.</summary>
    public static Template? find(string name)
    {
        if (found.TryGetValue(name, out var template)) return template;
        if (source.names.Contains(name)) return found[name] = new(name, source);
        Log.error($"There is no template '{name}'{Guess.among(name, source.names)}");
        return null;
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
