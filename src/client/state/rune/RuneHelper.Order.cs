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
            _ => null
        };
        var chosen = getChosenProps();
        foreach (var runes in slotRunes.Values)
            if (order != null) runes.Sort(order);
            else if (sorting == RUNE_SORTING_TYPE.SUB_PROPERTY) sortBy(runes, rune => Array.ConvertAll(chosen, attr => getValue(rune, attr)));
            else if (sorting == RUNE_SORTING_TYPE.SUB_PROPERTY_SUM) sortBy(runes, rune => [sum(rune, chosen)]);
    }

    /// <summary>The attributes that the filter asks for, in the order of the player's choice.</summary>
    static RUNE_ATTR[] getChosenProps() => option.useRangeMode ? [.. option.attrRanges.Select(static range => range.min.type)]
        : [.. new[] { option.subProp, option.subProp2 }.Where(static attr => attr != RUNE_ATTR.RA_NONE)];

    /// <summary>Looks for attributes once for each rune, and not for each comparison.</summary>
    static void sortBy(List<Rune> runes, Func<Rune, int[]> values)
    {
        var valued = runes.ConvertAll(rune => (values: values(rune), rune));
        valued.Sort(static (a, b) => b.values.AsSpan().SequenceCompareTo(a.values) is not 0 and var order ? order : descendingSort(a.rune, b.rune));
        for (int i = 0; i < runes.Count; i++) runes[i] = valued[i].rune;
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
        foreach (var attr in getChosenProps())
            if (compareSubProp(a, b, attr) is not 0 and var order) return order;
        return descendingSort(a, b);
    }

    /// <summary>Runes without the attribute come last.</summary>
    public static int compareSubProp(Rune a, Rune b, RUNE_ATTR attr) => getValue(b, attr).CompareTo(getValue(a, attr));

    static int getValue(Rune rune, RUNE_ATTR attr) => getAttr(rune, attr)?.finalValue ?? int.MinValue;

    /// <summary>By the sum of these attributes, amounts and rates alike.</summary>
    public static int subPropertySumSorting(Rune a, Rune b) =>
        compareSubPropSum(a, b, getChosenProps()) is not 0 and var order ? order : descendingSort(a, b);

    public static int compareSubPropSum(Rune a, Rune b, RUNE_ATTR[] attrs) => sum(b, attrs).CompareTo(sum(a, attrs));

    static int sum(Rune rune, RUNE_ATTR[] attrs)
    {
        int sum = rune.prefixAttr is { } prefix && attrs.Contains(prefix.type) ? prefix.value : 0;
        foreach (var attr in rune.subAttrs)
            if (attrs.Contains(attr.type)) sum += attr.finalValue;
        return sum;
    }
}
