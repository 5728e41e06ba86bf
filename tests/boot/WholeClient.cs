using System.Diagnostics;

namespace tests.boot;

/// <summary>The whole client without a screen, with a folder of its own, against a real server. Its player agrees to everything.</summary>
sealed class WholeClient : IDisposable
{
    /// <summary>Servers are real, but the clock of the game runs faster.</summary>
    const double frame = 0.1, patience = 30;

    readonly string folder = Directory.CreateTempSubdirectory("glimmer").FullName, before = Device.dataFolder;
    readonly Loop loop = new(new TestHost());

    /// <summary>What the player was asked, and which steps the start took.</summary>
    public readonly List<string> questions = [], steps = [];
    EventMap? bus;
    Handler? answer;

    public string assets => folder + "/assets";

    public WholeClient(params string[] addresses)
    {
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

    public void runUntil(Func<bool> done)
    {
        for (var clock = Stopwatch.StartNew(); !done(); run())
            Assert.True(clock.Elapsed.TotalSeconds < patience, $"The client came as far as {steps.LastOrDefault()}.");
    }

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
        global::engine.Log.written -= onWritten;
        Network.closeAll();
        AssetsManager.reset();
        Loop.reset();
        TemplateClasses.reset();
        Device.dataFolder = before;
        (strutil.thousand, strutil.million, strutil.wan, strutil.yi) = ("K", "M", "wan", "yi");
        Directory.Delete(folder, recursive: true);
    }
}
