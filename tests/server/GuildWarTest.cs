using commdef;
using pb_common;
using pb_guildwar;
using server.game;
using server.modules.events;
using server.modules.gwar;
using server.modules.monsters;
using Fault = pb_guildwar.S_ATTACK_KEEP.Types.ERROR_CODE;

namespace tests.server;

/// <summary>Wars between guilds, in which one player fights among residents.</summary>
public sealed class GuildWarTest(GameTables tables) : IClassFixture<GameTables>, IDisposable
{
    const long lateRisers = 1100000001, thornAndThimble = 1100000002;
    const int minute = 60, hour = 60 * minute, cycle = 3 * hour;

    readonly TestGame game = new();
    readonly int week = Now.week + 1;

    public void Dispose() => game.Dispose();

    void goTo(long second)
    {
        Now.shift += (Calendar.begin(week) + second - Now.seconds) * 1000;
        game.tick();
    }

    IEnumerable<FormationMonster> team(int first) => game.player.all<pb_monster.RawMonster>().Where(static one => one.Value.Level == 60).Skip(first).Take(3)
        .Select(static (one, i) => FormationMonster.CreateBuilder().SetMonsterId(one.Key).SetPosition(i + 1).Build());

    /// <summary>In the middle of the week, while guilds sign up.</summary>
    void begin()
    {
        _ = tables;
        goTo(8 * cycle + 5 * minute);
        game.give(static player =>
        {
            foreach (var row in DBC.monsters.Values.Where(static row => row.canSummon && row.defaultStar > 3).Take(6)) player.obtain(MonsterRecords.body(row.id), 6, 60);
        });
        game.send(pb_guild.C_JOIN.CreateBuilder().SetGuildId(lateRisers).Build());
        Assert.Equal(S_SET_DEFENSE.DefaultInstance, game.ask<S_SET_DEFENSE>(C_SET_DEFENSE.CreateBuilder().AddRangeRound1(team(0)).AddRangeRound2(team(3)).Build(), last: false));
    }

    S_INIT state => game.initial.OfType<S_INIT>().Single();

    C_ATTACK_KEEP attackOn(WarInfo war, long keep) =>
        C_ATTACK_KEEP.CreateBuilder().SetWarNumber(war.Number).SetUserId(keep).AddRangeMonsterRound1(team(0)).AddRangeMonsterRound2(team(3)).Build();

    [Fact]
    public void an_attack_hurts_one_keep_and_counts_once()
    {
        begin();
        Assert.Equal((GLOBAL_PHASE.GP_ENROLL, false, true), (state.Phase, state.HasWarInfo, state.DefenseMemberList.Contains(game.player.id)));
        goTo(8 * cycle + 15 * minute);
        var war = state.WarInfo;
        Assert.Contains(game.player.id, war.AllyKeepList.Select(static keep => keep.UserId));
        var (target, points) = (war.GetEnemyKeep(0).UserId, game.user.Guildpoint);
        Assert.Equal(Fault.OK, game.ask<S_ATTACK_KEEP>(attackOn(war, target), last: false).Result);
        game.player.fight!.playOut();
        var told = game.send(pb_battle.C_CONTINUE.DefaultInstance);
        var result = told.OfType<S_BATTLE_RESULT>().Single();
        Assert.Equal((BATTLE_RESULT.BR_WIN, BATTLE_RESULT.BR_WIN), (result.Round1.BattleResult, result.Round2.BattleResult));
        Assert.Equal(DBC.gwarConstants.keepMaxHp - result.Round1.KeepHpLost - result.Round2.KeepHpLost, told.OfType<S_ENEMY_KEEP_UPDATE>().Single().Hp);
        Assert.Equal(points + result.Round1.Guildpoint + result.Round2.Guildpoint, game.user.Guildpoint);
        Assert.Equal(Fault.ALREADY_ATTACKED, game.ask<S_ATTACK_KEEP>(attackOn(war, target)).Result);

        // Pulling the plug gains nothing.
        Assert.Equal(Fault.OK, game.ask<S_ATTACK_KEEP>(attackOn(war, war.GetEnemyKeep(1).UserId), last: false).Result);
        game.restart();
        Assert.Equal(1, state.WarInfo.WarriorList.First(one => one.UserId == game.player.id).RemainChance);
    }

    /// <summary>There are eight of them a day, for years.</summary>
    [Fact]
    public void what_happened_in_a_war_is_kept_until_all_its_guilds_have_the_next()
    {
        begin();
        // Two guilds with players meet each other.
        game.join("Neighbour").send(pb_guild.C_JOIN.CreateBuilder().SetGuildId(thornAndThimble).Build());
        for (int war = 8; war < 16; war++) goTo(war * cycle + 15 * minute);
        var store = game.world.store;
        var last = new Guilds(store).all.SelectMany(static guild => (int[])[guild.get<pb_kept.WarSeason>().War, guild.get<pb_kept.SiegeSeason>().War]);
        Assert.Empty(store.list(static row => row.GetInt32(0), "SELECT DISTINCT war FROM deed").Except(last));
    }

    /// <summary>Whether somebody looks at it every few minutes, only at its end, or after a restart, the war is the same.</summary>
    [Fact]
    public void a_war_goes_on_by_itself_and_ends_in_points()
    {
        begin();
        goTo(8 * cycle + 15 * minute);
        for (int i = 1; i < 8; i++) goTo(8 * cycle + 15 * minute + i * 20 * minute);
        var before = state.WarInfo;
        game.restart();
        Assert.Equal(before, state.WarInfo);
        Assert.Contains(before.EnemyKeepList, static keep => keep.Hp < DBC.gwarConstants.keepMaxHp);
        Assert.Contains(before.AllyKeepList, static keep => keep.Hp < DBC.gwarConstants.keepMaxHp);

        // What residents did can be seen again, and ends as it did.
        var log = game.ask<S_QUERY_DEFENSE_LOG>(C_QUERY_DEFENSE_LOG.CreateBuilder()
            .SetUserId(before.EnemyKeepList.First(static keep => keep.Hp < DBC.gwarConstants.keepMaxHp).UserId).Build(), last: false).GetBattle(0);
        Assert.Contains(game.send(pb_replay.C_PLAY.CreateBuilder().SetReplayId(log.ReplayId).Build()), static told => told is S_ENTER_REPLAY);
        var seen = game.send(pb_battle.C_CONTINUE.DefaultInstance).OfType<S_REPLAY_RESULT>().Single();
        Assert.Equal((log.Round1.AttackerWin, log.Round2.AttackerWin), (seen.ResultRound1 == BATTLE_RESULT.BR_WIN, seen.ResultRound2 == BATTLE_RESULT.BR_WIN));

        goTo(9 * cycle + minute);
        var war = game.ask<S_QUERY_LOG_WAR_SUMMARY>(C_QUERY_LOG_WAR_SUMMARY.DefaultInstance).SummaryList.Single();
        Assert.Equal(Math.Sign(war.MyHpRate - war.OpponentHpRate), war.Result switch { WAR_RESULT.VICTORY => 1, WAR_RESULT.LOSE => -1, _ => 0 });
        Assert.Equal(1, state.HistoryCurrent.WarWin + state.HistoryCurrent.WarLose + state.HistoryCurrent.WarDraw);

        // The room of the guild tells both once, at the time when it happened.
        game.logInAgain();
        var lines = game.tick().OfType<pb_chat.S_ENTER_GUILD>().Single().HistoryList.Where(static line => line.GuildEvent.Type >= pb_chat.GUILD_EVENT.GE_WAR_START).ToList();
        long end = Calendar.begin(week) + 9 * cycle;
        Assert.Equal([(before.OpponentGuildName, end - 165 * minute), (before.OpponentGuildName, end)], lines.Select(static line => (line.GuildEvent.GetParam(0), line.Time)));

        // On Monday all are paid by how they stood on Sunday, once.
        int owned = game.user.Guildpoint;
        goTo(7 * 8 * cycle - 10);
        var others = game.ask<S_QUERY_RANK>(C_QUERY_RANK.DefaultInstance, last: false).ResultList.Where(static guild => guild.Id != lateRisers).ToList();
        Now.shift += 20_000;
        var told = game.tick();
        Assert.Equal(1 + others.Count(guild => guild.Score > state.HistoryLastWeek.Score), state.HistoryLastWeek.Rank);
        var tally = Assert.Single(told.OfType<pb_reward.S_GUILDWAR_TALLY>()).Result;
        Assert.Equal((owned + tally.Guildpoint, true), (game.user.Guildpoint, tally.ScrollCount > 0));
        Assert.Empty(game.tick().OfType<pb_reward.S_GUILDWAR_TALLY>());

        // Earlier versions kept only the last week, with the guild itself. Who has not come since they counted it is paid all the same.
        game.give(player => player.set(pb_kept.WarWeek.CreateBuilder().SetWeek(week).Build()));
        game.world.store.execute("DELETE FROM record WHERE kind = 'pb_kept.WarSeason' AND id <> 0");
        owned = game.user.Guildpoint;
        game.restart();
        Assert.Equal(tally, game.initial.OfType<pb_reward.S_GUILDWAR_TALLY>().Single().Result);
        Assert.Equal(owned + tally.Guildpoint, game.user.Guildpoint);
    }

    [Fact]
    public void two_guilds_of_players_meet_and_see_the_same_war()
    {
        begin();
        var other = game.join("Neighbour");
        other.send(pb_guild.C_JOIN.CreateBuilder().SetGuildId(thornAndThimble).Build());
        goTo(8 * cycle + 15 * minute);
        other.heard();
        var (own, theirs) = (state.WarInfo, other.initial.OfType<S_INIT>().Single().WarInfo);
        Assert.Equal((own.Number, thornAndThimble, lateRisers), (theirs.Number, own.OpponentGuildId, theirs.OpponentGuildId));
        Assert.Equal(own.EnemyKeepList.Select(static keep => (keep.UserId, keep.Hp)), theirs.AllyKeepList.Select(static keep => (keep.UserId, keep.Hp)));

        long target = own.GetEnemyKeep(0).UserId;
        game.send(attackOn(own, target));
        game.player.fight!.playOut();
        int left = game.send(pb_battle.C_CONTINUE.DefaultInstance).OfType<S_ENEMY_KEEP_UPDATE>().Single(keep => keep.UserId == target).Hp;
        Assert.Equal(left, other.tick().OfType<S_ALLY_KEEP_UPDATE>().Single(keep => keep.UserId == target).Hp);
        // Nobody changes sides.
        other.send(pb_guild.C_QUIT.DefaultInstance);
        other.send(pb_guild.C_JOIN.CreateBuilder().SetGuildId(lateRisers).Build());
        Assert.Equal(0, other.initial.OfType<S_INIT>().Single().WarInfo.WarriorList.Single(one => one.UserId == other.player.id).RemainChance);
        other.send(pb_guild.C_QUIT.DefaultInstance);
        other.send(pb_guild.C_JOIN.CreateBuilder().SetGuildId(thornAndThimble).Build());
        // The recording belongs to both of them.
        var log = other.ask<S_QUERY_DEFENSE_LOG>(C_QUERY_DEFENSE_LOG.CreateBuilder().SetUserId(target).Build()).BattleList.Single(log => log.AttackerId == game.player.id);
        Assert.Contains(other.send(pb_replay.C_PLAY.CreateBuilder().SetReplayId(log.ReplayId).Build()), static told => told is S_ENTER_REPLAY);

        goTo(9 * cycle + minute);
        var (here, there) = (state.HistoryCurrent, other.initial.OfType<S_INIT>().Single().HistoryCurrent);
        Assert.Equal((here.WarWin, here.WarLose, here.WarDraw), (there.WarLose, there.WarWin, there.WarDraw));
    }

    /// <summary>His guild was at war when he left, and others go on to the next one before he comes back.</summary>
    [Fact]
    public void a_war_that_nobody_looked_at_counts_all_the_same()
    {
        begin();
        var other = game.join("Neighbour");
        other.send(pb_guild.C_JOIN.CreateBuilder().SetGuildId(thornAndThimble).Build());
        goTo(8 * cycle + 15 * minute);
        game.world.leave(game.player);
        goTo(10 * cycle + 15 * minute);
        game.logInAgain();
        var logs = game.ask<S_QUERY_LOG_WAR_SUMMARY>(C_QUERY_LOG_WAR_SUMMARY.DefaultInstance, last: false).SummaryList;
        Assert.Equal((1, 1), (logs.Count, state.HistoryCurrent.WarWin + state.HistoryCurrent.WarLose + state.HistoryCurrent.WarDraw));
        Assert.True(state.HasWarInfo);

        game.world.leave(game.player);
        goTo(60L * 7 * 24 * hour);
        game.logInAgain();
        Assert.InRange(game.tick().OfType<pb_reward.S_GUILDWAR_TALLY>().Single().Result.ScrollCount, 1, int.MaxValue);
    }

    [Fact]
    public void whoever_finds_no_rival_tries_the_old_guard()
    {
        goTo(8 * cycle + 5 * minute);
        game.give(static player =>
        {
            player.user = player.user.ToBuilder().SetLevel(30).SetGold(10_000_000).Build();
            foreach (var row in DBC.monsters.Values.Where(static row => row.canSummon && row.defaultStar > 3).Take(6)) player.obtain(MonsterRecords.body(row.id), 6, 60);
        });
        game.send(pb_guild.C_MAKE_GUILD.CreateBuilder().SetName("Lonely").SetIntroduction("Just me, for now.").Build());
        Assert.Equal(S_ENROLL.DefaultInstance, game.ask<S_ENROLL>(C_ENROLL.DefaultInstance, last: false));
        Assert.True(state.IsEnroll);
        goTo(8 * cycle + 15 * minute);
        Assert.Equal((FAILED_REASON.FR_NOT_ENOUGH_DEFENDER, false), (state.FailedReason, state.HasWarInfo));
        var attack = C_ENTER_NPC.CreateBuilder().SetId(1).AddRangeMonsterRound1(team(0)).AddRangeMonsterRound2(team(3)).Build();
        Assert.Equal(1, game.ask<S_ENTER_NPC>(attack, last: false).NpcId);
        game.player.fight!.playOut();
        var told = game.send(pb_battle.C_CONTINUE.DefaultInstance);
        Assert.Equal((BATTLE_RESULT.BR_WIN, 4), (told.OfType<S_NPC_RESULT>().Single().Round2.BattleResult, told.OfType<S_NPC_KEEP_UPDATE>().Single().Hp));
        Assert.Equal(S_ENTER_NPC.Types.ERROR_CODE.ALREADY_ATTACKED, game.ask<S_ENTER_NPC>(attack).Result);
        foreach (var (npc, level) in DBC.gwarNpcs.Values.SelectMany(static npc => npc.enemyLevels.Select(level => (npc.id, Math.Min(level, DBC.userMaxLevel)))))
        {
            game.give(player =>
            {
                player.user = player.user.ToBuilder().SetLevel(level).Build();
                player.all<NpcInfo>().remove(GuildWars.cycle);
            });
            Assert.Equal(npc, game.ask<S_ENTER_NPC>(attack.ToBuilder().SetId(npc).Build(), last: false).NpcId);
            game.player.fight!.playOut();
            game.send(pb_battle.C_CONTINUE.DefaultInstance);
        }
        goTo(9 * cycle + 15 * minute);
        Assert.All(state.NpcInfo.NpcList, static keep => Assert.Equal(DBC.gwarConstants.keepMaxHp, keep.Hp));
    }
}
