using commdef;

namespace tests.teams;

/// <summary>The way from the map into a battle, with three monsters and the tables of the real game.</summary>
public sealed class TeamsTest : MainClient
{
    readonly List<string> heard = [];

    public TeamsTest()
    {
        (Runtime.user, Runtime.newbie) = (new() { name = "Aldemar", level = 9, decienergy = 300, energyMax = 30 }, new());
        (Runtime.monster, Runtime.rune, Runtime.relic, Runtime.loot) = (new() { bag = new(9) }, new() { bag = new() }, new() { bag = new() }, new());
        (Runtime.aid, Runtime.scenario, Runtime.train, Runtime.continuous, Runtime.tech) = (new(), new(), new(), new(), new());
        foreach (int template in (int[])[101, 202, 403]) Runtime.monster.bag.add(new(template, 12, 3) { id = template });
        Setting.formation.getFormation(BATTLE_SCENE.SCENARIO).monsters = [101, 0, 999, 0];
    }

    void enter(int battle) => heard.Add($"{battle}");
    void lackEnergy(int missing) => heard.Add(missing > 0 ? "energy" : "nothing");
    void owe() => heard.Add("debt");
    void lackRoom() => heard.Add("runes");

    WindowPrepare prepare()
    {
        View.open(WINDOW_ID.PREPARE, DBC.scenarioFloors[101]);
        t.run(1);
        return (WindowPrepare)View.getOpenedWindow(WINDOW_ID.PREPARE)!;
    }

    static int[] teamOf(TeamWindow window) => Array.ConvertAll(places(window), static slot => slot.ally?.id ?? 0);

    static void pick(TeamWindow window, int id)
    {
        var list = window.node.below<DataListVirtual>().First(static list => list.node.name == "monsterList");
        list.onClick!(list.datas!.ToList().FindIndex(data => ((runtime.monster.Monster)data!).id == id));
    }

    static PrepareSlot[] places(TeamWindow window) => [.. window.node.below<PrepareSlot>().Where(static slot => slot.place == MONPLACE.PREPARE).OrderBy(static slot => slot.slot)];

    [Fact]
    public void monsters_join_and_leave_and_swap_and_the_team_is_kept_for_the_battle()
    {
        sys.listen(PrepareEvent.ENTER_SCENARIO, enter);
        var window = prepare();
        int[] team() => teamOf(window);
        // One of the saved team was sold meanwhile.
        Assert.Equal([101, 0, 0, 0], team());

        pick(window, 202);
        pick(window, 403);
        Assert.Equal([101, 202, 403, 0], team());
        pick(window, 202);
        Assert.Equal([101, 0, 403, 0], team());

        void drop(int slot, Vector2 at) => sys.dispatch(PrepareEvent.DROP_ALLY, slot, places(window)[slot].ally!, new Touch(at, at, default, TouchPhase.ended));
        Vector2 middle(int slot) => places(window)[slot].node is Box box ? box.toScreen(box.rect.center) : default;
        drop(0, middle(2));
        Assert.Equal([403, 0, 101, 0], team());
        drop(2, middle(3));
        Assert.Equal([403, 0, 0, 101], team());
        drop(3, new(5, 5));
        Assert.Equal([403, 0, 0, 0], team());

        t.tap("startBtn");
        t.run(1.3);
        Assert.Equal(["101"], heard);
        Assert.Equal([403, 0, 0, 0], Setting.formation.getFormation(BATTLE_SCENE.SCENARIO).monsters);
    }

    /// <summary>The way there leads over the runes of a monster and the chat, to a defence that somebody shares.</summary>
    [Fact]
    public void a_team_stays_as_it_is_while_another_one_is_tried_above_it()
    {
        Runtime.arena = new();
        var window = prepare();
        pick(window, 202);
        View.open(WINDOW_ID.PREARENA, new runtime.arena.UserFormation { monsters = [Runtime.monster.bag.get(403), null, null, null] });
        t.run(1);
        pick((TeamWindow)View.getOpenedWindow(WINDOW_ID.PREARENA)!, 403);
        View.close(WINDOW_ID.PREARENA);
        // Without a level behind them, nobody tells windows where they lie.
        window.setStackIndex(0);
        t.run(1);
        Assert.Equal([101, 202], Runtime.monster.bag.Where(static monster => monster.prepareData is { isChecked: true }).Select(static monster => monster.id).Order());
        pick(window, 202);
        Assert.Equal([101, 0, 0, 0], teamOf(window));

        // One hangs on the finger when a window comes up.
        var place = (Box)places(window)[0].node;
        place.name = "first";
        t.drag("first", new(0, 300), lift: false);
        bool isSeen() => place.below<Image>().Any(static image => image.node.name == "iconImage");
        Assert.False(isSeen());
        View.open(WINDOW_ID.ALERT, "News");
        t.run(0.5);
        t.host.events.Enqueue(new(HostEventKind.pointerUp, default));
        t.run();
        Assert.True(isSeen());
    }

    [Fact]
    public void a_tap_on_a_saved_team_brings_it_in_and_an_empty_one_takes_the_team_at_hand()
    {
        Runtime.dungeon = new();
        var decks = Setting.deckDungeon.getDecks((int)DUNGEON_TYPE.DUNG_GIANT);
        foreach (var deck in decks.Skip(1)) deck.monsters = [403, 101, 202, 0, 0];
        View.open(WINDOW_ID.PREPARE, DBC.dungeonFloors[DUNGEON_TYPE.DUNG_GIANT][1]);
        t.run(1);
        t.tap("deckBtn");
        t.run(1);
        t.tap("renderer_1/col/monster1List/item_2");
        t.run(1);
        var window = (WindowPrepare)View.getOpenedWindow(WINDOW_ID.PREPARE)!;
        Assert.Equal([403, 101, 202], teamOf(window).Take(3));

        t.tap("deckBtn");
        t.run(1);
        window.Escape();
        Assert.True(window.added);
        t.tap("deckBtn");
        t.run(1);
        t.tap("renderer_0/col/monster1List/item_2");
        t.run(1);
        Assert.Equal([403, 101, 202], teamOf(window).Take(3));
        t.tap("doneBtn");
        Assert.Equal([403, 101, 202], decks[0].monsters.Take(3));
    }

    void learn(int lesson, runtime.monster.Monster?[] team) => heard.Add($"{lesson}: {string.Join(' ', team.Select(static monster => monster?.trainData!.unitId ?? 0))}");

    [Fact]
    public void a_lesson_keeps_its_own_fighters_where_they_belong()
    {
        DBC.trainAllies[2][1].position = 0;
        sys.listen(PrepareEvent.ENTER_TRAIN, learn);
        View.open(WINDOW_ID.PRETRAIN, DBC.trains[2]);
        t.run(1);
        var slots = places((WindowPretrain)View.getOpenedWindow(WINDOW_ID.PRETRAIN)!);
        int[] team() => Array.ConvertAll(slots, static slot => slot.ally?.trainData!.unitId ?? 0);
        t.find("monsterList").get<DataListVirtual>()!.onClick!(1);
        Assert.Equal([1, 2, 0, 0], team());

        sys.dispatch(PrepareEvent.UNSELECT_ALLY, slots[0].ally!);
        Assert.Equal([1, 2, 0, 0], team());
        var there = ((Box)slots[0].node).toScreen(((Box)slots[0].node).rect.center);
        sys.dispatch(PrepareEvent.DROP_ALLY, 1, slots[1].ally!, new Touch(there, there, default, TouchPhase.ended));
        Assert.Equal([1, 0, 0, 0], team());

        t.tap("startBtn");
        t.run(1.3);
        Assert.Equal(["2: 1 0 0 0"], heard);
    }

    [Theory]
    [InlineData("energy")]
    [InlineData("debt")]
    [InlineData("runes")]
    public void what_keeps_players_from_fighting_is_said_and_nothing_begins(string reason)
    {
        sys.listen(PrepareEvent.ENTER_SCENARIO, enter);
        sys.listen(UserEvent.INSUFFICIENT_ENERGY, lackEnergy);
        sys.listen(UserEvent.PUNISH_DIAMOND, owe);
        sys.listen(UserEvent.INSUFFICIENT_RUNEBAG, lackRoom);
        if (reason == "energy") Runtime.user.decienergy = 1;
        if (reason == "debt") Runtime.user.realDiamond = -5;
        if (reason == "runes") DBC.runeConstants.bagCapacity = 0;
        prepare();
        t.tap("startBtn");
        t.run(1.3);
        Assert.Equal([reason], heard);
    }

    // How far the player is in chapter 1 (0 for nowhere), which chapter and difficulty he looks at, and the last stage he may fight.
    [Theory]
    [InlineData(0, 0, 1, 0, 1)]
    [InlineData(0, 0, 2, 0, 0)]
    [InlineData(4, 0, 1, 0, 5)]
    [InlineData(4, 0, 1, 1, 0)]
    [InlineData(7, 0, 1, 1, 1)]
    [InlineData(7, 0, 2, 0, 1)]
    [InlineData(4, 1, 1, 0, 7)]
    [InlineData(4, 1, 1, 1, 5)]
    [InlineData(4, 1, 1, 2, 0)]
    public void a_stage_opens_when_the_one_before_is_won(int floor, int difficulty, int chapter, int shown, int last)
    {
        if (floor > 0)
            Runtime.scenario.progresses[1] = pb_scenario.Progress.CreateBuilder().SetScenarioId(1).SetDifficulty((DIFFICULTY)difficulty).SetFloor(floor).Build();
        var panel = Templates.copy(Templates.find("panel/panel_chapter")!, t.canvas)!.get<PanelChapter>()!;
        t.run();
        panel.setChapter(DBC.scenarios[chapter]);
        panel.setDifficulty((DIFFICULTY)shown);
        Assert.Equal(last, ScenarioFloorRenderer.maxUnlockFloor);
    }
}
