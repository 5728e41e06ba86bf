using commdef;
using pb_kept;
using pb_reward;
using pb_siege;
using server.game;
using server.modules.duels;
using server.modules.guild;
using server.modules.gwar;
using server.store;
using Guild = server.game.Guild;
using Player = server.game.Player;

namespace server.modules.siege;

/// <summary>
/// All sieges: which three guilds meet, and what comes of it. One begins when somebody first asks for it. Those in which no player
/// lives never happen.
/// </summary>
sealed class Sieges(Players players, Guilds guilds, Store store)
{
    const int logsKept = 20;
    const int siegesOfCycle = 100;

    /// <summary>The first numbers of each hour belong to the wars between two guilds.</summary>
    const int firstOfCycle = 50;

    readonly Chronicle chronicle = new(store);
    readonly Dictionary<int, Siege> known = [];
    readonly Plans plans = new(players);

    /// <summary>Guilds of residents go to every siege.</summary>
    public static bool isEnrolled(Guild guild) => isEnrolled(guild, SiegeClock.phase == GLOBAL_PHASE.GP_PREPARATION ? SiegeClock.cycle : SiegeClock.nextCycle);
    static bool isEnrolled(Guild guild, int cycle) => Residents.find(guild.leader) != null || guild.get<SiegeSeason>().Enrolled == cycle;

    /// <summary>While a siege is on, officers decide about the next one.</summary>
    public static void enrol(Guild guild, bool comes)
    {
        int next = SiegeClock.phase == GLOBAL_PHASE.GP_PREPARATION ? SiegeClock.cycle : SiegeClock.nextCycle;
        set(guild, season => season.SetEnrolled(comes ? next : 0));
    }

    /// <summary>The siege of this cycle, also when it is over; null if there is none.</summary>
    public Siege? running(Guild guild) => guild.get<SiegeSeason>() is { War: not 0 } season && season.Cycle == SiegeClock.cycle ? find(season.War) : null;

    /// <summary>The siege of somebody's guild, up to now.</summary>
    public Siege? of(Player player)
    {
        if (guilds.of(player.id) is not { } guild) return null;
        update(guild);
        return running(guild);
    }

    /// <summary>The same as it was left last, for those who ask every second.</summary>
    public Siege? runningOf(Player player) => guilds.of(player.id) is { } guild ? running(guild) : null;

    /// <summary>0 for somebody who has been with another of the three guilds: nobody changes sides.</summary>
    public int campOf(Player player, Siege siege) =>
        guilds.of(player.id) is { } guild && siege.campOf(player.id) is var camp && camp == siege.campOfGuild(guild.id) ? camp : 0;

    /// <summary>Also an earlier one, until the next begins.</summary>
    public Siege? last(Guild guild) => guild.get<SiegeSeason>().War is not 0 and var war ? find(war) : null;

    public Siege? find(int number)
    {
        if (known.TryGetValue(number, out var siege)) return siege;
        return chronicle.of<WarBegin>(number) is [var (_, _, begin)] && begin.SideCount == Siege.camps ? known[number] = new(chronicle, number, begin) : null;
    }

    static void set(Guild guild, Action<SiegeSeason.Builder> how)
    {
        var season = guild.get<SiegeSeason>().ToBuilder();
        how(season);
        guild.set(season.Build());
    }

    /// <summary>Brings a guild up to now. Whatever was due meanwhile has been done then.</summary>
    public void update(Guild guild)
    {
        // What is remembered of sieges comes from the store again if it was not stored.
        store.ifUndone(known.Clear);
        plans.tidy(guild);
        goOn(guild);
        // A guild that was signed up and then left alone has had its siege all the same.
        var season = guild.get<SiegeSeason>();
        if (season.Enrolled > season.Cycle && season.Enrolled < SiegeClock.cycle)
        {
            match(season.Enrolled);
            goOn(guild);
        }
        if (SiegeClock.phase != GLOBAL_PHASE.GP_PREPARATION && guild.get<SiegeSeason>().Cycle != SiegeClock.cycle) match(SiegeClock.cycle);
        if (running(guild) is { status: not WAR_STATUS.WS_END } siege) admit(guild, siege);
    }

    /// <summary>One that is over goes on too: after a restart it has to find its end again.</summary>
    void goOn(Guild guild)
    {
        if (last(guild) is not { } siege) return;
        siege.advance(Now.seconds);
        if (siege.status == WAR_STATUS.WS_END && !guild.get<SiegeSeason>().IsOver) settle(siege);
    }

    /// <summary>Whoever joins one of the three guilds takes part, unless he has been with another of them.</summary>
    void admit(Guild guild, Siege siege)
    {
        List<WarGuard> more = [.. Defences.guards(players, guild.members.Select(static member => (long)member.Key).Where(member => siege.campOf(member) == 0))];
        if (more.Count > 0) siege.happen(0, WarSide.CreateBuilder().SetGuildId(guild.id).AddRangeGuard(more).Build());
    }

    /// <summary>Guilds with players come first, neighbours by their score meet, and residents fill up.</summary>
    void match(int cycle)
    {
        foreach (var guild in guilds.all.Where(guild => guild.get<SiegeSeason>().Cycle < cycle)) goOn(guild);
        var free = guilds.all.Where(guild => guild.get<SiegeSeason>() is var season && season.Cycle < cycle && (season.War == 0 || season.IsOver)).ToList();
        var ofPlayers = free.FindAll(static guild => guild.members.Any(static member => Residents.find(member.Key) == null));
        var others = free.Except(ofPlayers).ToList();
        foreach (var guild in ofPlayers)
        {
            int before = guild.get<SiegeSeason>().War;
            set(guild, season => season.SetCycle(cycle).SetWar(0).SetIsOver(false));
            forget(before);
        }
        foreach (var guild in free) plans.tidy(guild);
        var ready = ofPlayers.Where(guild => isEnrolled(guild, cycle) && isReady(guild)).OrderByDescending(SiegeRanks.scoreOf).ThenBy(static guild => guild.id);
        foreach (var group in ready.Chunk(Siege.camps))
        {
            var more = others.Where(isReady).OrderBy(other => Math.Abs(SiegeRanks.scoreOf(other) - SiegeRanks.scoreOf(group[0])))
                .Take(Siege.camps - group.Length).ToList();
            if (group.Length + more.Count < Siege.camps) return;
            others.RemoveAll(more.Contains);
            open(cycle, [.. group, .. more]);
        }
    }

    public static bool isReady(Guild guild) => Plans.count(guild) >= DBC.siegeConstants.enrollNeedDefenseCount;

    void open(int cycle, Guild[] three)
    {
        int number = cycle * siegesOfCycle + firstOfCycle;
        while (find(number) != null) number++;
        long begin = SiegeClock.of(cycle).begin;
        var war = WarBegin.CreateBuilder().SetBeginUtc(begin).SetEndUtc(SiegeClock.of(cycle).after(SiegeClock.minutes * SiegeClock.minute));
        foreach (var guild in three)
        {
            var history = SiegeRanks.history(guilds, guild);
            war.AddSide(WarSide.CreateBuilder().SetGuildId(guild.id).SetName(guild.info.Name).SetTier(history.Tier).SetScore(history.Score)
                .AddRangeGuard(Defences.guards(players, guild.members.Select(static member => (long)member.Key))).AddRangePreset(Plans.of(guild)));
            int before = guild.get<SiegeSeason>().War;
            set(guild, season => season.SetCycle(cycle).SetWar(number).SetIsOver(false));
            forget(before);
        }
        chronicle.add(number, begin, 0, war.Build());
        find(number)!.advance(Now.seconds);
    }

    /// <summary>Unless it is still the last one of another guild.</summary>
    void forget(int siege)
    {
        if (siege == 0 || guilds.all.Any(guild => guild.get<SiegeSeason>().War == siege)) return;
        chronicle.forget(siege);
        known.Remove(siege);
    }

    void settle(Siege siege)
    {
        var places = siege.places;
        var summary = LogSiegeSummary.CreateBuilder().SetTime(siege.decided);
        foreach (int camp in places)
        {
            var log = LogSiegeSummary.Types.LogGuild.CreateBuilder().SetRank(places.IndexOf(camp) + 1);
            summary.AddGuild(guilds.find(siege.sideOf(camp).GuildId) == null ? log.SetCampEscape(SiegeViews.escape(siege, camp))
                : log.SetCamp(SiegeViews.camp(siege, camp).ClearParticipant()));
        }
        for (int camp = 1; camp <= Siege.camps; camp++)
        {
            var (side, place, earned) = (siege.sideOf(camp), places.IndexOf(camp) + 1, siege.contributions(camp));
            reward(side, place, siege.pointsOf(camp), earned);
            if (guilds.find(side.GuildId) is not { } guild || guild.get<SiegeSeason>().War != siege.number) continue;
            Defences.keepRecords(guild, siege, siege.guardsOf(camp));
            set(guild, season =>
            {
                season.SetIsOver(true).SetGain(season.Gain + DBC.siegeConstants.getScoreDelta(place));
                season.SetLast(LastContribution.CreateBuilder().SetPlace(place).SetResourcePoint(siege.pointsOf(camp))
                    .SetTotalContribution(earned.Sum(static one => one.Contribution_)).AddRangeContribution(earned));
                if (place == 1) season.Place1++;
                else if (place == 2) season.Place2++;
                else season.Place3++;
            });
            var logs = guild.all<LogSiegeSummary>();
            logs.put(siege.number, summary.Build());
            foreach (int old in logs.Select(static log => log.Key).SkipLast(logsKept).ToList()) logs.remove(old);
            Errands.count(guild, GUILDQUEST_CONDITION_TYPE.GQCT_DATA_GUILD_SIEGE_COLLECT_N_RESOURCE, siege.pointsOf(camp));
        }
    }

    /// <summary>Whoever has done something for his guild has a share in its place. Who came for the last skirmishes only gets what the last guild gets.</summary>
    void reward(WarSide side, int place, int points, List<Contribution> earned)
    {
        long all = earned.Sum(static one => (long)one.Contribution_);
        foreach (var one in earned)
        {
            if (players.open(one.UserId) is not { } player || !DBC.siegeTiers.TryGetValue(side.Tier, out var tier)) continue;
            var share = tier.rewards[(one.Contribution_ > 0 ? place : Siege.camps) - 1];
            player.gain(diamond: share.diamond);
            player.gainGuildPoints(share.guildpoint);
            TallyModule.announce(player, S_SIEGE_TALLY.CreateBuilder().SetResult(SiegeTally.CreateBuilder().SetTier(side.Tier).SetRank(place).SetPoint(points)
                .SetContributionRate10000(Rate.of(one.Contribution_, all)).SetGuildpoint(share.guildpoint).SetDiamond(share.diamond)).Build());
        }
    }
}
