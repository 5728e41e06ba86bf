using commdef;
using runtime.rune;

/// <summary>Which runes a list shows. Each window keeps its own.</summary>
public sealed class RuneOption
{
    /// <summary>Kinds of runes; none means all.</summary>
    public readonly List<int> types = [];
    public List<int> marks;
    public RUNE_ATTR mainProp, subProp, subProp2, excludeProp, excludeProp2;
    public RUNE_SLOT slot;
    /// <summary>Attributes with bounds, in the order chosen. They count instead of the sub-attributes when the mode is on.</summary>
    public readonly List<RuneAttrRange> attrRanges = [];
    public bool useRangeMode;

    public RuneOption() => reset();

    /// <summary>Keeps kinds, slot and ranges, which have buttons of their own.</summary>
    public void reset()
    {
        marks = [.. Enumerable.Range(0, (int)GAME_MARK.CRIT + 1)];
        mainProp = subProp = subProp2 = excludeProp = excludeProp2 = RUNE_ATTR.RA_NONE;
    }

    public string typeNames => types.Count == 0 ? DBC.text.type_select : string.Join(',', types.Select(static type => DBC.runes[type].name));

    public void removeProp(RUNE_ATTR attr)
    {
        clear(ref mainProp, attr);
        clear(ref subProp, attr);
        clear(ref subProp2, attr);
    }

    public void removeExcludeProp(RUNE_ATTR attr)
    {
        clear(ref excludeProp, attr);
        clear(ref excludeProp2, attr);
    }

    static void clear(ref RUNE_ATTR chosen, RUNE_ATTR attr)
    {
        if (chosen == attr) chosen = RUNE_ATTR.RA_NONE;
    }
}
