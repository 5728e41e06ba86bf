using commdef;
using runtime.relic;

/// <summary>The player's relics as lists show them. A window sets its filter, collects, sorts, and asks what passes.</summary>
public static partial class RelicHelper
{
    public static readonly SCHOOL[] schools = [SCHOOL.SCH_WATER, SCHOOL.SCH_FIRE, SCHOOL.SCH_WOOD, SCHOOL.SCH_LIGHT, SCHOOL.SCH_DARK];
    public static readonly int[] tags = [1, 2, 3, 4, 5, 6, 7];
    /// <summary>How the menu orders main attributes.</summary>
    public static readonly List<RUNE_ATTR> attrOrders =
        [RUNE_ATTR.RA_NONE, RUNE_ATTR.RA_HP_VALUE, RUNE_ATTR.RA_ATTACK_VALUE, RUNE_ATTR.RA_DEFENSE_VALUE];

    static RelicOption option = new();
    public static List<Relic> allRelics = [];
    public static Dictionary<SCHOOL, List<Relic>> schoolRelics = [];
    public static Dictionary<int, List<Relic>> tagRelics = [];
    /// <summary>Null before the first collecting.</summary>
    public static RelicContainer? container;

    public static void init(RelicOption option) => RelicHelper.option = option;

    public static void recollect(bool containsEquipped)
    {
        container = containsEquipped ? Runtime.relic.all : Runtime.relic.bag;
        allRelics = [.. container.dict.Values];
        schoolRelics = schools.ToDictionary(static school => school, static _ => new List<Relic>());
        tagRelics = tags.ToDictionary(static tag => tag, static _ => new List<Relic>());
        foreach (var relic in allRelics)
            (relic.slot switch
            {
                RELIC_SLOT.RLS_SCHOOL => schoolRelics.GetValueOrDefault(relic.template.school),
                RELIC_SLOT.RLS_TAG => tagRelics.GetValueOrDefault(relic.template.tag),
                _ => null
            })?.Add(relic);
    }

    public static bool checkPass(object? obj) =>
        obj is Relic relic
        && (relic.slot != RELIC_SLOT.RLS_SCHOOL || option.schools.Contains(relic.template.school))
        && (relic.slot != RELIC_SLOT.RLS_TAG || option.tags.Contains(relic.template.tag))
        && option.marks.Contains(relic.mark)
        && (option.attr == RUNE_ATTR.RA_NONE || option.attr == relic.attr.type)
        && hasGroup(relic, option.group1) && hasGroup(relic, option.group2)
        && hasAffix(relic, option.affix1) && hasAffix(relic, option.affix2);

    static bool hasGroup(Relic relic, int group)
    {
        if (group == 0) return true;
        foreach (var affix in relic.affixes)
            if (affix.info?.group == group) return true;
        return false;
    }

    /// <summary>Also one that lowers what is asked for, or is a part of it.</summary>
    static bool hasAffix(Relic relic, RELIC_AFFIX_TYPE type)
    {
        if (type == RELIC_AFFIX_TYPE.RAT_NONE) return true;
        foreach (var affix in relic.affixes)
            if (affix.type == type || affix.info?.positiveType == type || affix.info?.parentType == type) return true;
        return false;
    }
}
