using commdef;

namespace runtime.rune;

/// <summary>The player's runes.</summary>
public sealed class Data
{
    /// <summary>Every rune, and those that no monster wears.</summary>
    public RuneContainer all, bag;
    /// <summary>Sold ones that can be bought back.</summary>
    public readonly List<Rune> backpack = [];
    /// <summary>One that waited for an answer at the login.</summary>
    public PendingReforge? pendingReforge;
    /// <summary>Chosen among the loot to be enhanced at once.</summary>
    public Rune? lootedRune;
    /// <summary>How many messages with runes and with stones follow the first one.</summary>
    public int runeBatchCount, stoneBatchCount;

    public Rune? getBuyback(int runeId) => backpack.Find(rune => rune.id == runeId);
    public int getBuybackId(Rune rune) => backpack.Find(rune.attrEqual)?.id ?? 0;
}

public sealed class RuneContainer
{
    public readonly OrderedDictionary<int, Rune> dict = [];
    /// <summary>There has been an almighty rune at some time.</summary>
    public bool hasAlmighty;

    public int count => dict.Count;
    public Rune? get(int runeId) => dict.GetValueOrDefault(runeId);

    /// <summary>Nobody wears what has just been added: set the wearer afterwards.</summary>
    public void add(Rune rune)
    {
        rune.equipMonster = 0;
        dict[rune.id] = rune;
        hasAlmighty |= rune.template.isAlmighty;
    }

    public void remove(int runeId) => dict.Remove(runeId);

    public List<Rune> getBySlot(RUNE_SLOT slot)
    {
        var runes = dict.Values.Where(rune => rune.slot == slot).ToList();
        runes.Sort(Rune.comparer);
        return runes;
    }
}
