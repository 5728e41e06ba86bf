using commdef;
using server.game;
using server.modules.events;
using server.modules.monsters;

namespace tests.together;

public sealed class FestivalsTest(GameTables tables) : IClassFixture<GameTables>
{
    /// <summary>Opens the window of a battle, and begins as its button does.</summary>
    static void begin(int battle)
    {
        var row = DBC.festivalBattles[battle];
        var team = Setting.festival.getFormation((int)row.type, row.monsterMax);
        team.monsters = [.. Runtime.monster.bag.Where(static monster => monster.level == 40).Take(row.monsterMax).Select(static monster => monster.id)];
        View.open(WINDOW_ID.PREFESTIVAL, battle);
    }

    /// <summary>The team goes on by itself, and the player touches whoever talks about a victory.</summary>
    /// <returns>How many turns it has had.</returns>
    static int fight()
    {
        View.loadingScreen.removeBlock();
        Runtime.battle.isAuto = true;
        if (View.isAnimateOpen(WINDOW_ID.DIALOG)) Neighbour.touch(new(960, 200));
        return Runtime.battle.allyTurnCount;
    }

    [Fact]
    public void an_evening_at_a_festival_survives_a_broken_line()
    {
        _ = tables;
        using var town = new Neighbours();
        // Both festivals are open.
        town.setClock(new(2100, 1, 20, 18, 0, 0));
        var fennel = town.join("Fennel");
        town.give(fennel, static player =>
        {
            foreach (var row in DBC.monsters.Values.Where(static row => row.canSummon).Skip(4).Take(4)) player.obtain(MonsterRecords.body(row.id), 5, 40);
        });
        town.runUntil(() => fennel.ask(static () => Runtime.monster.bag.Count(static monster => monster.level == 40)) == 4);
        foreach (int battle in (int[])[1, 4, 14])
        {
            fennel.run(static (int battle) => begin(battle), battle);
            town.runUntil(() => fennel.ask(static () => View.isAnimateOpen(WINDOW_ID.PREFESTIVAL)));
            int keys = fennel.ask(static (int battle) => Runtime.festival.festivals.Values.First(festival => festival.getBattle(battle) != null).key, battle);
            fennel.run(static () => View.getOpenedWindow(WINDOW_ID.PREFESTIVAL)!.node.below<Button>().First(static button => button.node.name == "startBtn").onClick!());
            town.runUntil(() => fennel.ask(static (int battle) => LevelManager.curScene == SCENE.BATTLE && Runtime.battle.info.festivalBattleId == battle
                && Runtime.battle.stages.Count == 1, battle), () => $"{battle}: no battle");
            Assert.Equal(battle == 1 ? keys : keys - 1,
                fennel.ask(static (int battle) => Runtime.festival.festivals.Values.First(festival => festival.getBattle(battle) != null).key, battle));
            int turns = 0;
            town.runUntil(() => (turns = fennel.ask(fight)) >= 1, () => $"{battle}: nobody moves");
            fennel.run(static () => Network.closeAll());
            town.runUntil(() => fennel.ask(fight) > turns || fennel.ask(static () => View.isOpen(WINDOW_ID.RESULT)), () => $"{battle}: it does not go on");
            while (!fennel.ask(static () => View.isOpen(WINDOW_ID.RESULT)))
            {
                turns = fennel.ask(fight);
                town.runUntil(() => fennel.ask(fight) > turns || fennel.ask(static () => View.isOpen(WINDOW_ID.RESULT)), () => $"{battle}: it stops after {turns} turns");
            }
            fennel.run(static () =>
            {
                View.close(WINDOW_ID.RESULT);
                LevelManager.unloadBattle();
            });
            town.runUntil(() => fennel.ask(static () => LevelManager.curScene == SCENE.UI), () => $"{battle}: no way back");
            town.agree();
        }
    }

    /// <summary>From each end to the next beginning, and over all midnights that matter.</summary>
    [Fact]
    public void festivals_and_short_events_come_and_go_as_a_login_would_tell()
    {
        _ = tables;
        using var town = new Neighbours();
        town.setClock(new(2100, 1, 14, 12, 0, 0));
        var fennel = town.join("Fennel");
        foreach (var moment in (DateTime[])[new(2100, 1, 14, 23, 59, 0), new(2100, 1, 15, 0, 1, 0), new(2100, 1, 16, 0, 1, 0), new(2100, 1, 18, 0, 1, 0),
            new(2100, 1, 25, 0, 1, 0), new(2100, 1, 31, 0, 1, 0), new(2100, 2, 1, 0, 1, 0), new(2100, 2, 16, 8, 0, 0), new(2100, 3, 1, 0, 0, 5)])
        {
            town.setClock(moment);
            town.agree("festival", "flashevent", "shop", "user", "monster", "rune", "summon");
            // He has done something there when the next day comes.
            town.give(fennel, static player =>
            {
                foreach (var date in Calendar.festivals(Now.day))
                    Festivals.change(player, date.row.id, static info => info.SetPointGainToday(50).SetPointGainAccumulate(info.PointGainAccumulate + 50)
                        .SetPointRewardProgress(info.PointRewardProgress.ToBuilder().SetTodayCollected(true)));
                FlashEvents.count(player, FLASHEVENT_CONDITION.FEC_SELL_RUNE_GAIN_N_GOLD, 20000);
                FlashEvents.gain(player, Calendar.flash(Now.week).id, 60);
            });
            town.agree("festival", "flashevent", "shop", "user", "monster", "rune", "summon");
        }
    }
}
