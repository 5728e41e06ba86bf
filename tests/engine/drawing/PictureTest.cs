using desktop;
using SkiaSharp;

namespace tests.engine.drawing;

/// <summary>Pictures by the real renderer, off-screen.</summary>
public sealed class PictureTest : IDisposable
{
    sealed class Disc : Sprite
    {
        public override void paint(SKCanvas canvas, float width, float height)
        {
            using var paint = new SKPaint { Color = SKColors.White, IsAntialias = true };
            canvas.DrawOval(width / 2, height / 2, width / 2, height / 2, paint);
        }
    }

    sealed class Show : Graphic
    {
        public Sprite sprite = new Disc();
        protected override void build(Quads into) => into.add(into.art(sprite, box.size), box.rect, Color.white);
    }

    readonly Window window = Window.offscreen(640, 360);
    readonly Loop loop;
    readonly Box canvas = new("canvas");

    public PictureTest()
    {
        loop = new(window);
        canvas.add<Canvas>();
    }

    public void Dispose()
    {
        Loop.reset();
        window.Dispose();
    }

    Box disc(Box parent, Vector2 at, float size, Color color)
    {
        var box = new Box("disc", parent) { anchored = at, sizeDelta = new(size) };
        box.add<Show>().color = color;
        return box;
    }

    SKBitmap shoot()
    {
        loop.frame(1 / 60.0);
        string file = Path.GetTempFileName();
        window.renderer.save(file);
        var picture = SKBitmap.Decode(file);
        File.Delete(file);
        return picture;
    }

    [Fact]
    public void boxes_appear_where_they_stand_in_their_colours()
    {
        disc(canvas, new(-600, 0), 300, new(1, 0, 0));
        disc(canvas, new(600, 300), 300, new(0, 1, 0, 0.5f));
        using var picture = shoot();
        Assert.Equal(new SKColor(255, 0, 0), picture.GetPixel(120, 180));
        Assert.Equal(new SKColor(0, 128, 0), picture.GetPixel(520, 80));
        Assert.Equal(SKColors.Black, picture.GetPixel(75, 135));
    }
}
