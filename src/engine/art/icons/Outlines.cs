using SkiaSharp;

namespace engine;

/// <summary>Outlines around the middle of the box.</summary>
static class Outlines
{
    public static SKPath svg(string data) => SKPath.ParseSvgPathData(data) ?? throw new FormatException($"'{data}' is no outline");

    public static SKPath square(float half, float corner)
    {
        using var builder = new SKPathBuilder();
        builder.AddRoundRect(new SKRoundRect(new SKRect(-half, -half, half, half), corner));
        return builder.Detach();
    }

    public static SKPath circle(float radius)
    {
        using var builder = new SKPathBuilder();
        builder.AddCircle(0, 0, radius);
        return builder.Detach();
    }

    /// <summary>A hexagon that stands on a corner.</summary>
    public static SKPath hexagon(float radius)
    {
        using var builder = new SKPathBuilder();
        builder.AddPoly([.. Enumerable.Range(0, 6).Select(i => towards(i * 60, radius))], close: true);
        return builder.Detach();
    }

    /// <summary>The point at a distance from the middle; degrees run clockwise from the top.</summary>
    public static SKPoint towards(float degrees, float distance)
    {
        (float sine, float cosine) = MathF.SinCos(degrees * MathF.PI / 180);
        return new(sine * distance, -cosine * distance);
    }
}
