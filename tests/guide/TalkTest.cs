using dbc;
using runtime.common;

namespace tests.guide;

public sealed class TalkTest
{
    readonly TestClient player = new();
    readonly List<int> complete = [];

    public TalkTest()
    {
        ContentFolder.load(Path.Combine(Project.folder, "content"));
        InterfaceClasses.register();
        sys.init();
        (Setting.device, Runtime.newbie) = (new(), new());
        DBC.windows = new[] { (WINDOW_ID.DIALOG, "dialog"), (WINDOW_ID.HELP, "help"), (WINDOW_ID.HELPCONT, "helpcont") }
            .ToDictionary(static row => row.Item1, static row => new WindowTemplate { id = row.Item1, prefab = row.Item2, canEsc = true, isSingleton = true });
        PrefabHelper.init();
        new Node("copies").add<PrefabHelper>();
        new Node("clock").add<UIClock>();
        new Node("views").add<View>();
        View.init();
        sys.listen(DialogEvent.DIALOG_COMPLETE, (Action<int>)complete.Add);
    }

    static DialogContent line(string text, int role = 0, int branch = 0) => new() { content = text, roleId = role, branchId = branch };
    static DialogBranch branch(int id, params DialogContent[] lines) => new(id) { list = [.. lines] };

    string said => player.find("noanimationText").get<Text>()!.text;

    void tap(double after = 0.3)
    {
        player.run(after);
        player.tap("touchArea");
    }

    [Fact]
    public void a_talk_goes_on_with_each_tap_and_through_the_answer_that_was_chosen()
    {
        DBC.dialogRoles = new() { [1] = new() { id = 1, name = "Fen", isPortrait = true, display = "lumbrel_light" } };
        DBC.dialogContents = new()
        {
            [5] =
            [
                line("Are you ready?", 1),
                new() { branches = new() { [1] = branch(1, line("Yes!", branch: 1), line("Splendid.", 1, 1)), [2] = branch(2, line("No.", branch: 2)) } },
                line("The lamps wait."),
            ],
        };
        View.open(WINDOW_ID.DIALOG, new DialogTemplate { id = 5 });
        player.run();
        Assert.Equal(("Are you ready?", "Fen"), (said, player.find("nameLabel").get<Text>()!.text));
        tap(0);
        Assert.Equal("Are you ready?", said);
        tap();
        player.run(0.3);
        Assert.Equal(["Yes!", "No."], player.find("replyList").below<Text>().Select(static text => text.text));
        Assert.Throws<InvalidOperationException>(() => player.find("nextIcon"));
        player.tap("renderer_0");
        Assert.Equal("Splendid.", said);
        player.find("nextIcon");
        tap();
        Assert.Equal("The lamps wait.", said);
        Assert.Throws<InvalidOperationException>(() => player.find("nameLabel"));
        Assert.Empty(complete);
        tap();
        Assert.Equal([5], complete);
        Assert.False(View.isOpen(WINDOW_ID.DIALOG));
        Assert.Contains(5, Runtime.newbie.playedDialogs);
    }

    [Fact]
    public void a_talk_without_lines_is_over_at_once()
    {
        (DBC.dialogs, DBC.dialogContents) = (new() { [8] = new() { id = 8 } }, []);
        View.open(WINDOW_ID.DIALOG, new DialogSession { dialogId = 8 });
        player.run(0.1);
        Assert.Equal([8], complete);
        Assert.False(View.isOpen(WINDOW_ID.DIALOG));
    }

    /// <summary>Battles wait for its end, and open it in the middle of a frame.</summary>
    [Fact]
    public void a_talk_that_has_not_come_up_yet_is_not_lost_with_the_escape_key()
    {
        (Config.audio, DBC.dialogs, DBC.dialogContents) = (new(), new() { [5] = new() { id = 5 } }, new() { [5] = [line("The lamps wait.")] });
        player.run();
        UIClock.callLater(static () => View.open(WINDOW_ID.DIALOG, new DialogSession { dialogId = 5 }));
        player.press(Key.escape);
        player.press(Key.escape);
        Assert.Equal([5], complete);
    }

    [Fact]
    public void the_help_opens_a_page_and_finds_its_section()
    {
        string long_ = string.Join(' ', Enumerable.Repeat("Many words about runes.", 40));
        DBC.helpContents = Enumerable.Range(1, 6).ToDictionary(static id => id, id => new HelpContent { id = id, name = $"Part {id}", description = long_ });
        var page = new GameHelp { id = 1, name = "Runes", sections = [1, 2, 0, 3, 4, 5, 6] };
        View.open(WINDOW_ID.HELP, new GameHelpData { title = "Good to know", list = [page] });
        player.run(0.5);
        player.tap("btn");
        player.run(0.5);
        Assert.True(View.isOpen(WINDOW_ID.HELPCONT));
        var scroll = player.find("scroller").get<ScrollView>()!;
        Assert.Equal(1, scroll.position.Y);
        View.close(WINDOW_ID.HELPCONT);
        player.run();

        View.open(WINDOW_ID.HELPCONT, new GameSubhelpData { data = page, subHelpId = 3 });
        player.run(0.5);
        var section = player.find("renderer_2");
        Assert.Equal("Part 3", section.below<Text>().First().text);
        float top = scroll.view.toLocal(section.toScreen(new(0, section.rect.top))).Y;
        Assert.Equal(scroll.view.rect.top, top, 2f);
    }
}
