/*
 * Reads the content files once, in the constructor, into one table for each kind of thing, and
 * afterwards only answers lookups by name. Faults met while reading are collected in the list of
 * mistakes, whereas a lookup that fails throws a FormatException with a guess at what was meant.
 * Sprites are made anew by every find and share the two painters; Art is what keeps them.
 */
using System.Xml.Linq;
using SkiaSharp;

namespace engine;

/// <summary>What the content files define, by name.</summary>
sealed class ArtStore
{
    readonly Dictionary<string, IconLine> icons = [];
    readonly Dictionary<string, Picture> pictures = [];
    readonly Dictionary<string, Motion> motions = [];
    readonly Dictionary<string, ParticleStyle> particles = [];
    readonly IconPainter iconPainter;
    readonly PicturePainter picturePainter;

    /// <summary>
    /// Stays at none, which knows no name, if the theme is absent or cannot be parsed.
    /// </summary>
    public Colors colors { get; private set; } = Colors.none;
    public readonly List<string> mistakes = [];

    public ArtStore(IEnumerable<KeyValuePair<string, string>> files)
    {
        // Filled whenever its file turns up, so icons may be read before their outlines. The sort
        // puts false before true, which brings the theme to the front.
        var shapes = new Shapes();
        // Motions and particles are read at once and name colours.
        foreach (var (file, text) in files.OrderBy(f => f.Key != "theme.xml"))
            if (file == "icons/shapes.txt") shapes.read(file, text, mistakes);
            else if (file.EndsWith(".txt")) IconFile.read(file, text, mistakes, add);
            else new FileLine(file, 1).attempt(mistakes, () =>
            {
                // Parsing sits in the outer attempt and each element in its own, so a bad element
                // does not take its neighbours with it.
                var root = FileLine.parse(file, text);
                if (file == "theme.xml") colors = new(file, root, mistakes);
                else foreach (var e in root.Elements()) FileLine.of(file, e).attempt(mistakes, () => add(file, e));
            });
        // Only now, since reading the theme replaces the colours; painters built earlier would
        // hold none.
        iconPainter = new(colors, shapes);
        picturePainter = new(colors, iconPainter, pictures);
    }

    public IEnumerable<string> names => icons.Keys.Concat(pictures.Keys);
    public IEnumerable<string> atlases => icons.Values.Select(i => i.atlas).Distinct();

    void add(IconLine icon)
    {
        if (!icons.TryAdd(icon.name, icon)) throw new FormatException($"there is already an icon '{icon.name}' in {icons[icon.name].line}");
    }

    void add(string file, XElement e)
    {
        string name = e.Attribute("name")?.Value ?? throw new FormatException($"<{e.Name}> needs a name");
        // Icons and pictures are both looked up by find, so a picture may not take an icon's name.
        // Motions and particles have tables of their own and may share one.
        bool fresh = e.Name.LocalName switch
        {
            "picture" => !icons.ContainsKey(name) && pictures.TryAdd(name, new(file, e)),
            "motion" => motions.TryAdd(name, MotionReader.read(file, e, colors)),
            "particles" => particles.TryAdd(name, new(e, colors)),
            _ => throw new FormatException($"there is no <{e.Name}>{Guess.among(e.Name.LocalName, ["picture", "motion", "particles"])}"),
        };
        if (!fresh) throw new FormatException($"there is already a {e.Name} named '{name}'");
    }

    public Motion motion(string name) => motions.TryGetValue(name, out var found) ? found : throw missing("motion", name, motions.Keys);

    public ParticleStyle style(string name) => particles.TryGetValue(name, out var found) ? found : throw missing("kind of particles", name, particles.Keys);

    static FormatException missing(string what, string name, IEnumerable<string> known) => new($"there is no {what} '{name}'{Guess.among(name, known)}");

    /// <summary>
    /// For a creature, a bare name or "chara/" picks the picture "portrait", while "portrait/"
    /// picks "monster".
    /// </summary>
    public PaintedSprite find(string name)
    {
        string[] words = name.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        // "symbol/buff_3" gives own "buff_3", and from compares the "symbol" before the slash.
        // Without a slash both are equally long, and any atlas will do.
        string wanted = words.Length > 0 ? words[0] : "", own = wanted[(wanted.IndexOf('/') + 1)..];
        bool from(string atlas) => wanted.Length == own.Length || wanted[..^(own.Length + 1)] == atlas;
        if (words.Length == 1 && icons.TryGetValue(own, out var icon) && from(icon.atlas)) return new IconSprite(iconPainter, icon);
        if (pictures.TryGetValue(own, out var picture) && from(picture.atlas)) return new PictureSprite(picturePainter, picture, Choice.parse(words));
        // A creature's face in a cell, or the whole of it.
        if (Figures.school(own) is { } school && (from("chara") || from("portrait")))
            return new PictureSprite(picturePainter, pictures[from("chara") ? "portrait" : "monster"], new(0, school, own, words.ElementAtOrDefault(1) ?? Figures.atRest));
        // Also reached when the name exists but the atlas before it is wrong, or when an icon is
        // followed by further words.
        throw new FormatException($"there is no art '{name}'{Guess.among(own, names)}");
    }

    public string? fault(string name)
    {
        try
        {
            using var canvas = new SKNoDrawCanvas(64, 64);
            // Draws as well as finds, because some faults may only show in painting; the canvas
            // throws the strokes away.
            find(name).draw(canvas, 64, 64);
            return null;
        }
        catch (FormatException e)
        {
            return e.Message;
        }
    }
}
