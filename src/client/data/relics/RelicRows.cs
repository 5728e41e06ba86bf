/*
 * Holds relics with their categories, qualities and affixes. A relic names its category, and an
 * affix template names its info by type, which in turn names a group for display order. The rows
 * mostly carry data; the two computed members settle an affix's upper limit and the order of affix
 * infos.
 */
using client.data;
using commdef;

namespace dbc;

public class RelicTemplate
{
    public int id;
    [Localized] public string name, description;
    public string icon;
    public SCHOOL school;
    [Refers(DBCFiles.MONSTER_TAG)] public int tag;
    public RELIC_SLOT slot;
    [Refers(DBCFiles.RELIC_CATEGORY, needed = true)] public int category;
    public bool isUnique;
}

public class RelicCategory
{
    public int id;
    [Localized] public string name, description;
    public string icon;
    public RELIC_SLOT slot;
    public int sortingIndex;
    public RelicAttr attr = new();
    public int priceFactor;
}

public class RelicAttr
{
    public RELIC_MAIN_ATTR type;
    public int min, max;
}

public class RelicQuality
{
    public RUNE_QUALITY quality;
    public int prefixMinCount, suffixMinCount, totalAffixCount, priceFactor;
}

public class RelicAffixTemplate
{
    public int id;
    /// <summary>
    /// Several templates may share a type; DBC.relicAffixesByType then keeps the first.
    /// </summary>
    [Refers(DBCFiles.RELIC_AFFIX_INFO, needed = true)] public RELIC_AFFIX_TYPE type;
    public int valueMin, valueMax;
    [Refers(DBCFiles.SKILL_TEMPLATE)] public int[] spells = [];
    public bool isNegative, isPrefix;

    /// <summary>
    /// Without a valueMax the number of spells is the limit: valueMax 0 with three spells gives 3,
    /// and with none gives 0.
    /// </summary>
    public int max => valueMax != 0 ? valueMax : spells.Length;
}

public class RelicAffixInfo
{
    public RELIC_AFFIX_TYPE type;
    /// <summary>
    /// Rewritten after loading by DBC._replaceBuffNames, so it may differ from the string table.
    /// </summary>
    [Localized] public string name;
    [Refers(DBCFiles.RELIC_AFFIX_GROUP)] public int group;
    public int sortingIndex;
    public RELIC_AFFIX_TYPE positiveType, parentType;
    public bool isHidden, isAttr;

    /// <summary>
    /// Compares group, then sortingIndex, then type. Groups 1 and 2 give -1 whatever the rest;
    /// within one group, indexes 7 and 4 give 3, so b comes first. The differences must fit an int.
    /// </summary>
    public static int comparer(RelicAffixInfo a, RelicAffixInfo b) =>
        a.group != b.group ? a.group - b.group : a.sortingIndex != b.sortingIndex ? a.sortingIndex - b.sortingIndex : a.type - b.type;
}

public class RelicAffixGroup
{
    public int id;
    [Localized] public string name;
    public string icon;
}

public class FixedRelic
{
    public int id;
    [Refers(DBCFiles.RELIC_TEMPLATE, needed = true)] public int relicId;
    public RUNE_QUALITY quality;
}

public class RelicConstants
{
    public int bagCapacity, buybackCapacity, basePrice, unequipGold, uniquePriceFactor, equipRequireStar;
}
