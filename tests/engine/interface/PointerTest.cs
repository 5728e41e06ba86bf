namespace tests.engine;

public sealed class PointerTest
{
    readonly TestClient t = new();
    readonly List<string> said = [];

    sealed class Ear : Component, IPointer
    {
        public List<string> said = null!;
        void say(string what) => said.Add($"{node.name} {what}");
        public void down(Touch touch) => say("down");
        public void up(Touch touch) => say("up");
        public void enter(Touch touch) => say("enter");
        public void exit(Touch touch) => say("exit");
        public void beginDrag(Touch touch) => say("begin");
        public void endDrag(Touch touch) => say("end");
    }

    sealed class Lamp : Component, IPointer
    {
        public bool lit;
        public void hover(bool on) => lit = on;
    }

    Box button(string name, Vector2 at, Box? on = null, float size = 100)
    {
        var box = new Box(name, on ?? t.canvas) { anchored = at, sizeDelta = new(size) };
        box.add<Image>().hit = true;
        box.add<Ear>().said = said;
        return box;
    }

    void expect(string lines)
    {
        Assert.Equal(lines, string.Join(", ", said));
        said.Clear();
    }

    [Fact]
    public void a_click_shorter_than_a_frame_arrives_whole()
    {
        button("ok", default);
        foreach (var kind in new[] { HostEventKind.pointerDown, HostEventKind.pointerUp }) t.host.events.Enqueue(new(kind, new(960, 540)));
        t.run();
        expect("ok enter, ok down, ok up, ok exit");
    }

    [Fact]
    public void a_drag_stays_with_the_button_where_it_began()
    {
        button("skill", default);
        button("target", new(300, 0));
        t.drag("skill", new(300, 0));
        expect("skill enter, skill down, skill begin, skill exit, target enter, skill up, skill end, target exit");
    }

    [Fact]
    public void a_mouse_that_passes_by_lights_a_button_up_but_presses_nothing()
    {
        var lamp = button("skill", default).add<Lamp>();
        t.host.events.Enqueue(new(HostEventKind.pointerMoved, new(960, 540)));
        t.run();
        Assert.True(lamp.lit);
        t.host.events.Enqueue(new(HostEventKind.pointerMoved, new(100, 540)));
        t.run();
        Assert.False(lamp.lit);
        expect("");
    }

    [Fact]
    public void a_covered_button_cannot_be_tapped()
    {
        button("ok", default);
        var cover = new Box("cover", t.canvas);
        var veil = cover.add<Image>();
        t.tap("ok");
        veil.hit = true;
        Assert.Contains("covered by canvas/cover", Assert.Throws<InvalidOperationException>(() => t.tap("ok")).Message);
        cover.add<Fader>().input = false;
        t.tap("ok");
    }

    [Fact]
    public void what_a_clip_hides_takes_no_touches()
    {
        var window = new Box("window", t.canvas) { sizeDelta = new(200) };
        window.add<Clip>();
        button("row", new(0, 120), window);
        button("shown", new(0, 0), window);
        Assert.Throws<InvalidOperationException>(() => t.tap("row"));
        t.tap("shown");
    }

    [Fact]
    public void touches_reach_canvases_of_every_size_and_camera()
    {
        var camera = new Node { position = new(60, 0, 0) }.add<Camera>();
        camera.flat = true;
        var other = new Box("other");
        var surface = other.add<Canvas>();
        (surface.camera, surface.reference) = (camera, new(960, 540));
        var ok = button("ok", new(100, 50), other);
        t.host.size = new(1280, 720);
        t.run();
        Assert.InRange(Vector2.Distance(new(640 - 40 + 100 * 4 / 3f, 360 + 50 * 4 / 3f), ok.toScreen(default)), 0, 0.01f);
        t.tap("ok");
        expect("ok enter, ok down, ok up, ok exit");
    }

    [Fact]
    public void another_window_in_front_ends_the_touch_far_away()
    {
        button("ok", default);
        var places = new List<Touch>();
        Input.touched += places.Add;
        t.drag("ok", new(5, 0), lift: false);
        t.host.events.Enqueue(new(HostEventKind.focusLost));
        t.run();
        expect("ok enter, ok down, ok exit, ok up");
        Assert.True(places[^1] is { phase: TouchPhase.ended, count: 1, position.X: < 0 });
    }
}
