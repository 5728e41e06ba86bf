namespace tests.ui;

public sealed class WindowsTest
{
    readonly TestClient t = new();
    internal const string question = "WindowsTest.question";
    internal static readonly List<string> heard = [];

    /// <summary>Tells what happens to it.</summary>
    public class WindowSample : WindowBase
    {
        protected override void onOpen()
        {
            heard.Add($"open {windowId} {initParam}");
            invoke(0.5, () => heard.Add("own"));
            callLater(() => heard.Add("late"), 0.5);
        }
        protected override void afterOpen() => heard.Add("after");
        protected override void onClose() => heard.Add($"close {windowId}");
    }

    /// <summary>It has a listener.</summary>
    public sealed class WindowHeard : WindowSample;

    public sealed class CardSample : PanelBase;

    public WindowsTest()
    {
        heard.Clear();
        ContentFolder.load(Path.Combine(Project.folder, "content"));
        InterfaceClasses.register();
        TemplateClasses.add(typeof(WindowSample));
        TemplateClasses.add(typeof(WindowHeard));
        TemplateClasses.add(typeof(CardSample));
        Templates.load(new Dictionary<string, string>
        {
            ["window/plain"] = "<canvas class='WindowSample'> <button id='closeBtn' size='200 80' at='top right'/> <layer id='cutout' at='fill'/> <scroll size='300' at='bottom left'> <layer height='900'/> </scroll> </canvas>",
            ["window/popup"] = "<canvas class='WindowSample'> <image id='modalImage' at='fill' hit='yes'/> <layer id='panelAnim' motion='window' size='300' at='center' hit='yes'/> </canvas>",
            ["window/heard"] = "<canvas class='WindowHeard'/>",
            ["panel/card"] = "<panel class='CardSample' size='300' at='center' show='no'/>",
            ["window/broken"] = "<canvas class='WindowSample'> <text id='nobody'/> </canvas>",
        });
        sys.init();
        new Node("clock").add<UIClock>();
        new Node("windows").add<View>();
        Setting.device = new() { resolutionLevel = RESOLUTION_LEVEL.P1080, cutoffInited = true };
        DBC.windows = new()
        {
            [WINDOW_ID.MAIL] = new() { prefab = "plain", canEsc = true },
            [WINDOW_ID.SHOP] = new() { prefab = "plain", canEsc = true, isFullscreen = true, isSingleton = true, scenery = UI_LEVEL.CHARA },
            [WINDOW_ID.GUILD] = new() { prefab = "plain", isFullscreen = true },
            [WINDOW_ID.ALERT] = new() { prefab = "popup", isTop = true },
            [WINDOW_ID.CHAT] = new() { prefab = "broken" },
            [WINDOW_ID.USERINFO] = new() { prefab = "heard" },
            [WINDOW_ID.HELP] = new() { prefab = "popup", isSingleton = true },
        };
        View.init();
        View.loadingScreen = null!;
        LevelManager.levelStack.Add(new() { name = Scenes.active.name, scene = SCENE.UI });
        LevelManager.setActiveLevel(Scenes.active.name);
        t.run();
    }

    static void onOverlaped(bool covered) => heard.Add(covered ? "covered" : "free");
    static void onScene(UI_LEVEL scenery) => heard.Add($"{scenery}");
    static void onEmpty() => heard.Add("empty");
    static void onEsc() => heard.Add("hall");
    static void onPrompt(string text) => heard.Add($"prompt {text}");
    static int orderOf(WINDOW_ID id) => View.getOpenedWindow(id)!.node.get<Canvas>()!.order;

    [Fact]
    public void windows_lie_in_the_order_of_their_opening_and_top_ones_above()
    {
        View.open(WINDOW_ID.ALERT);
        View.open(WINDOW_ID.MAIL);
        View.open(WINDOW_ID.SHOP);
        Assert.Equal((20, 30, 40), (orderOf(WINDOW_ID.ALERT), orderOf(WINDOW_ID.MAIL), orderOf(WINDOW_ID.SHOP)));
        Assert.Equal(WINDOW_ID.ALERT, View.getFirstWindowId());
        View.close(WINDOW_ID.MAIL);
        View.open(WINDOW_ID.MAIL);
        View.close(WINDOW_ID.ALERT);
        View.openAtBottom(WINDOW_ID.ALERT);
        Assert.Equal((50, 0, WINDOW_ID.MAIL), (orderOf(WINDOW_ID.MAIL), orderOf(WINDOW_ID.ALERT), View.getFirstWindowId()));
        View.closeAll();
        View.open(WINDOW_ID.MAIL);
        Assert.Equal(20, orderOf(WINDOW_ID.MAIL));
    }

    [Fact]
    public void a_full_window_hides_what_lies_behind_and_chooses_the_scenery()
    {
        sys.listen(ViewEvent.OVERLAPED, onOverlaped);
        sys.listen(ViewEvent.SHOW_UI_SCENE, onScene);
        sys.listen(ViewEvent.EMPTY, onEmpty);
        View.open(WINDOW_ID.MAIL);
        var behind = View.getFirstWindow()!;
        View.open(WINDOW_ID.SHOP);
        Assert.Equal((false, false, View.hiddenLayer), (behind.visiblity, behind.interactive, behind.node.layer));
        View.close(WINDOW_ID.SHOP);
        Assert.Equal((true, true, View.uiLayer), (behind.visiblity, behind.interactive, behind.node.layer));
        View.close(WINDOW_ID.MAIL);
        Assert.Equal(["free", "HALL", "covered", "CHARA", "free", "HALL", "empty", "free", "HALL"], heard.Where(line => !line.Contains(' ')));
    }

    [Fact]
    public void a_window_lives_from_its_opening_to_its_closing()
    {
        View.open(WINDOW_ID.SHOP, 1);
        View.open(WINDOW_ID.SHOP, 2);
        t.run();
        var scroll = View.getFirstWindow()!.node.below<ScrollView>().Single();
        scroll.position = default;
        t.tap("closeBtn");
        t.run(1);
        Assert.Equal(["open SHOP 1", "after", "close SHOP", "late"], heard);
        heard.Clear();
        View.open(WINDOW_ID.SHOP, 3);
        t.run(1);
        Assert.Equal(["open SHOP 3", "after", "own", "late"], heard);
        Assert.Equal(Vector2.UnitY, scroll.position);
        View.getFirstWindow()!.block(true);
        View.getFirstWindow()!.close();
        Assert.True(View.isOpen(WINDOW_ID.SHOP));
    }

    [Fact]
    public void a_card_closes_before_its_window_and_never_comes_back_with_it()
    {
        Config.audio = new();
        View.open(WINDOW_ID.SHOP);
        t.run();
        var card = Templates.copy(Templates.find("panel/card")!, View.getFirstWindow()!.node)!.get<CardSample>()!;
        card.modalClose = true;
        card.show();
        t.press(Key.escape);
        Assert.Equal((false, true), (card.visible, View.isOpen(WINDOW_ID.SHOP)));
        card.show();
        View.close(WINDOW_ID.SHOP);
        View.open(WINDOW_ID.SHOP);
        Assert.False(card.visible);
    }

    [Fact]
    public void parked_windows_outlive_a_battle_as_they_were()
    {
        View.open(WINDOW_ID.SHOP, 1);
        View.open(WINDOW_ID.MAIL);
        t.run();
        var shop = View.getOpenedWindow(WINDOW_ID.SHOP)!;
        View.saveStack();
        View.closeAll();
        Assert.Equal((true, true, false, WINDOW_ID.NONE), (View.hasStack(), View.empty, View.isOpen(WINDOW_ID.SHOP), View.getFirstWindowId()));
        View.open(WINDOW_ID.SHOP, 1);
        Assert.Equal((shop, true), (View.getFirstWindow(), shop.visiblity));
        View.releaseStack();
        Assert.Equal((false, WINDOW_ID.MAIL), (View.hasStack(), View.getFirstWindowId()));
        View.saveStack();
        View.close(WINDOW_ID.SHOP);
        View.open(WINDOW_ID.SHOP, 3);
        t.run();
        View.saveStack();
        // What it was opened for is over.
        View.open(WINDOW_ID.SHOP, 4);
        t.run();
        Assert.Equal(["open SHOP 1", "open MAIL ", "close SHOP", "open SHOP 3", "close SHOP", "open SHOP 4"], heard.Where(line => line.Contains(' ')));
    }

    [Theory]
    [InlineData(WINDOW_ID.HELP)]
    [InlineData(WINDOW_ID.SHOP)]
    public void a_window_comes_again_if_a_full_screen_hides_it(WINDOW_ID window)
    {
        foreach (int about in (int[])[1, 2])
        {
            View.open(window, about);
            View.open(window, 0);
            t.run();
            if (about == 1) View.open(WINDOW_ID.GUILD);
            t.run();
        }
        Assert.Equal([$"open {window} 1", "open GUILD ", $"close {window}", $"open {window} 2"], heard.Where(line => line.Contains(' ')));
    }

    /// <summary>The end of a program that would have two listeners of one kind.</summary>
    [Fact]
    public void a_window_with_a_listener_takes_the_place_of_an_older_one_open_or_parked()
    {
        sys.listen(GameEvent.CRASH, onPrompt);
        new module.GameContext().init([], []);
        View.open(WINDOW_ID.USERINFO, 1);
        t.run();
        View.saveStack();
        foreach (int who in (int[])[2, 3])
        {
            View.open(WINDOW_ID.USERINFO, who);
            t.run();
        }
        View.releaseStack();
        sys.dispatch(question);
        Assert.Equal(["open USERINFO 1", "close USERINFO", "open USERINFO 2", "close USERINFO", "open USERINFO 3", "asked 3"], heard.Where(line => line.Contains(' ')));
    }

    [Fact]
    public void a_window_that_waits_takes_no_touch_until_all_have_let_go_or_are_long_overdue()
    {
        View.open(WINDOW_ID.SHOP);
        t.run();
        var (window, button) = (View.getFirstWindow()!, t.find("closeBtn"));
        bool isHeld()
        {
            bool isReached = button.holds(Input.hits(button.toScreen(button.rect.center))[0].node);
            window.close();
            Assert.Equal(isReached, !View.isOpen(WINDOW_ID.SHOP));
            return !isReached;
        }
        window.block(true);
        window.block(true, t);
        window.block(false);
        t.run();
        Assert.True(isHeld());
        View.isWaitingOpcode = true;
        t.run(30);
        Assert.True(isHeld());
        View.isWaitingOpcode = false;
        t.run(15);
        Assert.False(isHeld());
    }

    [Fact]
    public void an_alert_is_seen_while_the_screen_is_covered()
    {
        View.mainCanvas = new Node("main").add<Canvas>();
        View.mainCanvas.order = 1000;
        TestMask.hang();
        View.open(WINDOW_ID.ALERT);
        View.open(WINDOW_ID.MAIL);
        View.masker.node.active = true;
        Assert.True(orderOf(WINDOW_ID.ALERT) > 1000 && orderOf(WINDOW_ID.MAIL) < 1000);
        View.masker.node.active = false;
        Assert.Equal(20, orderOf(WINDOW_ID.ALERT));
    }

    [Fact]
    public void the_escape_key_reaches_only_the_front_window()
    {
        Config.audio = new();
        sys.listen(GameEvent.ESC, onEsc);
        View.open(WINDOW_ID.MAIL);
        View.open(WINDOW_ID.ALERT);
        t.run();
        t.press(Key.escape);
        Assert.True(View.isOpen(WINDOW_ID.MAIL) && View.isOpen(WINDOW_ID.ALERT));
        View.close(WINDOW_ID.ALERT);
        View.isWaitingOpcode = true;
        t.press(Key.escape);
        Assert.True(View.isOpen(WINDOW_ID.MAIL));
        View.isWaitingOpcode = false;
        t.press(Key.escape);
        Assert.False(View.isOpen(WINDOW_ID.MAIL));
        Assert.DoesNotContain("hall", heard);
        t.press(Key.escape);
        Assert.Equal("hall", heard[^1]);
        heard.Clear();
        LevelManager.levelStack[0].scene = SCENE.BATTLE;
        View.open(WINDOW_ID.MAIL);
        t.run();
        t.press(Key.escape);
        Assert.False(View.isOpen(WINDOW_ID.MAIL) || heard.Contains("hall"));
        t.press(Key.escape);
        Assert.Equal("hall", heard[^1]);
        // Those of the login lie over the loading view, and there is nothing else to leave.
        heard.Clear();
        var loading = new boot.LoadingView();
        loading.show(default, true);
        View.loadingScreen = loading;
        View.open(WINDOW_ID.MAIL);
        t.run();
        t.press(Key.escape);
        t.press(Key.escape);
        Assert.False(View.isOpen(WINDOW_ID.MAIL) || heard.Contains("hall"));
    }

    [Fact]
    public void a_popup_counts_as_open_when_it_has_come_up_and_shakes_at_a_click_beside_it()
    {
        View.open(WINDOW_ID.ALERT);
        t.run(0.1);
        Assert.False(View.isAnimateOpen(WINDOW_ID.ALERT));
        t.run(0.4);
        Assert.True(View.isAnimateOpen(WINDOW_ID.ALERT));
        t.host.events.Enqueue(new(HostEventKind.pointerDown, new(100, 100)));
        t.host.events.Enqueue(new(HostEventKind.pointerUp, new(100, 100)));
        t.run();
        Assert.Equal("shake", t.find("panelAnim").get<Animator>()!.state);
        View.getFirstWindow()!.modalClose = true;
        t.host.events.Enqueue(new(HostEventKind.pointerDown, new(100, 100)));
        t.host.events.Enqueue(new(HostEventKind.pointerUp, new(100, 100)));
        t.run();
        Assert.False(View.isOpen(WINDOW_ID.ALERT));
    }

    [Fact]
    public void a_window_that_cannot_be_made_tells_the_player_and_harms_no_other()
    {
        sys.listen(GameEvent.PROMPT, onPrompt);
        View.open(WINDOW_ID.CHAT);
        View.open(WINDOW_ID.MAIL);
        t.run();
        Assert.Equal([$"prompt {DBC.text.not_open}", "open MAIL "], heard.Where(line => line.Contains(' ')));
        Assert.False(View.isOpen(WINDOW_ID.CHAT));
    }

    [Theory]
    [InlineData(2340, 1080, 1)]
    [InlineData(2048, 1536, 0)]
    [InlineData(1920, 1080, 1)]
    public void the_layout_fits_the_shape_of_the_screen(int width, int height, float match)
    {
        View.open(WINDOW_ID.MAIL);
        t.host.size = new(width, height);
        t.run();
        Assert.Equal(match, View.getFirstWindow()!.node.get<Canvas>()!.match);
        Setting.device.topCutoffPct = 0.05f;
        View.updateRatio();
        var content = t.find("cutout");
        Assert.Equal((0, -96), (content.offsetMin.X, content.offsetMax.X));
    }
}
