/*
 * Makes the SkiaSharp paints for flat fills, round strokes, blurs and gradients, translating the
 * engine's colours on the way. Fills and gradients are new paints that belong to the caller, while
 * pen and blurred change the paint they are given, so calls can be nested.
 */
using SkiaSharp;

namespace engine;

/// <summary>The few paints that all pictures are made of.</summary>
static class Brush
{
    /// <summary>
    /// Adding a half rounds where the cast alone would cut off: 0.5 becomes 127.5, then 128, and 1
    /// stays at 255.
    /// </summary>
    public static SKColor skia(Color color) =>
        new((byte)(color.r * 255 + 0.5f), (byte)(color.g * 255 + 0.5f), (byte)(color.b * 255 + 0.5f), (byte)(color.a * 255 + 0.5f));

    public static SKPaint fill(Color color) => new() { Color = skia(color), IsAntialias = true };

    public static SKPaint line(Color color, float width) => pen(fill(color), width);

    /// <summary>Turns a paint into a round pen.</summary>
    public static SKPaint pen(SKPaint paint, float width)
    {
        (paint.Style, paint.StrokeWidth) = (SKPaintStyle.Stroke, width);
        (paint.StrokeJoin, paint.StrokeCap) = (SKStrokeJoin.Round, SKStrokeCap.Round);
        // The same object that came in, not a copy.
        return paint;
    }

    public static SKPaint blurred(SKPaint paint, float by)
    {
        // Here "by" is the sigma of the blur, not its full reach.
        paint.MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, by);
        return paint;
    }

    /// <summary>A gradient from top to bottom.</summary>
    public static SKPaint down(float top, float bottom, params ReadOnlySpan<Color> colors) => colors.Length == 1
        ? fill(colors[0])
        : new() { IsAntialias = true, Shader = SKShader.CreateLinearGradient(new(0, top), new(0, bottom), skia(colors), null, SKShaderTileMode.Clamp) };

    /// <summary>A gradient from a point outwards.</summary>
    public static SKPaint round(float x, float y, float radius, params ReadOnlySpan<Color> colors) =>
        new() { IsAntialias = true, Shader = SKShader.CreateRadialGradient(new(x, y), radius, skia(colors), null, SKShaderTileMode.Clamp) };

    /// <summary>
    /// The shaders want an array; with null for the positions, they spread its colours evenly.
    /// </summary>
    static SKColor[] skia(ReadOnlySpan<Color> colors)
    {
        var all = new SKColor[colors.Length];
        for (int i = 0; i < all.Length; i++) all[i] = skia(colors[i]);
        return all;
    }
}
