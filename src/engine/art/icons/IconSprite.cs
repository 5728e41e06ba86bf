/*
 * Parses the icon's text anew at each draw and paints it centred, so a mistake in it surfaces only
 * then, as a ContentException that PaintedSprite logs.
 */
using SkiaSharp;

namespace engine;

/// <summary>An icon of the lists, painted as large as it fits.</summary>
sealed class IconSprite(IconPainter painter, IconLine source) : PaintedSprite
{
    public override Vector2 size => source.size;

    public override void draw(SKCanvas canvas, float width, float height)
    {
        // The width in units of which the height has 64: a size of 480x150 gives 204.8.
        float wide = 64 * source.size.X / source.size.Y;
        canvas.Translate(width / 2, height / 2);
        canvas.Scale(MathF.Min(width / wide, height / 64));
        try
        {
            painter.paint(canvas, Icon.parse(source.text), wide);
        }
        catch (FormatException e) when (e is not ContentException)
        {
            throw source.line.error($"{source.name}: {e.Message}");
        }
    }
}
