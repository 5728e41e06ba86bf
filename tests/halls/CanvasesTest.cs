using commdef;
using op;

namespace tests.halls;

public sealed class CanvasesTest : MainClient
{
    readonly List<string> heard = [];

    public CanvasesTest() => Runtime.continuous = new();

    static T open<T>(string name) where T : ViewBase => Templates.copy(Templates.find("canvas/" + name)!)!.get<T>()!;

    [Theory]
    [InlineData("top fill 0 68 0 0")]
    [InlineData("top right 20 68")]
    public void a_list_pops_up_where_it_stands_and_goes_back(string at)
    {
        open<CanvasMain>("main");
        var templates = new[] { "yes", "no" }.ToDictionary(static show => "panel/" + show,
            show => $"<layer size='300 60' at='center 200 0'> <layer id='menu' width='200' height='100' at='{at}' show='{show}'/> </layer>");
        Templates.load(templates);
        var shown = (Box)Templates.copy(Templates.find("panel/yes")!, t.canvas)!;
        var home = (Box)Templates.copy(Templates.find("panel/no")!, t.canvas)!;
        t.run(6);
        var menu = (Box)shown.children[0];
        var before = area();
        // It has never been seen, as any list of choices.
        menu = (Box)home.children[0];
        for (int i = 0; i < 2; i++)
        {
            View.popui(menu);
            t.run(0.1);
            Assert.Equal((before, true), (area(), menu.shown));
            View.hidePopui();
            t.run(0.1);
            Assert.Equal((home, false), (menu.parent, menu.active));
        }

        (Vector2, Vector2) area() => (Vector2.Round(menu.toScreen(new(menu.rect.x, menu.rect.y))), Vector2.Round(menu.toScreen(new(menu.rect.right, menu.rect.top))));
    }

    [Fact]
    public void touches_wait_until_every_request_has_its_answer()
    {
        open<CanvasMain>("main");
        t.run(6);
        foreach (var sent in (OPCODE[])[OPCODE.RUNE_C_SELL, OPCODE.MAIL_C_RECEIVE, OPCODE.RUNE_C_SELL]) sys.dispatch(SystemEvent.MSG_SENT, sent);
        t.run(0.2);
        Assert.True(View.isWaitingOpcode);
        t.find("waiter");
        sys.dispatch(SystemEvent.MSG_RECEIVED, OPCODE.RUNE_C_SELL);
        Assert.True(View.isWaitingOpcode);
        sys.dispatch(SystemEvent.MSG_RECEIVED, OPCODE.MAIL_C_RECEIVE);
        Assert.False(View.isWaitingOpcode);
        sys.dispatch(SystemEvent.MSG_SENT, OPCODE.MAIL_C_RECEIVE);
        sys.dispatch(GameEvent.CANCEL_MASK);
        t.run(0.2);
        Assert.Throws<InvalidOperationException>(() => t.find("waiter"));
    }

    [Fact]
    public void however_much_is_won_at_once_each_note_can_be_read()
    {
        var canvas = open<CanvasMain>("main");
        t.run(6);
        string[] won = [.. Enumerable.Range(1, 12).Select(static count => $"+{count}")];
        for (int count = 1; count <= won.Length; count++) View.currencyPop(POPITEM_TYPE.GLORY, count);
        var read = new HashSet<string>();
        for (int i = 0; i < 120 && read.Count < won.Length; i++)
        {
            t.run(0.1);
            foreach (var note in canvas.node.below<CurrencyPop>())
            {
                var row = (Box)note.node.children[0];
                Assert.InRange(row.toScreen(new(0, row.rect.y)).Y, 0, t.host.size.Y);
                Assert.InRange(row.toScreen(new(0, row.rect.top)).Y, 0, t.host.size.Y);
                read.Add(note.node.below<Text>().First().text);
            }
        }
        Assert.Equal(won, read);
    }

    [Theory]
    [InlineData(false, 1)]
    [InlineData(true, 2)]
    public void an_alert_closes_when_it_has_been_read_unless_it_is_told_to_stay(bool stays, int times)
    {
        open<CanvasMain>("main");
        t.run(6);
        var read = Handler.make(() => heard.Add("ok"));
        if (stays) View.alert("There is a new version.", read, false);
        else View.alert("The server rests.", read);
        t.run(0.5);
        t.tap("alertBtn");
        if (stays) t.tap("alertBtn");
        else Assert.Throws<InvalidOperationException>(() => t.find("alertBtn"));
        Assert.Equal(times, heard.Count);
    }

    [Fact]
    public void a_click_is_enough_to_read_what_something_is_for()
    {
        var canvas = open<CanvasMain>("main");
        Templates.load(new Dictionary<string, string> { ["panel/two"] = "<row gap='m' at='center'> <button id='about' size='90'/> <button id='other' size='90'/> </row>" });
        Templates.copy(Templates.find("panel/two")!, t.canvas);
        t.run(6);
        var about = t.find("about").get<Button>()!;
        about.tooltip = new() { position = TOOLTIP_POSITION.TOP, text = "It is there to be read." };
        t.find("other").get<Button>()!.onClick = () => heard.Add("other");
        void read(bool can) => Assert.Equal(can, canvas.node.below<DescTooltip>().Any());
        void ask()
        {
            t.tap("about");
            t.run(5);
            read(true);
        }

        ask();
        t.tap("other");
        Assert.Equal(["other"], heard);
        read(false);
        ask();
        View.open(WINDOW_ID.ALERT, "The server rests.");
        t.run(0.5);
        read(false);
        View.close(WINDOW_ID.ALERT);
        t.run(0.5);
        ask();
        about.node.active = false;
        t.run();
        read(false);
        about.node.active = true;
        t.run(0.5);

        t.drag("about", default, 0.5, lift: false);
        read(true);
        t.host.events.Enqueue(new(HostEventKind.pointerUp, Screen.size / 2));
        t.run();
        read(false);
        // Who has something to do does it.
        about.onClick = () => heard.Add("about");
        t.tap("about");
        read(false);

        about.onClick = null;
        t.run(0.5);
        ask();
        canvas.showAlert("The line is gone.", null, autoClose: false);
        read(false);
    }

    [Fact]
    public void enter_closes_an_alert()
    {
        open<CanvasMain>("main");
        t.run(6);
        View.alert("The page is gone.");
        t.run(0.1);
        t.press(Key.enter);
        t.run(0.5);
        Assert.True(CanvasMain.isAsking);
        t.press(Key.enter);
        Assert.False(CanvasMain.isAsking);
    }

    /// <summary>For somebody to whom nobody has anything to say.</summary>
    static void prepareTown()
    {
        Runtime.user = new() { name = "Aldemar", level = 5 };
        (Runtime.monster, Runtime.train, Runtime.newbie, Runtime.quest, Runtime.loot, Runtime.battle) = (new() { bag = new(10) }, new(), new(), new(), new(), new());
        foreach (int dialog in DBC.dialogs.Keys) Runtime.newbie.playedDialogs.Add(dialog);
        LevelManager.levelStack.Add(new() { name = Scenes.active.name, scene = SCENE.UI });
        LevelManager.setActiveLevel(Scenes.active.name);
    }

    /// <summary>His first lesson was refused after the greeting.</summary>
    [Fact]
    public void a_beginner_whom_nobody_leads_finds_the_ways_of_the_town()
    {
        prepareTown();
        open<CanvasHall>("hall");
        t.run(2);
        t.tap("mapBtn");
    }

    [Fact]
    public void nobody_talks_about_a_lesson_that_still_waits_for_its_end()
    {
        prepareTown();
        Runtime.newbie = new();
        int lesson = DBC.dialogs.Values.First(static dialog => dialog.condition == DIALOG_TRIGGER_TYPE.DTT_TRAIN_END).param1;
        Runtime.train.clearedIds.AddRange([lesson, DBC.clientConstants.beginnerTrain]);
        Runtime.battle.recoverType = BATTLE_TYPE.BTL_TRAIN;
        open<CanvasHall>("hall");
        t.run(2);
        Assert.True(View.isOpen(WINDOW_ID.ALERT));
        View.close(WINDOW_ID.ALERT);
        t.run(4);
        Assert.True(View.isOpen(WINDOW_ID.DIALOG));
    }

    /// <summary>The server counts a lesson when it begins.</summary>
    [Fact]
    public void nobody_talks_about_a_lesson_that_is_about_to_begin()
    {
        prepareTown();
        open<CanvasHall>("hall");
        t.run(0.5);
        Runtime.newbie = new();
        Runtime.train.clearedIds.AddRange([.. DBC.dialogs.Values.Where(static dialog => dialog.condition == DIALOG_TRIGGER_TYPE.DTT_TRAIN_END).Select(static dialog => dialog.param1)]);
        View.masker.ending(1);
        t.run(4);
        Assert.False(View.isOpen(WINDOW_ID.DIALOG));
        View.masker.opening(0);
        t.run(4);
        Assert.True(View.isOpen(WINDOW_ID.DIALOG));
    }

    /// <summary>A window takes what waited without a word to the town.</summary>
    [Fact]
    public void whoever_comes_back_sees_only_numbers_of_what_still_waits()
    {
        prepareTown();
        var row = DBC.loopeventQuests.Values.First();
        var quest = new runtime.loopevent.EventQuestVO(row, SCHOOL.SCH_ALONE) { curValue = row.conditionCount };
        (Runtime.loopevent = new()).quests[row.id] = quest;
        open<CanvasHall>("hall");
        t.run(2);
        int waiting() => t.find("eventBtn").get<Button>()!.hint;
        Assert.Equal(1, waiting());
        View.open(WINDOW_ID.ALERT, "Thank you.");
        t.run(1);
        quest.getted = true;
        View.close(WINDOW_ID.ALERT);
        t.run(1);
        Assert.Equal(0, waiting());
    }

    [Fact]
    public void what_waits_in_the_hall_comes_one_after_the_other()
    {
        prepareTown();
        Runtime.train.clearedIds.Add(DBC.clientConstants.beginnerTrain);
        Runtime.battle.recoverType = BATTLE_TYPE.BTL_SCENARIO;
        sys.listen(GameEvent.URL_SCHEME, onNothing);

        open<CanvasHall>("hall");
        while (Runtime.battle.recoverType != BATTLE_TYPE.BTL_NONE) t.run(0.1);
        // The server is quicker with something else.
        View.open(WINDOW_ID.ALERT, "The workshop is open.");
        t.run(1);
        View.close(WINDOW_ID.ALERT);
        t.run(0.1);
        Assert.False(View.isOpen(WINDOW_ID.ALERT));
        t.run(0.6);
        Assert.True(View.isOpen(WINDOW_ID.ALERT));
        Assert.Empty(heard);
        View.close(WINDOW_ID.ALERT);
        // The screen is covered for a battle, and comes back when there is none.
        t.run(1);
        Assert.Empty(heard);
        t.run(3);
        Assert.Equal(["nothing"], heard);
        Assert.Equal(BATTLE_TYPE.BTL_NONE, Runtime.battle.recoverType);
        t.tap("monsterBtn");
        Assert.False(View.isOpen(WINDOW_ID.MONSTER));
        void onNothing() => heard.Add("nothing");
    }
}
