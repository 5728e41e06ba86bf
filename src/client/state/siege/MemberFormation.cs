using commdef;
using runtime.monster;

namespace runtime.siege;

/// <summary>A defence that can be put into a keep.</summary>
public sealed class MemberFormation
{
    /// <summary>The owner.</summary>
    public long userId;
    public TIER tier;
    public string name;
    public int level;
    public int formationId, winCount, loseCount;
    /// <summary>By slot; null where nobody stands.</summary>
    public Monster?[]? monsters;
    /// <summary>The keep lets it in.</summary>
    public bool isRuleMatch;
    /// <summary>Stars that the monsters were born with, all and the most; and the stars that they have.</summary>
    public int totalStar, maxStar, totalRealStar;

    public void calcFormationParam()
    {
        totalStar = 0;
        totalRealStar = 0;
        maxStar = 0;
        foreach (var monster in monsters ?? [])
        {
            if (monster == null) continue;
            totalStar += monster.template.defaultStar;
            totalRealStar += monster.star;
            maxStar = Math.Max(maxStar, monster.template.defaultStar);
        }
    }

    public static int sort(MemberFormation a, MemberFormation b) =>
        a.tier != b.tier ? b.tier - a.tier
        : a.userId != b.userId ? a.userId.CompareTo(b.userId)
        : a.totalRealStar != b.totalRealStar ? b.totalRealStar - a.totalRealStar
        : a.totalStar != b.totalStar ? b.totalStar - a.totalStar
        : a.maxStar != b.maxStar ? b.maxStar - a.maxStar
        : a.formationId.CompareTo(b.formationId);
}
