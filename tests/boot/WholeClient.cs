using tests.server;

namespace tests.boot;

/// <summary>The whole client without a screen, with a folder of its own, against a real server. Its player agrees to everything.</summary>
sealed class WholeClient : IDisposable
{
    /// <summary>Servers are real, but the clock of the game runs faster.</summary>
    const double frame = 0.1;

    readonly string folder = Directory.CreateTempSubdirectory("glimmer").FullName;
    readonly TestHost host = new();
    readonly Loop loop;

    /// <summary>What the player was asked, and which steps the start took.</summary>
    public readonly List<string> questions = [], steps = [];
    EventMap? bus;
    Handler? answer;

    public string assets => folder + "/assets";

    public WholeClient(params string[] addresses)
    {
        loop = new(host);
        Device.dataFolder = folder;
        Config.bases = new() { configURLs = [.. addresses] };
        global::engine.Log.written += onWritten;
    }

    /// <summary>As if the program began.</summary>
    public void start()
    {
        Loop.reset();
        TemplateClasses.reset();
        AssetBundleLoader.release("dbc");
        Setting.device = null!;
        steps.Clear();
        questions.Clear();
        FirstScene.build();
    }

    /// <summary>Until the player can sign in.</summary>
    public void startWhole()
    {
        start();
        runUntil(() => steps.Contains("StartupProc_Complete") && View.isAnimateOpen(WINDOW_ID.LOGIN));
    }

    /// <summary>Signs in as a guest who has a name, and goes on until the town is there.</summary>
    public void signIn(string address, string name = "Somebody")
    {
        using (var peer = new Peer(address, name))
        {
            peer.enter(name);
            connect(peer);
        }
        goToTown();
    }

    /// <summary>Begins the login of a guest, who may be without a name yet.</summary>
    public static void connect(Peer guest)
    {
        Setting.account.setAccount(guest.account);
        (Setting.account.token, Setting.account.method) = (guest.token, LOGIN_METHOD.GUEST);
        sys.dispatch(LoginEvent.LOGIN_CONNECT);
    }

    public void goToTown() => runUntil(static () =>
    {
        // The player touches the screen when the town is ready.
        View.loadingScreen.removeBlock();
        return Runtime.dataInited && LevelManager.curScene is SCENE.UI or SCENE.STORY;
    });

    /// <summary>The first node of this name that can be seen; "mail/getBtn" is the one directly inside of "mail".</summary>
    public static Box? find(string name) =>
        Scenes.all.SelectMany(static scene => scene.roots).SelectMany(all).OfType<Box>()
            .FirstOrDefault(box => box.shown && $"/{box.path}".EndsWith($"/{name}", StringComparison.Ordinal));
    static IEnumerable<Node> all(Node node) => node.children.SelectMany(all).Prepend(node);

    /// <summary>Touches it as soon as it stands still and nothing covers it.</summary>
    public void tap(string name) => tap(() => find(name));

    public void tap(Func<Box?> find)
    {
        Vector2 at = default, before;
        runUntil(() =>
        {
            if (find() is not { } box) return false;
            (before, at) = (at, box.toScreen(box.rect.center));
            return at == before && Input.hits(at) is [var front, ..] && (box.holds(front.node) || front.node.holds(box));
        });
        touch(at);
    }

    public void touch(Vector2 at)
    {
        host.events.Enqueue(new(HostEventKind.pointerDown, at));
        run();
        host.events.Enqueue(new(HostEventKind.pointerUp, at));
        run();
    }

    public void goBack()
    {
        host.events.Enqueue(new(HostEventKind.keyDown, key: Key.escape));
        run();
        host.events.Enqueue(new(HostEventKind.keyUp, key: Key.escape));
        run();
    }

    public void type(string letters)
    {
        host.events.Enqueue(new(HostEventKind.text, text: letters));
        run();
    }

    public void runUntil(Func<bool> done) => Patience.until(done, run, () => $"The client came as far as {steps.LastOrDefault()}.");

    public void run()
    {
        loop.frame(frame);
        Thread.Sleep(1);
        // Each new start of the application forgets who listened.
        if (bus != sys.events) sys.listen(GameEvent.ALERT, onAlert);
        bus = sys.events;
        var given = answer;
        answer = null;
        given?.invoke();
    }

    void onAlert(string text, Handler? handler, bool autoClose)
    {
        questions.Add(text);
        answer = handler;
    }

    void onWritten(LogLevel level, string text)
    {
        if (text.Split("cur proc:") is [_, var step]) steps.Add(step);
    }

    public void Dispose()
    {
        AssetsManager.reset();
        Directory.Delete(folder, recursive: true);
    }
}
