using commdef;
using runtime.rune;
using setting.game;

/// <summary>The player's runes as lists show them. A window sets its filter, collects, sorts, and asks what passes.</summary>
public static partial class RuneHelper
{
    /// <summary>How menus order attributes and slots.</summary>
    public static readonly List<RUNE_ATTR> attrOrders =
    [
        RUNE_ATTR.RA_NONE, RUNE_ATTR.RA_SPEED_VALUE, RUNE_ATTR.RA_HP_RATE100, RUNE_ATTR.RA_HP_VALUE, RUNE_ATTR.RA_ATTACK_RATE100,
        RUNE_ATTR.RA_ATTACK_VALUE, RUNE_ATTR.RA_DEFENSE_RATE100, RUNE_ATTR.RA_DEFENSE_VALUE, RUNE_ATTR.RA_CRIT_RATE100,
        RUNE_ATTR.RA_CRIT_DAMAGE_RATE100, RUNE_ATTR.RA_RESISTANCE_RATE100, RUNE_ATTR.RA_ACCURACY_RATE100, RUNE_ATTR.RA_DISCOVER_RATE100
    ];
    public static readonly List<RUNE_SLOT> slotOrders =
        [RUNE_SLOT.RS_NONE, RUNE_SLOT.RS_1, RUNE_SLOT.RS_2, RUNE_SLOT.RS_3, RUNE_SLOT.RS_4, RUNE_SLOT.RS_5, RUNE_SLOT.RS_6];

    public static RuneOption option = new();

    /// <summary>In percent. Low levels always succeed, the last ones more often than not.</summary>
    public static int getPowerupChance(int level) => Math.Min(100, 120 - 4 * level);

    /// <summary>
    /// The gold that strengthening in one go takes on average, and the most that it may take. Who has bad luck finds his rune below the wanted
    /// level then, and decides anew.
    /// </summary>
    public static (int usual, int most) getPowerupPrice(int from, int to)
    {
        const int patience = 2;
        double usual = 0, most = 0;
        for (int level = from; level < to; level++)
        {
            double price = DBC.runePowerups[level].costGold * 100.0 / getPowerupChance(level);
            usual += price;
            most += getPowerupChance(level) == 100 ? price : patience * price;
        }
        return ((int)usual, (int)most);
    }
    public static List<Rune> allRunes = [];
    public static Dictionary<RUNE_SLOT, List<Rune>> slotRunes = [];
    public static Dictionary<int, List<Rune>> typeRunes = [];
    /// <summary>Null before the first collecting.</summary>
    public static RuneContainer? container;

    public static void init(RuneOption option) => RuneHelper.option = option;

    public static void recollect(bool containsEquipped)
    {
        container = containsEquipped ? Runtime.rune.all : Runtime.rune.bag;
        allRunes = [.. container.dict.Values];
        slotRunes = slotOrders.Skip(1).ToDictionary(static slot => slot, static _ => new List<Rune>());
        typeRunes = DBC.runes.Keys.ToDictionary(static type => type, static _ => new List<Rune>());
        foreach (var rune in allRunes)
        {
            if (slotRunes.TryGetValue(rune.slot, out var sameSlot)) sameSlot.Add(rune);
            typeRunes[rune.type].Add(rune);
        }
    }

    public static bool checkPass(object? obj) =>
        obj is Rune rune
        && (option.types.Count == 0 || option.types.Contains(rune.type))
        && option.marks.Contains(rune.mark)
        && (option.mainProp == RUNE_ATTR.RA_NONE || option.mainProp == rune.mainAttr.type)
        && (option.useRangeMode ? option.attrRanges.TrueForAll(range => isWithin(rune, range))
            : hasIfAsked(rune, option.subProp) && hasIfAsked(rune, option.subProp2)
            && !has(rune, option.excludeProp) && !has(rune, option.excludeProp2));

    static bool hasIfAsked(Rune rune, RUNE_ATTR type) => type == RUNE_ATTR.RA_NONE || has(rune, type);
    static bool has(Rune rune, RUNE_ATTR type) => type != RUNE_ATTR.RA_NONE && getAttr(rune, type) != null;

    /// <summary>What stones have added does not count. Players may type the bounds the wrong way round.</summary>
    static bool isWithin(Rune rune, RuneAttrRange range)
    {
        if (range.max.value < 1) return getAttr(rune, range.min.type) == null;
        var (low, high) = (Math.Min(range.min.value, range.max.value), Math.Max(range.min.value, range.max.value));
        return fits(rune.prefixAttr) || rune.subAttrs.Exists(fits);

        bool fits(RuneAttr? attr) => attr != null && attr.type == range.min.type && attr.value >= low && attr.value <= high;
    }

    /// <summary>The prefix counts like a sub-attribute, and first.</summary>
    static RuneAttr? getAttr(Rune rune, RUNE_ATTR type) => rune.prefixAttr?.type == type ? rune.prefixAttr : rune.getSubAttr(type);

    /// <summary>How often the best sub-attribute was raised. Amounts don't count, speed does; -1 if there is nothing else.</summary>
    public static int getMaxRoll(Rune rune)
    {
        int most = 0;
        foreach (var attr in rune.subAttrs)
            if (attr.type is not (RUNE_ATTR.RA_ATTACK_VALUE or RUNE_ATTR.RA_DEFENSE_VALUE or RUNE_ATTR.RA_HP_VALUE) && attr.template?.midValue is > 0 and var usual)
                most = Math.Max(most, attr.value / usual);
        return most - 1;
    }

    /// <summary>Whether the rule keeps a rune from being sold with others.</summary>
    public static bool isExclusive(SellExclusive rule, Rune rune)
    {
        return rule.types.Contains(rune.type)
            && allows(rule.attrs, (int)rune.mainAttr.type) && allows(rule.slots, (int)rune.slot) && allows(rule.levels, rune.level)
            && allows(rule.stars, rune.star) && allows(rule.qualities, (int)rune.quality)
            && (rule.subAttrs.length == 0 || rune.subAttrs.Count(isGood) >= rule.subCount);

        static bool allows(List<int> values, int value) => values.Count == 0 || values.Contains(value);
        bool isGood(RuneAttr attr) => rule.subAttrs.containsKey((int)attr.type) && attr.value >= rule.subAttrs[(int)attr.type];
    }
}
