using commdef;
using runtime.battle;
using runtime.monster;

namespace runtime.rift;

/// <summary>Single bosses that are fought for damage, by their template.</summary>
public sealed class Data
{
    /// <summary>The lent monster for the next battle.</summary>
    public AidInfo? aidInfo;
    /// <summary>Those that the player has read about since the start.</summary>
    public readonly HashSet<int> infoChecked = [];
    public readonly Dictionary<int, RiftRecord> records = [];
    /// <summary>How far the player may repeat each battle of this mode by itself.</summary>
    public readonly Dictionary<int, int> multiLevels = [];
    public readonly Dictionary<int, AutoTactic> tactics = [];

    public int getMultiCount(int bossId) => MultiBattles.count(multiLevels.GetValueOrDefault(bossId));
    public AutoTactic getTactic(int bossId) => tactics.GetValueOrDefault(bossId) ?? (tactics[bossId] = new());

    public RiftRecord? getRecord(int bossId) => records.GetValueOrDefault(bossId);

    /// <returns>The largest number for a boss that was never beaten.</returns>
    public int getClearMs(int bossId) => getRecord(bossId) is { clearMs: not 0 and var ms } ? ms : int.MaxValue;

    /// <summary>A slower time changes nothing.</summary>
    public void setRecord(int bossId, int clearMs) => create(bossId).clearMs = Math.Min(clearMs, getClearMs(bossId));

    /// <summary>Only a better rank counts, or the same with a higher score.</summary>
    public void setRankRecord(int bossId, int score, RIFT_RANK rank)
    {
        var record = create(bossId);
        if ((rank, score).CompareTo((record.rank, record.score)) > 0) (record.rank, record.score) = (rank, score);
        sys.dispatch(QuestNotification.RECHECK_MISSION_BY_CATEGORY, MISSION_CATEGORY.DUNGEON_RIFT);
    }

    public void getBest(int bossId, out int score, out RIFT_RANK rank) =>
        (score, rank) = getRecord(bossId) is { } record ? (record.score, record.rank) : (0, RIFT_RANK.RR_NONE);

    RiftRecord create(int bossId) => getRecord(bossId) ?? (records[bossId] = new(bossId));
}

public sealed class RiftRecord(int bossId)
{
    public int bossId = bossId;
    public RIFT_RANK rank;
    /// <summary>The damage of the best battle.</summary>
    public int score;
    /// <summary>0 for a boss that was never beaten.</summary>
    public int clearMs;

    public RiftRecord(pb_rift.BestRecord message) : this(message.BossTemplate)
    {
        rank = message.Rank;
        score = message.Score;
        clearMs = message.ClearMs;
    }
}
