using pb_kept;
using pb_siege;
using protocol;
using server.game;
using Guild = server.game.Guild;
using Member = pb_siege.Member;
using Player = server.game.Player;

namespace server.modules.siege;

/// <summary>Tells members what goes on in the siege of their guild, whoever has done it, and answers what they ask about it.</summary>
sealed class SiegeNews(Players players, Guilds guilds, Sieges sieges) : IServerModule
{
    public void register(Router router)
    {
        router.on<C_QUERY_ALLY_FORMATION>((player, asked) =>
        {
            if (home(player).guild.officeOf(asked.UserId) == null) throw new Refused(S_QUERY_ALLY_FORMATION.Types.ERROR_CODE.NO_MEMBER);
            var team = Defences.find(players, asked.UserId, asked.FormationId) ?? throw new Refused(S_QUERY_ALLY_FORMATION.Types.ERROR_CODE.NO_FORMATION);
            return S_QUERY_ALLY_FORMATION.CreateBuilder().SetUserId(asked.UserId).SetFormationId(asked.FormationId).AddRangeMonster(Defences.showWhole(team)).Build();
        });
        router.on<C_QUERY_ENEMY_FORMATION>(showKeep);
        router.on<C_QUERY_ENEMY_BASE>(showBase);
        router.on<C_QUERY_LOG_OFFENSIVE>((player, asked) =>
        {
            var (guild, siege) = home(player);
            if (guild.officeOf(asked.UserId) == null) throw new Refused(S_QUERY_LOG_OFFENSIVE.Types.ERROR_CODE.NO_MEMBER);
            return S_QUERY_LOG_OFFENSIVE.CreateBuilder().SetUserId(asked.UserId).AddRangeLog(logs(guild, siege, attack => attack.PlayerId == asked.UserId)).Build();
        });
        router.on<C_QUERY_LOG_DEFENSE>((player, asked) =>
        {
            if (guilds.of(player.id) is not { } guild) throw new Refused(S_QUERY_LOG_DEFENSE.Types.ERROR_CODE.NOT_EXISTS);
            return S_QUERY_LOG_DEFENSE.CreateBuilder().SetUserId(asked.UserId).SetFormationId(asked.FormationId)
                .AddRangeLog(logs(guild, sieges.last(guild), attack => attack.SlotUserId == asked.UserId && attack.SlotFormationId == asked.FormationId)).Build();
        });
        router.on<C_QUERY_LOG_SIEGE_SUMMARY>((player, _) => S_QUERY_LOG_SIEGE_SUMMARY.CreateBuilder()
            .AddRangeSummary(home(player).guild.all<LogSiegeSummary>().Select(static log => log.Value)).Build());
        router.on<C_QUERY_CONTRIBUTION>((player, _) =>
        {
            var (guild, siege) = home(player);
            return S_QUERY_CONTRIBUTION.CreateBuilder().AddRangeContribution(siege?.contributions(siege.campOfGuild(guild.id)) ?? []).Build();
        });
        router.on<C_QUERY_RANK>((_, _) => S_QUERY_RANK.CreateBuilder().AddRangeResult(SiegeRanks.ranks(guilds)).Build());
    }

    /// <summary>The reason has the same name in all answers.</summary>
    (Guild guild, Siege? siege) home(Player player)
    {
        var guild = guilds.of(player.id) ?? throw new Refused(S_QUERY_CONTRIBUTION.Types.ERROR_CODE.NOT_IN_GUILD);
        return (guild, sieges.last(guild));
    }

    static IEnumerable<BattleLog> logs(Guild guild, Siege? siege, Func<Attacking, bool> matters) =>
        siege?.attacks.Where(attack => matters(attack.Attack)).Select(attack => attack.Log.ToBuilder().SetMyCampId(siege.campOfGuild(guild.id)).Build()) ?? [];

    S_QUERY_ENEMY_FORMATION showKeep(Player player, C_QUERY_ENEMY_FORMATION asked)
    {
        if (guilds.of(player.id) is not { } guild || sieges.running(guild) is not { } siege) throw new Refused(S_QUERY_ENEMY_FORMATION.Types.ERROR_CODE.NOT_IN_WAR);
        var keep = siege.map.find(asked.KeepId) ?? throw new Refused(S_QUERY_ENEMY_FORMATION.Types.ERROR_CODE.INVALID_KEEP_ID);
        int camp = siege.campOfGuild(guild.id);
        // The client asks for its own keeps too, of which it knows everything already.
        if (keep.CampId == camp) return S_QUERY_ENEMY_FORMATION.CreateBuilder().SetKeepId(keep.KeepId).Build();
        return siege.map.isSeen(keep, camp) ? SiegeViews.garrison(siege, guilds, keep) : throw new Refused(S_QUERY_ENEMY_FORMATION.Types.ERROR_CODE.NOT_LINKED);
    }

    S_QUERY_ENEMY_BASE showBase(Player player, C_QUERY_ENEMY_BASE asked)
    {
        if (guilds.of(player.id) is not { } guild || sieges.running(guild) is not { } siege) throw new Refused(S_QUERY_ENEMY_BASE.Types.ERROR_CODE.NOT_IN_WAR);
        if (asked.CampId is < 1 or > Siege.camps || asked.CampId == siege.campOfGuild(guild.id)) throw new Refused(S_QUERY_ENEMY_BASE.Types.ERROR_CODE.INVALID_CAMP_ID);
        return siege.status == WAR_STATUS.WS_POSTWAR ? SiegeViews.reserves(siege, guilds, asked.CampId) : throw new Refused(S_QUERY_ENEMY_BASE.Types.ERROR_CODE.NOT_IN_POSTWAR);
    }

    public void arrive(Player player) => tick(player);

    public IEnumerable<Message> initial(Player player)
    {
        player.knows(season(player));
        yield return state(player);
    }

    public void tick(Player player)
    {
        if (guilds.of(player.id) is { } guild) sieges.update(guild);
    }

    /// <summary>A request may come before the second in which something ends.</summary>
    public void follow(Player player)
    {
        tick(player);
        bool isSame = player.heard<SiegeSeason>().War == season(player).War;
        player.follow(state(player), (before, now) => difference(player, before, now, isSame));
        player.knows(season(player));
    }

    SiegeSeason season(Player player) => guilds.of(player.id)?.get<SiegeSeason>() ?? SiegeSeason.DefaultInstance;

    S_INIT state(Player player)
    {
        if (guilds.of(player.id) is not { } guild) return S_INIT.DefaultInstance;
        var siege = sieges.running(guild);
        // Whoever has no siege waits for the next one, whatever the others are doing.
        var (phase, end) = siege == null ? (SiegeClock.phase, SiegeClock.phase == GLOBAL_PHASE.GP_PREPARATION ? SiegeClock.phaseEnd : SiegeClock.cycleEnd)
            : siege.decided == 0 ? (SiegeClock.phase, SiegeClock.phaseEnd)
            : (GLOBAL_PHASE.GP_POSTWAR, siege.status == WAR_STATUS.WS_END ? SiegeClock.cycleEnd : siege.end);
        var state = S_INIT.CreateBuilder().SetPhase(phase).SetPhaseEndUtc(end).SetIsEnroll(Sieges.isEnrolled(guild)).AddRangePreset(Plans.of(guild))
            .AddRangeFormation(Defences.own(player)).SetGuildHistory(SiegeRanks.history(guilds, guild))
            .AddRangeMember(guild.members.Select(member => show(guild, member.Key, siege)).Where(static member => member.FormationCount > 0));
        if (guild.get<SiegeSeason>() is { HasLast: true } season) state.SetLastContribution(season.Last);
        if (siege == null) return state.Build();
        int camp = siege.campOfGuild(guild.id);
        return state.SetWarInfo(SiegeViews.war(siege, guilds, player.id, camp)).AddRangeAttackRegister(siege.waitingOf(camp))
            .AddRangeMarkedKeeps(siege.marksOf(camp)).AddRangePostwarAttacked(siege.raidedBy(camp))
            .AddRangeAttacking(players.present.Where(one => guild.officeOf(one.id) != null).OrderBy(static one => one.id).Select(SiegeModule.attackOf)
                .OfType<Attacking>()).Build();
    }

    Member show(Guild guild, long userId, Siege? siege) => Member.CreateBuilder().SetUserId(userId).AddRangeFormation(Defences.of(players, userId).Select(defence =>
    {
        var (held, lost) = siege?.record(userId, defence.number) ?? default;
        var (allHeld, allLost) = Defences.record(guild, siege, userId, defence.number);
        return Defences.show(defence.number, defence.team).SetCurVictoryCount(held).SetCurLoseCount(lost).SetTotalVictoryCount(allHeld).SetTotalLoseCount(allLost).Build();
    })).Build();

    /// <summary>There is no word for somebody who comes to a siege, nor for one that is forgotten: then all is told anew.</summary>
    /// <param name="isSame">It is still the siege of which the client knows. After a long sleep another one may be on between the same guilds.</param>
    IEnumerable<Message> difference(Player player, S_INIT before, S_INIT now, bool isSame)
    {
        if (!before.HasPhase || !now.HasPhase) return [now];
        bool isNew = now.HasWarInfo && (!before.HasWarInfo || !isSame || !areSame(before.WarInfo, now.WarInfo));
        if (before.HasWarInfo && (!now.HasWarInfo || isNew)
            || before.MemberList.Select(static member => member.UserId).Except(now.MemberList.Select(static member => member.UserId)).Any()) return [.. own(before, now), now];
        return [.. changes(player, before, now, isNew)];
    }

    static bool areSame(WarInfo before, WarInfo now) => before.CampList.Select(static camp => (camp.CampId, camp.GuildId))
        .SequenceEqual(now.CampList.Select(static camp => (camp.CampId, camp.GuildId)))
        && before.CampList.Zip(now.CampList).All(static camps => camps.First.ParticipantList.SequenceEqual(camps.Second.ParticipantList));

    IEnumerable<Message> changes(Player player, S_INIT before, S_INIT now, bool isNew)
    {
        // A keep loses a defence before the defence itself goes, and that comes before what its owner sees of it.
        if (now.PresetList.Except(before.PresetList).ToList() is { Count: > 0 } presets)
            yield return S_GUILD_UPDATE.CreateBuilder().AddRangePresetUpdate(presets).Build();
        foreach (var message in members(before, now).Concat(own(before, now))) yield return message;
        // Nobody is told of a new standing by itself, so it comes before the news that make the client look at it.
        var standing = Difference.fill(S_GUILD_UPDATE.CreateBuilder(), before.ToBuilder().SetIsEnroll(now.IsEnroll).Build(), now,
            nameof(S_INIT.Phase), nameof(S_INIT.PhaseEndUtc), nameof(S_INIT.WarInfo)).Build();
        if (!standing.Equals(S_GUILD_UPDATE.DefaultInstance)) yield return standing;
        bool isNewPhase = (now.Phase, now.PhaseEndUtc) != (before.Phase, before.PhaseEndUtc);
        var phase = S_PHASE_UPDATE.CreateBuilder().SetPhase(now.Phase).SetPhaseEndUtc(now.PhaseEndUtc).Build();
        // A siege begins after its phase, and is over before the next one.
        if (isNew)
        {
            yield return phase;
            yield return S_WAR_START.CreateBuilder().SetWarInfo(now.WarInfo).Build();
        }
        else
        {
            if (now.HasWarInfo)
                foreach (var message in war(player, before.WarInfo, now.WarInfo)) yield return message;
            if (isNewPhase) yield return phase;
        }
        foreach (var message in guild(isNew ? before.ToBuilder().ClearAttacking().ClearAttackRegister().ClearMarkedKeeps().ClearPostwarAttacked().Build()
            : before, now)) yield return message;
    }

    static IEnumerable<Message> members(S_INIT before, S_INIT now)
    {
        var known = before.MemberList.ToDictionary(static member => member.UserId, static member => member.FormationList);
        return now.MemberList.SelectMany(member => Difference.ofRows(known.GetValueOrDefault(member.UserId) ?? [], member.FormationList, static defence => defence.Id,
            defence => S_MEMBER_UPDATE.CreateBuilder().SetUserId(member.UserId).SetFormationUpdate(defence).Build(),
            gone => S_MEMBER_UPDATE.CreateBuilder().SetUserId(member.UserId).SetFormationRemove((int)gone).Build()));
    }

    static IEnumerable<Message> own(S_INIT before, S_INIT now) => Difference.ofRows(before.FormationList, now.FormationList, static defence => defence.Id,
        static defence => S_FORMATION_ADD.CreateBuilder().SetId(defence.Id).AddRangeMonster(defence.MonsterList).Build(),
        static gone => S_FORMATION_REMOVE.CreateBuilder().SetId((int)gone).Build(),
        static (_, defence) => S_FORMATION_UPDATE.CreateBuilder().SetId(defence.Id).AddRangeMonster(defence.MonsterList).Build());

    static CampUpdate change(Camp before, Camp now) => Difference.fill(CampUpdate.CreateBuilder(), before, now,
        nameof(Camp.GuildId), nameof(Camp.GuildName), nameof(Camp.Tier), nameof(Camp.Score)).SetCampId(now.CampId).Build();

    IEnumerable<Message> war(Player player, WarInfo before, WarInfo now)
    {
        if (now.MonsterUsedCountList.Except(before.MonsterUsedCountList).ToList() is { Count: > 0 } used)
            yield return S_UPDATE_MONSTER_USED_COUNT.CreateBuilder().AddRangeMonsterUsedCount(used).Build();
        var keeps = now.KeepList.Except(before.KeepList).ToList();
        var update = Difference.fill(S_WAR_UPDATE.CreateBuilder(), before, now).AddRangePlayerUpdate(now.PlayerList.Except(before.PlayerList)).AddRangeKeepUpdate(keeps)
            .AddRangeCampUpdate(before.CampList.Zip(now.CampList, change).Where(static camp => camp.HasPoint || camp.HasKeepCountActive || camp.HasKeepCountAlone)).Build();
        if (!update.Equals(S_WAR_UPDATE.DefaultInstance)) yield return update;
        // A defence that is new to a client cannot be attacked there before its team is known.
        if (guilds.of(player.id) is not { } guild || sieges.running(guild) is not { } siege) yield break;
        int camp = siege.campOfGuild(guild.id);
        foreach (var keep in keeps.Where(keep => keep.CampId != camp && siege.map.isReached(keep, camp, siege.now)
            && keep.SlotList.Any(slot => !before.KeepList.First(old => old.KeepId == keep.KeepId).SlotList.Any(old => old.UserId == slot.UserId
                && old.FormationId == slot.FormationId))))
            yield return SiegeViews.garrison(siege, guilds, keep);
    }

    static IEnumerable<Message> guild(S_INIT before, S_INIT now)
    {
        var update = S_GUILD_UPDATE.CreateBuilder();
        if (now.IsEnroll != before.IsEnroll) update.SetIsEnroll(now.IsEnroll);
        if (!now.AttackingList.SequenceEqual(before.AttackingList)) update.SetAttacking(AttackingUpdate.CreateBuilder().AddRangeAttacking(now.AttackingList));
        if (!now.AttackRegisterList.SequenceEqual(before.AttackRegisterList))
            update.SetAttackRegister(AttackingUpdate.CreateBuilder().AddRangeAttacking(now.AttackRegisterList));
        if (!now.MarkedKeepsList.SequenceEqual(before.MarkedKeepsList)) update.SetMark(MarkUpdate.CreateBuilder().AddRangeMakedKeeps(now.MarkedKeepsList));
        if (update.Build() is var all && !all.Equals(S_GUILD_UPDATE.DefaultInstance)) yield return all;
        // Each has a message of its own.
        foreach (var beaten in now.PostwarAttackedList.Except(before.PostwarAttackedList)) yield return S_GUILD_UPDATE.CreateBuilder().SetPostwarAttacked(beaten).Build();
    }
}
