using commdef;
using runtime.relic;

public static partial class RelicHelper
{
    /// <summary>By category and by arrival all relics are one list, otherwise there is one for each school and tag.</summary>
    public static void sort(RELIC_SORTING_TYPE sorting)
    {
        if (container == null) return;
        if (sorting == RELIC_SORTING_TYPE.CATEGORY) allRelics.Sort(categorySort);
        if (sorting == RELIC_SORTING_TYPE.RECENT) allRelics.Sort(idSorting);
        Comparison<Relic>? order = sorting switch
        {
            RELIC_SORTING_TYPE.TYPE => typeSort,
            RELIC_SORTING_TYPE.QUALITY => qualitySort,
            RELIC_SORTING_TYPE.ATTR => attrSorting,
            RELIC_SORTING_TYPE.AFFIX => affixSorting,
            _ => null
        };
        if (order == null) return;
        foreach (var relics in schoolRelics.Values) relics.Sort(order);
        foreach (var relics in tagRelics.Values) relics.Sort(order);
    }

    /// <summary>Decides where another order leaves two relics equal.</summary>
    public static int descendingSort(Relic a, Relic b) =>
        a.slot != b.slot ? a.slot - b.slot
        : a.template.school != b.template.school ? a.template.school - b.template.school
        : a.template.tag != b.template.tag ? a.template.tag - b.template.tag
        : a.template.isUnique != b.template.isUnique ? (a.template.isUnique ? -1 : 1)
        : a.quality != b.quality ? b.quality - a.quality
        : a.category != b.category ? b.category.id - a.category.id
        : a.template.id != b.template.id ? b.template.id - a.template.id
        : a.id.CompareTo(b.id);

    public static int typeSort(Relic a, Relic b) => descendingSort(a, b);
    public static int qualitySort(Relic a, Relic b) => a.quality != b.quality ? b.quality - a.quality : descendingSort(a, b);

    public static int categorySort(Relic a, Relic b) =>
        a.category != b.category ? a.category.id - b.category.id
        : a.template.id != b.template.id ? a.template.id - b.template.id
        : descendingSort(a, b);

    public static int attrSorting(Relic a, Relic b) =>
        a.attr.type != b.attr.type ? a.attr.type - b.attr.type
        : a.attr.value != b.attr.value ? b.attr.value.CompareTo(a.attr.value)
        : descendingSort(a, b);

    public static int idSorting(Relic a, Relic b) => Relic.sortById(a, b);

    /// <summary>By what the filter asks for, the first choice first; by all affixes if it asks for none.</summary>
    public static int affixSorting(Relic a, Relic b)
    {
        int order = compareChosen(a, b, option.affix1, option.group1);
        if (order == 0) order = compareChosen(a, b, option.affix2, option.group2);
        if (order == 0 && option is { affix1: RELIC_AFFIX_TYPE.RAT_NONE, affix2: RELIC_AFFIX_TYPE.RAT_NONE, group1: 0, group2: 0 })
            order = compareAffixAll(a, b);
        return order != 0 ? order : descendingSort(a, b);
    }

    static int compareChosen(Relic a, Relic b, RELIC_AFFIX_TYPE affix, int group) =>
        affix != RELIC_AFFIX_TYPE.RAT_NONE ? compareAffix(a, b, affix) : group != 0 ? compareAffixGroup(a, b, group) : 0;

    /// <summary>An affix that lowers what is asked for is worse than none.</summary>
    public static int compareAffix(Relic a, Relic b, RELIC_AFFIX_TYPE type)
    {
        return score(b).CompareTo(score(a));

        int score(Relic relic)
        {
            foreach (var affix in relic.affixes)
                if (affix.type == type || affix.info?.parentType == type) return affix.value;
                else if (affix.info?.positiveType == type) return -affix.value;
            return 0;
        }
    }

    public static int compareAffixGroup(Relic a, Relic b, int groupId) => sum(b, groupId).CompareTo(sum(a, groupId));
    public static int compareAffixAll(Relic a, Relic b) => sum(b, 0).CompareTo(sum(a, 0));

    /// <summary>How near its affixes are to the best ones, in percent together. Bad ones count against it.</summary>
    static long sum(Relic relic, int groupId)
    {
        long sum = 0;
        foreach (var affix in relic.affixes)
        {
            if (groupId != 0 && affix.info?.group != groupId || affix.template.max == 0) continue;
            long percent = affix.value * 100L / affix.template.max;
            sum += affix.template.isNegative ? -percent : percent;
        }
        return sum;
    }
}
