using commdef;
using dbc;
using pb_guildquest;
using pb_kept;
using server.game;
using server.modules.events;
using server.modules.quests;
using static commdef.GUILDQUEST_CONDITION_TYPE;
using Guild = server.game.Guild;

namespace server.modules.guild;

/// <summary>What guilds and players remember of the errands of this week.</summary>
static class Errands
{
    const int minute = 60, rareOnes = 2;
    /// <summary>Each resident runs so many of them himself, and brings in a day this part of what all are to do together.</summary>
    const int byResident = 3, daysForAll = 20;

    /// <summary>Some are run by all members together, the others by each for himself.</summary>
    static bool isShared(GUILDQUEST_CONDITION_TYPE kind) => kind is >= GQCT_DATA_GUILD_GUILDWAR_WIN_N_TIMES and <= GQCT_DATA_MEMBER_RELIGEON_CLEAR_N_TIMES;

    /// <summary>They take turns.</summary>
    public static bool isRare(GuildQuestTemplate errand, int week) => (errand.id + week * rareOnes) % DBC.guildQuests.Count < rareOnes;

    /// <summary>Null if the errand has brought all that it brings.</summary>
    /// <param name="times">How often it has been collected, with this time.</param>
    public static GuildQuestReward? reward(GuildQuestTemplate errand, int week, int times) =>
        isRare(errand, week) ? times > errand.rareCollectCount ? null : errand.rareReward : times > errand.normalCollectCount ? null : errand.normalReward;

    /// <summary>Of a guild, with all that its residents have done by now.</summary>
    public static ErrandWeek of(Guild guild)
    {
        var week = guild.get<ErrandWeek>();
        if (week.Week != Now.week)
        {
            // Members who come later still have to hear what it has brought them.
            if (week.Week > 0) guild.all<ErrandWeek>().put(week.Week, count(guild, week, Math.Min(Now.seconds, Calendar.begin(week.Week + 1))));
            foreach (int member in guild.all<MemberContribution>().Select(static member => member.Key).ToList()) guild.all<MemberContribution>().remove(member);
            week = ErrandWeek.CreateBuilder().SetWeek(Now.week).SetCountedUtc(Math.Max(Calendar.begin(Now.week), guild.founded)).Build();
        }
        if (Now.seconds - week.CountedUtc >= minute) week = count(guild, week, Now.seconds);
        guild.set(week);
        return week;
    }

    static ErrandWeek count(Guild guild, ErrandWeek week, long now)
    {
        var (begin, from) = (Calendar.begin(week.Week), week.CountedUtc);
        var residents = guild.members.Select(static member => Residents.find(member.Key)).OfType<Resident>().Where(static resident => resident.daysAway == 0).ToList();
        var counted = week.ToBuilder().SetCountedUtc(now);
        foreach (var errand in DBC.guildQuests.Values.Where(static errand => isShared(errand.condition.type)))
        {
            int done(long time) => (int)(errand.condition.count * residents.Count * (time - begin) / (daysForAll * timeutil.DAY_SECOND));
            add(counted, errand.condition.type, done(now) - done(from));
        }
        foreach (var resident in residents)
            for (int i = 0; i < byResident; i++)
            {
                long moment = Residents.moment("errand", begin, Now.daysInWeek * timeutil.DAY_SECOND, resident, i);
                if (moment > from && moment <= now)
                    collect(guild, counted, resident.id, DBC.guildQuests.Values.ElementAt(Residents.chance("choice", begin, resident, i)
                        .Next(DBC.guildQuests.Count)));
            }
        return counted.Build();
    }

    static void add(ErrandWeek.Builder week, GUILDQUEST_CONDITION_TYPE kind, int times)
    {
        if (times == 0) return;
        int place = week.DeedList.ToList().FindIndex(deed => deed.Kind == kind);
        if (place < 0) week.AddDeed(ErrandWeek.Types.Deed.CreateBuilder().SetKind(kind).SetTimes(times));
        else week.SetDeed(place, week.GetDeed(place).ToBuilder().SetTimes(week.GetDeed(place).Times + times));
    }

    /// <summary>The reward of an errand brings points to the guild, and to the name of whoever ran it.</summary>
    static void collect(Guild guild, ErrandWeek.Builder week, long userId, GuildQuestTemplate errand)
    {
        week.Point += errand.point;
        var all = guild.all<MemberContribution>();
        var known = all.find((int)userId) ?? MemberContribution.CreateBuilder().SetUserId(userId).Build();
        int before = known.GroupList.FirstOrDefault(group => group.Group == errand.group)?.Point ?? 0;
        all.put((int)userId, known.ToBuilder().ClearGroup().AddRangeGroup(known.GroupList.Where(group => group.Group != errand.group))
            .AddGroup(QuestGroup.CreateBuilder().SetGroup(errand.group).SetPoint(before + errand.point)).Build());
    }

    public static void collect(Guild guild, long userId, GuildQuestTemplate errand)
    {
        var week = of(guild).ToBuilder();
        collect(guild, week, userId, errand);
        guild.set(week.Build());
    }

    public static int times(ErrandWeek week, GUILDQUEST_CONDITION_TYPE kind) => week.DeedList.FirstOrDefault(deed => deed.Kind == kind)?.Times ?? 0;

    /// <summary>Whoever lets players do something that errands ask for says so here. In a week without a guild nothing is counted.</summary>
    /// <param name="detail">The level, the quality or whatever else an errand insists on.</param>
    public static void count(Player player, GUILDQUEST_CONDITION_TYPE done, int detail = 0, int times = 1)
    {
        var week = player.get<ErrandWeek>();
        if (week.Week != Now.week || week.GuildId == 0) return;
        if (isShared(done))
        {
            var more = week.ToBuilder();
            add(more, done, times);
            player.set(more.Build());
            return;
        }
        foreach (var errand in DBC.guildQuests.Values.Where(errand => errand.condition.type == done
            && (errand.condition.param1 == 0 || errand.condition.param1 == detail)))
        {
            var state = of(player, errand);
            player.all<GuildQuestData>().put(errand.id,
                state.ToBuilder().SetCurrentValue(Math.Min(state.CurrentValue + times, errand.condition.count * errand.maxCollectCount)).Build());
        }
    }

    /// <summary>The guild has done it as a whole.</summary>
    public static void count(Guild guild, GUILDQUEST_CONDITION_TYPE done, int times = 1)
    {
        var week = of(guild).ToBuilder();
        add(week, done, times);
        guild.set(week.Build());
    }

    /// <summary>A monster has grown.</summary>
    public static void countLevels(Player player, int before, int now)
    {
        for (int level = before + 1; level <= now; level++) count(player, GQCT_MONSTER_LEVEL_UP_TO_X_N_TIMES, level);
    }

    /// <summary>A battle was won.</summary>
    public static void countWin(Player player, BATTLE_TYPE battle)
    {
        GUILDQUEST_CONDITION_TYPE? kind = battle switch
        {
            BATTLE_TYPE.BTL_ARENA_NPC or BATTLE_TYPE.BTL_ARENA_CHALLENGE => GQCT_DATA_MEMBER_ARENA_WIN_N_TIMES,
            BATTLE_TYPE.BTL_DUNGEON => GQCT_DATA_MEMBER_DUNGEON_CLEAR_N_TIMES,
            BATTLE_TYPE.BTL_RIFT => GQCT_DATA_MEMBER_RIFT_CLEAR_N_TIMES,
            BATTLE_TYPE.BTL_RAID => GQCT_DATA_MEMBER_RAID_CLEAR_N_TIMES,
            BATTLE_TYPE.BTL_ATTRGEON => GQCT_DATA_MEMBER_ATTRGEON_CLEAR_N_TIMES,
            BATTLE_TYPE.BTL_RELIGEON => GQCT_DATA_MEMBER_RELIGEON_CLEAR_N_TIMES,
            _ => null
        };
        if (kind is { } done) count(player, done);
    }

    /// <summary>How far the player has come with one of his own.</summary>
    public static GuildQuestData of(Player player, GuildQuestTemplate errand) => player.all<GuildQuestData>().find(errand.id)
        ?? GuildQuestData.CreateBuilder().SetQuestId(errand.id).SetCurrentValue(0).SetCollectTimes(0).Build();

    /// <summary>How far it is for the player, alone or together with the others.</summary>
    /// <param name="home">The week of the guild for which he runs them.</param>
    public static int progress(Player player, ErrandWeek home, GuildQuestTemplate errand) =>
        isShared(errand.condition.type) ? times(home, errand.condition.type) : of(player, errand).CurrentValue;

    /// <summary>
    /// Sends the player what a week has brought him beyond that which he has collected. Its chests are for those who still live there, and
    /// what all have done together goes with a guild that is closed.
    /// </summary>
    static void collectAll(Player player, ErrandWeek own, Guild? home)
    {
        // If nobody has come since, that week still stands in the place of this one.
        if (home != null) of(home);
        var all = (home?.all<ErrandWeek>().Select(static week => week.Value).FirstOrDefault(week => week.Week == own.Week) ?? ErrandWeek.DefaultInstance).ToBuilder();
        foreach (var deed in own.DeedList) add(all, deed.Kind, deed.Times);
        var (week, earned) = (all.Build(), new List<object>());
        foreach (var errand in DBC.guildQuests.Values)
        {
            var state = of(player, errand);
            int times = state.CollectTimes;
            for (; progress(player, week, errand) >= errand.condition.count * (times + 1) && reward(errand, own.Week, times + 1) is { } reached; times++) earned.Add(reached);
            if (times > state.CollectTimes) player.all<GuildQuestData>().put(errand.id, state.ToBuilder().SetCollectTimes(times).Build());
        }
        if (home?.members.find((int)player.id) != null)
        {
            var steps = DBC.guildQuestProgresses.Where(step => step.point <= week.Point && !own.ChestList.Contains(step.id)).ToList();
            foreach (var step in steps) earned.AddRange(DBC.guildChests[step.chestId].items);
            player.set(own.ToBuilder().AddRangeChest(steps.Select(static step => step.id)).Build());
        }
        Prizes.forward(player, earned);
    }

    /// <summary>The player is about to close his guild, and can collect nothing there any more.</summary>
    public static void close(Player player, Guilds guilds, Guild guild)
    {
        if (settle(player, guilds, guild) == guild) collectAll(player, player.get<ErrandWeek>(), guild);
    }

    /// <summary>
    /// The week of a player belongs to the guild in which he was first, as long as that one stands. What he has done for it since he was
    /// asked last comes home with this.
    /// </summary>
    /// <param name="now">Where he lives; null for nowhere.</param>
    /// <returns>The guild for which he runs errands; null if there is none this week.</returns>
    public static Guild? settle(Player player, Guilds guilds, Guild? now)
    {
        var week = player.get<ErrandWeek>();
        if (week.Week != Now.week)
        {
            collectAll(player, week, guilds.find(week.GuildId));
            foreach (int errand in player.all<GuildQuestData>().Select(static errand => errand.Key).ToList()) player.all<GuildQuestData>().remove(errand);
            player.set(week = ErrandWeek.CreateBuilder().SetWeek(Now.week).SetGuildId(now?.id ?? 0).Build());
        }
        var home = guilds.find(week.GuildId) ?? now;
        if (home == null) return null;
        if (week.DeedCount > 0)
        {
            var shared = of(home).ToBuilder();
            foreach (var deed in week.DeedList) add(shared, deed.Kind, deed.Times);
            home.set(shared.Build());
        }
        player.set(week.ToBuilder().SetGuildId(home.id).ClearDeed().Build());
        if (week.Day == Now.day) return home;
        player.set(player.get<ErrandWeek>().ToBuilder().SetDay(Now.day).Build());
        count(player, GQCT_LOGIN_N_DAYS_IN_THIS_WEEK);
        return home;
    }
}
