namespace runtime.monster;

/// <summary>Who lends a monster, and whether it can still be had today.</summary>
public sealed class AidData(AID_TYPE aidType, int aidId)
{
    public int id = aidId;
    public AID_TYPE type = aidType;
    public string userName;
    /// <summary>0 for a figure of the game.</summary>
    public long userId;
    /// <summary>0 for a player.</summary>
    public int npcId;
    public bool available;
    /// <summary>Since the last daily reset.</summary>
    public int usedCount;

    /// <summary>Only mentors lend more than once a day.</summary>
    public bool used => usedCount >= (type == AID_TYPE.MENTOR ? DBC.inviteConstants.inviteAidDailyUseCount : 1);

    /// <summary>Whether the same one lends, be it another monster.</summary>
    public bool isEqual(AidData? other) => other != null && type == other.type && npcId == other.npcId && userId == other.userId;
}
