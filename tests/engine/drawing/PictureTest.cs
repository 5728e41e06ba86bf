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

    public void Dispose() => window.Dispose();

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

    [Fact]
    public void a_scroll_area_cuts_its_content_without_a_further_call()
    {
        var view = new Box("view", canvas) { sizeDelta = new(300) };
        view.add<Clip>();
        disc(view, new(150, 0), 300, Color.white);
        var turned = disc(view, new(-150, 150), 300, Color.white);
        turned.localAngles = new(0, 0, 45);
        using var picture = shoot();
        Assert.Equal(SKColors.White, picture.GetPixel(360, 180));
        Assert.Equal(SKColors.Black, picture.GetPixel(380, 180));
        Assert.Equal(SKColors.White, picture.GetPixel(280, 140));
        Assert.Equal(SKColors.Black, picture.GetPixel(265, 140));
        Assert.Equal(1, window.drawing.draws);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void a_shape_masks_the_branch_below_it(bool inverse)
    {
        var hole = disc(canvas, default, 600, Color.clear);
        hole.add<Clip>().byShape = true;
        hole.get<Clip>()!.inverse = inverse;
        disc(hole, new(0, 0), 4000, new(0, 1, 0));
        disc(canvas, new(0, 0), 90, new(0, 0, 1));
        using var picture = shoot();
        Assert.Equal(inverse ? SKColors.Black : SKColors.Lime, picture.GetPixel(250, 180));
        Assert.Equal(inverse ? SKColors.Lime : SKColors.Black, picture.GetPixel(215, 90));
        Assert.Equal(SKColors.Blue, picture.GetPixel(320, 180));
    }

    [Fact]
    public void the_interface_lies_over_the_world_and_near_things_hide_far_ones()
    {
        new Node("eye") { localPosition = new(0, 0, -10) }.add<Camera>();
        triangle(new(0, 0, 0), new(1, 0, 0));
        triangle(new(0, 0, 5), new(0, 0, 1));
        disc(canvas, new(0, 400), 300, new(0, 1, 0));
        using var picture = shoot();
        Assert.True(picture.GetPixel(320, 180) is { Red: > 100, Blue: 0 });
        Assert.Equal(SKColors.Lime, picture.GetPixel(320, 40));
    }

    static void triangle(Vector3 at, Color color)
    {
        Vertex corner(float x, float y) => new() { position = new(x, y, 0), normal = -Vector3.UnitZ, color = 0x00FFFFFF, weights = 255 };
        var view = new Node("triangle") { localPosition = at }.add<MeshView>();
        view.mesh = new([corner(-4, -4), corner(0, 4), corner(4, -4)], [0, 1, 2]);
        var material = new Material("solid");
        material.set("_Color", color);
        view.materials = [material];
    }
}
