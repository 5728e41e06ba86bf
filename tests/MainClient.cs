using module;

namespace tests;

/// <summary>A client that has begun like the program does, with its tables and views, but without services or a server.</summary>
public abstract class MainClient
{
    protected readonly TestClient t = new();

    protected MainClient()
    {
        GameTables.load();
        ContentFolder.load(Path.Combine(Project.folder, "content"));
        InterfaceClasses.register();
        Config.loadPresentation();
        Atlas.init();
        Setting.initLocal();
        Setting.initRoaming();
        (Setting.device.resolutionLevel, Setting.device.cutoffInited) = (RESOLUTION_LEVEL.P1080, true);
        sys.init();
        new Node("main").add<Main>();
        t.run();
        View.init();
        TestMask.hang();
    }
}
