using SkiaSharp;

namespace engine;

/// <summary>A white spot for everything that has only a colour.</summary>
sealed class PlainSprite : Sprite
{
    public static readonly PlainSprite white = new();

    public static Patch ask(Quads quads) => quads.art(white, new(2 / quads.scale));

    public override void paint(SKCanvas canvas, float width, float height) => canvas.Clear(SKColors.White);
}
