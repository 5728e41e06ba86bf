namespace runtime.loopevent;

// Games of chance.

/// <summary>Two cards alike win.</summary>
public sealed class CardmatchingInfo
{
    const int specialCards = 6;

    /// <summary>By slot, from 1.</summary>
    public readonly Dictionary<int, MatchCardData> cards =
        Enumerable.Range(1, 2 * DBC.loopeventConstants.CMNormalCount + specialCards).ToDictionary(static slot => slot, static slot => new MatchCardData(slot));
    /// <summary>The first card of a try; 0 before it.</summary>
    public int firstOpenSlot;
    public int shuffleSeed;
    /// <summary>How often new cards have been dealt while this was known.</summary>
    public int deals;
}

public sealed class MatchCardData(int slot)
{
    public int slot = slot;
    /// <summary>0 while nobody knows it.</summary>
    public int id;
    /// <summary>Its place on the table, from 1.</summary>
    public int index = slot;
    /// <summary>Matched; or open only until the try ends.</summary>
    public bool opened, tmpOpened;
    public bool isUpgrade;

    public dbc.CardmatchingTemplate? template => DBC.cardmatchings.GetValueOrDefault(id);

    public static int compare(MatchCardData a, MatchCardData b) => a.index.CompareTo(b.index);
}

/// <summary>A wheel whose prizes grow until they are won.</summary>
public sealed class PrizewheelInfo
{
    public readonly Dictionary<int, PrizewheelSlot> slots = DBC.prizewheels.Keys.ToDictionary(static slot => slot, static slot => new PrizewheelSlot(slot));
}

public sealed class PrizewheelSlot(int slot)
{
    public int slot = slot, level = 1;

    public dbc.PrizewheelTemplate template => DBC.prizewheels[slot];
}

public sealed class FruitmachineInfo { public int bonusTimeRemain; }
