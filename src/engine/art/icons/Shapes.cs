using System.Collections.Concurrent;
using System.Globalization;
using Material.Icons;
using SkiaSharp;

namespace engine;

/// <summary>
/// Outlines and models by name: our own first, then the outlines of the Material.Icons package. They are read when they
/// are first needed, by any thread.
/// </summary>
sealed class Shapes
{
    /// <summary>Outlines of the package are brought to one visual size; our own stay as drawn, so that they fit together in models.</summary>
    const float packageSize = 50;

    readonly Dictionary<string, (FileLine line, string text)> own = [];
    readonly ConcurrentDictionary<string, SKPath> outlines = new(), closed = new();
    readonly ConcurrentDictionary<string, Thing[]?> models = new();

    /// <summary>"name M…" is an outline, "name 5 M…" a line five units wide, "name = part part" a model.</summary>
    public void read(string file, string text, List<string> mistakes)
    {
        foreach (var (line, content) in Lines.of(file, text))
            line.attempt(mistakes, () =>
            {
                int cut = content.IndexOf(' ');
                if (cut < 0) throw new FormatException("after its name a shape needs an outline or '= part part'");
                if (!own.TryAdd(content[..cut], (line, content[cut..].Trim()))) throw new FormatException($"there is already a shape '{content[..cut]}'");
            });
    }

    /// <summary>The parts of a model, or none if the name is a plain outline.</summary>
    public Thing[]? model(string name) => models.GetOrAdd(name, name =>
        own.TryGetValue(name, out var shape) && shape.text[0] == '='
            ? shape.line.tell(() => shape.text[1..].Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(Thing.parse).ToArray())
            : null);

    public SKPath outline(string name) => outlines.GetOrAdd(name, name =>
        own.TryGetValue(name, out var shape) ? shape.line.tell(() => draw(shape.text)) : fromPackage(name));

    /// <summary>The same outline with its holes closed.</summary>
    public SKPath withoutHoles(string name) => closed.GetOrAdd(name, name =>
    {
        SKPath whole = new();
        foreach (string contour in outline(name).ToSvgPathData().Split('M', StringSplitOptions.RemoveEmptyEntries))
            whole = whole.Op(Outlines.svg("M" + contour), SKPathOp.Union) ?? whole;
        return whole;
    });

    static SKPath draw(string text)
    {
        int cut = text.IndexOf(' ');
        if (cut < 0) return finish(Outlines.svg(text));
        using var pen = Brush.line(Color.black, float.Parse(text[..cut], CultureInfo.InvariantCulture));
        return finish(pen.GetFillPath(Outlines.svg(text[cut..]))!);
    }

    /// <summary>Simplified, so that overlaps leave no holes; with its bounds known, so that threads may share it.</summary>
    static SKPath finish(SKPath path)
    {
        var simple = path.Simplify() ?? path;
        _ = simple.Bounds;
        return simple;
    }

    SKPath fromPackage(string name)
    {
        if (!Enum.TryParse(name, out MaterialIconKind kind) || char.IsDigit(name[0]))
            throw new FormatException($"there is no shape '{name}'{Guess.among(name, own.Keys.Concat(Enum.GetNames<MaterialIconKind>()))}");
        var path = finish(Outlines.svg(MaterialIconDataProvider.GetData(kind)));
        var box = path.TightBounds;

        // Between "same height" and "same area": a long thin spear may be larger than a full round shield.
        float scale = packageSize / (0.65f * MathF.Max(box.Width, box.Height) + 0.35f * (box.Width + box.Height) / 2);
        path.Transform(SKMatrix.CreateTranslation(-box.MidX, -box.MidY).PostConcat(SKMatrix.CreateScale(scale, scale)));
        _ = path.Bounds;
        return path;
    }
}
