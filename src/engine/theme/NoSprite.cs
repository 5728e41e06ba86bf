using SkiaSharp;

namespace engine;

/// <summary>Shows nothing, for images that get their picture later.</summary>
sealed class NoSprite : Sprite
{
    public static readonly NoSprite one = new();

    public override float detail => 0.01f;
    public override void paint(SKCanvas canvas, float width, float height) { }
}
