using commdef;
using pb_monster;

namespace tests.together;

public sealed class ExpeditionsTest(GameTables tables) : IClassFixture<GameTables>
{
    const DUNGEON_TYPE giant = DUNGEON_TYPE.DUNG_GIANT;

    [Fact]
    public void battles_go_on_behind_the_screen_and_others_learn_from_them()
    {
        _ = tables;
        using var town = new Neighbours();
        var noon = new DateTime(2100, 1, 28, 12, 0, 0);
        town.setClock(noon);
        Neighbour fennel = town.join("Fennel"), marrow = town.join("Marrow");
        town.give(fennel, static player =>
        {
            foreach (var (id, monster) in player.all<RawMonster>().ToList()) player.all<RawMonster>().put(id, monster.ToBuilder().SetStar(6).SetLevel(60).Build());
        });
        town.runUntil(() => fennel.ask(static () => Runtime.monster.bag.All(static monster => monster.level == 60)));

        fennel.run(static () =>
        {
            View.open(WINDOW_ID.PREPARE, DBC.dungeonFloors[giant][1]);
            foreach (var (i, monster) in Runtime.monster.bag.Take(3).Index()) Setting.dungeon.getFormation(giant).monsters[i] = monster.id;
        });
        town.runUntil(() => fennel.ask(static () => View.isAnimateOpen(WINDOW_ID.PREPARE)));
        fennel.run(static () => sys.dispatch(PrepareEvent.REPEAT_DUNGEON, giant, 1, false));
        town.runUntil(() => fennel.ask(static () => LevelManager.curScene == SCENE.BATTLE && Runtime.continuous.isForegroundRunning));
        fennel.run(static () => sys.dispatch(BattleEvent.PUSH_BACKGROUND));
        town.runUntil(() => fennel.ask(static () => LevelManager.curScene == SCENE.UI && Runtime.continuous is { isBackgroundRunning: true, completeCount: 1 }));
        fennel.run(static () => View.open(WINDOW_ID.BACKGROUND));
        town.agree();

        town.setClock(noon.AddMinutes(10));
        town.runUntil(() => fennel.ask(static () => Runtime.continuous.results.Count) == 10);
        town.agree();
        // What is over stays until he has seen it, and then it is in nobody's way.
        fennel.run(static () => View.getOpenedWindow(WINDOW_ID.BACKGROUND)!.Close());
        town.runUntil(() => fennel.ask(static () => !Runtime.continuous.isRunning && !View.isOpen(WINDOW_ID.BACKGROUND)));
        town.agree();

        watch(static () => View.open(WINDOW_ID.STRATEGY, giant), fennel.id, BATTLE_TYPE.BTL_DUNGEON);
        // Residents have been there too.
        watch(static () => View.open(WINDOW_ID.WALKTHROUGH, DBC.raids.Values.First()), 0, BATTLE_TYPE.BTL_RAID);
        watch(static () =>
        {
            View.open(WINDOW_ID.STRATEGY, DBC.rifts.Keys.First());
            sys.dispatch(WalkthroughEvent.QUERY_RIFT, DBC.rifts.Keys.First(), WALKTHROUGH_TYPE.DAMAGE);
        }, 0, BATTLE_TYPE.BTL_RIFT);

        void watch(Action openList, long user, BATTLE_TYPE kind)
        {
            marrow.run(static () => Runtime.walkthrough.records.Clear());
            marrow.run(openList);
            long replay = 0;
            town.runUntil(() => (replay = marrow.ask(static (long id) => Runtime.walkthrough.records.Values.FirstOrDefault(clear => id == 0
                || clear.userId == id)?.replayId ?? 0, user)) != 0);
            marrow.run(static (long id) => sys.dispatch(ReplayEvent.ENTER, id), replay);
            town.runUntil(() => marrow.ask(static (int kind) => LevelManager.curScene == SCENE.BATTLE && Runtime.battle.isReplay
                && Runtime.battle.info.battleType == (BATTLE_TYPE)kind, (int)kind));
            marrow.run(static () => sys.dispatch(BattleEvent.ABANDON));
            town.runUntil(() => marrow.ask(static () => View.isAnimateOpen(WINDOW_ID.ALERT)));
            marrow.run(static () => View.getOpenedWindow(WINDOW_ID.ALERT)!.Close());
            town.runUntil(() => marrow.ask(static () => LevelManager.curScene == SCENE.UI));
        }
    }
}
