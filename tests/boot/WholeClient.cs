using server;
using tests.framework;
using tests.server;

namespace tests.boot;

/// <summary>The whole client without a screen, with a folder of its own, against a real server. Its player agrees to everything.</summary>
sealed class WholeClient : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("glimmer").FullName, before = Device.dataFolder, shipped = GameFiles.shipped;

    public readonly Loop loop = new(new TestHost());
    public readonly LoadingView screen = new();

    /// <summary>What the player was asked, and which steps the start took.</summary>
    public readonly List<string> questions = [], steps = [];
    Handler? answer;
    bool started;

    public string assets => folder + "/assets";

    public WholeClient(params string[] addresses)
    {
        Device.dataFolder = folder;
        Config.bases = new() { configURLs = [.. addresses] };
        global::engine.Log.written += onWritten;
    }

    /// <summary>As if the program began, or began anew.</summary>
    public void start()
    {
        Loop.reset();
        (Setting.device, SceneLoader.ready, started) = (null!, false, false);
        steps.Clear();
        questions.Clear();
        new Node("levels").add<LevelManager>();
        sys.listen(GameEvent.ALERT, onAlert);
        View.loadingScreen = screen;
    }

    /// <summary>Until the player could sign in.</summary>
    public void startWhole()
    {
        start();
        runUntil(() => steps.Contains("StartupProc_Complete"));
    }

    public void runUntil(Func<bool> done) => loop.runUntil(() =>
    {
        if (SceneLoader.ready && !started)
        {
            started = true;
            sys.dispatch(ViewEvent.START);
        }
        var given = answer;
        answer = null;
        given?.invoke();
        return done();
    });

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
        (Device.dataFolder, GameFiles.shipped) = (before, shipped);
        (strutil.thousand, strutil.million, strutil.wan, strutil.yi) = ("K", "M", "wan", "yi");
        Directory.Delete(folder, recursive: true);
    }
}
