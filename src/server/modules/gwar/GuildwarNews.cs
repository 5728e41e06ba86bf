/*
 * Keeps members informed about the war of their guild by comparing snapshots, so whoever changes
 * something need not tell the others. The method state gathers all a player should know into one
 * S_INIT, which is sent whole at first; follow later has an earlier and a present one compared by
 * difference, which answers with small messages or with the whole again. The method tick brings
 * the guild's war up to date and pays the weekly share. The queries for logs, formations and
 * contributions go through home, which refuses players without a guild.
 */
using pb_guildwar;
using pb_kept;
using pb_reward;
using protocol;
using server.game;
using server.modules.duels;
using Guild = server.game.Guild;
using S_INIT = pb_guildwar.S_INIT;

namespace server.modules.gwar;

/// <summary>Tells members what goes on in the war of their guild, whoever has done it, and answers what they ask about it.</summary>
sealed class GuildwarNews(Players players, Guilds guilds, GuildWars wars) : IServerModule
{
    public void register(Router router)
    {
        router.on<C_QUERY_MEMBER_FORMATION>(showDefence);
        router.on<C_QUERY_DEFENSE_LOG>((player, asked) =>
        {
            var (guild, war) = home(player);
            // Guards of the war may be asked about as well as fellow members, so the defences of
            // the enemy can be looked up too.
            if (guild.officeOf(asked.UserId) == null && war?.guard(asked.UserId) == null) throw new Refused(S_QUERY_DEFENSE_LOG.Types.ERROR_CODE.NO_USER);
            return S_QUERY_DEFENSE_LOG.CreateBuilder().SetUserId(asked.UserId).AddRangeBattle(logs(war).Where(log => log.DefenserId == asked.UserId)).Build();
        });
        router.on<C_QUERY_OFFENSE_LOG>((player, asked) =>
        {
            var (guild, war) = home(player);
            // Narrower than for defences: only members of the asker's own guild.
            if (guild.officeOf(asked.UserId) == null) throw new Refused(S_QUERY_OFFENSE_LOG.Types.ERROR_CODE.NO_MEMBER);
            return S_QUERY_OFFENSE_LOG.CreateBuilder().SetUserId(asked.UserId).AddRangeBattle(logs(war).Where(log => log.AttackerId == asked.UserId)).Build();
        });
        router.on<C_QUERY_LOG_WAR_SUMMARY>((player, _) => S_QUERY_LOG_WAR_SUMMARY.CreateBuilder()
            .AddRangeSummary(home(player).guild.all<LogWarSummary>().Select(static log => log.Value)).Build());
        router.on<C_QUERY_CONTRIBUTION>((player, _) =>
        {
            var (guild, war) = home(player);
            return S_QUERY_CONTRIBUTION.CreateBuilder().AddRangeContribution(war?.contributions(guild.id) ?? []).Build();
        });
        // The ranking is the one query here that does not ask for a guild.
        router.on<C_QUERY_RANK>((_, _) => S_QUERY_RANK.CreateBuilder().AddRangeResult(WarRanks.ranks(guilds)).Build());
    }

    /// <summary>The reason has the same name in all answers.</summary>
    (Guild guild, GuildWar? war) home(Player player)
    {
        var guild = guilds.of(player.id) ?? throw new Refused(S_QUERY_CONTRIBUTION.Types.ERROR_CODE.NOT_IN_GUILD);
        // The war may be null. Those who ask then answer with empty lists or zero counts rather
        // than refuse.
        return (guild, wars.last(guild));
    }

    static IEnumerable<BattleLog> logs(GuildWar? war) => war?.attacks.Select(static attack => attack.Log) ?? [];

    S_QUERY_MEMBER_FORMATION showDefence(Player player, C_QUERY_MEMBER_FORMATION asked)
    {
        var (guild, war) = home(player);
        // A member for whom no guard can be made gets the same refusal as somebody who is not in
        // the guild.
        if (guild.officeOf(asked.UserId) == null || WarTeams.guard(players, asked.UserId) is not { } guard)
            throw new Refused(S_QUERY_MEMBER_FORMATION.Types.ERROR_CODE.NO_MEMBER);
        // The formation does not depend on a war, only these counts do. Without a war or a record
        // they are all 0.
        var record = war?.record(asked.UserId) ?? KeepRecord.DefaultInstance;
        return S_QUERY_MEMBER_FORMATION.CreateBuilder().SetUserId(asked.UserId).SetFormation(MemberFormation.CreateBuilder().SetUserId(asked.UserId)
            .AddRangeRound1(WarTeams.showWhole(guard.GetTeam(0))).AddRangeRound2(WarTeams.showWhole(guard.GetTeam(1)))
            .SetRound1VictoryCount(record.Victory1Count).SetRound1LoseCount(record.Lose1Count).SetRound2VictoryCount(record.Victory2Count).SetRound2LoseCount(record.Lose2Count)).Build();
    }

    public void arrive(Player player) => tick(player);

    public IEnumerable<Message> initial(Player player)
    {
        yield return state(player);
    }

    public void tick(Player player)
    {
        if (guilds.of(player.id) is { } guild) wars.update(guild);
        // Runs for players without a guild too, because pay also moves the mark of the last week
        // counted.
        pay(player);
    }

    public void follow(Player player) => player.follow(state(player), (before, now) => difference(player.id, before, now));

    S_INIT state(Player player)
    {
        // Without a guild, or with a season whose week is 0, the snapshot is empty. It then has no
        // phase, and by that difference recognises it.
        if (guilds.of(player.id) is not { } guild || guild.get<WarSeason>() is not { Week: not 0 } season) return S_INIT.DefaultInstance;
        var defence = player.get<C_SET_DEFENSE>();
        var state = S_INIT.CreateBuilder().SetPhase(GuildWars.phase).SetPhaseEndUtc(GuildWars.phaseEnd).SetIsEnroll(wars.isEnrolled(guild))
            .SetHistoryCurrent(WarRanks.history(guilds, guild)).SetHistoryBest(season.Best).SetHistoryLastWeek(season.LastWeek).SetLastContribution(season.Last)
            .AddRangeDefenseRound1(defence.Round1List).AddRangeDefenseRound2(defence.Round2List).AddRangeDefenseMember(wars.defenders(guild))
            .SetNpcInfo(OldGuardModule.keepsOf(player, GuildWars.cycle));
        // Outside the war phase the snapshot ends here, so it has no WarInfo, no end of war and no
        // reason of failure.
        if (GuildWars.phase != GLOBAL_PHASE.GP_WAR) return state.Build();
        state.SetWarEndUtc(GuildWars.phaseEnd).SetFailedReason(season.Failed);
        // A guild without a running war gets no WarInfo even in the war phase, only the reason set
        // above.
        if (wars.running(guild) is { } war) state.SetWarInfo(show(player, guild, war));
        return state.Build();
    }

    WarInfo show(Player player, Guild guild, GuildWar war)
    {
        var (own, rival) = (war.sideOf(guild.id), war.rivalOf(guild.id));
        // Who attacks what is not stored but read from the fights of the players present, and only
        // the guild's own members count. If 5 and 7 both attack keep 9, attackers[9] holds both; a
        // keep nobody attacks gives an empty sequence, so it needs no check.
        var attackers = players.present.Select(static one => (one.id, target: GuildwarModule.targetOf(one)))
            .Where(one => one.target != 0 && guild.officeOf(one.id) != null).ToLookup(static one => one.target, static one => one.id);
        // A tier missing from the table gives 0 base points. A guard counts as having left when he
        // has no office in the rival guild, and also when that guild is no longer found.
        return WarInfo.CreateBuilder().SetNumber(war.number).SetOpponentGuildId(rival.GuildId).SetOpponentGuildName(rival.Name).SetOpponentGuildTier(rival.Tier)
            .SetOpponentGuildScore(rival.Score)
            .SetBaseGuildpoint(DBC.gwarTiers.GetValueOrDefault(own.Tier)?.battlePointBase ?? 0)
            .AddRangeWarrior(guild.members.Select(member => Warrior.CreateBuilder().SetUserId(member.Key).SetRemainChance(war.chances(member.Key, guild.id)).Build()))
            .AddRangeEnemyKeep(rival.GuardList.Select(guard => show(war, guard, guilds.find(rival.GuildId)?.officeOf(guard.UserId) == null, attackers[guard.UserId])))
            .AddRangeAllyKeep(own.GuardList.Select(guard => AllyKeep.CreateBuilder().SetUserId(guard.UserId).SetHp(war.hp(guard.UserId)).Build()))
            .AddRangeAttackedKeep(war.attackedBy(player.id)).Build();
    }

    static Keep show(GuildWar war, WarGuard guard, bool hasLeft, IEnumerable<long> attackers)
    {
        var record = war.record(guard.UserId);
        KeepRound round(int i, int held, int lost) =>
            KeepRound.CreateBuilder().AddRangeMonster(WarTeams.show(guard.GetTeam(i))).SetVictoryCount(held).SetLoseCount(lost).Build();
        return Keep.CreateBuilder().SetUserId(guard.UserId).SetUserName(guard.Name).SetUserLevel(guard.Level).SetArenaTier(guard.Tier)
            .SetHp(war.hp(guard.UserId)).SetLeaved(hasLeft).AddRangeAttackingWarrior(attackers)
            .SetRound1(round(0, record.Victory1Count, record.Lose1Count)).SetRound2(round(1, record.Victory2Count, record.Lose2Count)).Build();
    }

    /// <summary>Whoever comes into a guild is told everything at once, and so are all when somebody defends no more, for which there is no word.</summary>
    static IEnumerable<Message> difference(long own, S_INIT before, S_INIT now)
    {
        // A missing phase on either side means the player has just come into a guild's war news or
        // dropped out of it. With defenders 1, 2, 3 before and 1, 3 now, Except leaves 2 and all
        // is sent anew; a defender who is added is told by a small message instead.
        if (!before.HasPhase || !now.HasPhase || before.DefenseMemberList.Except(now.DefenseMemberList).Any()) return [now];
        return [.. changes(own, before, now)];
    }

    static IEnumerable<Message> changes(long own, S_INIT before, S_INIT now)
    {
        // Phase, WarInfo, FailedReason and NpcInfo are named here because they have messages of
        // their own further down.
        var update = Difference.fill(S_UPDATE.CreateBuilder(), before, now, nameof(S_INIT.Phase), nameof(S_INIT.PhaseEndUtc), nameof(S_INIT.IsWarTally),
            nameof(S_INIT.WarInfo), nameof(S_INIT.FailedReason), nameof(S_INIT.NpcInfo)).Build();
        // An update in which nothing is set is not sent.
        if (!update.Equals(S_UPDATE.DefaultInstance)) yield return update;
        bool isNewDefence = !now.DefenseRound1List.SequenceEqual(before.DefenseRound1List) || !now.DefenseRound2List.SequenceEqual(before.DefenseRound2List);
        // The player's own id is added when his line-up has changed, even if he defended before.
        // Union drops duplicates, so one who has just become a defender is told once, not twice.
        foreach (long member in now.DefenseMemberList.Except(before.DefenseMemberList).Union(isNewDefence ? [own] : []))
            yield return S_MEMBER_SET_DEFENSE_NOTIFY.CreateBuilder().SetUserId(member).Build();

        // The end is compared along with the phase, so the same phase of a later cycle counts as
        // new.
        bool isNewPhase = (now.Phase, now.PhaseEndUtc) != (before.Phase, before.PhaseEndUtc);
        if (isNewPhase) yield return S_PHASE_UPDATE.CreateBuilder().SetPhase(now.Phase).SetPhaseEndUtc(now.PhaseEndUtc).Build();
        // Within a cycle attacked keeps are only added, so a smaller count, say 3 before and 0
        // now, means a new cycle has begun with whole keeps. Otherwise a keep whose hit points
        // changed differs from its old self, and Except finds it.
        if (now.NpcInfo.AttackedNpcCount < before.NpcInfo.AttackedNpcCount) yield return S_NPC_RESET.DefaultInstance;
        else
            foreach (var keep in now.NpcInfo.NpcList.Except(before.NpcInfo.NpcList))
                yield return S_NPC_KEEP_UPDATE.CreateBuilder().SetNpcId(keep.NpcId).SetHp(keep.Hp).Build();

        // The phase comes first: it takes the last war away.
        if (isNewPhase || now.WarInfo.Number != before.WarInfo.Number || now.FailedReason != before.FailedReason)
        {
            // Sent also when there is no war, then without WarInfo, so that the old one goes and
            // the reason is known.
            var start = S_WAR_START.CreateBuilder().SetEndUtc(now.WarEndUtc).SetFailedReason(now.FailedReason);
            yield return (now.HasWarInfo ? start.SetWarInfo(now.WarInfo) : start).Build();
        }
        else
            foreach (var message in changes(before.WarInfo, now.WarInfo)) yield return message;
    }

    /// <summary>
    /// Called only when both sides have the same war number. Without a war both are empty and
    /// nothing comes out.
    /// </summary>
    static IEnumerable<Message> changes(WarInfo before, WarInfo now)
    {
        // Messages are compared by value, so a warrior whose chances went from 3 to 2 counts as
        // new here and is sent with the 2.
        foreach (var warrior in now.WarriorList.Except(before.WarriorList))
            yield return S_WARRIOR_UPDATE.CreateBuilder().SetUserId(warrior.UserId).SetRemainChance(warrior.RemainChance).Build();
        foreach (long keep in now.AttackedKeepList.Except(before.AttackedKeepList)) yield return S_ATTACKED_KEEP_ADD.CreateBuilder().SetKeep(keep).Build();
        // Keeps are paired by position, not by id. This rests on one war listing its guards in the
        // same order in both snapshots.
        foreach (var (old, keep) in before.EnemyKeepList.Zip(now.EnemyKeepList).Where(static pair => !pair.First.Equals(pair.Second)))
        {
            foreach (long warrior in keep.AttackingWarriorList.Except(old.AttackingWarriorList))
                yield return S_ATTACKING_KEEP_ADD.CreateBuilder().SetKeep(keep.UserId).SetWarriorId(warrior).Build();
            // The attackers are left out of this comparison, so somebody merely beginning an
            // attack does not send the whole record of the keep.
            if (!keep.Round1.Equals(old.Round1) || !keep.Round2.Equals(old.Round2) || (keep.Hp, keep.Leaved) != (old.Hp, old.Leaved))
                yield return S_ENEMY_KEEP_UPDATE.CreateBuilder().SetUserId(keep.UserId).SetHp(keep.Hp).SetLeaved(keep.Leaved).SetRecord(KeepRecord.CreateBuilder()
                    .SetVictory1Count(keep.Round1.VictoryCount).SetLose1Count(keep.Round1.LoseCount).SetVictory2Count(keep.Round2.VictoryCount).SetLose2Count(keep.Round2.LoseCount)).Build();
            // Removals come after the update: when an attacker is done, the new hit points are
            // sent first and then he is taken off the keep.
            foreach (long warrior in old.AttackingWarriorList.Except(keep.AttackingWarriorList))
                yield return S_ATTACKING_KEEP_REMOVE.CreateBuilder().SetKeep(keep.UserId).SetWarriorId(warrior).Build();
        }
        foreach (var keep in now.AllyKeepList.Except(before.AllyKeepList)) yield return S_ALLY_KEEP_UPDATE.CreateBuilder().SetUserId(keep.UserId).SetHp(keep.Hp).Build();
    }

    /// <summary>On Monday each member gets his share of the last week, once, as soon as he is there. Of several weeks the last one is told, with what all have brought.</summary>
    void pay(Player player)
    {
        // The week up to which this player was last counted; 0 if he never was.
        int counted = player.get<WarWeek>().Week;
        if (counted == Now.week) return;
        // The mark is set before anything is paid and also when nothing is due. A player without a
        // guild thus cannot join one later in the week and be paid for the past.
        player.set(WarWeek.CreateBuilder().SetWeek(Now.week).Build());
        // On the first count there is only the mark to set, since no earlier week is known from
        // which to pay.
        if (counted == 0 || guilds.of(player.id) is not { } guild) return;
        var (scrolls, points) = (0, 0);
        // With a mark of 10, records under 10 and later are paid and 9 is not.
        foreach (var season in guild.all<WarSeason>().Where(past => past.Key >= counted).Select(static past => past.Value))
        {
            // If the season lists its members, only those listed get a share, so whoever joined
            // later goes without. An empty list shuts nobody out.
            if (season.MemberCount > 0 && !season.MemberList.Contains(player.id)) continue;
            if (!DBC.gwarTiers.TryGetValue(season.LastWeek.Tier, out var tier)) continue;
            // With 10 defenders, a base of 2 and 1 for each player this adds 10 * (2 + 1) = 30.
            // The sums run on over the weeks, so if the next brings 20, its announcement says 50.
            scrolls += season.Defenders * (tier.tallyScrollBase + tier.tallyScrollPerPlayer);
            points += season.Defenders * tier.tallyGuildpointPerPlayer;
            // The sum is taken as long so that many contributions do not overflow an int. Both
            // numbers serve only the rate that is shown; the share itself does not depend on what
            // the player contributed.
            long all = season.LastWeekContributionList.Sum(static one => (long)one.Guildpoint),
                own = season.LastWeekContributionList.FirstOrDefault(one => one.UserId == player.id)?.Guildpoint ?? 0;
            TallyModule.announce(player, S_GUILDWAR_TALLY.CreateBuilder().SetResult(GuildwarTally.CreateBuilder().SetTier(season.LastWeek.Tier).SetRank(season.LastWeek.Rank)
                .SetContributionRate10000(Rate.of(own, all)).SetScrollCount(scrolls).SetGuildpoint(points)).Build());
        }
        // Handed out once after the loop, with the sums of all weeks.
        if (scrolls > 0) player.obtainScrolls(DBC.gwarConstants.tallyScrollId, scrolls);
        player.gainGuildPoints(points);
    }
}
