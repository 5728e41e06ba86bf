using SkiaSharp;

namespace engine;

sealed class PictureSprite(PicturePainter painter, Picture picture, Choice choice) : PaintedSprite
{
    public override Vector2 size => picture.size;
    public override Vector4 border => picture.border;
    public override float detail => picture.detail;

    public override void draw(SKCanvas canvas, float width, float height)
    {
        canvas.Scale(width / picture.size.X, height / picture.size.Y);
        painter.paint(canvas, picture, choice);
    }
}
