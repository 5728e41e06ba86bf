using SkiaSharp;

namespace engine;

/// <summary>The plates that icons lie on. The kind of plate tells the kind of thing, its palette tells the group.</summary>
sealed class Plates(Colors colors)
{
    /// <summary>Where the six rune slots lie around a monster, clockwise from the top.</summary>
    static readonly float[] slotDegrees = [-60, 0, 60, -120, 180, 120];

    /// <summary>How much smaller the things on each plate are, so that they stay inside its rim.</summary>
    static readonly Dictionary<string, float> roomOn = new()
    {
        ["card"] = 0.8f, ["tile"] = 0.82f, ["bare"] = 0.94f, ["disc"] = 0.74f, ["hex"] = 0.72f, ["crest"] = 0.74f, ["medal"] = 0.58f, ["scene"] = 1,
        ["slab0"] = 0.6f, ["slab1"] = 0.6f, ["slab2"] = 0.6f, ["slab3"] = 0.6f, ["slab4"] = 0.6f, ["slab5"] = 0.6f, ["slab6"] = 0.6f,
    };

    Palette gilt => colors.palette("gilt");
    Palette ribbon => colors.palette("ribbon");
    Color ink => colors.get("bark");

    /// <summary>Paints the plate and leaves the canvas ready for what lies on it.</summary>
    public void paint(SKCanvas canvas, Thing plate, Palette palette, float width)
    {
        if (!roomOn.TryGetValue(plate.shape, out float room)) throw new FormatException($"there is no plate '{plate.shape}'{Guess.among(plate.shape, roomOn.Keys)}");
        switch (plate.shape)
        {
            case "card": framed(canvas, Outlines.square(30.5f, 9), palette, 2.7f); break;
            case "disc": framed(canvas, Outlines.circle(29.5f), palette, 3.2f); break;
            case "hex": framed(canvas, Outlines.hexagon(31), palette, 3); break;
            case "crest": framed(canvas, Outlines.svg("M0,-30C8,-25,18,-24,27,-25C29,0,20,21,0,31C-20,21,-29,0,-27,-25C-18,-24,-8,-25,0,-30Z"), palette, 3.4f); break;
            case "tile": tile(canvas, palette); break;
            case "bare": bare(canvas, palette); break;
            case "medal": medal(canvas, palette); break;
            case "scene": Landscape.banner(canvas, palette, gilt, ink, width, seed: plate.degrees); break;
            default: slab(canvas, palette, slot: plate.shape[^1] - '0'); break;
        }
        canvas.Scale(room);
    }

    /// <summary>A golden rim around a coloured well that is lit in the middle.</summary>
    void framed(SKCanvas canvas, SKPath shape, Palette palette, float rim)
    {
        canvas.Save();
        canvas.Translate(0, 1.4f);
        using (var shadow = Brush.blurred(Brush.fill(Color.black.withAlpha(0.6f)), 1.6f)) canvas.DrawPath(shape, shadow);
        canvas.Restore();
        using SKPath gold = shrunk(shape, 1.2f), gap = shrunk(shape, rim + 1), inside = shrunk(shape, rim + 2.2f);
        using SKPaint dark = Brush.fill(ink), metal = Brush.down(-30, 30, gilt.colors);
        canvas.DrawPath(shape, dark);
        canvas.DrawPath(gold, metal);
        canvas.DrawPath(gap, dark);
        well(canvas, inside, palette);
        shape.Dispose();
    }

    static SKPath shrunk(SKPath path, float by)
    {
        float half = path.TightBounds.Height / 2;
        var smaller = new SKPath(path);
        smaller.Transform(SKMatrix.CreateScale((half - by) / half, (half - by) / half));
        return smaller;
    }

    void well(SKCanvas canvas, SKPath shape, Palette palette)
    {
        canvas.Save();
        canvas.ClipPath(shape, antialias: true);
        using (var light = Brush.round(0, -3, 38, Color.mix(palette.middle, palette.light, 0.3f), palette.middle,
            Color.mix(palette.dark, palette.middle, 0.25f), Color.mix(palette.dark, ink, 0.22f))) canvas.DrawPaint(light);
        using (var glass = Brush.down(-28, 2, Color.white.withAlpha(0.26f), Color.white.withAlpha(0.02f))) canvas.DrawOval(new SKRect(-40, -52, 34, 2), glass);
        canvas.Restore();
        using var edge = Brush.line(palette.light.withAlpha(0.55f), 0.9f);
        canvas.DrawPath(shape, edge);
    }

    /// <summary>Only the coloured ground, for portraits that lie in frames of their own.</summary>
    void bare(SKCanvas canvas, Palette palette)
    {
        using var ground = Outlines.square(32, 6);
        well(canvas, ground, palette);
        canvas.ClipPath(ground, antialias: true);
    }

    /// <summary>Buffs are shown very small: a plain bright border instead of gold.</summary>
    void tile(SKCanvas canvas, Palette palette)
    {
        using SKPath outer = Outlines.square(31, 12), rim = Outlines.square(29, 10), inside = Outlines.square(24.5f, 7);
        using SKPaint dark = Brush.fill(ink), bright = Brush.down(-29, 29, palette.light, palette.middle);
        using var deep = Brush.down(-25, 25, palette.dark, Color.mix(palette.dark, ink, 0.6f));
        canvas.DrawPath(outer, dark);
        canvas.DrawPath(rim, bright);
        canvas.DrawPath(inside, deep);
    }

    /// <summary>Leaves the canvas centred on the coin.</summary>
    void medal(SKCanvas canvas, Palette palette)
    {
        canvas.Translate(0, -5);
        using SKPath tails = Outlines.svg("M-16,8L-22,36L-12,31L-5,37L0,18L5,37L12,31L22,36L16,8Z"), coin = Outlines.circle(25), inside = Outlines.circle(19);
        Gloss.edge(canvas, tails, ribbon, 2);
        Gloss.body(canvas, tails, ribbon);
        Gloss.edge(canvas, coin, palette, 1.6f);
        Gloss.body(canvas, coin, palette);
        well(canvas, inside, new([palette.light, palette.dark, Color.mix(palette.dark, ink, 0.3f)]));
    }

    /// <summary>A dark stone in gold. The large lit stud sits where the slot lies on the monster's ring of six; slot 0 has none.</summary>
    void slab(SKCanvas canvas, Palette palette, int slot)
    {
        framed(canvas, Outlines.hexagon(29), new([palette.light, Color.mix(palette.middle, palette.dark, 0.7f), Color.mix(palette.dark, ink, 0.5f)]), 4.6f);
        for (int i = 0; i < slotDegrees.Length; i++)
        {
            var place = Outlines.towards(slotDegrees[i], 24.2f);
            if (i + 1 == slot) litStud(canvas, place.X, place.Y, 5.4f, palette);
            else stud(canvas, place.X, place.Y, 2.4f);
        }
    }

    void stud(SKCanvas canvas, float x, float y, float radius)
    {
        using SKPaint dark = Brush.fill(ink), gold = Brush.round(x, y - 1, radius, gilt.colors.AsSpan(0, 3));
        canvas.DrawCircle(x, y, radius + 1.2f, dark);
        canvas.DrawCircle(x, y, radius, gold);
    }

    void litStud(SKCanvas canvas, float x, float y, float radius, Palette palette)
    {
        using SKPaint dark = Brush.fill(ink), setting = Brush.down(y - radius - 1.4f, y + radius + 1.4f, gilt.colors);
        using var stone = Brush.round(x - radius * 0.3f, y - radius * 0.4f, radius * 1.2f, Color.white, palette.light, palette.middle);
        canvas.DrawCircle(x, y, radius + 2.4f, dark);
        canvas.DrawCircle(x, y, radius + 1.5f, setting);
        canvas.DrawCircle(x, y, radius, dark);
        canvas.DrawCircle(x, y, radius - 0.7f, stone);
    }
}
