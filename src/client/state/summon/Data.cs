using commdef;

namespace runtime.summon;

/// <summary>What the player can summon with, and how near the next good monster is. The server decides every summoning.</summary>
public sealed class Data
{
    public readonly Dictionary<int, int> scrollCounts = [], pieceCounts = [];
    /// <summary>Chosen monsters of this week, then those of the next ones.</summary>
    public List<ExclusiveSummon> exclusiveSummons = [];
    public readonly Dictionary<PITY_RANGE, PityData> pityMap = new()
    {
        [PITY_RANGE.PR_SCHOOL3] = new(PITY_RANGE.PR_SCHOOL3),
        [PITY_RANGE.PR_LIGHTDARK] = new(PITY_RANGE.PR_LIGHTDARK)
    };
    /// <summary>Until this week's choice ends.</summary>
    public Countdown exclusiveTime = new(0);
    public SummonWish? wishlist;
    public int boostTimes;
    /// <summary>Blessings for light and dark, and for the other three schools.</summary>
    public int blessingLD, blessingS3;
    /// <summary>A choice between monsters that is still open.</summary>
    public BlessingPick? blessingRecover;

    /// <summary>With those of the scrolls that are counted with it.</summary>
    public int getScrollCount(int id) => DBC.scrollAttaches.ContainsKey(id) ? count(id, []) : scrollCounts.GetValueOrDefault(id);

    int count(int id, HashSet<int> counted) => !counted.Add(id) ? 0
        : scrollCounts.GetValueOrDefault(id) + DBC.scrollAttaches.GetValueOrDefault(id, []).Sum(attached => count(attached, counted));

    public bool hasAttachScroll(int id) => DBC.scrollAttaches.GetValueOrDefault(id, []).Exists(attached => getScrollCount(attached) > 0);

    public int getPieceCount(int id) => pieceCounts.GetValueOrDefault(id);

    /// <summary>Only shown together with the one that follows.</summary>
    public ExclusiveSummon? getCurExclusive() => exclusiveSummons.Count > 1 ? exclusiveSummons[0] : null;
}

/// <summary>How many summonings have brought no monster of 4 and of 5 stars. The more, the likelier it gets.</summary>
public sealed class PityData(PITY_RANGE type)
{
    public PITY_RANGE type = type;
    public int nat4Count, nat5Count;
}

/// <summary>The monsters of a week.</summary>
public sealed class ExclusiveSummon
{
    /// <summary>How many weeks from now.</summary>
    public int index;
    public int[] monsters;
    public bool available;
    public int id;
}
