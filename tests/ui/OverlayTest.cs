using commdef;
using runtime.common;

namespace tests.ui;

public sealed class OverlayTest
{
    readonly TestClient t = new();
    readonly List<string> heard = [];

    public OverlayTest()
    {
        ContentFolder.load(Path.Combine(Project.folder, "content"));
        InterfaceClasses.register();
        sys.init();
        PrefabHelper.init();
        PrefabUtil.init();
        Config.server = new();
        var root = new Node("parts");
        root.add<UIClock>();
        root.add<PrefabHelper>();
        root.add<PrefabUtil>();
    }

    T open<T>(string part) where T : Component
    {
        var view = (Box)Templates.copy(Templates.find("parts/" + part)!, t.canvas)!;
        view.stretch();
        t.run();
        return view.get<T>()!;
    }

    [Fact]
    public void the_first_loading_waits_for_a_touch_and_later_ones_do_not()
    {
        var screen = open<LoadingScreen>("loading_screen");
        View.loadingScreen = screen;
        screen.show(LOADING_SCREEN_TYPE.TEXT_AND_BAR, true);
        screen.setTouchStart();
        screen.setText("one");
        screen.setText("two");
        t.run();
        Assert.Equal("two", t.find("label").get<Text>()!.text);
        t.tap("bgContainer");
        screen.setProgress(1);
        t.run(0.5);
        Assert.False(screen.isComplete());
        t.tap("bgContainer");
        Assert.True(screen.isComplete());
        screen.hide(0.3f);
        Assert.False(screen.isShown);
        t.run(0.5);
        Assert.False(screen.node.active);
        screen.show(LOADING_SCREEN_TYPE.ONLY_BAR, true);
        Assert.False(screen.isComplete());
        screen.setProgress(1);
        t.run(0.5);
        Assert.True(screen.isComplete());
    }

    [Theory]
    [InlineData(BATTLE_TYPE.BTL_DUNGEON, 2, "second")]
    [InlineData(BATTLE_TYPE.BTL_DUNGEON, 3, "common")]
    [InlineData(BATTLE_TYPE.BTL_TOWER, 0, "tower")]
    public void the_tip_belongs_to_the_battle(BATTLE_TYPE type, int param, string tip)
    {
        DBC.loadingSpecials =
        [
            new() { battleType = BATTLE_TYPE.BTL_DUNGEON, dungeonType = (DUNGEON_TYPE)1, image = "chapter_1", tips = ["first"] },
            new() { battleType = BATTLE_TYPE.BTL_DUNGEON, dungeonType = (DUNGEON_TYPE)2, image = "chapter_2", tips = ["second", "", "never"] },
            new() { battleType = BATTLE_TYPE.BTL_TOWER, image = "chapter_3", tips = ["tower"] },
        ];
        DBC.loadingCommons = [new() { image = "chapter_1", tip = "common" }];
        DBC.clientConstants.uniqueTipRate = 100;
        var screen = open<LoadingScreen>("loading_screen");
        screen.hide(0);
        t.run(0.1);
        screen.setLoading(type, param);
        screen.show(LOADING_SCREEN_TYPE.TEXT_AND_BAR, true);
        t.run();
        Assert.Equal(tip, t.find("label").get<Text>()!.text);
        screen.setProgress(1);
        t.run(0.5);
        Assert.False(screen.isComplete());
        screen.removeBlock();
        Assert.True(screen.isComplete());
    }

    [Fact]
    public void the_console_shows_what_was_logged_before_and_after_it_opened()
    {
        Runtime.console = new();
        Runtime.console.addLog(new("before", Color.white));
        var console = open<GmConsole>("gm_console");
        console.open();
        Runtime.console.addLog(new("after", Color.white));
        t.run(0.1);
        Assert.Equal(["before", "after"], console.node.below<ConsoleLogRenderer>().Select(static row => ((runtime.console.LogRecord)row.data!).content).TakeLast(2));
    }

    [Fact]
    public void a_short_wait_shows_no_wheel()
    {
        var waiter = open<WidgetWaiter>("waiter");
        var wheel = waiter.node.find("animator")!;
        waiter.show();
        t.run(0.4);
        waiter.show();
        Assert.Equal((true, false), (waiter.node.active, wheel.active));
        t.run(0.2);
        Assert.True(wheel.active);
        waiter.hide();
        Assert.False(waiter.node.active);
        t.run(1);
        Assert.False(wheel.active);
    }

    [Fact]
    public void winnings_come_one_after_the_other_and_go_again()
    {
        GameTables.load();
        Config.loadPresentation();
        (Runtime.user, Setting.device) = (new() { gold = 12_480 }, new());
        var pops = t.canvas.add<WidgetCurrency>();
        for (int i = 0; i < 5; i++) pops.show(POPITEM_TYPE.GOLD, 100 + i, 0);
        var counts = new List<int>();
        foreach (double wait in (double[])[0.05, 0.1, 0.1, 0.3, 0.3, 3.42, 1])
        {
            t.run(wait);
            counts.Add(t.canvas.children.Count(child => child.active && child.get<CurrencyPop>() != null));
        }
        Assert.Equal([1, 2, 3, 4, 5, 2, 0], counts);
        pops.show(POPITEM_TYPE.GOLD, 100_000, 0);
        t.run(0.5);
        Assert.Equal(("+100K", "(You have 12,480)"), (t.find("countLabel").get<Text>()!.text, t.find("ownLabel").get<Text>()!.text));
    }

    [Fact]
    public void an_invitation_is_answered_once_or_goes_by_itself()
    {
        var request = open<WidgetRequest>("request");
        var data = new ConfirmData { content = "A duel?", onYes = Handler.make(() => heard.Add("yes")), onNo = Handler.make(() => heard.Add("no")) };
        request.show(data);
        t.run(0.5);
        t.tap("acceptBtn");
        t.run(1.2);
        Assert.False(request.node.active);
        request.show(data);
        t.run(10.5);
        Assert.True(request.node.active);
        t.run(1);
        Assert.False(request.node.active);
        Assert.Equal(["yes"], heard);
    }

    [Fact]
    public void a_new_cover_is_not_taken_away_by_an_old_uncovering()
    {
        var masker = open<WidgetMasker>("masker");
        masker.ending(0.2f);
        t.run(0.3);
        masker.opening(0.5f);
        t.run(0.1);
        masker.ending(0.2f);
        t.run(1);
        Assert.True(masker.node.active);
        masker.opening(0);
        Assert.False(masker.node.active);
    }

    /// <summary>What was asked for in the dark may be refused, or never sent.</summary>
    [Fact]
    public void the_screen_comes_back_when_nothing_is_on_its_way_any_more()
    {
        var masker = open<WidgetMasker>("masker");
        masker.cover(0.5f, static () => View.isWaitingOpcode = true);
        t.run(10);
        Assert.True(masker.node.active);
        View.isWaitingOpcode = false;
        t.run(3);
        Assert.False(masker.node.active);
    }
}
