namespace tests.ui;

public sealed class CutoutTest
{
    readonly TestClient t = new();

    public CutoutTest()
    {
        GameTables.load();
        ContentFolder.load(Path.Combine(Project.folder, "content"));
        InterfaceClasses.register();
        Setting.initLocal();
        (Setting.device.resolutionLevel, Setting.device.cutoffInited, Setting.device.bottomCutoffPct) = (RESOLUTION_LEVEL.P1080, true, 0.05f);
        sys.init();
        new Node("clock").add<UIClock>();
        new Node("windows").add<View>();
        View.init();
        View.open(WINDOW_ID.CUTOUT);
        t.run(0.5);
    }

    [Fact]
    public void a_side_follows_its_handle_and_gives_up_a_tenth_at_most()
    {
        t.drag("btnTop", new(-96, 0));
        Assert.Equal((0.05f, 0.05f), (MathF.Round(Setting.device.topCutoffPct, 3), Setting.device.bottomCutoffPct));
        t.drag("btnTop", new(-900, 0));
        t.drag("btnBottom", new(-300, 0));
        Assert.Equal((0.1f, 0f), (MathF.Round(Setting.device.topCutoffPct, 3), Setting.device.bottomCutoffPct));
        var screen = t.find("rectScreen");
        Assert.Equal((0, -96), (screen.offsetMin.X, screen.offsetMax.X));
    }
}
