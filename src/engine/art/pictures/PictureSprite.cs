/*
 * Fits a picture to the size asked for by scaling the canvas before PicturePainter paints it,
 * stretching each axis separately unless the picture covers.
 */
using SkiaSharp;

namespace engine;

sealed class PictureSprite(PicturePainter painter, Picture picture, Choice choice) : PaintedSprite
{
    public override Vector2 size => picture.size;
    public override Vector4 border => picture.border;
    public override float detail => picture.detail;

    public override void draw(SKCanvas canvas, float width, float height)
    {
        float across = width / picture.size.X, along = height / picture.size.Y;
        if (picture.covers)
        {
            // A 64 by 64 picture in 128 by 64 gets factor 2 and overhangs by 64, of which 19.2 lie
            // above.
            float larger = across = along = Math.Max(across, along);
            // Moons hang high.
            canvas.Translate((width - picture.size.X * larger) / 2, (height - picture.size.Y * larger) * 0.3f);
        }
        canvas.Scale(across, along);
        painter.paint(canvas, picture, choice);
    }
}
