using commdef;
using samples;

namespace tests.ui;

/// <summary>Nobody sells or buys by a second click what he has not seen yet, and nobody who clicks quickly on purpose has to wait.</summary>
public sealed class SecondClickTest
{
    readonly TestClient t = new();
    readonly List<string> heard = [];

    Button make(string id, Vector2 at = default)
    {
        var box = new Box(id, t.canvas);
        box.setSize(new(300, 100));
        box.anchored = at;
        TouchArea.cover(box);
        var button = box.add<Button>();
        button.onClick = () => heard.Add(id);
        return button;
    }

    void click(double after = 0.1)
    {
        t.run(after);
        t.host.events.Enqueue(new(HostEventKind.pointerDown, Screen.size / 2));
        t.run();
        t.host.events.Enqueue(new(HostEventKind.pointerUp, Screen.size / 2));
        t.run();
    }

    /// <param name="answer">Seconds until it comes up.</param>
    [Theory]
    [InlineData(0), InlineData(0.5)]
    public void what_comes_up_under_the_finger_takes_no_click_before_it_is_seen(double answer)
    {
        Button first = make("sure"), next = make("really sure");
        next.node.active = false;
        click();
        t.run(answer);
        next.node.active = true;
        click();
        Assert.Equal(["sure"], heard);
        click(0.3);
        Assert.Equal(["sure", "really sure"], heard);
        Assert.True(first.alive);
    }

    /// <summary>While a window is being made, the picture stands still and clicks wait.</summary>
    [Fact]
    public void a_long_frame_is_seen_no_longer_than_a_short_one()
    {
        make("summon");
        click();
        make("call");
        new Loop(t.host).frame(1);
        click(0);
        Assert.Equal(["summon"], heard);
    }

    /// <summary>A view that waits for its art lies in front already.</summary>
    [Fact]
    public void nothing_takes_a_click_before_its_first_picture()
    {
        var next = make("call", new(600, 0));
        next.node.active = false;
        make("summon").onClick += () => next.node.active = true;
        void press(Vector2 at)
        {
            t.host.events.Enqueue(new(HostEventKind.pointerDown, at));
            t.host.events.Enqueue(new(HostEventKind.pointerUp, at));
        }
        Vector2 aside = Screen.size / 2 + new Vector2(600, 0);
        press(Screen.size / 2);
        press(aside);
        t.run(0.1);
        // The second half of that click comes when the view is there.
        press(aside);
        t.run(0.3);
        Assert.Equal(["summon"], heard);
        press(aside);
        t.run();
        Assert.Equal(["summon", "call"], heard);
    }

    [Fact]
    public void the_same_again_and_the_next_elsewhere_need_no_patience()
    {
        make("more");
        make("done", new(320, 0));
        for (int i = 0; i < 3; i++) click(0);
        t.tap("done");
        Assert.Equal(["more", "more", "more", "done"], heard);
    }

    [Fact]
    public void a_row_that_has_moved_up_is_another_thing()
    {
        var button = make("glue");
        var row = new lists.SampleRow { data = "fire" };
        button.node.add(row);
        click();
        row.data = "water";
        click();
        Assert.Single(heard);
        // Whoever only chooses among rows may go on at once.
        var list = t.canvas.add<DataList>();
        list.onItemClick = data => heard.Add($"{data}");
        list.unselectable = true;
        button.onClick = null;
        row.setList(list);
        click(0.3);
        row.data = "wood";
        click();
        Assert.Equal(3, heard.Count);
        // But who clicks twice on one does not want to give it back.
        click();
        Assert.Equal(3, heard.Count);
    }

    [Fact]
    public void a_player_clicks_his_way_out_but_closes_nothing_unread()
    {
        Button back = make("town"), front = make("bag"), news = make("news");
        news.node.active = false;
        foreach (var one in (Button[])[back, front, news]) one.isWayOut = true;
        front.onClick += () => front.node.active = false;
        t.run(1);
        click();
        click();
        Assert.Equal(["bag", "town"], heard);
        news.node.active = true;
        click();
        Assert.Equal(2, heard.Count);
    }

    [Fact]
    public void a_field_that_waits_for_words_keeps_the_keys()
    {
        var field = new Box("field", t.canvas).add<TextInput>();
        make("gift code").onClick = () =>
        {
            make("window");
            field.focus();
        };
        click();
        click();
        Assert.Equal(field.node, Input.selected);
        click(0.3);
        Assert.NotEqual(field.node, Input.selected);
    }

    [Fact]
    public void who_holds_or_drags_at_once_means_what_he_has_under_his_finger()
    {
        make("clicked");
        click();
        make("pressed");
        t.drag("pressed", default, 0.5);
        make("words").onKeep = () => heard.Add("read");
        t.drag("words", default, 0.5);
        make("thing").setEndDrag(_ => heard.Add("dragged"));
        t.drag("thing", new(200, 0));
        Assert.Equal(["clicked", "pressed", "read", "dragged"], heard);
    }

    /// <summary>A slow one comes when the window beneath has been there for a while.</summary>
    [Theory]
    [InlineData("summonTen", "exitBtn", "summon", "summon10Btn")]
    [InlineData("summonGrand", "doneBtn", "summon", "summon10Btn")]
    [InlineData("summonGrand", "doneBtn", "fairPhotos", "monstercustomPanel/layer/row/summonBtn")]
    public void done_covers_nothing_that_costs_something_at_once(string view, string done, string beneath, string costly)
    {
        ContentFolder.load(Path.Combine(Project.folder, "content"));
        SampleGame.load(GameTables.content, LANGUAGE_TYPE.LANG_EN);
        Assert.True(areaOf(view, done).cut(areaOf(beneath, costly)).empty);
    }

    static Area areaOf(string view, string part)
    {
        Loop.reset();
        var player = new TestClient();
        SampleView.all[view].play();
        do player.run(1);
        while (Samples.steps > 0);
        player.run(2);
        var box = player.find(part);
        return box.areaOnScreen(box.rect);
    }
}
