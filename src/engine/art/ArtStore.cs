using SkiaSharp;

namespace engine;

/// <summary>What the content files define, by name.</summary>
sealed class ArtStore
{
    readonly Dictionary<string, IconLine> icons = [];
    readonly Dictionary<string, Picture> pictures = [];
    readonly IconPainter iconPainter;
    readonly PicturePainter picturePainter;

    public readonly Colors colors = Colors.none;

    public ArtStore(IEnumerable<KeyValuePair<string, string>> files)
    {
        var shapes = new Shapes();
        foreach (var (file, text) in files)
            if (file == "theme.xml") colors = new(file, FileLine.parse(file, text));
            else if (file == "icons/shapes.txt") shapes.read(file, text);
            else if (file.EndsWith(".txt")) addIcons(file, text);
            else addPictures(file, text);
        iconPainter = new(colors, shapes);
        picturePainter = new(colors, iconPainter, pictures);
    }

    public IEnumerable<string> names => icons.Keys.Concat(pictures.Keys);

    void addIcons(string file, string text)
    {
        foreach (var icon in IconFile.read(file, text))
            if (!icons.TryAdd(icon.name, icon)) throw icon.line.error($"there is already an icon '{icon.name}' in {icons[icon.name].line}");
    }

    void addPictures(string file, string text)
    {
        foreach (var e in FileLine.parse(file, text).Elements("picture"))
        {
            var picture = new Picture(file, e);
            if (icons.ContainsKey(picture.name) || !pictures.TryAdd(picture.name, picture)) throw picture.line.error($"there is already art named '{picture.name}'");
        }
    }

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
