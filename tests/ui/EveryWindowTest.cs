using System.Reflection;
using commdef;
using runtime.common;
using server.modules.gear;

namespace tests.ui;

/// <summary>Opens every window of the table whose class is written, as a player would: again and again, and after a new login.</summary>
public sealed class EveryWindowTest : IDisposable
{
    readonly TestClient t = new();
    readonly List<string> faults = [];
    string doing = "";

    /// <summary>What a window is opened with, where nothing is not enough.</summary>
    static readonly Dictionary<WINDOW_ID, Func<object>> parameters = new()
    {
        [WINDOW_ID.ALERT] = static () => new AlertData { content = "The lamps are lit." },
        [WINDOW_ID.BUY] = static () => new BuyData { content = "One more bed?", gold = 2000 },
        [WINDOW_ID.CHECKIN] = static () => 1,
        [WINDOW_ID.CONFIRM] = static () => new ConfirmData { content = "Leave this battle?" },
        [WINDOW_ID.VERIFY] = static () => new VerifyData { title = "Delete", content = "All will be gone." },
        [WINDOW_ID.INPUT] = static () => new InputData { prompt = "Your code" },
        [WINDOW_ID.NAME] = static () => new InputData { title = "Your name", canClose = true },
        [WINDOW_ID.SELECTION] = static () => new SelectionData { content = "What now?", items = [new() { label = "Stay" }, new() { label = "Go", color = BUTTON_COLOR.BLUE }] },
        [WINDOW_ID.COUNT] = static () => new CountingData { text = "How many?", min = 1, max = 9 },
        [WINDOW_ID.BROWSER] = static () => Config.server.login_url,
        [WINDOW_ID.LONGMENU] = static () => new MenuData { title = "Choose", datas = ["One", "Two"], defaultIndex = 1 },
        [WINDOW_ID.VIDEO] = static () => "opening",
        [WINDOW_ID.DIALOG] = static () => DBC.dialogs[1],
        [WINDOW_ID.MONSTER_BRIEF] = static () => 504,
        [WINDOW_ID.REINFORCE] = static () => Runtime.rune.all.get(1)!,
        [WINDOW_ID.USESTONE] = static () => new runtime.stone.StoneUsage { rune = Runtime.rune.all.get(1)!, stone = new(STONE_TYPE.STONE_AMPLIFIER, 1, RUNE_QUALITY.RQ_RARE) { attr = RUNE_ATTR.RA_SPEED_VALUE } },
        [WINDOW_ID.RUNEEQUIP] = static () => RUNE_SLOT.RS_1,
        [WINDOW_ID.RELICEQUIP] = static () => RELIC_SLOT.RLS_TAG,
        [WINDOW_ID.GEARMARK] = static () => Runtime.rune.all.get(1)!,
        [WINDOW_ID.MANAGE] = static () => Runtime.monster.get(504)!,
        [WINDOW_ID.PRETRAIN] = static () => DBC.trains[2],
        [WINDOW_ID.WAIT] = static () => new WaitData { content = "Waiting", remain = new(30) },
    };

    public EveryWindowTest()
    {
        GameTables.load();
        ContentFolder.load(Path.Combine(Project.folder, "content"));
        InterfaceClasses.register();
        Config.loadPresentation();
        Config.server = new() { name = "Westmark", login_url = "http://127.0.0.1:9/sign" };
        (Runtime.user, Runtime.newbie, Runtime.scenario) = (new() { name = "Aldemar", level = 47 }, new(), new());
        Setting.initLocal();
        (Setting.device.resolutionLevel, Setting.device.cutoffInited) = (RESOLUTION_LEVEL.P1080, true);
        global::engine.Log.written += hear;
    }

    public void Dispose()
    {
        global::engine.Log.written -= hear;
        t.Dispose();
    }

    void hear(LogLevel level, string text)
    {
        if (level == LogLevel.error) faults.Add($"{doing}: {text}");
    }

    static Type? classOf(string prefab) =>
        Templates.names.Contains("window/" + prefab) && Templates.file("window/" + prefab)?.Attribute("class")?.Value is { } name ? TemplateClasses.find(name) : null;

    [Theory]
    [InlineData(1920, 1080)]
    [InlineData(2400, 1080)]
    [InlineData(1440, 1080)]
    public void every_window_opens_twice_and_after_a_restart(int width, int height)
    {
        t.host.size = new(width, height);
        var written = DBC.windows.Values.Where(row => classOf(row.prefab)?.IsSubclassOf(typeof(WindowBase)) == true).ToList();
        var classes = typeof(WindowBase).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(WindowBase)) && !type.IsAbstract);
        faults.AddRange(classes.Except(written.Select(row => classOf(row.prefab)!)).Select(type => $"{type.Name} belongs to no window of the table"));

        for (int life = 1; life <= 2; life++)
        {
            var root = begin();
            foreach (var row in written)
                for (int time = 1; time <= 2; time++)
                {
                    doing = $"{row.id}, life {life}, time {time}";
                    // The start of the game goes on meanwhile and looks elsewhere.
                    AssetBundleLoader.assetPath = Path.Combine(Project.folder, "build", "content");
                    View.open(row.id, parameters.GetValueOrDefault(row.id)?.Invoke());
                    t.run(0.4);
                    if (!View.isOpen(row.id)) faults.Add($"{doing}: it did not open");
                    View.close(row.id);
                    t.run(0.1);
                }
            faults.AddRange(sys.events!.repeated.Select(static name => $"{name} is heard twice"));
            root.destroy();
            t.run();
        }
        TestContext.Current.TestOutputHelper?.WriteLine($"{written.Count} of {DBC.windows.Count} windows exist");
        Assert.True(faults.Count == 0, string.Join("\n", faults));
    }

    Node begin()
    {
        sys.init();
        var root = new Node("main");
        root.add<module.Main>();
        t.run();
        View.init();
        Setting.initRoaming();
        (Runtime.battle, Runtime.loot, Runtime.aid, Runtime.profile) = (new(), new(), new(), new());
        (Runtime.monster, Runtime.rune, Runtime.relic, Runtime.scenario) = (new() { bag = new(20) }, new() { all = new(), bag = new() }, new() { all = new(), bag = new() }, new());
        Runtime.stone = new();
        Runtime.rune.all.add(runtime.rune.Rune.fromProto(pb_common.Rune.CreateBuilder().SetId(1).SetData(RuneRules.create(new(1), type: 1, star: 5, RUNE_QUALITY.RQ_EPIC)).Build()));
        foreach (int template in (int[])[504, 201, 305]) Runtime.monster.bag.add(new(template, 12, 5) { id = template });
        var mask = new Node("mask", root);
        mask.add<Animator>();
        View.masker = mask.add<WidgetMasker>();
        return root;
    }
}
