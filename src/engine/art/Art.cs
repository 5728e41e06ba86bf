using System.Collections.Concurrent;

namespace engine;

/// <summary>All painted art by name: icons, scenery, ornaments and figures. May be asked from every thread.</summary>
public static class Art
{
    static ArtStore store = new([]);
    static readonly ConcurrentDictionary<string, Sprite?> found = new();

    /// <summary>The colours of the theme.</summary>
    public static Colors colors => store.colors;

    /// <summary>Names of everything that can be found, without the words that some of it takes.</summary>
    public static IEnumerable<string> names => store.names;

    /// <summary>Names of the groups that icons belong to.</summary>
    public static IEnumerable<string> atlases => store.atlases;

    /// <summary>What could not be read, each with its file and line.</summary>
    public static IReadOnlyList<string> mistakes => store.mistakes;

    /// <summary>
    /// Takes the content files: "theme.xml", lists of icons "icons/*.txt" with their outlines in "icons/shapes.txt", and
    /// pictures "art/*.xml" and creatures "figures/*". A file's name is its path in the content folder. Mistakes are logged and
    /// cost only what they define.
    /// </summary>
    public static void load(IEnumerable<KeyValuePair<string, string>> files)
    {
        var figures = files.ToLookup(f => f.Key.StartsWith("figures/", StringComparison.Ordinal));
        store = new(figures[false]);
        Figures.load(figures[true], store.colors, store.mistakes);
        found.Clear();
        foreach (string mistake in store.mistakes) Log.error(mistake);
    }

    /// <summary>Loads the same files from a bundle.</summary>
    public static void load(Bundle bundle) => load(bundle.entries
        .Where(e => e.kind == "text" && (e.name == "theme.xml" || e.name.Split('/') is ["icons" or "art" or "figures", ..]))
        .Select(e => KeyValuePair.Create(e.name, bundle.load<TextFile>(e.name)?.text ?? "")));

    /// <summary>Loads the same files from a content folder on disk.</summary>
    public static void load(string folder)
    {
        var files = new[] { ("icons", "*.txt"), ("art", "*.xml"), ("figures", "*.*") }.SelectMany(kind => Directory.GetFiles(Path.Combine(folder, kind.Item1), kind.Item2));
        load(files.Prepend(Path.Combine(folder, "theme.xml")).Select(f => KeyValuePair.Create(Path.GetRelativePath(folder, f).Replace('\\', '/'), File.ReadAllText(f))));
    }

    /// <summary>
    /// Finds "coin", "symbol/buff_3" (its atlas may stand before an icon) or "monster 3 fire" (some art takes a number and a
    /// palette). A wrong name gives none and one line in the log, which says what was probably meant.
    /// </summary>
    public static Sprite? find(string name) => found.TryGetValue(name, out var sprite) ? sprite : found.GetOrAdd(name, static name =>
    {
        try
        {
            return store.find(name);
        }
        catch (FormatException e)
        {
            Log.error(e.Message);
            return null;
        }
    });

    /// <summary>States that many views share, such as "window" and "button". A wrong name is a FormatException with a guess.</summary>
    public static Motion motion(string name) => store.motion(name);

    public static ParticleStyle particles(string name) => store.style(name);

    /// <summary>Like <see cref="find"/>, but throws what is wrong, so that the caller can add where the name stands.</summary>
    internal static Sprite demand(string name) => found.GetValueOrDefault(name) ?? (found[name] = store.find(name));

    /// <summary>What is wrong with a name or with the art behind it; nothing if it can be painted. For checks of content.</summary>
    public static string? fault(string name) => store.fault(name);
}
