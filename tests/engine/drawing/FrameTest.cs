using SkiaSharp;

namespace tests.engine.drawing;

/// <summary>What a frame sends to the renderer, without a renderer.</summary>
public sealed class FrameTest
{
    /// <summary>Counts textures and keeps where their pictures lie.</summary>
    sealed class Counter : IRenderer
    {
        public int made, dropped, painted, copied;
        public DrawList? last;
        public int makeTexture(int width, int height) => ++made;
        public void upload(int texture, int x, int y, int width, int height, ReadOnlySpan<byte> pixels) => painted++;
        public void copy(int from, int x, int y, int to, int toX, int toY, int width, int height) => copied++;
        public void dropTexture(int texture) => dropped++;
        public void submit(DrawList frame) => last = frame;
        public byte[] photograph(DrawList scene, int width, int height) => new byte[width * height * 4];
        public void save(string picture) { }
    }

    sealed class Plain : Sprite
    {
        public override void paint(SKCanvas canvas, float width, float height) { }
    }

    /// <summary>Is painted as soon as somebody lets it.</summary>
    sealed class Slow : Sprite
    {
        public TaskCompletionSource<bool> gate = new();
        /// <summary>Others are painted meanwhile, also where a single processor is left for that.</summary>
        public override void paint(SKCanvas canvas, float width, float height) => Workers.wait(gate.Task);
    }

    sealed class Landscape : Sprite
    {
        public override Vector2 size => new(1000, 1000);
        public override void paint(SKCanvas canvas, float width, float height) { }
    }

    sealed class Broken : Sprite
    {
        public override void paint(SKCanvas canvas, float width, float height) => throw new InvalidOperationException("torn");
    }

    sealed class Show : Graphic
    {
        public Sprite sprite = new Plain();
        protected override void build(Quads into) => into.add(into.art(sprite, box.size), box.rect, Color.white);
    }

    readonly Counter renderer = new();
    readonly TestHost host;
    readonly Loop loop;
    readonly Box root = new("canvas");

    public FrameTest()
    {
        host = new() { renderer = renderer };
        loop = new(host);
        root.add<Canvas>();
    }

    Box show(float size, Node? under = null)
    {
        var box = new Box("picture", under ?? root) { sizeDelta = new(size) };
        box.add<Show>();
        return box;
    }

    [Theory]
    [InlineData(2400, 1080, 1, 1, 2400, 1080)]
    [InlineData(1440, 1080, 0, 0.75f, 1920, 1440)]
    [InlineData(960, 2160, 0.5f, 1, 960, 2160)]
    public void a_canvas_fits_its_reference_into_every_screen(float width, float height, float match, float scale, float unitsWide, float unitsHigh)
    {
        var canvas = root.get<Canvas>()!;
        canvas.match = match;
        host.size = new(width, height);
        loop.frame(0);
        Assert.Equal(scale, canvas.scaleFactor, 3);
        Assert.Equal(unitsWide, root.size.X, 2);
        Assert.Equal(unitsHigh, root.size.Y, 2);
        var corner = new Box("corner", root) { anchorMin = Vector2.One, anchorMax = Vector2.One };
        Assert.Equal(540 * width / height, corner.position.X, 2);
        Assert.Equal(540, corner.position.Y, 2);
    }

    [Fact]
    public void art_is_painted_once_for_each_size_and_what_is_shown_survives_a_full_atlas()
    {
        var kept = show(600);
        loop.frame(0);
        loop.frame(0);
        Assert.Equal((1, 1), (renderer.made, renderer.painted));
        // 600 pixels are painted 36 times on a texture of 4096.
        for (int i = 0; i < 60; i++)
        {
            var box = show(600);
            loop.frame(0);
            box.destroy();
        }
        loop.frame(0);
        Assert.Equal((2, 1, 61, 1), (renderer.made, renderer.dropped, renderer.painted, renderer.copied));
        Assert.Equal(2, renderer.last!.batches[0].texture);
        kept.sizeDelta = new(300);
        loop.frame(0);
        Assert.Equal(62, renderer.painted);
    }

    [Fact]
    public void a_screen_fuller_than_the_atlas_gets_more_textures_and_then_rest()
    {
        for (int i = 0; i < 60; i++) show(600);
        for (int i = 0; i < 4; i++) loop.frame(0);
        int made = renderer.made, copied = renderer.copied;
        for (int i = 0; i < 10; i++) loop.frame(0);
        Assert.Equal((60, made, copied), (renderer.painted, renderer.made, renderer.copied));
        Assert.Equal(2, renderer.made - renderer.dropped);
    }

    /// <summary>Each texture more costs draw calls in all frames.</summary>
    [Fact]
    public void small_pictures_find_room_beside_high_ones()
    {
        foreach (int height in (int[])[1300, 1000, 750, 570, 430, 20])
        {
            show(0).sizeDelta = new(20, height);
            loop.frame(0);
        }
        Assert.Equal((6, 1), (renderer.painted, renderer.made));
    }

    [Fact]
    public void slow_pictures_hold_back_a_new_view_for_a_moment_and_come_later_or_in_their_old_size()
    {
        Render.patience = 1;
        var slow = new Slow();
        show(30);
        var box = show(40);
        box.get<Show>()!.sprite = slow;
        int shown(double after = 0)
        {
            loop.frame(after);
            return renderer.last!.all.Length / 4;
        }
        for (int i = 0; i < 20; i++) Assert.Equal(0, shown(0.01));
        // So long nobody can have seen it.
        Assert.Equal(0.01, Time.seen, 5);
        Assert.True(SpinWait.SpinUntil(() => shown(0.1) == 1, Patience.milliseconds));
        slow.gate.SetResult(true);
        Assert.True(SpinWait.SpinUntil(() => shown() == 2, Patience.milliseconds));
        slow.gate = new();
        box.sizeDelta = new(80);
        Assert.Equal((2, 2), (shown(), renderer.painted));
        slow.gate.SetResult(true);
        Assert.True(SpinWait.SpinUntil(() => shown() == 2 && renderer.painted == 3, Patience.milliseconds));
    }

    [Fact]
    public void a_view_that_is_held_back_never_keeps_a_size_that_is_gone()
    {
        Render.patience = 1;
        var slow = new Slow();
        show(30);
        show(40).get<Show>()!.sprite = slow;
        int shown()
        {
            loop.frame(0);
            return renderer.last!.all.Length / 4;
        }
        Assert.True(SpinWait.SpinUntil(() => shown() == 0 && renderer.painted == 1, Patience.milliseconds));
        host.size = new(1280, 1024);
        Assert.Equal(1, shown());
        slow.gate.SetResult(true);
    }

    [Fact]
    public void nobody_looks_through_a_landscape_that_is_still_painted()
    {
        Render.patience = 1;
        var slow = new Slow();
        var ground = new Box("ground", root) { anchorMin = default, anchorMax = Vector2.One, sizeDelta = default }.add<Image>();
        (ground.sprite, ground.hit) = (slow, true);
        Assert.True(SpinWait.SpinUntil(() =>
        {
            loop.frame(1);
            return renderer.last!.all.Length == 4;
        }, Patience.milliseconds));
        slow.gate.SetResult(true);
    }

    /// <summary>Its cover lifts only then.</summary>
    [Fact]
    public void a_place_gets_ready_with_more_pictures_than_there_is_room_for_and_with_broken_ones()
    {
        Render.patience = 1;
        var slow = new Slow();
        for (int i = 0; i < 25; i++) new Node("hill").add<SpaceImage>().sprite = new Landscape();
        new Node("broken").add<SpaceImage>().sprite = new Broken();
        new Node("tree") { active = false }.add<SpaceImage>().sprite = slow;
        bool isReady()
        {
            loop.frame(0.01);
            return Render.prepare(root.scene);
        }
        for (int i = 0; i < 20; i++) Assert.False(isReady());
        host.renderer = null;
        Assert.True(isReady());
        host.renderer = renderer;
        Assert.False(isReady());
        slow.gate.SetResult(true);
        Assert.True(SpinWait.SpinUntil(isReady, Patience.milliseconds));
    }

    [Fact]
    public void a_frame_without_changes_allocates_nothing()
    {
        for (int i = 0; i < 300; i++)
        {
            var box = show(20 + i % 7);
            box.add<Fader>().alpha = 0.5f;
            if (i % 10 == 0) box.add<Clip>();
        }
        for (int i = 0; i < 200; i++) loop.frame(0.016);
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < 100; i++) loop.frame(0.016);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
        Assert.False(renderer.last!.changed);
    }
}
