using commdef;
using pb_guildwar;
using pb_kept;
using server.game;
using server.modules.events;
using server.modules.guild;
using server.store;
using Guild = server.game.Guild;
using GUILD_EVENT = pb_chat.GUILD_EVENT;

namespace server.modules.gwar;

/// <summary>
/// All wars between two guilds: who meets whom, and what comes of it. A war begins when somebody first asks for it. Those in which no
/// player lives never happen.
/// </summary>
sealed class GuildWars(Players players, Guilds guilds, Store store)
{
    const int forVictory = 30, forDraw = 10, forDefeat = -10, logsKept = 20;
    const int warsOfCycle = 100, sides = 2;

    static readonly Timetable timetable = new(15, 165);

    readonly Chronicle chronicle = new(store);
    readonly Dictionary<int, GuildWar> known = [];

    /// <summary>In the first hours of the week the last one is counted.</summary>
    static Timetable.Place place => timetable.at(Calendar.begin(Now.week), Now.seconds);
    static bool isCounting => place.begin == Calendar.begin(Now.week);
    public static int cycle => Timetable.numberOf(place.begin);

    public static GLOBAL_PHASE phase => isCounting ? GLOBAL_PHASE.GP_WEEK_TALLY : place.phase == 0 ? GLOBAL_PHASE.GP_ENROLL : GLOBAL_PHASE.GP_WAR;
    public static long phaseEnd => isCounting ? place.begin + timetable.length : place.phaseEnd;

    /// <summary>Guilds of residents go to every war.</summary>
    public bool isEnrolled(Guild guild) => isEnrolled(guild, cycle);
    static bool isEnrolled(Guild guild, int cycle) => Residents.find(guild.leader) != null || guild.get<WarSeason>().Enrolled == cycle;

    /// <summary>While a war is on, officers decide about the next one.</summary>
    public static void enrol(Guild guild, bool comes)
    {
        int next = phase == GLOBAL_PHASE.GP_ENROLL ? cycle : Timetable.numberOf(place.begin + timetable.length);
        guild.set(guild.get<WarSeason>().ToBuilder().SetEnrolled(comes ? next : 0).Build());
    }

    /// <summary>The war that is going on; null if there is none.</summary>
    public GuildWar? running(Guild guild) => guild.get<WarSeason>() is { War: not 0, IsOver: false } season && season.Cycle == cycle ? find(season.War) : null;

    /// <summary>Also one that is over, until the next one begins.</summary>
    public GuildWar? last(Guild guild) => guild.get<WarSeason>().War is not 0 and var war ? find(war) : null;

    public GuildWar? find(int number)
    {
        if (known.TryGetValue(number, out var war)) return war;
        return chronicle.of<WarBegin>(number) is [var (_, _, begin)] && begin.SideCount == sides ? known[number] = new(chronicle, number, begin) : null;
    }

    /// <summary>What is remembered of wars comes from the store again if it was not stored.</summary>
    void guard() => store.ifUndone(known.Clear);

    public IEnumerable<long> defenders(Guild guild) => guild.members.Select(static member => (long)member.Key).Where(member => WarTeams.defends(players, member));
    IEnumerable<WarGuard> guards(Guild guild) => defenders(guild).Select(member => WarTeams.guard(players, member)).OfType<WarGuard>();

    /// <summary>Brings a guild up to now. Whatever was due meanwhile has been done then.</summary>
    public void update(Guild guild)
    {
        guard();
        goOn(guild);
        // A guild that was signed up and then left alone has had its war all the same.
        var season = guild.get<WarSeason>();
        if (season.Enrolled > season.Cycle && season.Enrolled < cycle && season.Week == Now.week)
        {
            match(season.Enrolled);
            goOn(guild);
        }
        if (phase == GLOBAL_PHASE.GP_WAR && guild.get<WarSeason>().Cycle != cycle) match(cycle);
    }

    /// <summary>The last war comes to its end before a new one or a new week begins.</summary>
    void goOn(Guild guild)
    {
        finish(guild);
        int week = guild.get<WarSeason>().Week;
        if (week == 0) set(guild, next => next.SetWeek(Now.week).SetCurrent(WarRanks.first(guild)));
        else if (week != Now.week) turnOver(week);
    }

    void finish(Guild guild)
    {
        var season = guild.get<WarSeason>();
        // In earlier versions only the guild itself knew of its last week.
        if (fought(season.LastWeek) && guild.all<WarSeason>().find(season.Week - 1) == null) keepWeek(guild, season.Week - 1, season.LastWeek, season.LastWeekContributionList);
        if (season is { War: not 0, IsOver: false } && find(season.War) is { } war)
        {
            war.advance(Math.Min(Now.seconds, war.end));
            if (Now.seconds >= war.end) settle(war);
        }
    }

    static void set(Guild guild, Action<WarSeason.Builder> how)
    {
        var season = guild.get<WarSeason>().ToBuilder();
        how(season);
        guild.set(season.Build());
    }

    /// <summary>Guilds with players come first, neighbours by their score meet, and residents fill up.</summary>
    void match(int cycle)
    {
        var free = guilds.all.Where(guild => guild.get<WarSeason>().Cycle < cycle).ToList();
        free.ForEach(goOn);
        var ofPlayers = free.FindAll(static guild => guild.members.Any(static member => Residents.find(member.Key) == null));
        var ready = new List<(Guild guild, List<WarGuard> guards)>();
        foreach (var guild in ofPlayers)
        {
            var guards = this.guards(guild).ToList();
            bool isReady = isEnrolled(guild, cycle) && guards.Count >= DBC.gwarConstants.needPlayerCount;
            int before = guild.get<WarSeason>().War;
            set(guild, next => next.SetCycle(cycle).SetWar(0).SetIsOver(false)
                .SetFailed(isReady ? FAILED_REASON.FR_NOT_ENOUGH_GUILD : isEnrolled(guild, cycle) ? FAILED_REASON.FR_NOT_ENOUGH_DEFENDER
                    : FAILED_REASON.FR_NONE));
            forget(before);
            if (isReady) ready.Add((guild, guards));
        }
        ready = [.. ready.OrderByDescending(static one => WarRanks.scoreOf(one.guild)).ThenBy(static one => one.guild.id)];
        for (int i = 0; i < ready.Count; i += 2)
        {
            if (i + 1 < ready.Count) open(cycle, ready[i], ready[i + 1]);
            else if (free.Except(ofPlayers).OrderBy(other => Math.Abs(WarRanks.scoreOf(other) - WarRanks.scoreOf(ready[i].guild))).Select(other => (other, guards: guards(other).ToList()))
                .FirstOrDefault(static other => other.guards.Count >= DBC.gwarConstants.needPlayerCount) is { other: not null } rival) open(cycle, ready[i], rival);
        }
    }

    void open(int cycle, params (Guild guild, List<WarGuard> guards)[] sides)
    {
        long begin = Timetable.beginOf(cycle);
        int number = cycle * warsOfCycle;
        while (find(number) != null) number++;
        var place = timetable.at(begin, begin + timetable.length - 1);
        var war = WarBegin.CreateBuilder().SetBeginUtc(place.phaseBegin).SetEndUtc(place.phaseEnd);
        foreach (var (guild, guards) in sides)
        {
            var history = WarRanks.history(guilds, guild);
            war.AddSide(WarSide.CreateBuilder().SetGuildId(guild.id).SetName(guild.info.Name).SetTier(history.Tier).SetScore(history.Score).AddRangeGuard(guards)
                .AddRangeMember(guild.members.Select(static member => (long)member.Key)));
            int before = guild.get<WarSeason>().War;
            set(guild, next => next.SetCycle(cycle).SetWar(number).SetIsOver(false).SetFailed(FAILED_REASON.FR_NONE));
            forget(before);
        }
        foreach (var (own, rival) in ((Guild, Guild)[])[(sides[0].guild, sides[1].guild), (sides[1].guild, sides[0].guild)])
            GuildRoomModule.note(own, GUILD_EVENT.GE_WAR_START, [rival.info.Name], place.phaseBegin);
        chronicle.add(number, Now.seconds, 0, war.Build());
        find(number)!.advance(Math.Min(Now.seconds, place.phaseEnd));
    }

    /// <summary>Unless it is still the last one of the other guild.</summary>
    void forget(int war)
    {
        if (war == 0 || guilds.all.Any(guild => guild.get<WarSeason>().War == war)) return;
        chronicle.forget(war);
        known.Remove(war);
    }

    void settle(GuildWar war)
    {
        foreach (var side in war.begin.SideList)
        {
            if (guilds.find(side.GuildId) is not { } guild || guild.get<WarSeason>() is not { IsOver: false } season || season.War != war.number) continue;
            var rival = war.rivalOf(side.GuildId);
            var (own, other, earned) = (war.share(side), war.share(rival), war.contributions(guild.id));
            var (result, gain) = own == other ? (WAR_RESULT.DRAW, forDraw) : own > other ? (WAR_RESULT.VICTORY, forVictory) : (WAR_RESULT.LOSE, forDefeat);
            GuildRoomModule.note(guild, result switch
            {
                WAR_RESULT.VICTORY => GUILD_EVENT.GE_WAR_VICTORY,
                WAR_RESULT.LOSE => GUILD_EVENT.GE_WAR_DEFEATED,
                _ => GUILD_EVENT.GE_WAR_DRAW
            }, [rival.Name], war.end);
            var history = season.Current.ToBuilder().SetScore(Math.Max(0, season.Current.Score + gain));
            if (result == WAR_RESULT.VICTORY) history.WarWin++;
            else if (result == WAR_RESULT.LOSE) history.WarLose++;
            else history.WarDraw++;
            set(guild, next => next.SetIsOver(true).SetCurrent(history).ClearContribution().AddRangeContribution(sum(season.ContributionList, earned))
                .SetLast(LastContribution.CreateBuilder().SetTotalPoint(earned.Sum(static one => one.Guildpoint)).AddRangeContribution(earned)));
            var logs = guild.all<LogWarSummary>();
            logs.put(war.number, LogWarSummary.CreateBuilder().SetGuildTier(side.Tier).SetOpponentGuildName(rival.Name).SetOpponentGuildTier(rival.Tier).SetResult(result)
                .SetTime(war.end).SetScoreDelta(gain).SetMyHpRate(own).SetOpponentHpRate(other).Build());
            foreach (int old in logs.Select(static log => log.Key).SkipLast(logsKept).ToList()) logs.remove(old);
            if (result == WAR_RESULT.VICTORY) Errands.count(guild, GUILDQUEST_CONDITION_TYPE.GQCT_DATA_GUILD_GUILDWAR_WIN_N_TIMES);
        }
    }

    static IEnumerable<Contribution> sum(IEnumerable<Contribution> before, IEnumerable<Contribution> more) =>
        before.Concat(more).GroupBy(static one => one.UserId)
            .Select(static member => Contribution.CreateBuilder().SetUserId(member.Key).SetGuildpoint(member.Sum(static one => one.Guildpoint)).Build());

    /// <summary>All begin the week anew together: whoever had begun it would be no measure for how the others have ended the last one.</summary>
    void turnOver(int week)
    {
        var ended = guilds.all.Where(guild => guild.get<WarSeason>().Week == week).ToList();
        ended.ForEach(finish);
        Dictionary<Guild, History> ranked = [];
        Now.during(Calendar.begin(week + 1) * 1000 - 1, () => ended.ForEach(guild => ranked[guild] = WarRanks.history(guilds, guild)));
        bool isLast = week == Now.week - 1;
        foreach (var (guild, history) in ranked)
        {
            var before = guild.get<WarSeason>();
            int count = defenders(guild).Count();
            set(guild, next =>
            {
                next.SetWeek(Now.week).SetLastWeek(isLast ? history : History.DefaultInstance).SetDefenders(count).SetCurrent(WarRanks.first(guild))
                    .ClearLastWeekContribution().AddRangeLastWeekContribution(isLast ? before.ContributionList : []).ClearContribution();
                if (history.Score > before.Best.Score && fought(history)) next.SetBest(history);
            });
            if (fought(history)) keepWeek(guild, week, history, before.ContributionList);
        }
    }

    /// <summary>Members who come later still have to get their share.</summary>
    static void keepWeek(Guild guild, int week, History history, IEnumerable<Contribution> earned) => guild.all<WarSeason>().put(week, WarSeason.CreateBuilder()
        .SetLastWeek(history).SetDefenders(guild.get<WarSeason>().Defenders).AddRangeLastWeekContribution(earned)
        .AddRangeMember(guild.members.Select(static member => (long)member.Key)).Build());

    static bool fought(History history) => history.WarWin + history.WarLose + history.WarDraw > 0;
}
