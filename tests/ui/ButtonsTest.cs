namespace tests.ui;

public sealed class ButtonsTest
{
    readonly TestClient t = new();
    readonly List<string> heard = [];

    public ButtonsTest()
    {
        ContentFolder.load(Path.Combine(Project.folder, "content"));
        InterfaceClasses.register();
        sys.init();
    }

    Button open(string view, string id = "a")
    {
        Templates.load(new Dictionary<string, string> { ["panel/sample"] = $"<layer size='800 600'>{view}</layer>" });
        Templates.copy(Templates.find("panel/sample")!, t.canvas);
        t.run();
        return t.find(id).get<Button>()!;
    }

    void touch(HostEventKind kind, Vector2 at, double before = 0)
    {
        if (before > 0) t.run(before);
        t.host.events.Enqueue(new(kind, at));
        t.run();
    }

    [Theory]
    [InlineData(25, 0.1, true, true, true)]
    [InlineData(35, 0.1, true, false, false)]
    [InlineData(35, 0.1, false, false, true)]
    [InlineData(300, 0.1, false, false, false)]
    [InlineData(0, 0.5, false, true, false)]
    [InlineData(0, 0.5, false, false, true)]
    public void a_click_is_short_and_stays_where_it_began(float way, double seconds, bool moveLimit, bool timeLimit, bool clicks)
    {
        var button = open("<button id='a' size='300 100' at='center'/>");
        (button.useMoveLimit, button.useTimeLimit) = (moveLimit, timeLimit);
        button.onClick = () => heard.Add("click");
        t.drag("a", new(way, 0), seconds);
        Assert.Equal(clicks ? ["click"] : [], heard);
        Assert.False(EventTriggerListener.isPointDown);
    }

    [Fact]
    public void a_release_under_something_else_clicks_nothing()
    {
        var button = open("<button id='a' size='300 100' at='center' text='Go'/> <layer id='b' at='fill' hit='yes' show='no'/>");
        button.onClick = () => heard.Add("click");
        t.drag("a", default, lift: false);
        var cover = t.canvas.children[^1].children[1];
        cover.active = true;
        touch(HostEventKind.pointerUp, Screen.size / 2);
        Assert.Empty(heard);
        cover.active = false;
        t.tap("a");
        Assert.Equal(["click"], heard);
    }

    [Fact]
    public void two_quick_clicks_are_a_double_click_and_the_third_begins_anew()
    {
        open("<layer id='a' size='300 100' at='center'/> <button id='b' at='top'/>", "b");
        var listener = EventTriggerListener.Get(t.find("a"));
        listener.onClick = () => heard.Add("click");
        listener.onDoubleClick = () => heard.Add("double");
        for (int i = 0; i < 3; i++) t.tap("a");
        t.run(0.6);
        t.tap("a");
        Assert.Equal(["click", "click", "double", "click", "click"], heard);
    }

    [Fact]
    public void a_held_button_acts_once_and_a_disabled_one_only_explains()
    {
        var button = open("<button id='a' size='300 100' at='center'/>");
        button.onClick = () => heard.Add("click");
        button.onKeep = () => heard.Add("keep");
        button.onPress = _ => heard.Add("press");
        button.onDisableClick = () => heard.Add("why");
        t.drag("a", default, 0.5);
        button.disabled = true;
        t.tap("a");
        button.disabled = false;
        button.onKeep = null;
        t.tap("a");
        Assert.Equal(["press", "keep", "why", "press", "click"], heard);
    }

    [Fact]
    public void states_set_before_a_button_is_shown_are_seen_when_it_is()
    {
        open("<layer id='b' show='no'> <button id='a' size='300 100' at='center'> <layer name='selected' show='no'/> <layer name='normal'/> <row name='hint'> <text/> </row> <text text='Go'/> </button> </layer> <button id='c'/>", "c");
        var hidden = t.canvas.children[^1].children[0];
        var button = hidden.children[0].get<Button>()!;
        button.selected = true;
        button.hint = 150;
        button.label = "Go";
        hidden.active = true;
        t.run();
        Assert.Equal((true, false, true), (button.node.find("selected")!.active, button.node.find("normal")!.active, button.node.get<ButtonFace>()!.on));
        Assert.Equal(["99", "Go"], button.node.below<Text>().Select(text => text.text));
        button.hint = 0;
        Assert.False(button.node.find("hint")!.active);
    }

    [Fact]
    public void one_radio_button_of_a_group_is_on_and_toggles_turn()
    {
        open("""
            <row at='center'>
              <radio id='a' look='tab' groupName='sample' text='Go'/> <radio id='b' look='tab' groupName='sample' text='Go'/> <toggle id='c'/>
            </row>
            """);
        var buttons = new[] { "a", "b", "c" }.Select(id => t.find(id).get<Button>()!).ToArray();
        ((RadioButton)buttons[0]).group!.onSelect = index => heard.Add($"{index}");
        foreach (string id in (string[])["a", "b", "b", "c"]) t.tap(id);
        Assert.Equal([false, true, true], buttons.Select(button => button.selected));
        buttons[0].disabled = true;
        t.tap("a");
        t.tap("c");
        Assert.Equal([false, true, false], buttons.Select(button => button.selected));
        Assert.Equal(["0", "1", "1"], heard);
    }

    [Fact]
    public void a_later_skin_wins_and_the_usual_colour_returns()
    {
        var button = open("<button id='a' size='300 100' at='center'/>");
        var skin = new ButtonSkin { infos = [new() { status = SKIN_STATUS.SELECTED, color = new(1, 0, 0) }, new() { status = SKIN_STATUS.PRESSED, color = new(0.1f, 0.1f, 0.1f) }] };
        button.node.add(skin);
        button.btnStatus.init(null);
        var seen = new List<Color>();
        void look() => seen.Add(skin.ui!.color);
        button.selected = true;
        look();
        button.pressed = true;
        look();
        button.pressed = button.selected = false;
        look();
        Assert.Equal([skin.infos[0].color, skin.infos[1].color, Color.white], seen);
    }
}
