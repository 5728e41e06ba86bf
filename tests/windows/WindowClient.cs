namespace tests.windows;

/// <summary>A client that can open the game's own windows, with its tables but without services or a server.</summary>
public abstract class WindowClient : IDisposable
{
    protected readonly TestClient t = new();

    protected WindowClient()
    {
        GameTables.load();
        ContentFolder.load(Path.Combine(Project.folder, "content"));
        InterfaceClasses.register();
        Config.loadPresentation();
        Setting.initLocal();
        Setting.initRoaming();
        Setting.device.cutoffInited = true;
        sys.init();
        sys.context = new();
        sys.context.init([], []);
        var root = new Node("main");
        root.add<UIClock>();
        root.add<Tween>();
        new Node("windows", root).add<View>();
        new Node("copies", root).add<PrefabHelper>();
        PrefabHelper.init();
        PrefabUtil.init();
        t.run();
        View.init();
    }

    public void Dispose() => t.Dispose();
}
