using commdef;

namespace runtime.common;

/// <summary>A season in which the player attacks the defences of others, who are not there.</summary>
public abstract class DuelHistory(PVP_HISTORY_TYPE type) : PvpHistory(type)
{
    public int offenseTotal, offenseVictory, defenseTotal, defenseVictory;
}

/// <summary>An attack of the player, or one on his defence.</summary>
public abstract class DuelLog
{
    public bool isAttackLog;
    public long attackerId, defenserId;
    public string attackerName, defenserName;
    public TIER attackerTier, defenserTier;
    public bool attackSuccess;
    /// <summary>Templates in the order of the formation.</summary>
    public int[] attackMonsters, defenseMonsters;
    public long utc;
    /// <summary>0 if there is nothing to watch.</summary>
    public long replayId;

    /// <summary>The newest first.</summary>
    public static int comparer(DuelLog a, DuelLog b) => b.utc.CompareTo(a.utc);
}
