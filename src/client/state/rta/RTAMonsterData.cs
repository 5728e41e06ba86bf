namespace runtime.rta;

/// <summary>How a monster does in the matches of a season or a lobby.</summary>
public sealed class RTAMonsterData
{
    /// <summary>The best of the list that is shown; bars are drawn in relation to them.</summary>
    public static float maxWinRate, maxPickRate, maxBanRate;

    /// <summary>The template.</summary>
    public int monsterId;
    /// <summary>In percent.</summary>
    public float winRate, pickRate, banRate;
    public int battleCount, winCount, winWithoutBanCount, banCount, subCount;

    public RTAMonsterData() { }

    public RTAMonsterData(pb_rtastats.MonsterData message, int totalBattleCount) : this(message.Template, message.Match, message.Win, totalBattleCount) =>
        banRate = percent(message.Ban, message.Match);

    public RTAMonsterData(pb_rta.SeasonProfileMonster message, int totalBattleCount) : this(message.Template, message.Match, message.Win, totalBattleCount) { }

    RTAMonsterData(int template, int matches, int wins, int totalBattleCount)
    {
        monsterId = template;
        battleCount = matches;
        winRate = percent(wins, matches);
        pickRate = percent(matches, totalBattleCount);
    }

    static float percent(int part, int whole) => whole == 0 ? 0 : part * 100f / whole;

    /// <summary>Before a list is loaded.</summary>
    public static void clearMax() => maxWinRate = maxPickRate = maxBanRate = 0;

    public static void updateMax(RTAMonsterData data)
    {
        maxWinRate = Math.Max(maxWinRate, data.winRate);
        maxPickRate = Math.Max(maxPickRate, data.pickRate);
        maxBanRate = Math.Max(maxBanRate, data.banRate);
    }

    public static int ascendingById(RTAMonsterData a, RTAMonsterData b) => a.monsterId.CompareTo(b.monsterId);
    public static int ascendingByCount(RTAMonsterData a, RTAMonsterData b) =>
        a.battleCount != b.battleCount ? a.battleCount.CompareTo(b.battleCount) : ascendingById(a, b);
    public static int ascendingByWinRate(RTAMonsterData a, RTAMonsterData b) => byRate(a.winRate, b.winRate, a, b);
    public static int ascendingByPickRate(RTAMonsterData a, RTAMonsterData b) => byRate(a.pickRate, b.pickRate, a, b);
    public static int ascendingByBanRate(RTAMonsterData a, RTAMonsterData b) => byRate(a.banRate, b.banRate, a, b);

    public static int descendingById(RTAMonsterData a, RTAMonsterData b) => ascendingById(b, a);
    public static int descendingByCount(RTAMonsterData a, RTAMonsterData b) => ascendingByCount(b, a);
    public static int descendingByWinRate(RTAMonsterData a, RTAMonsterData b) => ascendingByWinRate(b, a);
    public static int descendingByPickRate(RTAMonsterData a, RTAMonsterData b) => ascendingByPickRate(b, a);
    public static int descendingByBanRate(RTAMonsterData a, RTAMonsterData b) => ascendingByBanRate(b, a);

    /// <summary>A difference below a hundredth of a percent is none.</summary>
    static int byRate(float rateA, float rateB, RTAMonsterData a, RTAMonsterData b) =>
        rateA == rateB ? ascendingByCount(a, b) : (int)((rateA - rateB) * 100);
}
