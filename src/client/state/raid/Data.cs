using commdef;
using runtime.battle;
using runtime.monster;

namespace runtime.raid;

/// <summary>Two teams against two bosses, by school.</summary>
public sealed class Data
{
    /// <summary>The lent monster for the next battle.</summary>
    public AidInfo? aidInfo;
    /// <summary>The highest difficulty cleared.</summary>
    public readonly Dictionary<SCHOOL, DIFFICULTY> progresses = [];
    /// <summary>Where a difficulty has just opened. Who has told the player takes it out.</summary>
    public readonly HashSet<SCHOOL> progressUpdate = [];
    public readonly Dictionary<SCHOOL, RaidRecord> records = [];
    /// <summary>How far the player may repeat a battle of this mode by itself.</summary>
    public int multiLevel;
    public readonly Dictionary<SCHOOL, AutoTactic> tactics = [];

    public int getMultiCount() => MultiBattles.count(multiLevel);

    /// <summary>The one to play next.</summary>
    public DIFFICULTY getDifficulty(SCHOOL school) =>
        !progresses.TryGetValue(school, out var cleared) ? 0 : cleared < DIFFICULTY.DIFF_HELL ? cleared + 1 : cleared;

    /// <returns>The largest number for a raid that was never cleared.</returns>
    public int getClearMs(SCHOOL school) => records.GetValueOrDefault(school)?.clearMs ?? int.MaxValue;

    /// <summary>A slower time changes nothing.</summary>
    public void setRecord(SCHOOL school, int clearMs) => records[school] = new(school, Math.Min(clearMs, getClearMs(school)));

    public AutoTactic getTactic(SCHOOL school) => tactics.GetValueOrDefault(school) ?? (tactics[school] = new());
}

public sealed record RaidRecord(SCHOOL school, int clearMs);

/// <summary>A row of the scoreboard after a raid.</summary>
public sealed class RaidScoreboard
{
    public int templateId;
    public ScoreboardData damage, healing, disrupt, support;
}

/// <summary>What one monster has done, beside the best one and all together.</summary>
public sealed class ScoreboardData
{
    public int value, maxValue, totalValue;

    public float percentOfMax => maxValue == 0 ? 0 : (float)value / maxValue;
    public float percent100OfTotal => totalValue == 0 ? 0 : value * 100f / totalValue;
}
