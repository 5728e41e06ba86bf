using server.game;
using server.modules.events;
using server.modules.monsters;
using tests.boot;

namespace tests.together;

/// <summary>Whole clients in a war of their guild.</summary>
public sealed class WarOfGuildsTest(GameTables tables) : IClassFixture<GameTables>
{
    const int minute = 60, cycle = 3 * 60 * minute;

    static int[] team(int first) =>
        [.. Runtime.monster.bag.Where(static monster => monster.level == 60).OrderBy(static monster => monster.id).Skip(first).Take(3)
            .Select(static monster => monster.id)];

    static runtime.gwar.KeepBase target => Runtime.gwar!.situation!.opponent.keeps.Values.First(static keep => !Runtime.gwar.isAttacked(keep.userId) && keep.hp > 0);

    static void attack() => sys.dispatch(PrepareEvent.ENTER_GWAR, target.userId, team(0), team(3));

    /// <summary>How far a battle has come. The player's team goes on by itself.</summary>
    static string fight()
    {
        View.loadingScreen.removeBlock();
        Runtime.battle.isAuto = true;
        return Runtime.battle.gwarResult != null ? "over" : $"{LevelManager.curScene}/{Runtime.battle.getStage(Runtime.battle.myStageId)?.turn}";
    }

    static void goHome()
    {
        View.getOpenedWindow(WINDOW_ID.RESULT)!.node.below<Button>(hidden: true).First(static button => button.node.name == "townBtn").onClick!();
        Runtime.battle = new();
    }

    static string describe() => $"{LevelManager.curScene}, open: {string.Join(' ', DBC.windows.Keys.Where(View.isOpen))}, phase: {Runtime.gwar?.phase}, {Runtime.gwar?.phaseEnd.remainSecond}";

    /// <summary>From signing up to the end, in steps of some minutes, with an attack in the middle.</summary>
    [Fact]
    public void a_guild_war_is_told_as_it_happens()
    {
        _ = tables;
        using var town = new Neighbours();
        var begin = DateTimeOffset.FromUnixTimeSeconds(Calendar.begin(Now.week + 1) + 10 * cycle + 5 * minute).LocalDateTime;
        town.setClock(begin);
        Neighbour fennel = town.join("Fennel"), marrow = town.join("Marrow");
        foreach (var neighbour in (Neighbour[])[fennel, marrow])
        {
            town.give(neighbour, static player =>
            {
                foreach (var row in DBC.monsters.Values.Where(static row => row.canObtain && row.defaultStar == 5).DistinctBy(static row => row.id).Take(6))
                    player.obtain(MonsterRecords.body(row.id), 6, 60);
            });
            town.runUntil(() => neighbour.ask(static () => team(0).Length + team(3).Length) == 6);
            neighbour.run(static () => sys.dispatch(GuildEvent.JOIN, 1100000001L));
            town.runUntil(() => neighbour.ask(static () => Runtime.gwar is { members.Count: > 0 }), () => neighbour.ask(describe));
            neighbour.run(static () => sys.dispatch(GwarEvent.SET_DEFENSE, team(0), team(3)));
            town.runUntil(() => neighbour.ask(static () => Runtime.gwar!.getMember(Runtime.user.id)?.defenser != null
                && Runtime.monster.bag.Any(static monster => monster.inGwar)), () => neighbour.ask(describe));
        }
        town.agree();

        for (int minutes = 15; minutes <= 3 * 60 + 10; minutes += 35)
        {
            town.setClock(begin.AddMinutes(minutes));
            town.runUntil(() => fennel.ask(static () => !Runtime.gwar!.phaseEnd.expired) && marrow.ask(static () => !Runtime.gwar!.phaseEnd.expired), () => fennel.ask(describe));
            town.agree();
            if (minutes != 50) continue;
            fennel.run(static () => View.open(WINDOW_ID.GUILDWAR));
            // Somebody saves his defence while the view moves to the own ships.
            fennel.tap("viewBtn");
            fennel.run(static () => sys.dispatch(GwarNotification.MEMBER_REFRESH));
            town.runUntil(() => fennel.ask(static () => !View.getFirstWindow()!.isBlocking && WholeClient.find("viewBtn") != null));
            Assert.Equal(0, fennel.ask(static () => WholeClient.find("lanes")!.anchored.Y));
            fennel.run(static () => View.open(WINDOW_ID.PREGWAR, target));
            town.runUntil(() => fennel.ask(static () => View.isAnimateOpen(WINDOW_ID.PREGWAR)), () => fennel.ask(describe));
            fennel.run(attack);
            for (string before = "", now = ""; now != "over"; before = now) town.runUntil(() => (now = fennel.ask(fight)) != before, () => now);
            town.runUntil(() => fennel.ask(static () => View.isAnimateOpen(WINDOW_ID.RESULT)), () => fennel.ask(describe));
            // Others hear of it when their next second begins.
            town.runUntil(() => marrow.ask(static () => Runtime.gwar!.situation!.opponent.keeps.Values.Any(static keep => keep.hp < DBC.gwarConstants.keepMaxHp)), () => marrow.ask(describe));
            fennel.run(goHome);
            town.runUntil(() => fennel.ask(static () => LevelManager.curScene != SCENE.BATTLE), () => fennel.ask(describe));
            Assert.Equal(2, fennel.ask(static () => Runtime.gwar!.getRemainToken()));
            town.agree();
        }
        Assert.Equal(1, fennel.ask(static () => Runtime.gwar!.current.win + Runtime.gwar.current.lose + Runtime.gwar.current.draw));
    }
}
