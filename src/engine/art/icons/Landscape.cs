using SkiaSharp;

namespace engine;

/// <summary>Hills, stars and light for banners and for the large scenery.</summary>
static class Landscape
{
    const int ranges = 4;

    /// <summary>An evening in the colours of a palette, 64 units high, with a golden edge.</summary>
    /// <param name="seed">Chooses the outline of the hills; a line of icons gives it as the plate's turn, "scene.wood^3".</param>
    public static void banner(SKCanvas canvas, Palette palette, Palette gilt, Color ink, float width, float seed)
    {
        var area = new SKRect(-width / 2 + 1, -31, width / 2 - 1, 31);
        Color night = Color.mix(palette.dark, new(0.06f, 0.03f, 0.16f), 0.6f), haze = Color.mix(palette.light, palette.middle, 0.3f);

        canvas.Save();
        using (var clip = new SKRoundRect(area, 6)) canvas.ClipRoundRect(clip, antialias: true);
        using (var sky = Brush.down(-32, 14, night, palette.dark, palette.middle, haze)) canvas.DrawPaint(sky);
        stars(canvas, area with { Bottom = -5 }, 50, 0.25f, 0.65f, (int)seed);
        moon(canvas, width * 0.2f, -13, palette);
        for (int i = 0; i < ranges; i++)
        {
            // Near hills are darker: air lies between them and the far ones.
            float near = i / (ranges - 1f), top = 2 + i * 8.5f, rise = 17 - i * 2.5f;
            var crest = Color.mix(Color.mix(palette.middle, palette.light, 0.2f), night, 0.2f + near * 0.8f);
            using var shape = new SKPathBuilder();
            hills(shape, -width / 2, width / 2, top, rise, 40, 1, seed + i * 2.7f);
            if (i >= ranges / 2) pines(shape, -width / 2, width / 2, top, rise, 1, seed + i * 2.7f, (int)width / 6, i * 2.6f);
            using var outline = shape.Detach();
            using var earth = Brush.down(top - rise, top + 12, crest, Color.mix(crest, haze, 0.4f * (1 - near)));
            canvas.DrawPath(outline, earth);
        }
        canvas.Restore();
        border(canvas, area, gilt, ink);
    }

    /// <summary>A range of hills. Its top waves up to <paramref name="rise"/> above <paramref name="level"/>; a scale of 1 suits a width of 200.</summary>
    public static void hills(SKPathBuilder into, float left, float right, float level, float rise, float foot, float scale, float seed)
    {
        into.MoveTo(left, foot);
        for (float x = left; x <= right + scale; x += scale) into.LineTo(x, ridge(x / scale, level, rise, seed));
        into.LineTo(right + scale, foot);
        into.Close();
    }

    static float ridge(float x, float level, float rise, float seed) => level - rise
        * (0.6f * MathF.Abs(MathF.Sin(x * 0.035f + seed * 1.7f)) + 0.28f * MathF.Abs(MathF.Sin(x * 0.093f + seed * 3.1f)) + 0.12f * MathF.Abs(MathF.Sin(x * 0.27f + seed)));

    /// <summary>Pines in groups along the ridge of the same hills.</summary>
    public static void pines(SKPathBuilder into, float left, float right, float level, float rise, float scale, float seed, int count, float tallest)
    {
        var random = new Random((int)(seed * 10));
        float x = left;
        for (int i = 0; i < count; i++)
        {
            // Two thirds stand close to the one before, the others begin a new group.
            x += random.NextSingle() * (random.Next(3) > 0 ? tallest * 0.6f : 3 * (right - left) / count);
            if (x > right) x = left + random.NextSingle() * tallest;
            float height = tallest * (0.45f + 0.55f * random.NextSingle()), foot = ridge(x / scale, level, rise, seed) + tallest * 0.12f;
            pine(into, x, foot, height);
        }
    }

    static void pine(SKPathBuilder into, float x, float foot, float height)
    {
        const int tiers = 4;
        for (int tier = 0; tier < tiers; tier++)
        {
            float top = foot - height * (1 - tier * 0.2f), low = foot - height * (0.62f - tier * 0.2f), half = height * (0.1f + tier * 0.045f);
            into.AddPoly([new(x, top), new(x + half, low), new(x - half, low)], close: true);
        }
    }

    /// <summary>The same stars for the same seed.</summary>
    public static void stars(SKCanvas canvas, SKRect area, int count, float smallest, float largest, int seed)
    {
        var random = new Random(seed);
        for (int i = 0; i < count; i++)
        {
            using var star = Brush.fill(Color.white.withAlpha(random.NextSingle() * 0.8f));
            canvas.DrawCircle(area.Left + random.NextSingle() * area.Width, area.Top + random.NextSingle() * area.Height,
                smallest + random.NextSingle() * (largest - smallest), star);
        }
    }

    static void moon(SKCanvas canvas, float x, float y, Palette palette)
    {
        using var halo = Brush.round(x, y, 46, Color.white.withAlpha(0.75f), palette.light.withAlpha(0.35f), palette.light.withAlpha(0));
        using var disc = Brush.fill(Color.white.withAlpha(0.95f));
        canvas.DrawPaint(halo);
        canvas.DrawCircle(x, y, 7.5f, disc);
    }

    /// <summary>What is painted afterwards stays inside the golden edge.</summary>
    static void border(SKCanvas canvas, SKRect area, Palette gilt, Color ink)
    {
        using SKPaint dark = Brush.line(ink, 2.4f), gold = Brush.pen(Brush.down(area.Top, area.Bottom, gilt.colors), 1.2f);
        canvas.DrawRoundRect(area, 6, 6, dark);
        canvas.DrawRoundRect(area, 6, 6, gold);
        area.Inflate(-0.8f, -0.8f);
        using var clip = new SKRoundRect(area, 5);
        canvas.ClipRoundRect(clip, antialias: true);
    }
}
