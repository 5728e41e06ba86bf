/*
 * Fills a guild and what belongs to it with residents from the tables, and opens the guild
 * windows. live() rebuilds everything from nothing, with or without a guild for the player, and
 * calls fight(), run() and hunt() for wars, errands and bosses. These read Runtime.guild.members,
 * so the members have to be in before. prepare() calls live() with a guild, and samples for
 * somebody without one, or of lower rank, call it again before opening a window. The local open()
 * turns to a tab after a delay.
 */
using commdef;
using dbc;
using pb_guild;
using pb_guildboss;
using pb_guildquest;
using pb_reward;
using runtime.guild;
using runtime.guildboss;
using runtime.guildquest;
using GuildTab = WindowGuild.TAB_GUILD;

namespace samples;

/// <summary>A house with its members, what they do together, and the street for those who look for one.</summary>
sealed class GuildSamples : Samples
{
    /// <summary>
    /// In this guild the resident leader is made vice leader, which leaves the first office free
    /// for the player. It has to be the id of the first row in the table, since live() puts the
    /// player there.
    /// </summary>
    const long lateRisers = 1100000001;
    const int hour = 3600, day = 24 * hour;

    static long now => Runtime.time.utc;

    /// <summary>
    /// Every third member is offline, logins go back in steps of five hours, and the fifth member
    /// is in an arena fight. The tier grows by one for five levels, so level 50 gives 11.
    /// </summary>
    static IEnumerable<MemberInfo> members(int guild) => DBC.residents.Values.Where(resident => resident.guild == guild)
        .Select((resident, i) => MemberInfo.CreateBuilder().SetUserId(resident.id).SetName(resident.name)
        .SetLevel(resident.level).SetOfficial(resident.office == GUILD_OFFICIAL.GO_LEADER && guild == lateRisers ? GUILD_OFFICIAL.GO_VICE_LEADER
            : resident.office).SetArenaTier((TIER)(1 + resident.level / 5)).SetIsOnline(i % 3 != 2).SetLoginTime(now - (i + 1) * 5 * hour).SetRepMonsterId(resident.monsters[0])
        .SetSpectateInfo(i == 4 ? BATTLE_TYPE.BTL_ARENA_CHALLENGE : BATTLE_TYPE.BTL_NONE).Build());

    /// <summary>
    /// Returns the builder, so that live() can still add a notice and the player. Tiers and points
    /// come from the id and so stay the same: id 1100000001 gets the tiers 7 and 2 and 120 + 2 * 41
    /// = 202 points.
    /// </summary>
    static GuildInfo.Builder house(ResidentGuild row) => GuildInfo.CreateBuilder().SetId(row.id).SetName(row.name).SetIntroduction(row.introduction)
        .SetIsAutoJoin(row.isAutoJoin).SetLanguage(LANGUAGE_TYPE.LANG_EN)
        .SetGuildwarTier((TIER)(4 + row.id % 6)).SetSiegeTier((TIER)(1 + row.id % 5)).SetQuestPoint(120 + (int)(row.id % 7) * 41).AddRangeMember(members(row.id));

    static List<ResidentGuild> all => [.. DBC.residentGuilds.Values];

    /// <summary>The player leads the first of them, if he is in one.</summary>
    static void live(bool hasGuild, GUILD_OFFICIAL office = GUILD_OFFICIAL.GO_LEADER)
    {
        // Starting from a new object lets live() run twice without doubling members or requests.
        var data = Runtime.guild = new();
        if (hasGuild)
        {
            var own = house(all[0]).SetNotice("Cake on Sunday. Somebody bring forks.")
                .AddMember(MemberInfo.CreateBuilder().SetUserId(Runtime.user.id).SetName(Runtime.user.name).SetLevel(Runtime.user.level)
                .SetOfficial(office).SetArenaTier(TIER.TIER_SILVER2).SetIsOnline(true).SetRepMonsterId(DBC.monsters.Keys.First())).Build();
            data.profile = new(own);
            // The members go from the finished message into the guild's own list, the player among
            // them, and are sorted before fight() picks them by place.
            foreach (var member in own.MemberList) data.addMember(member);
            data.sortMembers();
            fight();
            // People without a house knock at the door, five at most.
            foreach (var resident in DBC.residents.Values.Where(static resident => resident.guild == 0).Take(5))
                data.addRequester(JoinUser.CreateBuilder().SetId(resident.id).SetName(resident.name).SetLevel(resident.level).SetArenaTier(TIER.TIER_COPPER2)
                    .SetRequestTime(now - resident.level * 700).Build());
        }
        else data.requestingGuilds.Add(new(house(all[2]).Build()));
        data.recommendGulids = [.. all.Select(static row => new GuildRecommend { profile = new(house(row).Build()), megaphoneContent = "" })];
        data.recommendPageCount = 2;
        run();
        hunt();
    }

    /// <summary>How the last wars went.</summary>
    static void fight()
    {
        var members = Runtime.guild.members;
        var war = pb_guildwar.LastContribution.CreateBuilder().SetTotalPoint(420);
        var siege = pb_siege.LastContribution.CreateBuilder().SetTotalContribution(5200).SetPlace(1).SetResourcePoint(18_400);
        // The second list starts one member later, so the two rankings differ, and the guild needs
        // at least seven members. The war points run from 110 down to 30 and add up to the 420
        // above.
        for (int i = 0; i < 6; i++)
        {
            war.AddContribution(pb_guildwar.Contribution.CreateBuilder().SetUserId(members[i].id).SetGuildpoint(110 - 16 * i));
            siege.AddContribution(pb_siege.Contribution.CreateBuilder().SetUserId(members[i + 1].id).SetContribution_(1400 - 190 * i));
        }
        Runtime.gwar = new() { last = new(war.Build()) };
        Runtime.gwar.prev.update(pb_guildwar.History.CreateBuilder().SetScore(1240).SetRank(2).SetWarWin(6).SetWarLose(2).Build());
        Runtime.siege = new() { last = new(siege.Build()) };
        Runtime.siege.history.update(pb_siege.GuildHistory.CreateBuilder().SetScore(1105).SetRank(1).Build());
    }

    /// <summary>Errands in all states.</summary>
    static void run()
    {
        var week = Runtime.gquest = new() { guildId = lateRisers, point = 262, endTime = new(3 * day + 14 * hour) };
        // Progress grows along the rows: two, three and four quarters of the count, rounded down,
        // so a count of 10 gives 5, 7 and 10. The fourth row is collected as often as it allows,
        // and its value is scaled to match. The second and fifth are rare.
        foreach (var (i, row) in DBC.guildQuests.Values.Index())
            week.add(new(GuildQuestData.CreateBuilder().SetQuestId(row.id).SetIsRare(i is 1 or 4).SetCollectTimes(i == 3 ? row.maxCollectCount : i % 3)
                .SetCurrentValue(row.condition.count * (i == 3 ? row.maxCollectCount : 1) * (i + 2) / 4).Build()));
        week.collectedProgresses.Add(1);
        // The first group falls by 12 points per member, and the second cycles through 0, 36 and
        // 72, so the two do not rank alike.
        week.contributions = [.. Runtime.guild.members.Select(static (member, i) => new GuildQuestContributionVO(MemberContribution.CreateBuilder().SetUserId(member.id)
            .AddGroup(QuestGroup.CreateBuilder().SetGroup(1).SetPoint(144 - 12 * i)).AddGroup(QuestGroup.CreateBuilder().SetGroup(2).SetPoint(i % 3 * 36)).Build()) { member = member })];
        week.contributionCooldown.reset(hour);
    }

    static void hunt()
    {
        var week = Runtime.gboss = new() { phase = GLOBAL_PHASE.GP_WAR, phaseEnd = new(3 * day + 14 * hour), remainChance = 2 };
        // One entry per boss in table order, so the table may hold three at most. The last boss
        // has no damage by the player.
        int[] damage = [1_316_100, 2_600_000, 24_000], own = [34_150, 1_240, 0];
        foreach (var (i, row) in DBC.guildbosses.Values.Index()) week.bosses[row.id] = new(row) { guildDamage = damage[i], myDamage = own[i] };
        week.last = new(LastContribution.CreateBuilder()
            .AddRangeDamage(DBC.guildbosses.Keys.Select((id, i) => BossDamage.CreateBuilder().SetBossId(id).SetDamage(2_000_000 - i * 600_000).Build()))
            .AddRangeContribution(Runtime.guild.members.Take(6)
                .Select(static (member, i) => Contribution.CreateBuilder().SetUserId(member.id).SetDamage(210_000 / (i + 1)).Build())).Build());
    }

    /// <summary>
    /// Selecting waits for the window, and the notification for the tab, half a second after
    /// opening in all.
    /// </summary>
    static void open(GuildTab tab)
    {
        open(WINDOW_ID.GUILD);
        later(0.3, () =>
        {
            select(WINDOW_ID.GUILD, (int)tab);
            // Nobody answers here.
            later(0.2, static () => sys.dispatch(GuildNotification.RECOMMEND_RESULT));
        });
    }

    protected internal override void prepare() => live(hasGuild: true);

    public void guild() => open(GuildTab.PROFILE);
    public void guildMembers() => open(GuildTab.MEMBER);
    public void guildErrands() => open(GuildTab.QUEST);
    public void guildDoor() => open(GuildTab.REQUEST);

    public void guildStreet()
    {
        live(hasGuild: false);
        open(GuildTab.LIST);
    }

    /// <summary>
    /// Without a guild, live() leaves one open request, to the third house, and this tab lists it.
    /// </summary>
    public void guildKnocked()
    {
        live(hasGuild: false);
        open(GuildTab.REQUESTING_GUILD);
    }

    public void guildFounding()
    {
        live(hasGuild: false);
        open(GuildTab.CREATE);
    }

    /// <summary>
    /// The fifth house is shown, so the table needs five.
    /// </summary>
    public void guildinfo()
    {
        live(hasGuild: false);
        open(WINDOW_ID.GUILDINFO, new GuildProfile(house(all[4]).Build()));
    }

    public void guildsetting() => open(WINDOW_ID.GUILD_SETTING);

    /// <summary>
    /// The same house again, but the player holds no office in it.
    /// </summary>
    public void guildsettingMember()
    {
        live(hasGuild: true, GUILD_OFFICIAL.GO_NONE);
        open(WINDOW_ID.GUILD_SETTING);
    }

    public void guildquestrank()
    {
        open(WINDOW_ID.GUILDQUESTRANK);
        // The contributions are already in place from run(), so the notification can follow at
        // once.
        sys.dispatch(GuildQuestNotification.CONTRIBUTION);
        wait(1);
    }

    public void lobbyguild() => open(WINDOW_ID.LOBBY_GUILD, DBC.clientConstants.guildJumpId);
    public void guildboss() => open(WINDOW_ID.GUILDBOSS);

    public void gbossdetail()
    {
        var list = new GbossSummaryList();
        int boss = DBC.guildbosses.Keys.First();
        // Seven fights against the same boss. Damage is divided by the place: 96,340, then 48,170.
        // Teams of five start three monsters further on each time, so neighbours share two, and
        // places count from 1.
        list.data.AddRange(Runtime.guild.members.Take(7)
                .Select((member, i) => new GbossBattleSummary(BattleSummary.CreateBuilder().SetUserId(member.id).SetBossId(boss).SetBattleCount(3 - i % 3)
                    .SetTotalDamage(96_340 / (i + 1)).SetReplayId(i).SetUtc(now)
            .AddRangePos2MonsterTemplate(DBC.monsters.Keys.Skip(i * 3).Take(5)
                .Select(static (id, place) => BattleSummary.Types.Pos2MonsterTemplateEntry.CreateBuilder().SetKey(place + 1).SetValue(id).Build())).Build())));
        open(WINDOW_ID.GBOSS_DETAIL, list);
    }

    public void pregboss()
    {
        var boss = Runtime.gboss!.bosses.Values.First();
        // Takes every sixth monster, from the places 0, 6, 12, 18 and 24 if the bag is that large,
        // and stores them as the formation before the window opens.
        Setting.gboss.getFormation(boss.id).monsters = [.. Runtime.monster.bag.Where(static (_, i) => i % 6 == 0).Take(5).Select(static monster => monster.id)];
        open(WINDOW_ID.PREGBOSS, boss);
        wait(1);
    }

    public void tallyguildboss()
    {
        // Built from the bosses that hunt() made. The guild's damage is taken over and the
        // player's is doubled, so 34,150 becomes 68,300.
        Runtime.reward = new() { guildboss = new(GuildbossTally.CreateBuilder().AddRangeBoss(Runtime.gboss!.bosses.Values.Select(static boss => pb_reward.GuildbossData.CreateBuilder().SetBossId(boss.id).SetGuildDamage(boss.guildDamage).SetMyDamage(boss.myDamage * 2).Build())).Build()) };
        open(WINDOW_ID.TALLYGUILDBOSS);
    }
}
