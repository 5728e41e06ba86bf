using server.game;
using server.modules.monsters;

namespace tests.together;

/// <summary>Whole clients in the arena and the quiet duels.</summary>
public sealed class ArenaTest(GameTables tables) : IClassFixture<GameTables>
{
    static int[] team() => [.. Runtime.monster.bag.Where(static monster => monster.level == 60).Select(static monster => monster.id)];

    static void defend(WINDOW_ID window) => sys.dispatch(window == WINDOW_ID.ARENAPLACEMENT ? ArenaEvent.SET_FORMATION : AiarenaEvent.SET_FORMATION, team());

    static void attack(bool isQuiet)
    {
        Setting.formation.getFormation(isQuiet ? BATTLE_SCENE.AIARENA : BATTLE_SCENE.ARENA).monsters = team();
        sys.dispatch(isQuiet ? PrepareEvent.ENTER_AIARENA : PrepareEvent.ENTER_ARENA_MATCH, isQuiet ? Runtime.aiarena.info!.users[0].userId : Runtime.arena.matcheUsers[0].userId);
    }

    /// <summary>How far a battle has come. The player's team goes on by itself.</summary>
    static string fight()
    {
        View.loadingScreen.removeBlock();
        Runtime.battle.isAuto = true;
        return Runtime.battle.arenaResult != null || Runtime.battle.aiaResult != null ? "over"
            : $"{LevelManager.curScene}/{Runtime.battle.getStage(Runtime.battle.myStageId)?.turn}";
    }

    static void goHome()
    {
        View.getOpenedWindow(WINDOW_ID.RESULT)!.node.below<Button>(hidden: true).First(static button => button.node.name == "townBtn").onClick!();
        Runtime.battle = new();
    }

    static string describe() =>
        $"{LevelManager.curScene}, open: {string.Join(' ', DBC.windows.Keys.Where(View.isOpen))}, defence: {string.Join(' ', Runtime.arena.defenseFormation)}";

    /// <summary>Whether the season's end was told. From then on it counts as shown.</summary>
    static bool hearTally()
    {
        bool told = Runtime.reward.arena != null;
        Runtime.reward.arena = null;
        sys.dispatch(UserEvent.SETTING_SAVE, runtime.reward.Seen.setting, nameof(WINDOW_ID.TALLYARENA));
        return told;
    }

    [Fact]
    public void two_weeks_of_duels_are_told_as_they_happen()
    {
        _ = tables;
        using var town = new Neighbours();
        // Tuesday afternoon, in the middle of a war.
        var begin = Now.today.AddDays(Now.daysInWeek + 2 - Now.weekday).AddHours(15);
        town.setClock(begin);
        var fennel = town.join("Fennel");
        town.give(fennel, static player =>
        {
            foreach (var row in DBC.monsters.Values.Where(static row => row.canObtain && row.defaultStar == 5).Take(4)) player.obtain(MonsterRecords.body(row.id), 6, 60);
        });
        town.runUntil(() => fennel.ask(static () => team().Length) == 4);
        foreach (var window in (WINDOW_ID[])[WINDOW_ID.ARENAPLACEMENT, WINDOW_ID.AIA_PLACEMENT])
        {
            open(window);
            fennel.run(defend, window);
            town.runUntil(() => !fennel.ask(static (WINDOW_ID window) => View.isOpen(window), window));
        }
        Assert.True(fennel.ask(static () => Runtime.monster.bag.Count(static monster => monster is { inArena: true, inAiarena: true })) == 4);
        town.agree();

        foreach (var window in (WINDOW_ID[])[WINDOW_ID.PREARENA, WINDOW_ID.PREAIA])
        {
            open(window == WINDOW_ID.PREAIA ? WINDOW_ID.AIARENA : WINDOW_ID.ARENA);
            open(window);
            fennel.run(attack, window == WINDOW_ID.PREAIA);
            for (string before = "", now = ""; now != "over"; before = now) town.runUntil(() => (now = fennel.ask(fight)) != before, () => now);
            town.runUntil(() => fennel.ask(static () => View.isAnimateOpen(WINDOW_ID.RESULT)), () => fennel.ask(describe));
            fennel.run(goHome);
            town.runUntil(() => fennel.ask(static () => LevelManager.curScene != SCENE.BATTLE), () => fennel.ask(describe));
            town.agree();
        }
        Assert.Equal((1, 1), (fennel.ask(static () => Runtime.arena.attackLogs.Count), fennel.ask(static () => Runtime.aiarena.info!.attackLogs.Count)));

        int tallies = 0;
        const int jump = 9;
        for (int hours = jump; hours <= 2 * Now.daysInWeek * 24; hours += jump)
        {
            bool isLast = fennel.ask(static () => Runtime.arena.tallyRemain.remainSecond <= jump * 3600);
            town.setClock(begin.AddHours(hours));
            town.runUntil(() => fennel.ask(static () => !Runtime.arena.tallyRemain.expired && !Runtime.aiarena.phaseRemain.expired));
            if (isLast) town.runUntil(() => fennel.ask(hearTally));
            if (isLast) tallies++;
            town.agree();
        }
        Assert.Equal(2, tallies);
        Assert.True(fennel.ask(static () => Runtime.arena.defenseLogs.Count) > 2);

        void open(WINDOW_ID window)
        {
            fennel.run(static (WINDOW_ID window) => View.open(window, window switch
            {
                WINDOW_ID.PREARENA => Runtime.arena.matcheUsers[0],
                WINDOW_ID.PREAIA => Runtime.aiarena.info!.users[0],
                _ => null
            }), window);
            town.runUntil(() => fennel.ask(static (WINDOW_ID window) => View.isAnimateOpen(window), window), () => fennel.ask(describe));
        }
    }
}
