using SkiaSharp;

namespace engine;

/// <summary>Opaque at its edges and clear inside.</summary>
sealed class Hole(bool round) : Sprite
{
    /// <summary>The width of its edge.</summary>
    public const float soft = 10;
    const float corner = 18;

    public static readonly Hole disc = new(true), window = new(false);

    public override void paint(SKCanvas canvas, float width, float height)
    {
        canvas.Clear(SKColors.White);
        using var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, soft / 4);
        using var eraser = new SKPaint { BlendMode = SKBlendMode.DstOut, MaskFilter = blur, IsAntialias = true };
        float edge = soft / 2;
        var place = new SKRect(edge, edge, width - edge, height - edge);
        if (round) canvas.DrawOval(place, eraser);
        else canvas.DrawRoundRect(place, corner, corner, eraser);
    }
}
