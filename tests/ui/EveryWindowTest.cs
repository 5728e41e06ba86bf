using commdef;
using samples;

namespace tests.ui;

/// <summary>
/// Opens every window with its sample data, as a player would: again and again, and after a new login. Nothing may be seen there for a
/// moment only.
/// </summary>
public sealed class EveryWindowTest
{
    /// <summary>
    /// What moves that fast on purpose, in parts of its path: reels, ships that sway, numbers that run. And the town: samples open as soon
    /// as it stands, while players are there for a while.
    /// </summary>
    static readonly string[] lively = ["fruitmachinePanel", "prizewheelPanel", "keep_renderer", "expLabel", "timeLabel", "space/hall"];

    readonly TestHost host = new();
    readonly List<string> faults = [];
    Loop loop = null!;
    Moments moments = null!;
    string doing = "";
    bool opens;

    public EveryWindowTest()
    {
        ContentFolder.load(Path.Combine(Project.folder, "content"));
        SampleGame.load(GameTables.content, LANGUAGE_TYPE.LANG_EN);
        global::engine.Log.written += hear;
        // Time stands still: a second that ends just then is no fault.
        Countdown.clock = static () => 0;
    }

    void hear(LogLevel level, string text)
    {
        if (level == LogLevel.error) faults.Add($"{doing}: {text}");
    }

    void run(double seconds)
    {
        for (double passed = 0; passed < seconds; passed += 1 / 30.0)
        {
            Runtime.time.init(Runtime.time.utc_init, 0);
            // The view opens in the frame that ends the preparation.
            opens |= SampleView.isPreparing;
            loop.frame(1 / 30.0);
            var seen = moments.look();
            if (opens) faults.AddRange(seen.Where(static fault => !lively.Any(fault.Contains)).Select(fault => $"{doing}: {fault}"));
        }
    }

    static Type? classOf(string prefab) =>
        Templates.names.Contains("window/" + prefab) && Templates.file("window/" + prefab)?.Attribute("class")?.Value is { } name ? TemplateClasses.find(name) : null;

    [Theory]
    [InlineData(1920, 1080)]
    [InlineData(2400, 1080)]
    [InlineData(1440, 1080)]
    public void every_window_has_samples_and_opens_again_and_again(int width, int height)
    {
        host.size = new(width, height);
        var seen = new HashSet<Type>();
        foreach (var sample in SampleView.all.Values)
        {
            doing = sample.name;
            Loop.reset();
            (loop, moments, opens) = (new(host), new(), false);
            sample.play();
            do run(0.5);
            while (Samples.steps > 0);
            foreach (var id in DBC.windows.Keys.Where(View.isOpen).ToList())
            {
                var window = View.getOpenedWindow(id)!;
                seen.Add(window.GetType());
                // What had just come has been there for a moment only.
                moments.cut();
                View.close(id);
                run(0.1);
                View.open(id, window.initParam);
                run(0.3);
                if (!View.isOpen(id)) faults.Add($"{doing}: {id} did not open again");
            }
            faults.AddRange(sys.events!.repeated.Select(name => $"{doing}: {name} is heard twice"));
        }
        var classes = typeof(WindowBase).Assembly.GetTypes().Where(static type => type.IsSubclassOf(typeof(WindowBase)) && !type.IsAbstract).ToList();
        faults.AddRange(classes.Except(DBC.windows.Values.Select(static row => classOf(row.prefab)!)).Select(static type => $"{type.Name} belongs to no window of the table"));
        faults.AddRange(classes.Except(seen).Select(static type => $"{type.Name} has no sample"));
        TestContext.Current.TestOutputHelper?.WriteLine($"{classes.Count} of {DBC.windows.Count} windows exist");
        Assert.True(faults.Count == 0, string.Join("\n", faults.Distinct()));
    }
}
