using commdef;
using server.modules.monsters;
using tests.boot;

namespace tests.together;

public sealed class WatchAgainTest(GameTables tables) : IClassFixture<GameTables>
{
    const DUNGEON_TYPE giant = DUNGEON_TYPE.DUNG_GIANT;

    /// <summary>Plays on and taps through the result, up to the buttons that lead on.</summary>
    static bool isAtWays()
    {
        View.loadingScreen.removeBlock();
        Runtime.battle.isAuto = true;
        if (View.isAnimateOpen(WINDOW_ID.DIALOG)) Neighbour.touch(new(960, 200));
        if (!View.isAnimateOpen(WINDOW_ID.RESULT)) return false;
        if (WholeClient.find("townBtn") != null) return true;
        if (WholeClient.find("runeGetBtn") is { } find) find.get<Button>()!.onClick!();
        else Neighbour.touch(new(960, 900));
        return false;
    }

    /// <summary>And what the monsters have done, as after a great boss.</summary>
    static string result() => $"{Runtime.recount!.overall.total.damage} damage: "
        + string.Join(' ', View.getOpenedWindow(WINDOW_ID.RESULT)!.node.below<Button>().Select(static button => button.node.name).Order());

    [Fact]
    public void a_battle_has_the_same_result_after_it_was_watched_again()
    {
        _ = tables;
        using var town = new Neighbours();
        var fennel = town.join("Fennel");
        town.give(fennel, static player =>
        {
            foreach (var row in DBC.monsters.Values.Where(static row => row.canSummon).Take(5)) player.obtain(MonsterRecords.body(row.id), 6, 60);
        });
        town.runUntil(() => fennel.ask(static () => Runtime.monster.bag.Count(static monster => monster.level == 60)) == 5);
        fennel.run(static () =>
        {
            View.open(WINDOW_ID.PREPARE, DBC.dungeonFloors[giant][1]);
            foreach (var (i, monster) in Runtime.monster.bag.Where(static monster => monster.level == 60).Index()) Setting.dungeon.getFormation(giant).monsters[i] = monster.id;
        });
        town.runUntil(() => fennel.ask(static () => View.isAnimateOpen(WINDOW_ID.PREPARE)));
        fennel.run(static () => sys.dispatch(PrepareEvent.ENTER_DUNGEON, giant, 1, false));
        town.runUntil(() => fennel.ask(static () => LevelManager.curScene == SCENE.BATTLE), () => fennel.ask(Duellists.describe));
        fennel.run(static () => (Runtime.recount, Runtime.battle.damageRecount) = (new(), true));
        string reach()
        {
            town.wait(fennel, isAtWays);
            return fennel.ask(result);
        }
        string first = reach();
        Assert.Matches("^[1-9].*nextBtn", first);
        fennel.tap("replayBtn");
        town.runUntil(() => fennel.ask(static () => !View.isOpen(WINDOW_ID.RESULT) && Runtime.battle.getStage(Runtime.battle.myStageId)?.turn > 0));
        fennel.run(static () => sys.dispatch(BattleEvent.PLAYBACK_STOP));
        Assert.Equal(first, reach());
    }

    /// <summary>Its end has led him back to where he was.</summary>
    [Fact]
    public void whoever_is_asked_whether_he_leaves_may_answer_when_the_battle_is_over()
    {
        using var town = new Neighbours();
        Neighbour fennel = town.join("Fennel"), marrow = town.join("Marrow");
        enter(town, marrow);
        fennel.run(static () => View.open(WINDOW_ID.GUILD));
        town.runUntil(() => marrow.ask(isShown));
        fennel.run(static (long id) => sys.dispatch(BattleEvent.SPECTATE, id), marrow.id);
        town.runUntil(() => fennel.ask(isShown));
        fennel.tap("settingBtn");
        fennel.tap("abandonBtn");
        town.runUntil(() => fennel.ask(static () => View.isOpen(WINDOW_ID.CONFIRM)));
        marrow.run(static () => sys.dispatch(BattleEvent.ABANDON));
        town.runUntil(() => fennel.ask(static () => View.isOpen(WINDOW_ID.ALERT)));
        fennel.tap("okBtn");
        fennel.tap("yesBtn");
        Assert.Equal("GUILD", fennel.ask(static () => View.getFirstWindowId().ToString()));
    }

    /// <summary>Battles behind the screen bring levels at any time.</summary>
    [Fact]
    public void a_new_level_does_not_cover_the_battle_that_comes()
    {
        using var town = new Neighbours();
        var fennel = town.join("Fennel");
        enter(town, fennel);
        town.give(fennel, static player => player.learn(DBC.userLevels[player.user.Level].exp2Next));
        town.runUntil(() => fennel.ask(static () => Runtime.user.level) == 2);
        Assert.True(fennel.ask(static () => LevelManager.curScene == SCENE.UI && Runtime.user.levelUped && !View.isOpen(WINDOW_ID.LEVELUP)));
    }

    static bool isShown()
    {
        View.loadingScreen.removeBlock();
        if (View.isAnimateOpen(WINDOW_ID.DIALOG)) Neighbour.touch(new(960, 200));
        return LevelManager.curScene == SCENE.BATTLE && Runtime.battle.getStage(Runtime.battle.myStageId)?.turn > 0;
    }

    /// <summary>A battle that is on its way.</summary>
    static void enter(Neighbours town, Neighbour player)
    {
        player.run(static () =>
        {
            View.open(WINDOW_ID.PREPARE, DBC.dungeonFloors[giant][1]);
            Setting.dungeon.getFormation(giant).monsters[0] = Runtime.monster.bag.First().id;
        });
        town.runUntil(() => player.ask(static () => View.isAnimateOpen(WINDOW_ID.PREPARE)));
        player.run(static () => sys.dispatch(PrepareEvent.ENTER_DUNGEON, giant, 1, false));
        town.runUntil(() => player.ask(static () => LevelManager.getBattleLevels().Count > 0));
    }
}
