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

    public readonly Colors colors = Colors.none;

    public ArtStore(IEnumerable<KeyValuePair<string, string>> files)
    {
        var shapes = new Shapes();
        // Motions and particles are read at once and name colours.
        foreach (var (file, text) in files.OrderBy(f => f.Key != "theme.xml"))
            if (file == "theme.xml") colors = new(file, FileLine.parse(file, text));
            else if (file == "icons/shapes.txt") shapes.read(file, text);
            else if (file.EndsWith(".txt")) addIcons(file, text);
            else addArt(file, text);
        iconPainter = new(colors, shapes);
        picturePainter = new(colors, iconPainter, pictures);
    }

    public IEnumerable<string> names => icons.Keys.Concat(pictures.Keys);

    void addIcons(string file, string text)
    {
        foreach (var icon in IconFile.read(file, text))
            if (!icons.TryAdd(icon.name, icon)) throw icon.line.error($"there is already an icon '{icon.name}' in {icons[icon.name].line}");
    }

    void addArt(string file, string text)
    {
        foreach (var e in FileLine.parse(file, text).Elements())
        {
            var line = FileLine.of(file, e);
            string name = e.Attribute("name")?.Value ?? throw line.error($"<{e.Name}> needs a name");
            bool fresh = e.Name.LocalName switch
            {
                "picture" => !icons.ContainsKey(name) && pictures.TryAdd(name, new(file, e)),
                "motion" => motions.TryAdd(name, MotionReader.read(file, e, colors)),
                "particles" => particles.TryAdd(name, line.tell(() => new ParticleStyle(e, colors))),
                _ => throw line.error($"there is no <{e.Name}>{Guess.among(e.Name.LocalName, ["picture", "motion", "particles"])}"),
            };
            if (!fresh) throw line.error($"there is already a {e.Name} named '{name}'");
        }
    }

    public Motion motion(string name) => motions.TryGetValue(name, out var found) ? found : throw missing("motion", name, motions.Keys);

    public ParticleStyle style(string name) => particles.TryGetValue(name, out var found) ? found : throw missing("kind of particles", name, particles.Keys);

    static FormatException missing(string what, string name, IEnumerable<string> known) => new($"there is no {what} '{name}'{Guess.among(name, known)}");

    public PaintedSprite find(string name)
    {
        string[] words = name.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        string wanted = words.Length > 0 ? words[0] : "", own = wanted[(wanted.IndexOf('/') + 1)..];
        bool from(string atlas) => wanted.Length == own.Length || wanted[..^(own.Length + 1)] == atlas;
        if (words.Length == 1 && icons.TryGetValue(own, out var icon) && from(icon.atlas)) return new IconSprite(iconPainter, icon);
        if (pictures.TryGetValue(own, out var picture) && from(picture.atlas)) return new PictureSprite(picturePainter, picture, Choice.parse(words));
        throw new FormatException($"there is no art '{name}'{Guess.among(own, names)}");
    }

    public string? fault(string name)
    {
        try
        {
            using var canvas = new SKNoDrawCanvas(64, 64);
            find(name).draw(canvas, 64, 64);
            return null;
        }
        catch (FormatException e)
        {
            return e.Message;
        }
    }
}
