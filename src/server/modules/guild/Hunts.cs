using commdef;
using dbc;
using pb_guildboss;
using pb_kept;
using server.battle;
using server.game;
using server.modules.battles;
using server.modules.events;
using server.modules.monsters;
using Battle = server.battle.Battle;
using Guild = server.game.Guild;

namespace server.modules.guild;

/// <summary>What the members of a guild have done to its bosses.</summary>
static class Hunts
{
    const int minute = 60;

    /// <summary>The first minutes of Monday and the last hour of Sunday belong to nobody.</summary>
    const int preparing = 15 * minute, counting = 60 * minute;

    /// <summary>Effects take their share of so many HP, as of the bosses on the road. One flame would fell a whole team's work otherwise.</summary>
    const int whole = 4000;

    /// <summary>Of all bosses, in versions that did not write it down.</summary>
    const int firstHp = 150_000;

    /// <summary>Hunts of residents are not recorded. Their numbers say who hunted when and what; they lie above those of duels, and below those of cleared stages.</summary>
    const long weeks = 100, bosses = 1000;

    public static GLOBAL_PHASE phase => Now.seconds switch
    {
        var now when now < Calendar.begin(Now.week) + preparing => GLOBAL_PHASE.GP_PREPARATION,
        var now when now < Calendar.begin(Now.week + 1) - counting => GLOBAL_PHASE.GP_WAR,
        _ => GLOBAL_PHASE.GP_WEEK_TALLY
    };

    public static long phaseEnd => phase switch
    {
        GLOBAL_PHASE.GP_PREPARATION => Calendar.begin(Now.week) + preparing,
        GLOBAL_PHASE.GP_WAR => Calendar.begin(Now.week + 1) - counting,
        _ => Calendar.begin(Now.week + 1)
    };

    /// <summary>With all that its residents have done by now.</summary>
    public static IReadOnlyList<BattleSummary> of(Guild guild, int week)
    {
        var hunts = guild.all<Hunt>();
        var known = adapt(hunts.find(week) ?? Hunt.DefaultInstance);
        var more = new List<BattleSummary>();
        foreach (int member in guild.members.Select(static member => member.Key))
        {
            if (Residents.find(member) is not { daysAway: 0 } resident) continue;
            foreach (int boss in DBC.guildbosses.Keys)
                if (meet(week, resident, boss) is { } met && met.BeganMs / 1000 >= guild.founded && find(known.SummaryList, member, boss) == null) more.Add(hunt(met));
        }
        if (more.Count > 0) hunts.put(week, known = known.ToBuilder().AddRangeSummary(more).Build());
        return known.SummaryList;
    }

    static IEnumerable<BossDamage> bossHp => DBC.guildbosses.Keys.Select(static boss => BossDamage.CreateBuilder().SetBossId(boss).SetDamage(hpOf(boss)).Build());
    static int hpOf(int boss) => DBC.monsters[boss].baseAttr.hp;

    /// <summary>Bosses may have grown since an earlier version wrote this. What was done to them stays the same share of them.</summary>
    static Hunt adapt(Hunt known)
    {
        if (known.BossHpList.SequenceEqual(bossHp)) return known;
        return Hunt.CreateBuilder().AddRangeBossHp(bossHp).AddRangeSummary(known.SummaryList.Select(summary =>
        {
            long then = known.BossHpList.FirstOrDefault(boss => boss.BossId == summary.BossId)?.Damage ?? firstHp;
            return summary.ToBuilder().SetTotalDamage((int)Math.Min(int.MaxValue, (long)summary.TotalDamage * hpOf(summary.BossId) / then)).Build();
        })).Build();
    }

    /// <summary>The weeks in which somebody has hunted for his guild.</summary>
    public static List<int> weeksOf(Guild guild, long userId) =>
        [.. guild.all<Hunt>().Where(hunt => hunt.Value.SummaryList.Any(summary => summary.UserId == userId)).Select(static hunt => hunt.Key)];

    public static BattleSummary? find(IEnumerable<BattleSummary> summaries, long userId, int boss) =>
        summaries.FirstOrDefault(summary => (summary.UserId, summary.BossId) == (userId, boss));
    public static int damage(IEnumerable<BattleSummary> summaries, int boss) =>
        Received.sum(summaries.Where(summary => summary.BossId == boss).Select(static summary => summary.TotalDamage));

    /// <summary>How a resident hunts in a week. Null while he is still to come.</summary>
    static Encounter? meet(int week, Resident resident, int boss)
    {
        long moment = Residents.moment("hunt", Calendar.begin(week) + preparing, Now.daysInWeek * timeutil.DAY_SECOND - preparing - counting, resident, boss);
        return moment > Now.seconds ? null : Encounter.CreateBuilder().SetId(Residents.seed("hunt", moment, resident, boss)).SetKind(BATTLE_TYPE.BTL_GUILDBOSS)
            .SetStart(Start.CreateBuilder().SetId(boss)).SetBeganMs(moment * 1000)
            .AddOwn(Team.CreateBuilder().SetUserId(resident.id).SetLeader(1).AddRangeMember(MonsterRecords.of(resident).Take(DBC.guildbossConstants.battleMonsterMax)
                .Select(static (monster, i) => Formation.member(i + 1, monster).Build()))).Build();
    }

    /// <summary>Nobody watches it, so it is fought when somebody asks how it went.</summary>
    static BattleSummary hunt(Encounter met)
    {
        var (team, boss) = (met.GetOwn(0), met.Start.Id);
        var battle = new Battle(new(met.Id), rounds(team, boss));
        battle.playOut();
        return summary(team, boss, met.BeganMs / 1000, damage(battle)).Build();
    }

    static long number(long resident, int boss) => (resident * weeks + Now.week % weeks) * bosses + boss;

    /// <summary>What was done to a boss this week, each with the number of a replay.</summary>
    public static IEnumerable<BattleSummary> listed(Guild guild, int boss) => of(guild, Now.week).Where(summary => summary.BossId == boss)
        .Select(static summary => Residents.find(summary.UserId) == null ? summary
            : summary.ToBuilder().SetReplayId(number(summary.UserId, summary.BossId)).Build());

    /// <summary>The hunt of a resident that has this number, if it was this week; null for another one.</summary>
    public static Encounter? find(long replay) =>
        (int)(replay % bosses) is var boss && DBC.guildbosses.ContainsKey(boss) && Residents.find(replay / bosses / weeks) is { daysAway: 0 } resident
            && replay == number(resident.id, boss) ? meet(Now.week, resident, boss) : null;

    public static int damage(Battle battle) => Received.sum(battle.own.Select(static fighter => fighter.damage));

    static BattleSummary.Builder summary(Team team, int boss, long moment, int damage) => BattleSummary.CreateBuilder().SetUserId(team.UserId).SetBossId(boss)
        .SetUtc(moment).SetBattleCount(1).SetTotalDamage(damage)
        .AddRangePos2MonsterTemplate(team.MemberList.Select(static member => BattleSummary.Types.Pos2MonsterTemplateEntry.CreateBuilder().SetKey(member.Position)
            .SetValue(member.Monster.Base.Template).Build()));

    /// <summary>The boss comes whole to each battle, also when others have felled it already.</summary>
    public static IReadOnlyList<Round> rounds(Team team, int boss) =>
        [new(Muster.team(team, BATTLE_SCENE.GUILDBOSS), Muster.enemies([DBC.guildbossEnemies[boss]], whole: whole))];

    /// <summary>The last battle shows the team; damage adds up.</summary>
    public static void add(Guild guild, Team team, int boss, int damage, long replay)
    {
        var all = of(guild, Now.week);
        var before = find(all, team.UserId, boss);
        var after = summary(team, boss, Now.seconds, damage).SetReplayId(replay);
        if (before != null) after.SetBattleCount(before.BattleCount + 1).SetTotalDamage(Received.sum([before.TotalDamage, damage]));
        guild.all<Hunt>().put(Now.week, Hunt.CreateBuilder().AddRangeBossHp(bossHp).AddRangeSummary(all.Where(summary => summary != before)).AddSummary(after).Build());
    }

    /// <summary>The schools of those that the guild has felled this week.</summary>
    public static IEnumerable<SCHOOL> felled(Guild guild)
    {
        var all = of(guild, Now.week);
        return DBC.guildbosses.Keys.Where(boss => damage(all, boss) >= hpOf(boss)).Select(static boss => DBC.monsters[boss].school);
    }
}
