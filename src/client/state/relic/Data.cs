using commdef;

namespace runtime.relic;

/// <summary>The player's relics.</summary>
public sealed class Data
{
    /// <summary>Every relic, and those that no monster wears.</summary>
    public RelicContainer all, bag;
    /// <summary>Sold ones that can be bought back.</summary>
    public readonly List<Relic> backpack = [];
    /// <summary>How many messages with relics follow the first one.</summary>
    public int batchCount;

    public Relic? getBuyback(int id) => backpack.Find(relic => relic.id == id);
}

public sealed class RelicContainer
{
    public readonly OrderedDictionary<int, Relic> dict = [];

    public int count => dict.Count;
    public Relic? get(int id) => dict.GetValueOrDefault(id);

    /// <summary>Nobody wears what has just been added: set the wearer afterwards.</summary>
    public void add(Relic relic)
    {
        relic.equipMonster = 0;
        dict[relic.id] = relic;
    }

    public void remove(int id) => dict.Remove(id);

    public bool hasRelic(SCHOOL school) => dict.Values.Any(relic => isFor(relic, school));
    public bool hasRelic(int tag) => dict.Values.Any(relic => isFor(relic, tag));
    public List<Relic> getList(SCHOOL school) => find(relic => isFor(relic, school));
    public List<Relic> getList(int tag) => find(relic => isFor(relic, tag));
    public List<Relic> getList(int[] tags) => find(relic => relic.slot == RELIC_SLOT.RLS_TAG && tags.Contains(relic.template.tag));

    static bool isFor(Relic relic, SCHOOL school) => relic.slot == RELIC_SLOT.RLS_SCHOOL && relic.template.school == school;
    static bool isFor(Relic relic, int tag) => relic.slot == RELIC_SLOT.RLS_TAG && relic.template.tag == tag;

    List<Relic> find(Func<Relic, bool> fits)
    {
        var relics = dict.Values.Where(fits).ToList();
        relics.Sort(Relic.comparer);
        return relics;
    }
}
