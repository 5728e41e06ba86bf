/*
 * Describes the rows of the rune tables. Column.of turns their public fields into columns by
 * reflection, so adding or renaming one changes the table's format, while properties and private
 * fields stay out of it. Refers names the tables in which a value above 0 must have a row, and
 * with needed set even 0 is an error. Whether a value is a percentage is asked of
 * runtime.rune.RuneAttr by attribute and not stored in the row.
 */
using client.data;
using commdef;

namespace dbc;

public class RuneAttrTemplate
{
    public RUNE_ATTR type;
    public int minValue, maxValue;
    [Localized] public string name, fullname;
    public string icon;
    /// <summary>
    /// Cache of midValue, where 0 stands for not yet worked out; a range whose middle is 0 is
    /// simply worked out on each read. Ends of 4 and 9 give 6.5 and so 7.
    /// </summary>
    int _midValue;

    /// <summary>Its name beside a value, which has a sign of percent of its own.</summary>
    public string title => fullname.TrimEnd('%', '٪', ' ');

    /// <summary>Half of the range's ends together, rounded up.</summary>
    public int midValue => _midValue != 0 ? _midValue : _midValue = (int)Math.Ceiling((minValue + maxValue) / 2.0);
    public bool isPercentType => runtime.rune.RuneAttr.isPercent(type);
}

public class RuneStar { public int star, pricePct, unequipPrice, maxLevel; }
public class RuneQuality { public int quality, pricePct, resetLimit, reforgeLimit; }

public class RunePowerup
{
    public int level, costGold, attack, defense, hp, speed, attackPct, defensePct, hpPct, critPct, critDmgPct, accuracyPct,
        resistancePct, discoverPct;

    /// <summary>
    /// Picks the column that belongs to the attribute, so a new attribute needs both a field and a
    /// case here. Without a case it gives 0, which a caller cannot tell from a bonus of 0.
    /// </summary>
    public int getValue(RUNE_ATTR attrType) => attrType switch
    {
        RUNE_ATTR.RA_ATTACK_VALUE => attack,
        RUNE_ATTR.RA_ATTACK_RATE100 => attackPct,
        RUNE_ATTR.RA_DEFENSE_VALUE => defense,
        RUNE_ATTR.RA_DEFENSE_RATE100 => defensePct,
        RUNE_ATTR.RA_HP_VALUE => hp,
        RUNE_ATTR.RA_HP_RATE100 => hpPct,
        RUNE_ATTR.RA_SPEED_VALUE => speed,
        RUNE_ATTR.RA_CRIT_RATE100 => critPct,
        RUNE_ATTR.RA_CRIT_DAMAGE_RATE100 => critDmgPct,
        RUNE_ATTR.RA_ACCURACY_RATE100 => accuracyPct,
        RUNE_ATTR.RA_RESISTANCE_RATE100 => resistancePct,
        RUNE_ATTR.RA_DISCOVER_RATE100 => discoverPct,
        _ => 0
    };
}

public class RuneMainAttr
{
    public RUNE_SLOT slot;
    [Refers(DBCFiles.RUNE_ATTR)] public RUNE_ATTR[] attrs = [];
}

public class RuneSchool
{
    public SCHOOL school;
    [Refers(DBCFiles.RUNE_TEMPLATE)] public int[] types = [];
    [Refers(DBCFiles.RUNE_TEMPLATE, needed = true)] public int typeAlmighty;
    [Refers(DBCFiles.HELP_CONTENT)] public int subHelpId;
}

public class StoneStat
{
    [Refers(DBCFiles.RUNE_ATTR, needed = true)] public RUNE_ATTR attr;
    public RUNE_QUALITY quality;
    public int lowerBound, upperBound;

    /// <summary>"4% to 9%".</summary>
    public string range => $"{write(lowerBound)} {strutil.to} {write(upperBound)}";

    /// <summary>
    /// Both bounds go by the same attr, so the two ends of a range cannot differ in unit.
    /// </summary>
    string write(int bound) => strutil.percentize(bound, runtime.rune.RuneAttr.isPercent(attr), false);
}

public class StoneGold
{
    public STONE_TYPE type;
    public int quality, useCost, sellPrice;
}

public class RewardRuneSet
{
    public int id;
    [Refers(DBCFiles.RUNE_TEMPLATE, needed = true)] public int runeType;
    public RUNE_QUALITY quality;
    [Refers(DBCFiles.RUNE_STAR, needed = true)] public int star;
}

public class FixedRune
{
    public int id;
    [Refers(DBCFiles.RUNE_TEMPLATE, needed = true)] public int type;
    [Refers(DBCFiles.RUNE_STAR, needed = true)] public int star;
    public int level;
    public RUNE_QUALITY quality;
    public int slot;
    /// <summary>
    /// 0 passes the check, so a row may leave this open, while type and star must exist in their
    /// tables.
    /// </summary>
    [Refers(DBCFiles.RUNE_ATTR)] public RUNE_ATTR mainAttr;
}

public class FixedStone
{
    public int id;
    [Refers(DBCFiles.RUNE_TEMPLATE)] public int runeType;
    public STONE_TYPE stoneType;
    public RUNE_QUALITY quality;
    [Refers(DBCFiles.RUNE_ATTR)] public RUNE_ATTR mainAttr;
}

public class RuneConstants
{
    public int bagCapacity, buybackCapacity, basePrice, qualityLevelSection, prefixTransformCost, prefixPriceScale;
    public RUNE_QUALITY gemQualityMin;
}
