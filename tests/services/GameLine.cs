using System.Net;
using System.Net.Sockets;
using module.handler;
using module.service;
using op;
using pb_login;
using protocol;
using server.game;
using server.net;
using tests.boot;
using tests.server;

namespace tests.services;

/// <summary>
/// The client's services on a real line. At its other end sits the test: it lets a game answer, or says itself what the server
/// would say. What the services announce is kept by name.
/// </summary>
sealed class GameLine : IDisposable
{
    readonly Loop loop = new(new TestHost());
    readonly TcpListener listener = new(IPAddress.Loopback, 0);
    readonly TcpClient peer;
    readonly List<(string name, object? value)> announced = [];
    bool done;

    public TestGame game { get; } = new();

    /// <summary>What went wrong in the client.</summary>
    public List<string> errors { get; } = [];

    public GameLine()
    {
        new Node("levels").add<LevelManager>();
        // Levels need neither the actors of the game nor its start.
        Scenes.all[0].roots.First(static root => root.name.StartsWith("main_", StringComparison.Ordinal)).destroy();
        global::engine.Log.written += keepError;
        listener.Start();
        Runtime.time = new();
        Runtime.time.init(Now.milliseconds, 0);
        (Config.bases, Config.color, Config.audio, AssetBundleLoader.assetPath) = (new(), new(), new(), AppContext.BaseDirectory);
        Setting.initLocal();
        Setting.initRoaming();
        new Node("clock").add<UIClock>();
        openAnyWindow();
        loop.frame(0.02);
        sys.context = new();
        sys.context.init(
            [
                typeof(UserService), typeof(AddictionService), typeof(MaintainService), typeof(NoticeService), typeof(NewbieService), typeof(MonsterService),
                typeof(AIService), typeof(ReviewService), typeof(SummonService), typeof(CraftService), typeof(RuneService), typeof(RelicService), typeof(LootService),
                typeof(ShopService), typeof(RewardService), typeof(BattleService), typeof(ContinuousService), typeof(ScenarioService), typeof(DungeonService),
                typeof(AttrgeonService), typeof(ReligeonService), typeof(TowerService), typeof(RaidService), typeof(RiftService), typeof(TrainService),
                typeof(DemoService), typeof(QuestService), typeof(MailService), typeof(PaymentService), typeof(WelfareService),
                typeof(GuildService), typeof(GuildquestService), typeof(GbossService), typeof(SiegeService), typeof(GwarService), typeof(RTAService),
                typeof(SocialService)
            ],
            [
                typeof(UserHandler), typeof(MonsterHandler), typeof(RuneHandler), typeof(RelicHandler), typeof(LootHandler), typeof(ShopHandler),
                typeof(BattleHandler), typeof(DemoHandler), typeof(QuestHandler), typeof(GetItemHandler), typeof(MailHandler), typeof(PaymentHandler),
                typeof(Payment3rdHandler), typeof(GuildHandler), typeof(GbossHandler), typeof(SiegeHandler)
            ]);
        sys.context.launch();
        Network.preprocess();
        Network.startup();
        Network.connect("127.0.0.1", ((IPEndPoint)listener.LocalEndpoint).Port);
        peer = listener.AcceptTcpClient();
        peer.ReceiveTimeout = Patience.milliseconds;
        loop.runUntil(static () => Network.connected);
        Network.recv<S_PONG>(_ => done = true);
    }

    /// <summary>There is nothing to show here, so content may be missing.</summary>
    static readonly string[] missing = ["Cannot open the bundle", "Failed to load AssetBundle", "There is no template", "can't preparer prefab"];

    void keepError(LogLevel level, string text)
    {
        if (level == LogLevel.error && !Array.Exists(missing, text.StartsWith)) errors.Add(text);
    }

    /// <summary>All windows look the same here: they only keep what they were opened with.</summary>
    static void openAnyWindow()
    {
        InterfaceClasses.register();
        TemplateClasses.add(typeof(WindowAny));
        Templates.load(new Dictionary<string, string> { ["window/any"] = "<canvas class='WindowAny'/>" });
        DBC.windows = DBC.windows.Keys.ToDictionary(static id => id, static _ => new dbc.WindowTemplate { prefab = "any" });
        new Node("windows").add<View>();
        View.init();
        View.loadingScreen = new LoadingView();
        TestMask.hang();
    }

    public sealed class WindowAny : WindowBase
    {
        protected override void onOpen() { }
        protected override void onClose() { }
    }

    /// <summary>Closes the window in front and returns what it was opened with.</summary>
    public T asked<T>()
    {
        loop.frame(0.02);
        var window = View.getFirstWindow();
        Assert.NotNull(window);
        View.close(window.windowId);
        return Assert.IsType<T>(window.initParam);
    }

    public void Dispose()
    {
        listener.Stop();
        game.Dispose();
        if (errors.Count > 0) Assert.Fail(string.Join("\n", errors));
    }

    /// <summary>Tells the client all that a login tells.</summary>
    public GameLine logIn()
    {
        push([.. game.initial]);
        return this;
    }

    /// <summary>From here on the player is in town.</summary>
    public void goToTown()
    {
        LevelManager.levelStack.Add(new() { name = Scenes.active.name, scene = SCENE.UI });
        LevelManager.setActiveLevel(Scenes.active.name);
    }

    public void run(double seconds)
    {
        for (double passed = 0; passed < seconds; passed += 0.02) loop.frame(0.02);
    }

    /// <summary>Goes on when the services have dealt with everything. What no service asks for is passed over.</summary>
    public void push(params Message[] messages)
    {
        done = false;
        foreach (var message in messages.Append(S_PONG.DefaultInstance)) peer.GetStream().Write(Wire.write(message));
        loop.runUntil(() => done);
    }

    /// <summary>A message that this version can't write.</summary>
    public void push(OPCODE opcode, params byte[] payload)
    {
        peer.GetStream().Write(Framing.write((int)opcode, payload));
        push();
    }

    /// <summary>What a service has just asked.</summary>
    public T read<T>() where T : Message
    {
        Span<byte> head = stackalloc byte[Framing.header];
        peer.GetStream().ReadExactly(head);
        var (length, opcode) = Framing.readHeader(head);
        byte[] payload = new byte[length];
        peer.GetStream().ReadExactly(payload);
        return Assert.IsType<T>(Wire.read(opcode, payload));
    }

    /// <summary>Lets the game answer it.</summary>
    public void answer<T>() where T : Message => push([.. game.send(read<T>())]);

    /// <param name="values">How many the event carries.</param>
    public void hear(string name, int values = 0)
    {
        var ear = new Ear(name, announced);
        sys.listen(name, values switch { 0 => ear.hear, 1 => ear.hearOne, _ => (Delegate)ear.hearTwo });
    }

    /// <summary>What was announced since the last question.</summary>
    public string[] heard()
    {
        string[] names = [.. announced.Select(static one => one.value == null ? one.name : $"{one.name} {one.value}")];
        announced.Clear();
        return names;
    }

    sealed class Ear(string name, List<(string, object?)> heard)
    {
        public void hear() => heard.Add((name, null));
        public void hearOne(object value) => heard.Add((name, value));
        public void hearTwo(object first, object second) => heard.Add((name, first));
    }
}
