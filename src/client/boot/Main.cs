namespace module;

/// <summary>The root of the running application. A restart destroys it with everything below it and makes a new one.</summary>
public sealed class Main : Component
{
    /// <summary>Where long-lived things are attached that a restart must take along.</summary>
    public static Node? body { get => field is { alive: true } ? field : null; private set; }

    protected override void onAwake()
    {
        // The first scene makes its canvas anew as soon as the content for it is there.
        Node.root("loader")?.get<SceneLoader>()?.unload();
        // Children start first, so the clocks run before the first actor asks for a later call.
        node.add<LogReceiver>();
        var clocks = new Node("clocks", node);
        clocks.add<UIClock>();
        clocks.add<Tween>();
        new Node("windows", node).add<View>();
        var start = new Node("start", node);
        start.add<StartupRunner>();
        start.add<AssetsManager>();
        start.add<HttpRequester>();
        new Node("parts", node).add<PrefabUtil>();
        new Node("copies", node).add<PrefabHelper>();
    }

    protected override void onStart()
    {
        body = node;
        startContext();
        StartupRunner.run();
    }

    static void startContext()
    {
        sys.context = new();
        sys.context.init(LaunchLists.services, LaunchLists.handlers);
        sys.context.launch();
    }
}
