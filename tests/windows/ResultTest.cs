using commdef;
using pb_common;
using static commdef.BATTLE_RESULT;
using static commdef.BATTLE_TYPE;
using BattleResult = runtime.battle.BattleResult;
using Progress = pb_scenario.Progress;

namespace tests.windows;

/// <summary>What comes after a battle, as players tap through it.</summary>
public sealed class ResultTest : WindowClient
{
    const int stage = 101;

    public ResultTest()
    {
        (Runtime.battle, Runtime.user, Runtime.newbie, Runtime.loot) = (new(), new() { name = "Aldemar", level = 9 }, new(), new());
        (Runtime.monster, Runtime.rune, Runtime.stone) = (new() { bag = new(20) }, new() { all = new(), bag = new() }, new());
        (Runtime.scenario, Runtime.dungeon, Runtime.tower, Runtime.train, Runtime.raid, Runtime.rift, Runtime.festival) = (new(), new(), new(), new(), new(), new(), new());
        foreach (int dialog in DBC.dialogs.Keys) Runtime.newbie.playedDialogs.Add(dialog);
        foreach (int training in DBC.trains.Keys) Runtime.train.clearedIds.Add(training);
    }

    static BattleResult run(BATTLE_RESULT result, int ms = 50000, params BattleLoot[] loots) => new(pb_common.BattleResult.CreateBuilder()
        .SetResult(result).SetClearMs(ms).SetLootBase(LootBase.CreateBuilder().SetGold(100)).AddRangeLoot(loots).Build());

    void open(BATTLE_TYPE type, params BattleResult[] results)
    {
        (Runtime.battle.info.battleType, Runtime.battle.results) = (type, results);
        View.open(WINDOW_ID.RESULT);
        t.run(2.5);
    }

    void tap()
    {
        t.tap("touch");
        t.run(1.5);
    }

    static bool shown(string id) => all(View.getOpenedWindow(WINDOW_ID.RESULT)!.node).Any(node => node.name == id && node.shown);
    static IEnumerable<Node> all(Node node) => node.children.SelectMany(all).Prepend(node);

    /// <summary>Which of the buttons lead on.</summary>
    static string ways => string.Join(" ", new[] { "replay", "share", "next", "rerun", "back", "town" }.Where(way => shown(way + "Btn")));

    [Theory]
    [InlineData(BTL_SCENARIO, BR_WIN, 101, true, "next back town")]
    [InlineData(BTL_SCENARIO, BR_WIN, 101, false, "rerun back town")]
    [InlineData(BTL_SCENARIO, BR_WIN, 107, true, "rerun back town")]
    [InlineData(BTL_SCENARIO, BR_LOSE, 101, true, "rerun back town")]
    [InlineData(BTL_DUNGEON, BR_WIN, 9, true, "replay share next back town")]
    [InlineData(BTL_DUNGEON, BR_WIN, 10, true, "replay share rerun back town")]
    [InlineData(BTL_TOWER, BR_WIN, 99, false, "replay next back town")]
    [InlineData(BTL_TOWER, BR_WIN, 100, false, "replay back town")]
    [InlineData(BTL_TOWER, BR_LOSE, 20, false, "replay rerun back town")]
    public void each_battle_leads_on_in_its_own_way(BATTLE_TYPE type, BATTLE_RESULT result, int floor, bool further, string expected)
    {
        (Runtime.battle.info.scenarioFloorId, Runtime.battle.info.floor, Runtime.battle.info.dungeonType) = (stageOr(floor), floor, DBC.dungeons.Keys.First());
        if (further)
        {
            Runtime.scenario.setProgressUpdated(Progress.DefaultInstance);
            Runtime.dungeon.setProgressUpdated(Progress.DefaultInstance);
        }
        open(type, run(result));
        Assert.Equal(result == BR_WIN, shown("victoryGroup"));
        tap();
        Assert.Equal(expected, ways);
    }

    /// <summary>It would begin where he came back.</summary>
    [Fact]
    public void who_has_left_a_battle_and_come_back_cannot_watch_it_again()
    {
        Runtime.battle.savedMsgs.Add(new(pb_battle.S_STAGE_BEGIN.CreateBuilder().AddStage(pb_battle.Stage.CreateBuilder().SetRecoverTurnCount(3)).Build(), default));
        (Runtime.battle.info.floor, Runtime.battle.info.dungeonType) = (10, DBC.dungeons.Keys.First());
        open(BTL_DUNGEON, run(BR_WIN));
        tap();
        Assert.Equal("share rerun back town", ways);
    }

    [Fact]
    public void whoever_watched_a_hunt_of_his_guild_has_nothing_to_fight_again()
    {
        Runtime.battle.isReplay = true;
        open(BTL_GUILDBOSS, run(BR_WIN));
        tap();
        Assert.Equal("back town", ways);
    }

    static int stageOr(int floor) => DBC.scenarioFloors.ContainsKey(floor) ? floor : stage;

    [Fact]
    public void loot_comes_one_by_one_before_the_ways_on()
    {
        Runtime.battle.info.scenarioFloorId = stage;
        open(BTL_SCENARIO, run(BR_WIN, 50000, BattleLoot.CreateBuilder().SetGold(70).Build(), BattleLoot.CreateBuilder().SetDiamond(3).Build()));
        tap(); // The chest comes in,
        Assert.False(shown("exitGroup"));
        tap(); // opens, and shows the first thing.
        t.run(1);
        Assert.Equal((DBC.text.gold, "x70"), (text("nameLabel"), text("countLabel")));
        t.tap("touchBtn");
        t.run(2.5);
        Assert.Equal((DBC.text.diamond, "x3"), (text("nameLabel"), text("countLabel")));
        t.tap("touchBtn");
        t.run(0.5);
        Assert.Equal("rerun back town", ways);
    }

    string text(string label) => t.find("itemAnchor").below<Text>().First(text => text.node.name == label).text;

    /// <summary>One thing at a time, and the one that would help most.</summary>
    [Theory]
    [InlineData(BR_WIN, 5, 901, 6, "result_onward")]
    [InlineData(BR_WIN, 30, 901, 0, "result_feed")]
    [InlineData(BR_LOSE, 5, 901, 1, "result_feed")]
    [InlineData(BR_LOSE, 5, 901, 6, "result_dress")]
    [InlineData(BR_LOSE, 5, 102, 0, "result_advice")]
    public void a_hard_battle_reminds_of_food_and_runes(BATTLE_RESULT result, int turns, int other, int runes, string expected)
    {
        const int nerrow = 101;
        for (int i = 1; i <= runes; i++) Runtime.rune.bag.add(new() { id = i, template = DBC.runes[1], slot = (RUNE_SLOT)i });
        Runtime.monster.bag.add(new(nerrow, 15, 2) { id = 1 });
        Runtime.monster.bag.add(new(other, 1, 3) { id = 2 });
        (Runtime.battle.info.scenarioFloorId, Runtime.battle.allyTurnCount, Runtime.battle.usingMonsters) = (stage, turns, [new(Runtime.monster.bag.get(1)!)]);
        open(BTL_SCENARIO, run(result));
        tap();
        tap();
        Assert.Equal(strutil.param((string)DBC.text.GetType().GetField(expected)!.GetValue(DBC.text)!, DBC.monsters[nerrow].name), t.find("exitLabel").get<Text>()!.text);
    }

    [Fact]
    public void whom_the_enemies_fear_is_fed_before_smaller_ones()
    {
        const int water = 101, fire = 102, wood = 103, mote = 901;
        foreach (var (id, kind, level) in ((int, int, int)[])[(1, wood, 1), (2, water, 5), (3, mote, 1)]) Runtime.monster.bag.add(new(kind, level, 2) { id = id });
        (Runtime.battle.info.scenarioFloorId, Runtime.battle.info.enemies) = (stage, [fire, fire]);
        Runtime.battle.usingMonsters = [new(Runtime.monster.bag.get(1)!), new(Runtime.monster.bag.get(2)!)];
        open(BTL_SCENARIO, run(BR_LOSE));
        tap();
        tap();
        Assert.Equal(strutil.param(DBC.text.result_feed, DBC.monsters[water].name), t.find("exitLabel").get<Text>()!.text);
    }

    /// <summary>Else he would never see the town, where friends are fed and get their runes.</summary>
    [Theory]
    [InlineData(1, false, false)]
    [InlineData(2, false, true)]
    [InlineData(2, true, false)]
    public void whoever_only_goes_on_is_sent_to_town(int floor, bool hasFed, bool isSent)
    {
        Runtime.scenario.progresses[1] = Progress.CreateBuilder().SetScenarioId(1).SetFloor(floor).Build();
        (Runtime.dataInited, Runtime.newbie.monsterPowerupUsed, Runtime.battle.info.scenarioFloorId) = (true, hasFed, stage);
        open(BTL_SCENARIO, run(BR_WIN));
        tap();
        tap();
        GuideManager.refresh();
        Assert.Equal(isSent, GuideManager.curStep?.element == GUIDE_ELEMENT.BTN_HOME);
    }

    [Fact]
    public void only_a_better_time_is_kept()
    {
        Runtime.battle.info.scenarioFloorId = stage;
        Runtime.scenario.records[stage] = 55000;
        open(BTL_SCENARIO, run(BR_WIN, 60000), run(BR_WIN, 50000), run(BR_LOSE, 9000));
        Assert.Equal(50000, Runtime.scenario.records[stage]);
        View.close(WINDOW_ID.RESULT);
        t.run(0.2);
        open(BTL_SCENARIO, run(BR_WIN, 50001));
        Assert.Equal(50000, Runtime.scenario.records[stage]);
    }
}
