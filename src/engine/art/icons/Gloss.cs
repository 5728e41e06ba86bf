using SkiaSharp;

namespace engine;

/// <summary>Gives an outline a body: light falls from above, the foot lies in shade, a dark line holds it together.</summary>
static class Gloss
{
    const float outlineWidth = 2.6f;
    static readonly Color shadow = new(0.02f, 0.01f, 0.05f, 0.55f), bright = Color.white.withAlpha(0.85f);

    /// <summary>The soft shadow and the dark outline. Painted for all parts of a model first, so that they share one silhouette.</summary>
    public static void edge(SKCanvas canvas, SKPath path, Palette palette, float width = outlineWidth)
    {
        if (palette.finish == Finish.lit)
        {
            softLine(canvas, path, palette.dark, 8, 3);
            softLine(canvas, path, palette.dark, 4, 1.2f);
            width = 1.1f;
        }
        else
        {
            canvas.Save();
            canvas.Translate(0, 2);
            softLine(canvas, path, shadow, width * 2, 1.5f);
            canvas.Restore();
        }
        using var ink = Brush.line(palette.ink, width * 2);
        canvas.DrawPath(path, ink);
    }

    /// <summary>The thin dark line between the parts of a model.</summary>
    public static void seam(SKCanvas canvas, SKPath path, Palette palette)
    {
        using var ink = Brush.line(palette.ink, 2.2f);
        canvas.DrawPath(path, ink);
    }

    public static void body(SKCanvas canvas, SKPath path, Palette palette)
    {
        var box = path.TightBounds;
        using (var fill = Brush.down(box.Top, box.Bottom, palette.colors)) canvas.DrawPath(path, fill);
        if (palette.flat) return;

        canvas.Save();
        canvas.ClipPath(path, antialias: true);
        using (var outside = cutOut(path, box))
        {
            reach(canvas, outside, 0, -2.6f, 1.8f, palette.ink.withAlpha(0.5f));
            reach(canvas, outside, 0.4f, 1.5f, 0.7f, bright);
        }
        sheen(canvas, box);
        canvas.Restore();
    }

    static void softLine(SKCanvas canvas, SKPath path, Color color, float width, float blur)
    {
        using var line = Brush.blurred(Brush.line(color, width), blur);
        canvas.DrawPath(path, line);
    }

    /// <summary>Lets light or shade reach into the shape from one side: what lies outside is moved over it and blurred.</summary>
    static void reach(SKCanvas canvas, SKPath outside, float x, float y, float blur, Color color)
    {
        canvas.Save();
        canvas.Translate(x, y);
        using var paint = Brush.blurred(Brush.fill(color), blur);
        canvas.DrawPath(outside, paint);
        canvas.Restore();
    }

    static void sheen(SKCanvas canvas, SKRect box)
    {
        var dome = new SKRect(box.Left - box.Width * 0.25f, box.Top - box.Height * 0.45f, box.Right + box.Width * 0.05f, box.MidY - box.Height * 0.02f);
        using var light = Brush.down(box.Top, dome.Bottom, Color.white.withAlpha(0.42f), Color.white.withAlpha(0.08f));
        canvas.DrawOval(dome, light);
    }

    /// <summary>A box with the shape cut out of it; larger than any edge is moved and blurred.</summary>
    static SKPath cutOut(SKPath path, SKRect box)
    {
        box.Inflate(12, 12);
        using var builder = new SKPathBuilder { FillType = SKPathFillType.EvenOdd };
        builder.AddRect(box);
        builder.AddPath(path);
        return builder.Detach();
    }
}
