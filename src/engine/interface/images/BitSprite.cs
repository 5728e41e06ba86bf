using SkiaSharp;

namespace engine;

/// <summary>A picture of black and white pixels that stay sharp at any size.</summary>
/// <param name="isBlack">By column and row, from the upper left corner.</param>
public sealed class BitSprite(int width, int height, Func<int, int, bool> isBlack) : Sprite
{
    public override Vector2 size => new(width, height);

    public override void paint(SKCanvas canvas, float width, float height)
    {
        var (columns, rows) = ((int)size.X, (int)size.Y);
        byte[] pixels = new byte[columns * rows];
        for (int i = 0; i < pixels.Length; i++) pixels[i] = isBlack(i % columns, i / columns) ? byte.MinValue : byte.MaxValue;
        using var image = SKImage.FromPixelCopy(new SKImageInfo(columns, rows, SKColorType.Gray8), pixels);
        canvas.DrawImage(image, SKRect.Create(width, height), new SKSamplingOptions(SKFilterMode.Nearest));
    }
}
