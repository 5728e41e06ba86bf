using System.Xml.Linq;
using SkiaSharp;

namespace engine;

/// <summary>
/// One sheet of a frame. <c>box</c> and <c>shadow</c> are filled, <c>line</c> is drawn around, <c>sunk</c> is a shadow that
/// falls inwards, <c>light</c> shines from a point, and <c>lattice</c> is a pattern.
/// </summary>
sealed class Sheet
{
    static readonly string[] kinds = ["box", "shadow", "line", "sunk", "light", "lattice"];
    const float lattice = 46;

    readonly string kind;
    readonly float inset, down, part, round, blur, width, x, y, radius;
    readonly Color[] fill;

    public Sheet(XElement e, Colors colors)
    {
        kind = e.Name.LocalName;
        if (!kinds.Contains(kind)) throw new FormatException($"there is no sheet '{kind}'{Guess.among(kind, kinds)}");
        inset = e.number("in", 0);
        down = e.number("down", 0);
        part = e.number("part", 1);
        round = e.number("round", 16);
        blur = e.number("blur", 0);
        width = e.number("width", 1.5f);
        x = e.number("x", 0.5f);
        y = e.number("y", 0.5f);
        radius = e.number("radius", 1);
        fill = colors.gradient(e.Attribute("fill")?.Value ?? throw new FormatException($"<{kind}> needs 'fill'"));
    }

    /// <summary>Paints into a frame of this size; (0, 0) is the corner of what a player takes for the frame.</summary>
    public void paint(SKCanvas canvas, float wide, float high)
    {
        var box = new SKRect(inset, inset + down, wide - inset, high - inset + down);
        box.Bottom = box.Top + box.Height * part;
        float corner = MathF.Min(MathF.Max(0, round - inset), MathF.Min(box.Width, box.Height) / 2);
        using var shape = new SKRoundRect(box, corner);
        int saved = canvas.Save();
        if (kind is "sunk" or "light" or "lattice") canvas.ClipRoundRect(shape, antialias: true);
        using var paint = kind switch
        {
            "light" => Brush.round(wide * x, high * y, high * radius, fill),
            "lattice" => Brush.line(fill[0], width),
            _ => Brush.down(box.Top, box.Bottom, fill),
        };
        if (blur > 0) Brush.blurred(paint, blur);
        switch (kind)
        {
            case "line":
                canvas.DrawRoundRect(shape, Brush.pen(paint, width));
                break;
            case "sunk":
                // Lower and wider than the box, so that the shadow is strongest below the upper edge.
                canvas.DrawRoundRect(box.Left - 1, box.Top - 1, box.Width + 2, box.Height + 6, corner, corner, Brush.pen(paint, blur * 1.8f));
                break;
            case "lattice":
                for (float at = -high; at < wide; at += lattice)
                {
                    canvas.DrawLine(at, 0, at + high, high, paint);
                    canvas.DrawLine(at + high, 0, at, high, paint);
                }
                break;
            case "light":
                canvas.DrawRect(box, paint);
                break;
            default:
                canvas.DrawRoundRect(shape, paint);
                break;
        }
        canvas.RestoreToCount(saved);
    }
}
