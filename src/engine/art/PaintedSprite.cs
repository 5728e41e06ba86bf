using SkiaSharp;

namespace engine;

/// <summary>Art from content files. A mistake in it leaves the picture unfinished and one line in the log.</summary>
abstract class PaintedSprite : Sprite
{
    bool reported;

    public sealed override void paint(SKCanvas canvas, float width, float height)
    {
        int saved = canvas.Save();
        try
        {
            draw(canvas, width, height);
        }
        catch (FormatException e)
        {
            if (!reported) Log.error(e.Message);
            reported = true;
        }
        canvas.RestoreToCount(saved);
    }

    /// <summary>May change the canvas as it likes; throws a FormatException if the content is wrong.</summary>
    public abstract void draw(SKCanvas canvas, float width, float height);
}
