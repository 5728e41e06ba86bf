using pb_guildboss;
using runtime.common;
using runtime.guild;

namespace runtime.guildboss;

/// <summary>What the members have done to a boss. For a while nobody needs to ask again.</summary>
public sealed class GbossSummaryList
{
    public readonly Countdown queryCooldown = new(120);
    public readonly List<GbossBattleSummary> data = [];
}

/// <summary>One member's battles against a boss.</summary>
public sealed class GbossBattleSummary
{
    public long userId;
    public int bossId;
    /// <summary>Templates by position; 0 where nobody stood.</summary>
    public int[] monsters;
    /// <summary>0 if there is nothing to watch.</summary>
    public long replayId;
    public long utc;
    public int totalDamage, battleTimes;

    public GbossBattleSummary(BattleSummary message)
    {
        userId = message.UserId;
        bossId = message.BossId;
        utc = message.Utc;
        replayId = Replays.available(message.ReplayId, utc);
        battleTimes = message.BattleCount;
        totalDamage = message.TotalDamage;
        monsters = Received.place(
            message.Pos2MonsterTemplateList, DBC.guildbossConstants.battleMonsterMax, static monster => monster.Key, static monster => monster.Value);
    }

    public static int compare(GbossBattleSummary g1, GbossBattleSummary g2) => g2.totalDamage.CompareTo(g1.totalDamage);
}

/// <summary>How the last week ended.</summary>
public sealed class LastWarInfo
{
    public int totalDamage;
    public List<MemberContri> contris;
    /// <summary>One for each boss.</summary>
    public List<GuildbossRecord> records = [.. DBC.guildbosses.Keys.Select(static id => new GuildbossRecord { id = id })];

    public LastWarInfo(LastContribution message)
    {
        foreach (var boss in message.DamageList)
            if (getRecord(boss.BossId) is { } record) record.damage = boss.Damage;
        totalDamage = Received.sum(records.Select(static record => record.damage));
        contris = MemberContri.ranked(message.ContributionList.Select(static member => new MemberContri(member)), totalDamage);
    }

    public GuildbossRecord? getRecord(int id) => records.Find(record => record.id == id);
}

public sealed class GuildbossRecord { public int id, damage; }
