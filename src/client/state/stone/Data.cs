/*
 * Keeps stones in one dictionary per type, keyed by the number that Stone.getID packs. The type
 * sits in the top bits of that number, so getStones can pick the dictionary from an id alone,
 * without the stone. Lookups by id or by all five properties end in getStone, while the list
 * queries filter one dictionary and return new lists that hold the same Stone objects.
 */
using commdef;

namespace runtime.stone;

/// <summary>The player's stones by their packed ids.</summary>
public sealed class Data
{
    public readonly OrderedDictionary<int, Stone> amplifiers = [], converters = [], reseters = [], reforgers = [];

    public OrderedDictionary<int, Stone>? getStones(STONE_TYPE type) => type switch
    {
        STONE_TYPE.STONE_AMPLIFIER => amplifiers,
        STONE_TYPE.STONE_CONVERTER => converters,
        STONE_TYPE.STONE_REFORGER => reforgers,
        STONE_TYPE.STONE_RESETER => reseters,
        _ => null
    };

    /// <summary>
    /// A stone with the same id is replaced and the counts are not added up, so the new one must
    /// carry the full count. Reading the id also fixes it inside the stone; its type, kind,
    /// quality, attribute and slot must not change afterwards. Types without a dictionary are
    /// ignored.
    /// </summary>
    public void addStone(Stone stone)
    {
        if (getStones(stone.type) is { } stones) stones[stone.id] = stone;
    }

    public void removeStone(int stoneId) => getStones(Stone.getType(stoneId))?.Remove(stoneId);
    public Stone? getStone(int stoneId) => getStones(Stone.getType(stoneId))?.GetValueOrDefault(stoneId);

    /// <summary>
    /// Matches exactly: a stone that fits every slot has its own id and is not counted for a
    /// particular slot.
    /// </summary>
    public int getStoneCount(STONE_TYPE type, int runeType, RUNE_QUALITY quality, RUNE_ATTR attr, RUNE_SLOT slot) =>
        getStone(Stone.getID(type, runeType, quality, attr, slot))?.count ?? 0;

    public int getStoneCount(Stone stone) => getStoneCount(stone.type, stone.runeType, stone.quality, stone.attr, stone.slot);

    /// <summary>
    /// Compares the kind itself, so an almighty stone of the same school is found only by its own
    /// kind or through the school overload.
    /// </summary>
    public List<Stone> getAmplifiers(int runeType) => [.. amplifiers.Values.Where(stone => stone.runeType == runeType)];
    public List<Stone> getAmplifiers(List<int> runeTypes) => [.. amplifiers.Values.Where(stone => runeTypes.Contains(stone.runeType))];
    public List<Stone> getAmplifiers(SCHOOL school) => [.. amplifiers.Values.Where(stone => stone.school == school)];

    public List<Stone> getConverters(int runeType) => [.. converters.Values.Where(stone => stone.runeType == runeType)];
    public List<Stone> getConverters(List<int> runeTypes) => [.. converters.Values.Where(stone => runeTypes.Contains(stone.runeType))];
    public List<Stone> getConverters(SCHOOL school) => [.. converters.Values.Where(stone => stone.school == school)];

    /// <summary>For a slot and from a quality on.</summary>
    public List<Stone> getReforgers(int runeType, RUNE_SLOT slot, RUNE_QUALITY quality) =>
        find(reforgers, slot, quality, stone => stone.runeType == runeType);
    public List<Stone> getReforgers(List<int> runeTypes, RUNE_SLOT slot, RUNE_QUALITY quality) =>
        find(reforgers, slot, quality, stone => runeTypes.Contains(stone.runeType));
    public List<Stone> getReforgers(SCHOOL school, RUNE_SLOT slot, RUNE_QUALITY quality) =>
        find(reforgers, slot, quality, stone => stone.school == school);

    public List<Stone> getReseters(int runeType, RUNE_SLOT slot, RUNE_QUALITY quality) =>
        find(reseters, slot, quality, stone => stone.runeType == runeType);
    public List<Stone> getReseters(List<int> runeTypes, RUNE_SLOT slot, RUNE_QUALITY quality) =>
        find(reseters, slot, quality, stone => runeTypes.Contains(stone.runeType));
    public List<Stone> getReseters(SCHOOL school, RUNE_SLOT slot, RUNE_QUALITY quality) =>
        find(reseters, slot, quality, stone => stone.school == school);

    /// <summary>
    /// The quality is a minimum. RS_NONE is a wildcard on both sides: asking with it accepts every
    /// slot, and a stone that has it fits any request. Asking for slot 2 gives stones of slot 2 and
    /// of no slot, but none of slot 4.
    /// </summary>
    static List<Stone> find(OrderedDictionary<int, Stone> stones, RUNE_SLOT slot, RUNE_QUALITY quality, Predicate<Stone> isFor) =>
        [.. stones.Values.Where(stone => isFor(stone) && stone.quality >= quality
            && (slot == RUNE_SLOT.RS_NONE || stone.slot == RUNE_SLOT.RS_NONE || stone.slot == slot))];
}
