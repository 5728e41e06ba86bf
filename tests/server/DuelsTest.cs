using commdef;
using pb_arena;
using pb_battle;
using pb_common;
using pb_monster;
using protocol;
using server.game;
using server.modules;
using server.modules.monsters;
using S_INIT = pb_arena.S_INIT;

namespace tests.server;

/// <summary>The arena among residents and other players.</summary>
public sealed class DuelsTest(GameTables tables) : IClassFixture<GameTables>, IDisposable
{
    readonly GameTables tables = tables;
    readonly TestGame game = new();

    public void Dispose() => game.Dispose();

    static FormationMonster[] strengthen(TestGame game) => game.give(player => Enumerable.Range(1, 4).Select(position =>
    {
        var monster = player.obtain(MonsterRecords.body(DBC.monsters.Values.Where(static row => row.canObtain).MaxBy(static row => row.defaultStar)!.id), 6, 60);
        return FormationMonster.CreateBuilder().SetPosition(position).SetMonsterId(monster.Id).Build();
    }).ToArray());

    static S_DUEL_RESULT fight(TestGame game, long rival, FormationMonster[] team)
    {
        game.give(static player => player.user = player.user.ToBuilder().SetInvitation(5).Build());
        Assert.Equal(default, game.ask<S_CHALLENGE>(C_CHALLENGE.CreateBuilder().SetUserId(rival).AddRangeMonster(team).Build(), last: false).Result);
        for (int turns = 0; turns < 400 && game.player.fight is { askedToFinish: 0 }; turns++) game.send(C_AUTO.DefaultInstance);
        return game.ask<S_DUEL_RESULT>(C_CONTINUE.DefaultInstance, last: false);
    }

    [Fact]
    public void who_beats_all_rivals_gets_others_and_both_sides_remember()
    {
        var rival = game.join("Neighbour");
        var (team, defence) = (strengthen(game), rival.give(static player => player.all<RawMonster>().Select(static monster => monster.Key).Last()));
        rival.send(C_SET_DEFENSE.CreateBuilder().AddFormation(FormationMonster.CreateBuilder().SetPosition(1).SetMonsterId(defence)).Build());
        Assert.Contains(rival.player.all<RawMonster>(), monster => Duties.of(rival.player, monster.Value) == MATERIAL_ERROR.ME_IS_ARENA_DEFENSER);
        Assert.Equal(default, game.ask<S_SET_DEFENSE>(C_SET_DEFENSE.CreateBuilder().AddRangeFormation(team).Build(), last: false).Result);
        game.tick();
        Assert.Equal(S_NEW_CHALLENGE_LIST.Types.ERROR_CODE.NOT_ALL_CLEAR, game.ask<S_NEW_CHALLENGE_LIST>(C_NEW_CHALLENGE_LIST.DefaultInstance, last: false).Result);
        var rivals = game.player.get<S_INIT>().ChallengeListList.ToList();
        Assert.Equal(DBC.arenaConstants.maxPlayerCount, rivals.Count);
        Assert.Contains(rivals, one => one.UserId == rival.player.id);
        // Residents have other points each day. The player counts from those that he saw.
        var resident = rivals.First(static one => Residents.find(one.UserId) != null);
        game.give(player => player.set(player.get<S_INIT>().ToBuilder()
            .SetChallengeList(rivals.IndexOf(resident), resident.ToBuilder().SetScore(resident.Score + 500).Build()).Build()));

        var newcomer = game.give(static player => FormationMonster.CreateBuilder().SetPosition(1)
            .SetMonsterId(player.obtain(MonsterRecords.body(DBC.monsters.Keys.First()), 1, 1).Id).Build());
        int glory = game.user.Glory;
        Assert.Equal(BATTLE_RESULT.BR_LOSE, fight(game, resident.UserId, [newcomer]).Result);
        Assert.Equal(glory, game.user.Glory);

        int score = game.player.get<S_INIT>().HistoryCurrent.Score;
        game.give(static player => player.set(pb_kept.ErrandWeek.CreateBuilder().SetWeek(Now.week).SetGuildId(1).Build()));
        foreach (var one in rivals) Assert.Equal(BATTLE_RESULT.BR_WIN, fight(game, one.UserId, team).Result);
        Assert.Contains(game.player.all<pb_guildquest.GuildQuestData>(), errand => errand.Value.CurrentValue == rivals.Count
            && DBC.guildQuests[errand.Key].condition.type == GUILDQUEST_CONDITION_TYPE.GQCT_ENTER_ARENA_N_TIMES);
        var arena = game.player.get<S_INIT>();
        Assert.True(arena.HistoryCurrent.Score > score);
        Assert.Equal(rivals.Count, arena.HistoryCurrent.OffenseCountVictory);
        Assert.InRange(arena.ChallengeListList.Single(one => one.UserId == resident.UserId).Score, resident.Score + 400, resident.Score + 499);
        var held = rival.player.get<S_INIT>();
        Assert.Equal((1, 0), (held.HistoryCurrent.DefenseCountTotal, held.HistoryCurrent.DefenseCountVictory));
        Assert.Equal(held.GetDefenseRecord(0), arena.AttackRecordList.Single(record => record.DefenserId == rival.player.id));

        // Whoever was there, or owned who was there, can see it again.
        Assert.Equal(game.player.id, rival.send(pb_replay.C_PLAY.CreateBuilder().SetReplayId(held.GetDefenseRecord(0).ReplayId).Build()).OfType<S_ENTER_REPLAY>().Single().UserId);

        var news = game.send(C_NEW_CHALLENGE_LIST.DefaultInstance);
        Assert.All(news.OfType<S_CHALLENGE_RESET>().Single().ChallengeListList, static one => Assert.False(one.IsVictory));
    }

    [Fact]
    public void a_season_is_paid_once_and_residents_come_by_meanwhile()
    {
        var team = strengthen(game);
        game.send(C_SET_DEFENSE.CreateBuilder().AddRangeFormation(team).Build());
        game.tick();
        long end = game.player.get<S_INIT>().WeeklyTallyUtc;
        int tallies = 0;
        for (int day = 0; day < 2 * Now.daysInWeek; day++)
        {
            var before = purse();
            Now.shift += 24 * 3600 * 1000L;
            var told = game.tick();
            if (day % 5 == 4)
            {
                game.logInAgain();
                told = [.. game.initial];
            }
            if (told.OfType<pb_reward.S_ARENA_TALLY>().SingleOrDefault() is not { } tally) continue;
            var prize = DBC.arenaTiers[tally.Result.Tier];
            Assert.Equal((before.glory + prize.tallyGlory, before.diamonds + prize.tallyDiamond, before.pieces + prize.tallyScrollPiece), purse());
            tallies++;
            game.see(WINDOW_ID.TALLYARENA);
        }
        var arena = game.player.get<S_INIT>();
        Assert.Equal(2, tallies);
        Assert.Equal(end + 2 * Now.daysInWeek * 24 * 3600, arena.WeeklyTallyUtc, 3700.0);
        Assert.InRange(arena.DefenseRecordCount, 3, DBC.arenaConstants.recordCount + 1);
        Assert.True(arena.HistoryPrev.DefenseCountTotal > 0);

        (int glory, int diamonds, int pieces) purse() => (game.user.Glory, game.user.Diamond, game.player.pieces(DBC.arenaConstants.tallyScrollPieceId));
    }

    /// <summary>Weeks of defences leave the attack that he has fought before them.</summary>
    [Fact]
    public void each_listed_duel_can_be_watched()
    {
        var team = strengthen(game);
        game.send(C_SET_DEFENSE.CreateBuilder().AddRangeFormation(team).Build());
        game.tick();
        fight(game, game.player.get<S_INIT>().ChallengeListList[0].UserId, team);
        for (int days = 0; game.player.get<S_INIT>().DefenseRecordCount <= DBC.arenaConstants.recordCount; days++)
        {
            Assert.InRange(days, 0, 100);
            Now.shift += timeutil.DAY_SECOND * 1000L;
            game.tick();
        }
        var arena = game.player.get<S_INIT>();
        Assert.All(arena.AttackRecordList.Concat(arena.DefenseRecordList), record =>
        {
            Assert.Equal(default, game.send(pb_replay.C_PLAY.CreateBuilder().SetReplayId(record.ReplayId).Build()).OfType<pb_replay.S_PLAY>().Single().Result);
            game.send(C_GIVE_UP.DefaultInstance);
        });
        // Residents keep none, so nobody is left who could see them.
        game.send(pb_user.C_ACCOUNT_INITIALIZE.DefaultInstance);
        Assert.Equal(0L, game.world.store.value("SELECT count(*) FROM recording"));
    }

    [Fact]
    public void quiet_rivals_are_attacked_once_and_deeds_and_points_are_paid()
    {
        var (team, other) = (strengthen(game), game.join("Neighbour"));
        other.send(pb_aiarena.C_SET_DEFENSE.CreateBuilder().AddRangeFormation(strengthen(other)).Build());
        game.tick();
        game.send(pb_aiarena.C_SET_DEFENSE.CreateBuilder().AddRangeFormation(team).Build());
        while (game.player.get<pb_aiarena.S_INIT>().Phase != pb_aiarena.GLOBAL_PHASE.GP_WAR)
        {
            Now.shift += 1800 * 1000L;
            game.tick();
        }
        var war = game.player.get<pb_aiarena.S_INIT>().WarInfo;
        Assert.Equal(DBC.aiarenaConstants.rivalCount, war.RivalListCount);
        // A rival who thinks better of his defence fights with what is seen.
        other.send(pb_aiarena.C_SET_DEFENSE.CreateBuilder().AddRangeFormation(strengthen(other).Take(2)).Build());
        Assert.Equal(2, game.tick().OfType<pb_aiarena.S_RIVAL_UPDATE>().Single().FormationCount);
        Assert.Equal(pb_aiarena.S_GET_REWARD.Types.ERROR_CODE.CONDITION_LIMIT, game.ask<pb_aiarena.S_GET_REWARD>(pb_aiarena.C_GET_REWARD.DefaultInstance, last: false).Result);
        // A defeat takes nothing from a run that was won before it.
        var newcomer = game.give(static player => FormationMonster.CreateBuilder().SetPosition(1)
            .SetMonsterId(player.obtain(MonsterRecords.body(DBC.monsters.Keys.First()), 1, 1).Id).Build());
        foreach (var rival in war.RivalListList)
        {
            bool isLast = rival == war.RivalListList[^1];
            var request = pb_aiarena.C_ATTACK.CreateBuilder().SetUserId(rival.UserId).AddRangeMonster(isLast ? [newcomer] : team).Build();
            Assert.Equal(default, game.ask<pb_aiarena.S_ATTACK>(request, last: false).Result);
            Assert.Equal(isLast ? BATTLE_RESULT.BR_LOSE : BATTLE_RESULT.BR_WIN, game.ask<pb_aiarena.S_BATTLE_RESULT>(C_CONTINUE.DefaultInstance, last: false).Result);
            Assert.Equal(pb_aiarena.S_ATTACK.Types.ERROR_CODE.ALREADY_ATTACKED, game.ask<pb_aiarena.S_ATTACK>(request, last: false).Result);
        }
        var run = new runtime.aiarena.AiarenaRewardVO(DBC.aiarenaRewards.Values.First(static row => row.conditionType == AIARENA_CONDITION.AACD_ATTACK_WIN_STREAK));
        run.updateProgress(new(game.player.get<pb_aiarena.S_INIT>().Reward));
        Assert.True(run.completed);
        int points = game.player.get<pb_aiarena.S_INIT>().Point, diamonds = game.user.Diamond;
        Assert.Equal(1, game.ask<pb_aiarena.S_GET_REWARD>(pb_aiarena.C_GET_REWARD.DefaultInstance, last: false).Number);
        Assert.True(game.user.Diamond > diamonds);
        Assert.Equal(points, game.player.get<pb_aiarena.S_INIT>().Point);
        var bought = DBC.aiarenaRewards[2];
        int scrolls = game.player.scrolls(bought.param);
        Assert.Equal(2, game.ask<pb_aiarena.S_GET_REWARD>(pb_aiarena.C_GET_REWARD.DefaultInstance, last: false).Number);
        Assert.Equal((points - bought.costPoint, scrolls + bought.count), (game.player.get<pb_aiarena.S_INIT>().Point, game.player.scrolls(bought.param)));
    }

    [Fact]
    public void practice_costs_nothing_and_counts_for_nothing()
    {
        var team = strengthen(game);
        game.tick();
        var (user, arena) = (game.user, game.player.get<S_INIT>());
        var (own, resident) = (C_TEST.CreateBuilder().AddRangeRival(team).AddRangeMonster(team).Build(),
            C_TEST_USER.CreateBuilder().SetRivalUser(arena.GetChallengeList(0).UserId).AddRangeMonster(team).Build());
        foreach (Message request in (Message[])[own, resident])
        {
            Assert.Single(game.send(request).OfType<S_ENTER_BATTLE_TEST>());
            for (int turns = 0; turns < 700 && game.player.fight is { askedToFinish: 0 }; turns++) game.send(C_AUTO.DefaultInstance);
            Assert.NotEqual(BATTLE_RESULT.BR_NONE, game.ask<S_TEST_RESULT>(C_CONTINUE.DefaultInstance, last: false).Result);
        }
        Assert.Equal((user, arena), (game.user, game.player.get<S_INIT>()));
        Assert.Equal(S_TEST_USER.Types.ERROR_CODE.NOT_EXISTS, game.ask<S_TEST_USER>(resident.ToBuilder().SetRivalUser(77777).Build(), last: false).Result);
    }
}
