namespace tests.texts;

public sealed class PicturesTest
{
    readonly TestClient player = new();

    public PicturesTest()
    {
        Art.load(Path.Combine(Project.folder, "content"));
        Config.graphic = new() { uiColorLevel = new("ui_level") };
    }

    int places;

    T place<T>(Node? under = null, float size = 120) where T : Component, new() =>
        new Box("picture", under ?? player.canvas) { sizeDelta = new(size), anchored = under == null ? new(places++ % 7 * 140 - 420, places > 7 ? -70 : 70) : default }.add<T>();

    /// <summary>Shapes, colours and masks side by side; what they have in common is that only the eye can judge them.</summary>
    [Fact]
    public void pictures_take_shapes_and_colours()
    {
        player.host.size = new(1000, 400);
        (player.canvas.get<Canvas>()!.reference, player.canvas.get<Canvas>()!.match) = (new(1000, 400), 1);
        var coin = Art.find("coin");

        place<PolyImage>().points = [new(0, 0.5f), new(0.45f, 0.15f), new(0.28f, -0.4f), new(-0.28f, -0.4f), new(-0.45f, 0.15f)];
        place<MaskedImage>().points = [new(0, 0), new(0.5f, 0.4f), new(1, 0), new(1, 1), new(0, 1)];
        var card = place<RoundcornerImage>();
        (card.radius, card.leftBottom) = (30, false);
        var ring = place<CircleImage>();
        (ring.fill, ring.thickness, ring.segements, ring.startDegree, ring.fillPercent) = (false, 16, 40, 90, 0.7f);
        var bar = place<MulticolorImage>();
        bar.Segments = [new(new(0.3f, 0.6f, 1), 0.7f), new(new(0.4f, 0.9f, 0.4f), 0.3f)];
        bar.fillAmount = 0.9f;
        var gradient = place<Image>();
        gradient.node.add(new GradientColor { type = GRADIENT_TYPE.IMAGE_HORIZONTAL, colorTop = new(1, 0.8f, 0.2f), colorBottom = new(0.8f, 0.1f, 0.3f) });
        place<Image>().sprite = coin;

        Image colored(Component by)
        {
            var image = place<Image>();
            image.sprite = coin;
            image.node.add(by);
            return image;
        }
        colored(new ImageHSV { hue = 180 });
        colored(new ImageHSV { saturation = 0.2f, alpha = 0.6f });
        colored(new ImageColorLevel { active = true, black = 60, white = 200, gamma = 1.6f });
        place<Image>().material = new("ui_rainbow");
        var mask = place<Image>(size: 70);
        mask.sprite = coin;
        mask.color = Color.clear;
        mask.node.add<Clip>().byShape = true;
        place<CutoutMaskImage>(mask.node).color = new(0.4f, 0.3f, 0.9f);
        place<Image>(mask.node, 40).color = new(1, 0.8f, 0.3f);
        player.run();
        player.shot("shapes");
    }

    [Fact]
    public void touches_fall_through_holes_and_beside_outlines()
    {
        var ring = place<CircleImage>();
        (ring.fill, ring.hit, ring.sprite) = (false, true, Art.find("coin"));
        bool takes(Vector2 at) => ring.accepts(ring.box.toScreen(at));
        Assert.Equal([true, false, false], ((Vector2[])[new(57, 0), default, new(59, 59)]).Select(takes));

        var region = place<PolygonImage>();
        region.polygon = [new(-50, -50), new(50, -50), new(0, 50)];
        Assert.True(region.accepts(region.box.toScreen(default)));
        Assert.False(region.accepts(region.box.toScreen(new(-45, 40))));
    }

    [Theory]
    [InlineData(2400, 1080, RESIZE_MODE.FULLSCREEN, 1.25f)]
    [InlineData(2400, 1080, RESIZE_MODE.FLIM, 1.25f)]
    [InlineData(1920, 1440, RESIZE_MODE.FULLSCREEN, 1.3333f)]
    [InlineData(1920, 1440, RESIZE_MODE.FLIM, 1)]
    public void a_background_covers_every_screen(int width, int height, RESIZE_MODE mode, float scale)
    {
        player.host.size = new(width, height);
        player.canvas.get<Canvas>()!.reference = new(width, height);
        var background = place<FullscreenResize>();
        ((Box)background.node).sizeDelta = new(1920, 1080);
        background.mode = mode;
        player.run();
        Assert.Equal(scale, background.node.localScale.X, 3);
    }
}
