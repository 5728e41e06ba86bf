using commdef;
using pb_banpick;
using pb_battle;
using pb_rta;
using protocol;
using server.game;
using server.modules.monsters;
using S_ACTION = pb_banpick.S_ACTION;
using S_INIT = pb_rta.S_INIT;

namespace tests.server;

/// <summary>Live duels, from the search to the result, for players who choose and for those who let the time pass.</summary>
public sealed class LiveDuelsTest : IClassFixture<GameTables>, IDisposable
{
    const int kinds = 12;

    readonly TestGame one = new();

    public LiveDuelsTest(GameTables tables)
    {
        _ = tables;
        arm(one, 0);
        _ = one.initial;
    }

    public void Dispose() => one.Dispose();

    static void arm(TestGame game, int skipped) => game.give(player =>
    {
        foreach (var row in DBC.monsters.Values.Where(static row => row.canSummon).Skip(skipped).Take(kinds)) player.obtain(MonsterRecords.body(row.id), 4, 30);
    });

    /// <summary>Lets so much time pass that something has to happen.</summary>
    static List<Message> wait(TestGame game, double seconds)
    {
        Now.shift += (long)(seconds * 1000);
        return game.tick();
    }

    /// <summary>Chooses what it is time for, as the client would let him.</summary>
    static IEnumerable<Message> choose(TestGame game, Message heard)
    {
        if (heard is not S_ACTION action) return [];
        if (action.HasPhasePick && action.PhasePick.UserId == game.player.id)
        {
            var free = game.player.all<pb_monster.RawMonster>().Select(static monster => monster.Key).Reverse().ToList();
            List<Message> told = [];
            foreach (int slot in action.PhasePick.PickSlotList)
                while (true)
                {
                    var answer = game.send(C_PICK_ADD.CreateBuilder().SetSlot(slot).SetMonsterId(free[0]).Build());
                    free.RemoveAt(0);
                    told.AddRange(answer);
                    if (answer.OfType<S_PICK_ADD_RESPONSE>().Single().Result == default) break;
                }
            return [.. told, .. game.send(C_PICK_CONFIRM.DefaultInstance)];
        }
        return action.HasPhaseBan ? [.. game.send(C_BAN.CreateBuilder().SetSlot(2).Build()), .. game.send(C_BAN_CONFIRM.DefaultInstance)] : [];
    }

    /// <summary>Goes on until the duel is over, and gives all that this player was told.</summary>
    static List<Message> play(TestGame game, List<Message> told, params TestGame[] others)
    {
        var all = others.Prepend(game).ToArray();
        var heard = all.ToDictionary(static one => one, one => one == game ? told : one.heard());
        var read = all.ToDictionary(static one => one, static _ => 0);
        for (int i = 0; i < 4000 && !told.Exists(static message => message is S_LADDER_RESULT or S_FRIENDLY_RESULT); i++)
        {
            foreach (var player in all)
            {
                var news = heard[player];
                news.AddRange(player.heard());
                while (read[player] < news.Count)
                {
                    var message = news[read[player]++];
                    news.AddRange(message switch
                    {
                        S_ACTION => choose(player, message),
                        pb_rta.S_ENTER_BATTLE => player.send(C_LOAD_COMPLETED.DefaultInstance),
                        pb_battle.S_ACTION { HasTurnStart: true } => player.send(C_ANIMATION_COMPLETED.CreateBuilder().SetTurn(int.MaxValue).Build()),
                        S_WAIT_INSTRACTION => player.send(C_AUTO.DefaultInstance),
                        S_INTERRUPT => player.send(C_CONTINUE.DefaultInstance),
                        _ => []
                    });
                }
            }
            heard[game].AddRange(wait(game, 1));
        }
        return told;
    }

    [Fact]
    public void a_player_alone_finds_a_rival_and_plays_to_the_end()
    {
        Assert.Equal(default, one.ask<S_MATCHMAKING>(C_MATCHMAKING.DefaultInstance).Result);
        Assert.Empty(wait(one, 3).OfType<S_MATCH_START>());
        var told = wait(one, 6);
        Assert.True(told.FindIndex(static message => message is S_MATCHMAKING_FINISHED) < told.FindIndex(static message => message is S_MATCH_START));
        Assert.Equal(S_MATCHMAKING.Types.ERROR_CODE.ALREADY_IN_BATTLE, one.ask<S_MATCHMAKING>(C_MATCHMAKING.DefaultInstance).Result);
        int coins = one.player.get<S_INIT>().Coin;

        var result = Assert.IsType<S_LADDER_RESULT>(play(one, told).Find(static message => message is S_LADDER_RESULT));
        Assert.Equal(result.Player1.ScoreDelta, -result.Player2.ScoreDelta);
        var season = one.player.get<S_INIT>();
        Assert.Equal((coins - 1, result.Player1.ScoreNow), (season.Coin, season.HistoryCurrent.Score));
        Assert.Equal(1, season.HistoryCurrent.BattleWin + season.HistoryCurrent.BattleLose + season.HistoryCurrent.BattleDraw);
        var replay = Assert.Single(one.player.all<pb_rtawatch.Replay>()).Value;
        Assert.Equal((6, 6), (replay.Player1.MonsterCount, replay.Player2.MonsterCount));

        // A rival comes while he looks at it. His client wants to leave the replay, and must not give up the duel.
        one.send(C_MATCHMAKING.DefaultInstance);
        pb_replay.S_PLAY.Types.ERROR_CODE watch() =>
            one.send(pb_replay.C_PLAY.CreateBuilder().SetReplayId(replay.Id).Build()).OfType<pb_replay.S_PLAY>().Single().Result;
        Assert.Equal(default, watch());
        Assert.Contains(wait(one, 9), static message => message is S_MATCH_START);
        Assert.IsType<S_GIVE_UP>(Assert.Single(one.send(C_GIVE_UP.DefaultInstance)));
        Assert.Equal(pb_replay.S_PLAY.Types.ERROR_CODE.ALREADY_IN_BATTLE, watch());
        Assert.Contains(one.send(C_GIVE_UP.DefaultInstance), static message => message is S_LADDER_RESULT);
    }

    /// <summary>Half a team would have to fight to the end.</summary>
    [Fact]
    public void who_has_given_his_monsters_away_meets_nobody()
    {
        one.send(C_MATCHMAKING.DefaultInstance);
        one.give(static player =>
        {
            foreach (int id in player.all<pb_monster.RawMonster>().Select(static monster => monster.Key).ToList()) player.all<pb_monster.RawMonster>().remove(id);
        });
        Assert.Equal(S_MATCHMAKING_FINISHED.Types.REASON.CANCEL, wait(one, 9).OfType<S_MATCHMAKING_FINISHED>().Single().Reason);
        arm(one, 0);
        one.send(C_MATCHMAKING.DefaultInstance);
        Assert.Contains(wait(one, 9), static message => message is S_MATCH_START);
        Assert.All(one.player.all<pb_monster.RawMonster>(), monster => Assert.NotEqual(MATERIAL_ERROR.ME_NONE, Duties.of(one.player, monster.Value)));
    }

    /// <summary>The shop, and the rewards of the month, go by the tier that the window shows.</summary>
    [Fact]
    public void everybody_is_paid_by_what_he_has_seen_of_his_season()
    {
        var (here, away) = (one.join("Here"), one.join("Away"));
        foreach (var (game, score) in new[] { (one, 3000), (here, 2900), (away, 2800) })
            game.give(player =>
            {
                player.set(player.get<S_INIT>().ToBuilder().SetHistoryCurrent(History.CreateBuilder().SetScore(score).SetBattleWin(1)).Build());
                player.user = player.user.ToBuilder().SetRtapoint(10_000).Build();
            });
        wait(one, 60);
        var seen = new[] { one, here, away }.Select(standing).ToList();
        Assert.Equal([1, 2, 3], seen.Select(static season => season.Rank));
        var best = DBC.rtaGoods.Values.MaxBy(static goods => goods.tierLimit)!;
        Assert.Equal(default, one.ask<pb_shop.S_RTASHOP_BUY>(pb_shop.C_RTASHOP_BUY.CreateBuilder().SetId(best.id).Build(), last: false).Result);

        var purses = new[] { one, here, away }.Select(static game => game.user).ToList();
        away.world.leave(away.player);
        here.heard();
        var told = wait(one, Now.nextMonth - Now.seconds).Concat(here.heard()).ToList();
        away.logInAgain();
        Assert.Equal(seen.Select(static season => (season.Tier, season.Rank)), told.Concat(away.initial).OfType<pb_reward.S_RTA_TALLY>().Select(static tally => (tally.Result.Tier, tally.Result.Rank)));
        Assert.Equal(purses.Zip(seen, static (purse, season) => (purse.Diamond + DBC.rtaTiers[season.Tier].tallyDiamond, purse.MushroomCount + DBC.rtaTiers[season.Tier].tallyMushroom)),
            new[] { one, here, away }.Select(static game => (game.user.Diamond, game.user.MushroomCount)));

        static History standing(TestGame game) => game.initial.OfType<S_INIT>().Single().HistoryCurrent;
    }

    /// <summary>Two players who have just begun to choose. The first one begins.</summary>
    (TestGame first, TestGame second) meet()
    {
        var two = one.join("Rival");
        arm(two, 6);
        _ = two.initial;
        foreach (var game in (TestGame[])[one, two]) game.send(C_MATCHMAKING.DefaultInstance);
        var start = wait(one, 1).OfType<S_MATCH_START>().Single();
        wait(one, DBC.rtaBattleConstants.prepareSeconds);
        two.heard();
        return start.FirstPickPlayer == one.player.id ? (one, two) : (two, one);
    }

    static C_PICK_ADD pick(TestGame game, int slot, int skipped = 0) =>
        C_PICK_ADD.CreateBuilder().SetSlot(slot)
            .SetMonsterId(game.player.all<pb_monster.RawMonster>().OrderByDescending(static monster => monster.Value.Level).Skip(skipped).First().Key).Build();

    [Fact]
    public void each_side_acts_only_for_itself_and_in_its_time()
    {
        var (first, second) = meet();
        S_PICK_ADD_RESPONSE.Types.ERROR_CODE call(TestGame game, C_PICK_ADD request) => game.send(request).OfType<S_PICK_ADD_RESPONSE>().Single().Result;
        Assert.Equal(S_PICK_ADD_RESPONSE.Types.ERROR_CODE.NOT_MY_TURN, call(second, pick(second, 1)));
        Assert.Equal(S_PICK_ADD_RESPONSE.Types.ERROR_CODE.INVALID_SLOT, call(first, pick(first, 2)));
        Assert.Equal(S_PICK_CONFIRM.Types.ERROR_CODE.WRONG_COUNT, first.ask<S_PICK_CONFIRM>(C_PICK_CONFIRM.DefaultInstance).Result);
        Assert.Equal(default, call(first, pick(first, 1)));
        // The rival learns the kind, but not which one of the player's it is.
        Assert.Equal(0, second.heard().OfType<S_ACTION>().Single(static action => action.HasFormationAdd).FormationAdd.MonsterId);
        Assert.Equal(S_BAN.Types.ERROR_CODE.INVALID_PHASE, first.ask<S_BAN>(C_BAN.CreateBuilder().SetSlot(1).Build()).Result);
        first.send(C_PICK_CONFIRM.DefaultInstance);

        // Nobody chooses any more, so the server does, until it is time to ban.
        List<Message> told = [];
        while (!told.OfType<S_ACTION>().Any(static action => action.HasPhaseBan)) told = wait(first, DBC.rtaBattleConstants.bpWaitMs / 1000);
        second.heard();
        Assert.Equal(S_BAN.Types.ERROR_CODE.INVALID_SLOT, first.ask<S_BAN>(C_BAN.CreateBuilder().SetSlot(7).Build()).Result);
        first.send(C_BAN.CreateBuilder().SetSlot(3).Build());
        first.send(C_BAN_CONFIRM.DefaultInstance);
        Assert.Empty(second.heard());
        second.send(C_BAN.CreateBuilder().SetSlot(5).Build());
        second.send(C_BAN_CONFIRM.DefaultInstance);
        var bans = first.heard().OfType<S_ACTION>().Single(static action => action.HasBan).Ban.UserToSlotList.ToDictionary(static ban => ban.Key, static ban => ban.Value);
        Assert.Equal((3, 5), (bans[first.player.id], bans[second.player.id]));

        // Whoever gives up now has lost; the other one has won at once.
        second.send(C_GIVE_UP.DefaultInstance);
        Assert.Equal(first.player.id, first.tick().OfType<S_LADDER_RESULT>().Single().WinnerUser);
    }

    [Theory, InlineData("to pick"), InlineData("to ban"), InlineData("to fight")]
    public void whoever_logs_in_anew_while_they_choose_comes_back(string back)
    {
        var (first, second) = meet();
        second.logInAgain();
        Assert.Equal(BATTLE_TYPE.BTL_RTA_LADDER, second.initial.OfType<pb_battle.S_INIT>().Single().HasRecovery);
        Assert.Equal(S_MATCHMAKING.Types.ERROR_CODE.ALREADY_IN_BATTLE, second.ask<S_MATCHMAKING>(C_MATCHMAKING.DefaultInstance).Result);
        List<Message> told = [];
        while (back == "to ban" ? !told.OfType<S_ACTION>().Any(static action => action.HasPhaseBan) : back == "to fight" && first.player.fight == null)
            told = wait(first, DBC.rtaBattleConstants.bpWaitMs / 1000);
        // Before he asks for it he hears nothing of it.
        Assert.DoesNotContain(second.heard(), static message => message is S_ACTION or pb_rta.S_ENTER_BATTLE);
        told = second.send(C_RECOVER.DefaultInstance);
        Assert.Equal([typeof(S_RECOVER), typeof(S_MATCH_START), typeof(S_BEGIN), back == "to fight" ? typeof(pb_rta.S_ENTER_BATTLE) : typeof(S_ACTION)],
            told.Select(static message => message.GetType()));
        play(second, told, first);
        Assert.Single(told.OfType<S_BATTLE_START>());
        Assert.Equal(RESULT_REASON.RR_NONE, told.OfType<S_LADDER_RESULT>().Single().Reason);
    }

    [Fact]
    public void whoever_comes_back_finds_his_battle()
    {
        var (first, second) = meet();
        while (first.player.fight == null) wait(first, DBC.rtaBattleConstants.bpWaitMs / 1000);
        foreach (var game in (TestGame[])[first, second]) game.send(C_LOAD_COMPLETED.DefaultInstance);
        second.logInAgain();
        Assert.Equal(BATTLE_TYPE.BTL_RTA_LADDER, second.initial.OfType<pb_battle.S_INIT>().Single().HasRecovery);
        var told = second.send(C_RECOVER.DefaultInstance);
        Assert.Equal([typeof(S_RECOVER), typeof(S_MATCH_START), typeof(S_BEGIN), typeof(pb_rta.S_ENTER_BATTLE), typeof(S_BATTLE_START)],
            told.Take(5).Select(static message => message.GetType()));
        Assert.NotEqual(0, play(first, first.heard(), second).OfType<S_LADDER_RESULT>().Single().Player1.UserId);
    }

    /// <summary>He may come back within a turn. Then everything is chosen for him at once, also if he has logged in and does something else.</summary>
    [Theory, InlineData(false), InlineData(true)]
    public void who_has_gone_keeps_the_other_one_waiting_only_once(bool isInTown)
    {
        var (first, second) = meet();
        while (first.player.fight == null) wait(first, DBC.rtaBattleConstants.bpWaitMs / 1000);
        foreach (var game in (TestGame[])[first, second]) game.send(C_LOAD_COMPLETED.DefaultInstance);
        var fight = first.player.fight!;
        var rivals = fight.battle.standing.Where(fighter => fighter.camp == fight.campOf(second.player)).Select(static fighter => fighter.id).ToList();
        second.player.appear(isHere: false);
        if (isInTown)
        {
            second.logInAgain();
            _ = second.initial;
        }
        long gone = Now.milliseconds;
        Assert.Single(play(first, first.heard()).OfType<S_WAIT_INSTRACTION>(), asked => rivals.Contains(asked.UnitId));
        Assert.InRange(Now.milliseconds - gone, 0, 4 * DBC.rtaBattleConstants.instructionMs);
    }

    [Theory, InlineData(false), InlineData(true)]
    public void nor_does_he_while_they_choose_their_teams(bool isInTown)
    {
        var (first, second) = meet();
        second.player.appear(isHere: false);
        if (isInTown) second.logInAgain();
        long gone = Now.milliseconds;
        var countdown = play(first, first.heard()).OfType<S_ACTION>().Single(static action => action.HasPhaseCountdown).PhaseCountdown;
        // The first one lets two phases pass himself.
        Assert.InRange(countdown.EndTimeMs - gone, 0, 4 * DBC.rtaBattleConstants.bpWaitMs);
    }

    /// <summary>His game may have crashed, and a resident has time.</summary>
    [Fact]
    public void a_duel_is_not_played_out_for_somebody_for_whom_nobody_waits()
    {
        one.send(C_MATCHMAKING.DefaultInstance);
        while (one.player.fight == null) wait(one, DBC.rtaBattleConstants.bpWaitMs / 1000);
        one.send(C_LOAD_COMPLETED.DefaultInstance);
        one.player.appear(isHere: false);
        for (int i = 0; i < 90; i++) wait(one, 1);
        Assert.InRange(one.player.fight.battle.turnCount, 1, 6);
    }

    [Theory, InlineData(false), InlineData(true)]
    public void a_duel_that_is_left_together_with_the_server_counts_all_the_same(bool hasBegun)
    {
        var (first, second) = meet();
        while (hasBegun && first.player.fight == null) wait(first, DBC.rtaBattleConstants.bpWaitMs / 1000);
        // The other one has waited for him.
        foreach (var game in (TestGame[])[first, second])
        {
            first.world.leave(game.player);
            Now.shift += 1000;
        }
        first.world.end();
        first.restart();
        var result = first.initial.OfType<S_LADDER_RESULT>().Single();
        if (!hasBegun) Assert.Equal(second.player.id, result.WinnerUser);
        var side = result.Player1.UserId == first.player.id ? result.Player1 : result.Player2;
        Assert.Equal(side.ScoreNow, first.player.get<S_INIT>().HistoryCurrent.Score);
        first.see(WINDOW_ID.RTA);
        Assert.DoesNotContain(first.initial, static message => message is S_LADDER_RESULT);
    }

    [Fact]
    public void a_duel_that_the_server_breaks_off_costs_nobody_anything()
    {
        var (first, _) = meet();
        while (first.player.fight == null) wait(first, DBC.rtaBattleConstants.bpWaitMs / 1000);
        var before = first.player.get<S_INIT>();
        first.world.end();
        first.restart();
        Assert.Empty(first.initial.OfType<S_LADDER_RESULT>());
        Assert.Equal(before, first.player.get<S_INIT>());
    }

    /// <summary>The other one need not wait for him. The session goes on for some minutes and has the result, but he may never come back to it.</summary>
    [Theory, InlineData("soon"), InlineData("anew"), InlineData("before the end was seen")]
    public void whoever_loses_his_line_in_a_duel_hears_once_how_it_ended(string back)
    {
        var (first, second) = meet();
        while (first.player.fight == null) wait(first, DBC.rtaBattleConstants.bpWaitMs / 1000);
        first.player.appear(isHere: false);
        second.player.fight!.playOut();
        if (back != "before the end was seen") Assert.Single(second.send(C_CONTINUE.DefaultInstance).OfType<S_LADDER_RESULT>());
        var told = first.tick();
        if (back == "soon") first.player.appear(isHere: true);
        else
        {
            first.logInAgain();
            told = [.. first.initial, .. first.heard()];
        }
        told.AddRange(first.tick());
        Assert.Single(told.OfType<S_LADDER_RESULT>());
    }
}
