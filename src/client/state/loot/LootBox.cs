using commdef;
using runtime.relic;
using runtime.rune;
using runtime.stone;

namespace runtime.loot;

public enum PICK_STATUS { PENDING, OPEN, SOLD }

/// <summary>Offers several things, of which the player takes one. A kind that is not offered is null.</summary>
public sealed class LootBox
{
    public int id;
    public LOOT_FROM from;
    public List<LootableRune>? runes;
    public List<LootableStone>? stones;
    public List<LootableRelic>? relics;
    public List<LootableScroll>? scrolls;
    public PICK_STATUS status;
    /// <summary>Nothing is known but its id: it has been opened or sold.</summary>
    public bool isMissing;

    public LootBox(pb_common.Picking message)
    {
        (id, from) = (message.Id, message.From);
        runes = offer(message.LootRuneList, sent => new LootableRune(id, sent));
        stones = offer(message.LootStoneList, sent => new LootableStone(id, sent));
        relics = offer(message.LootRelicList, sent => new LootableRelic(id, sent));
        scrolls = offer(message.LootScrollList, sent => new LootableScroll(id, sent));
    }

    public LootBox(int pickId)
    {
        id = pickId;
        from = LOOT_FROM.LF_BATTLE;
        isMissing = true;
    }

    static List<R>? offer<M, R>(IReadOnlyList<M> sent, Func<M, R> read) where M : notnull =>
        sent.Count > 0 && Received.read(sent, read) is { Count: > 0 } offers ? offers : null;

    /// <summary>Scrolls don't count.</summary>
    public int count => (runes?.Count ?? 0) + (stones?.Count ?? 0) + (relics?.Count ?? 0);

    /// <summary>The best of its runes; without runes of its stones, then of its relics.</summary>
    public RUNE_QUALITY getQuality() =>
        runes?.Max(static offer => offer.rune.quality) ?? stones?.Max(static offer => offer.stone.quality) ?? relics?.Max(static offer => offer.relic.quality) ?? 0;

    /// <summary>What would sell for most; null if nothing is worth anything.</summary>
    public LootableRune? getBestRune() => getBest(runes, static offer => offer.rune.price);
    public LootableRelic? getBestRelic() => getBest(relics, static offer => offer.relic.price);
    public LootableStone? getBestStone() => getBest(stones, static offer => offer.stone.price);

    static T? getBest<T>(List<T>? offers, Func<T, int> price) where T : class => offers?.MaxBy(price) is { } best && price(best) > 0 ? best : null;

    public static int comparer(LootBox a, LootBox b) => a.id.CompareTo(b.id);
}

/// <summary>An offer: the box, and what it is called there.</summary>
public abstract class Lootable(int pickId, int itemId) { public int pickId = pickId, itemId = itemId; }

public sealed class LootableRune(int pickId, pb_common.LootRune message) : Lootable(pickId, message.Id)
{
    public Rune rune = Rune.fromProto(message);

    public static int compare(LootableRune a, LootableRune b) =>
        a.rune.star != b.rune.star ? b.rune.star - a.rune.star : a.rune.id.CompareTo(b.rune.id);
}

public sealed class LootableStone(int pickId, pb_common.LootStone message) : Lootable(pickId, message.Id) { public Stone stone = new(message.Stone); }

public sealed class LootableRelic(int pickId, pb_common.LootRelic message) : Lootable(pickId, message.Id) { public Relic relic = Relic.fromProto(message); }

public sealed class LootableScroll(int pickId, pb_common.LootScroll message) : Lootable(pickId, message.Id) { public dbc.ScrollTemplate template = DBC.scrolls[message.ScrollId]; }
