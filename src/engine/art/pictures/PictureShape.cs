using System.Xml.Linq;
using SkiaSharp;

namespace engine;

/// <summary>
/// The outline that an element of a picture names: <c>d</c> (an SVG path), <c>circle</c> (middle and radius), <c>oval</c>
/// (middle and two radii), <c>box</c> (left, top, width, height, corner), <c>all</c> (the whole picture) or <c>hills</c>
/// (level, rise, seed), on which <c>pines</c> may stand (number, height). <c>mirror</c> adds the same outline on the other side of a vertical line.
/// </summary>
static class PictureShape
{
    public static readonly string[] attributes = ["d", "circle", "oval", "box", "all", "hills", "pines", "mirror"];

    public static SKPath read(XElement e, Vector2 size)
    {
        using var builder = new SKPathBuilder();
        if (e.Attribute("d") is { } d)
            using (var path = Outlines.svg(d.Value)) builder.AddPath(path);
        else if (e.numbers("circle") is { Length: 3 } c) builder.AddCircle(c[0], c[1], c[2]);
        else if (e.numbers("oval") is { Length: 4 } o) builder.AddOval(new SKRect(o[0] - o[2], o[1] - o[3], o[0] + o[2], o[1] + o[3]));
        else if (e.numbers("box") is { Length: 4 or 5 } b)
            builder.AddRoundRect(new SKRoundRect(new SKRect(b[0], b[1], b[0] + b[2], b[1] + b[3]), b.Length > 4 ? b[4] : 0));
        else if (e.Attribute("all") != null) builder.AddRect(new SKRect(0, 0, size.X, size.Y));
        else if (e.numbers("hills") is { Length: 3 } h) hills(builder, size, h, e.numbers("pines"));
        else throw new FormatException($"<{e.Name}> needs one of: d, circle, oval, box, all, hills");

        var outline = builder.Detach();
        if (e.Attribute("mirror") == null) return outline;
        using var both = new SKPathBuilder();
        both.AddPath(outline);
        outline.Transform(SKMatrix.CreateScale(-1, 1, e.number("mirror", 0), 0));
        both.AddPath(outline);
        outline.Dispose();
        return both.Detach();
    }

    static void hills(SKPathBuilder builder, Vector2 size, float[] hills, float[]? pines)
    {
        const float beyond = 10; // so that no edge shows where the picture ends
        float scale = size.X / 200;
        Landscape.hills(builder, -beyond, size.X + beyond, hills[0], hills[1], size.Y + beyond, scale, hills[2]);
        if (pines != null) Landscape.pines(builder, 0, size.X, hills[0], hills[1], scale, hills[2], (int)pines[0], pines[^1]);
    }
}
