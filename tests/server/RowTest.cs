using commdef;
using pb_common;
using pb_continuous;
using protocol;
using server.game;
using server.modules.gear;
using server.modules.monsters;
using server.modules.quests;
using C_CONTINUOUS_START = pb_scenario.C_CONTINUOUS_START;
using S_CONTINUOUS_START = pb_scenario.S_CONTINUOUS_START;

namespace tests.server;

/// <summary>Battles in a row.</summary>
public sealed class RowTest(GameTables tables) : IClassFixture<GameTables>, IDisposable
{
    readonly TestGame game = new();

    public void Dispose() => game.Dispose();

    C_CONTINUOUS_START request(int count, bool isBackground = false)
    {
        _ = tables;
        game.give(static player =>
        {
            foreach (var (id, monster) in player.all<pb_monster.RawMonster>().ToList()) player.all<pb_monster.RawMonster>().put(id, monster.ToBuilder().SetStar(6).SetLevel(60).Build());
        });
        return C_CONTINUOUS_START.CreateBuilder().SetBattleId(101).SetCount(count).SetIsBackground(isBackground)
            .AddRangeMonster(game.player.all<pb_monster.RawMonster>().Take(3).Select(static (m, i) => FormationMonster.CreateBuilder().SetPosition(i + 1).SetMonsterId(m.Key).Build())).Build();
    }

    /// <summary>Plays the battle on the screen to its end, and gives what follows it.</summary>
    List<Message> fight()
    {
        while (game.send(pb_battle.C_AUTO.DefaultInstance)[^1] is not pb_battle.S_INTERRUPT) Assert.NotNull(game.player.fight);
        return game.send(pb_battle.C_CONTINUE.DefaultInstance);
    }

    static STOP_REASON reason(IEnumerable<Message> news) => news.OfType<S_UPDATE>().Single(static update => update.HasStopReason).StopReason;

    [Fact]
    public void the_next_battle_follows_until_all_are_fought()
    {
        Assert.Equal(S_CONTINUOUS_START.Types.ERROR_CODE.CONTINUOUS_COUNT_LIMIT, game.ask<S_CONTINUOUS_START>(request(1000)).Result);
        var begun = game.send(request(2)).ConvertAll(static message => message.GetType());
        Assert.True(begun.IndexOf(typeof(S_START)) is > 0 and var start && start < begun.IndexOf(typeof(pb_scenario.S_ENTER_BATTLE)));

        var between = fight();
        Assert.Equal(1, between.OfType<S_RESULT>().Single().Result.Result.Number);
        Assert.Single(between.OfType<pb_battle.S_STAGE_BEGIN>());
        var end = fight();
        Assert.Equal(STOP_REASON.SR_COMPLETE, reason(end));
        Assert.IsType<pb_scenario.S_CONTINUOUS_RESULT>(end[^1]);
        Assert.False(game.initial.OfType<S_INIT>().Single().HasInfo);
    }

    [Fact]
    public void a_row_ends_when_the_player_gives_up_or_has_no_energy()
    {
        game.send(request(5));
        Assert.Equal(STOP_REASON.SR_MANUAL_STOP, reason(game.send(pb_battle.C_GIVE_UP.DefaultInstance)));
        game.send(request(5));
        game.give(static player => { player.user = player.user.ToBuilder().SetDecienergy(0).Build(); });
        Assert.Equal(STOP_REASON.SR_NO_ENERGY, reason(fight()));
        Assert.Null(game.player.fight);
    }

    /// <summary>On the screen the news tell it, behind it the row remembers.</summary>
    [Theory]
    [InlineData("NO_LUCKYCHARM")]
    [InlineData("LOOT_COUNT_FULL")]
    [InlineData("RUNE_BAG_FULL")]
    public void a_row_keeps_the_refusal_that_ended_it(string refusal)
    {
        game.give(player => { player.user = player.user.ToBuilder().SetLevel(30).SetDecienergy(9000).SetLuckycharm(1).Build(); });
        var start = pb_dungeon.C_CONTINUOUS_START.CreateBuilder().SetType(DUNGEON_TYPE.DUNG_GIANT).SetFloor(1).SetCount(5).SetIsBackground(true)
            .SetUseLuckycharm(refusal == "NO_LUCKYCHARM").AddRangeMonster(request(1).MonsterList).Build();
        game.send(start);
        game.give(player =>
        {
            if (refusal == "LOOT_COUNT_FULL")
                for (int id = player.newId(), last = id + DBC.constants.lootCountBattleLimit; id < last; id++) player.all<Picking>().put(id, Picking.CreateBuilder().SetId(id).Build());
            else if (refusal == "RUNE_BAG_FULL")
                while (new RuneGear().hasRoom(player, 1)) player.obtain(RuneData.DefaultInstance);
        });
        Now.shift += 30_100;
        var told = game.tick().OfType<S_UPDATE>().Single(static update => update.HasStopReason);
        Assert.Equal((STOP_REASON.SR_SERVER_STOP, refusal, refusal), (told.StopReason, told.Refusal, game.initial.OfType<S_INIT>().Single().Info.Refusal));
    }

    [Fact]
    public void a_row_goes_on_behind_the_screen_and_comes_back()
    {
        game.send(request(3));
        Assert.Equal(1, game.send(C_PUSH_BACKGROUND.DefaultInstance).OfType<S_UPDATE>().Single(static update => update.HasCompleteCount).CompleteCount);
        Assert.Null(game.player.fight);
        // It passes its waves meanwhile.
        Now.shift += 15_100;
        var passing = game.tick();
        Assert.Empty(passing.OfType<S_RESULT>());
        Assert.Equal(2, passing.OfType<S_UPDATE>().Single().Round);
        Now.shift += 15_100;
        Assert.Equal(BATTLE_RESULT.BR_WIN, game.tick().OfType<S_RESULT>().Single().Result.Result.Result);

        Assert.Single(game.send(C_BRING_FOREGROUND.DefaultInstance).OfType<pb_scenario.S_ENTER_BATTLE>());
        Assert.IsType<pb_scenario.S_CONTINUOUS_RESULT>(fight()[^1]);
    }

    /// <summary>Two battles on the screen, some behind it, most while nobody is there at all, and the last one on the screen again.</summary>
    [Fact]
    public void a_row_outlasts_the_player_and_the_server()
    {
        var finds = new List<ContinuousResult>();
        Assert.NotEmpty(game.initial);
        // He can't rise any more, which would fill him up, and has more energy than comes back.
        game.give(static player => { player.user = player.user.ToBuilder().SetLevel(DBC.userMaxLevel).SetDecienergy(9000).Build(); });
        var before = have();
        int cost = energyOf(() => game.send(request(10)));
        finds.AddRange(fight().OfType<S_RESULT>().Select(static told => told.Result));
        finds.AddRange(fight().OfType<S_RESULT>().Select(static told => told.Result));
        game.send(C_PUSH_BACKGROUND.DefaultInstance);
        Now.shift += 30_100;
        game.tick();
        Now.shift += 150_000;
        game.restart();
        var row = game.initial.OfType<S_INIT>().Single();
        Assert.Equal((9, 9, 1), (row.ResultCount, row.Info.CompleteCount, row.Info.Round));
        Assert.Equal(pb_dungeon.S_SINGLE_START.Types.ErrorCode.ALREADY_IN_BACKGROUND, game.ask<pb_dungeon.S_SINGLE_START>(pb_dungeon.C_SINGLE_START.CreateBuilder().SetType(DUNGEON_TYPE.DUNG_GIANT).SetFloor(1).Build()).Result);
        Assert.Single(game.send(C_BRING_FOREGROUND.DefaultInstance).OfType<pb_scenario.S_ENTER_BATTLE>());
        List<ContinuousResult> all = [.. row.ResultList, .. fight().OfType<S_RESULT>().Select(static told => told.Result)];

        Assert.Equal(Enumerable.Range(1, 10), all.Select(static result => result.Result.Number));
        Assert.Equal(finds, all.Take(2));
        var after = have();
        // Nothing is lost, and nothing comes twice.
        Assert.Equal(all.Sum(static result => result.Result.LootBase.Gold), after.gold - before.gold);
        Assert.Equal(all.SelectMany(static result => result.Result.LootList).Count(static loot => loot.HasRuneId), after.runes - before.runes);
        Assert.Equal(before.energy - 10 * cost, after.energy);
        game.send(C_CLEAR.DefaultInstance);
        Assert.Single(game.send(single).OfType<pb_scenario.S_ENTER_BATTLE>());
    }

    (int gold, int runes, int energy) have() => (game.player.user.Gold, game.player.all<Rune>().count, game.player.user.Decienergy);

    int energyOf(Action deed)
    {
        int before = game.player.user.Decienergy;
        deed();
        return before - game.player.user.Decienergy;
    }

    pb_scenario.C_SINGLE_START single => pb_scenario.C_SINGLE_START.CreateBuilder().SetBattleId(101).AddRangeMonster(request(1).MonsterList).Build();

    [Fact]
    public void the_results_of_a_hidden_row_wait_for_the_player()
    {
        game.send(request(1, isBackground: true));
        Now.shift += 30_100;
        Assert.Equal(STOP_REASON.SR_COMPLETE, reason(game.tick()));
        Assert.Equal(1, game.initial.OfType<S_INIT>().Single().ResultCount);
        game.send(C_CLEAR.DefaultInstance);
        Assert.Equal(0, game.initial.OfType<S_INIT>().Single().ResultCount);
    }

    /// <summary>Another battle, which was decided when he left, counts only now.</summary>
    [Fact]
    public void what_a_row_wins_on_sunday_counts_for_that_week()
    {
        Now.shift += (Now.nextWeek - 60 - Now.seconds) * 1000;
        game.tick();
        var old = game.player.all<pb_mail.MailData>().Select(static letter => letter.Key).ToList();
        game.give(static player => MissionModule.count(player, MISSION_CONDITION.MC_SCENARIO_X_PROGRESS, times: 9));
        game.send(request(1, isBackground: true));
        game.send(single);
        while (game.send(pb_battle.C_AUTO.DefaultInstance)[^1] is not pb_battle.S_INTERRUPT) Assert.NotNull(game.player.fight);
        Now.shift += 60_000;
        game.logInAgain();
        Assert.NotEmpty(game.initial);
        Assert.Contains(game.player.all<pb_mail.MailData>(), letter => !old.Contains(letter.Key) && letter.Value.GetItem(0).Count == 10000);
    }

    [Fact]
    public void rifts_and_raids_go_on_behind_the_screen_too()
    {
        _ = tables;
        var team = game.give(static player => DBC.monsters.Values.Where(static kind => kind.canSummon).Take(6)
            .Select((kind, i) => FormationMonster.CreateBuilder().SetPosition(i % 3 + 1).SetMonsterId(player.obtain(MonsterRecords.body(kind.id), 6, 60).Id).Build()).ToList());
        Message[] rows =
        [
            pb_rift.C_CONTINUOUS_START.CreateBuilder().SetBossTemplate(DBC.rifts.Keys.First()).AddRangeMonster(team.Take(3)).SetLeaderPosition(1).SetCount(1).SetIsBackground(true).Build(),
            pb_raid.C_CONTINUOUS_START.CreateBuilder().SetSchool(SCHOOL.SCH_WOOD).AddRangeMonster1(team.Take(3)).AddRangeMonster2(team.Skip(3)).SetCount(1).SetIsBackground(true).Build(),
        ];
        foreach (var row in rows)
        {
            game.send(row);
            Now.shift += 30_100;
            Assert.NotEmpty(game.tick().OfType<S_RESULT>().Single().Result.Result.LootList);
            game.send(C_CLEAR.DefaultInstance);
        }
    }
}
