using SkiaSharp;

namespace engine;

/// <summary>A named frame: sheets one over the other, and what goes with them.</summary>
public sealed class Look : Sprite
{
    internal readonly Sheet[] sheets;
    Look? selected;

    internal Look(string name, Sheet[] sheets) => (this.name, this.sheets) = (name, sheets);

    public Edges pad { get; init; }
    public float gap { get; init; }
    public float height { get; init; }
    public float minWidth { get; init; }

    /// <summary>The style of texts that stand on it.</summary>
    public TextStyle text { get; init; } = TextStyle.usual;

    /// <summary>How far shadow and shine reach beyond the frame.</summary>
    public float outside { get; init; }

    /// <summary>Painted for its exact size, because patterns and round lights do not stretch.</summary>
    public bool whole { get; init; }

    /// <summary>Worn while the element is selected.</summary>
    public Look on { get => selected ?? this; internal set => selected = value; }

    /// <summary>Shadow and round corner at both ends keep their shape; what lies between them is stretched.</summary>
    const float longestCorner = 48;

    internal void draw(Quads into, Area area)
    {
        if (sheets.Length == 0 || area.w < 1 || area.h < 1) return;
        float end = outside + MathF.Min(area.h / 2, longestCorner);
        var outer = area.grow(outside);
        uint white = Color.white.pack();
        if (whole || outer.w <= end * 2 + 8)
        {
            into.add(into.art(this, outer.size), outer, white, white);
            return;
        }
        float painted = end * 2 + 4, part = end / painted;
        var patch = into.art(this, new(painted, outer.h));
        into.add(patch.part(0, 0, part, 1), outer with { w = end }, white, white);
        into.add(patch.part(part, 0, 1 - part, 1), new(outer.x + end, outer.y, outer.w - end * 2, outer.h), white, white);
        into.add(patch.part(1 - part, 0, 1, 1), outer with { x = outer.right - end, w = end }, white, white);
    }

    public override void paint(SKCanvas canvas, float width, float height)
    {
        canvas.Translate(outside, outside);
        foreach (var sheet in sheets) sheet.paint(canvas, width - outside * 2, height - outside * 2);
    }
}
