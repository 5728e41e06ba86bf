using commdef;
using runtime.rune;

public static partial class RuneHelper
{
    /// <summary>By the time of their arrival all runes are one list, otherwise there is one for each slot.</summary>
    public static void sort(RUNE_SORTING_TYPE sorting)
    {
        if (container == null) return;
        if (sorting == RUNE_SORTING_TYPE.RECENT) allRunes.Sort(idSorting);
        Comparison<Rune>? order = sorting switch
        {
            RUNE_SORTING_TYPE.LEVEL => levelSort,
            RUNE_SORTING_TYPE.LEVEL_ASCEND => levelReverseSort,
            RUNE_SORTING_TYPE.STAR => starSort,
            RUNE_SORTING_TYPE.QUALITY => qualitySort,
            RUNE_SORTING_TYPE.SUB_PROPERTY => subPropertySorting,
            RUNE_SORTING_TYPE.SUB_PROPERTY_SUM => subPropertySumSorting,
            _ => null
        };
        if (order == null) return;
        foreach (var runes in slotRunes.Values) runes.Sort(order);
    }

    /// <summary>Decides where another order leaves two runes equal.</summary>
    public static int descendingSort(Rune a, Rune b) =>
        a.star != b.star ? b.star - a.star
        : a.type != b.type ? a.type - b.type
        : a.quality != b.quality ? b.quality - a.quality
        : a.level != b.level ? b.level - a.level
        : a.id.CompareTo(b.id);

    public static int levelSort(Rune a, Rune b) => a.level != b.level ? b.level - a.level : descendingSort(a, b);
    public static int levelReverseSort(Rune a, Rune b) => a.level != b.level ? a.level - b.level : descendingSort(a, b);
    public static int starSort(Rune a, Rune b) => descendingSort(a, b);
    public static int qualitySort(Rune a, Rune b) => a.quality != b.quality ? b.quality - a.quality : descendingSort(a, b);
    public static int idSorting(Rune a, Rune b) => Rune.sortById(a, b);

    /// <summary>By the attributes that the filter asks for, the first one chosen first.</summary>
    public static int subPropertySorting(Rune a, Rune b)
    {
        int order = 0;
        if (option.useRangeMode)
        {
            foreach (var range in option.attrRanges)
                if ((order = compareSubProp(a, b, range.min.type)) != 0) return order;
        }
        else
        {
            if (option.subProp != RUNE_ATTR.RA_NONE) order = compareSubProp(a, b, option.subProp);
            if (order == 0 && option.subProp2 != RUNE_ATTR.RA_NONE) order = compareSubProp(a, b, option.subProp2);
        }
        return order != 0 ? order : descendingSort(a, b);
    }

    /// <summary>Runes without the attribute come last.</summary>
    public static int compareSubProp(Rune a, Rune b, RUNE_ATTR attr) =>
        (getAttr(b, attr)?.finalValue ?? int.MinValue).CompareTo(getAttr(a, attr)?.finalValue ?? int.MinValue);

    /// <summary>By the sum of these attributes, amounts and rates alike.</summary>
    public static int subPropertySumSorting(Rune a, Rune b)
    {
        Span<RUNE_ATTR> attrs = stackalloc RUNE_ATTR[option.useRangeMode ? option.attrRanges.Count : 2];
        if (option.useRangeMode)
            for (int i = 0; i < attrs.Length; i++) attrs[i] = option.attrRanges[i].min.type;
        else (attrs[0], attrs[1]) = (option.subProp, option.subProp2);
        return compareSubPropSum(a, b, attrs) is not 0 and var order ? order : descendingSort(a, b);
    }

    public static int compareSubPropSum(Rune a, Rune b, ReadOnlySpan<RUNE_ATTR> attrs) => sum(b, attrs) - sum(a, attrs);

    static int sum(Rune rune, ReadOnlySpan<RUNE_ATTR> attrs)
    {
        int sum = rune.prefixAttr is { } prefix && attrs.Contains(prefix.type) ? prefix.value : 0;
        foreach (var attr in rune.subAttrs)
            if (attrs.Contains(attr.type)) sum += attr.finalValue;
        return sum;
    }
}
