using module;

namespace tests.windows;

/// <summary>A client that can open the game's own windows, with its tables and services but without a server.</summary>
public abstract class WindowClient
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
        // They begin their records, and the first listener that needs one would start it behind the test's back.
        sys.context.init(LaunchLists.services, []);
        sys.context.launch();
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
}
