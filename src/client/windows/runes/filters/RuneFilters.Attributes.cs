/*
 * Turns the player's wishes for rune values into fields of the option that the whole class shares.
 * Either a main value and two other values count, or a list of ranges, and option.useRangeMode
 * tells which group is shown. Each handler that changes a wish ends in afterAttributes, which
 * draws the labels and sorts again. openAttributes has to run before showAttributes, as it loads
 * the mode from the settings.
 */
using commdef;
using runtime.rune;

/// <summary>
/// What runes must raise: one main value, and two others that they must have or must not have. Instead of these two, the player
/// may give bounds for any number of values.
/// </summary>
public sealed partial class RuneFilters
{
    [Part] Button mainPropFilterBtn, subPropFilterBtn, subPropFilterBtn2, attrRangeBtn;
    [Part] DataListVirtual mainPropFilterList, subPropFilterList, subPropFilterList2;
    [Part] ToggleButton excludeBtn, excludeBtn2, attrToggle;
    [Part] Node attr2Group, attr4Group;
    /// <summary>The first of the bounds.</summary>
    [Part] Text[] attr4Labels;

    /// <summary>
    /// Refers to the setting of the bag or of the management window, so the two remember their
    /// modes apart.
    /// </summary>
    ref bool useRanges => ref forInventory ? ref Setting.gameplay.inventory4Attr : ref Setting.gameplay.manage4Attr;

    void bindAttributes()
    {
        mainPropFilterBtn.onClick = toggleMainPropFilter;
        subPropFilterBtn.onClick = toggleSubPropFilter;
        subPropFilterBtn2.onClick = toggleSubPropFilter2;
        mainPropFilterList.onClick = onMainPropFilterChange;
        subPropFilterList.onClick = onSubPropFilterChange;
        subPropFilterList2.onClick = onSubPropFilterChange2;
        (excludeBtn.onClick, excludeBtn2.onClick) = (recheckSubProp1, recheckSubProp2);
        (attrToggle.onClick, attrRangeBtn.onClick) = (onAttrToggle, openAttrRangePanel);
        // All three lists get the same values in the same order, so a row in any of them is an
        // index into RuneHelper.attrOrders.
        foreach (var list in (DataListVirtual[])[mainPropFilterList, subPropFilterList, subPropFilterList2]) list.fill([.. RuneHelper.attrOrders]);
    }

    void openAttributes() => attrToggle.selected = option.useRangeMode = useRanges;

    void showAttributes()
    {
        mainPropFilterBtn.label = option.mainProp == RUNE_ATTR.RA_NONE ? DBC.text.runemng_main_attr : RuneHelper.getAttrName(option.mainProp);
        subPropFilterBtn.label = labelOf(option.subProp, option.excludeProp);
        subPropFilterBtn2.label = labelOf(option.subProp2, option.excludeProp2);
        (attr2Group.active, attr4Group.active) = (!option.useRangeMode, option.useRangeMode);
        refresh4Attr();
    }

    /// <summary>
    /// A wanted value is shown by its name, an unwanted one inside the text for "not contained",
    /// and with neither the general title appears.
    /// </summary>
    static string labelOf(RUNE_ATTR wanted, RUNE_ATTR unwanted) =>
        wanted != RUNE_ATTR.RA_NONE ? RuneHelper.getAttrName(wanted)
        : unwanted != RUNE_ATTR.RA_NONE ? strutil.param(DBC.text.not_contains, RuneHelper.getAttrName(unwanted)) : DBC.text.runemng_sub_attr;

    void refresh4Attr()
    {
        // Labels beyond the last range show the general title: with four labels and two ranges,
        // the third and fourth do. Ranges beyond the last label still stay in the option.
        for (int i = 0; i < attr4Labels.Length; i++) attr4Labels[i].text = i < option.attrRanges.Count ? describe(option.attrRanges[i]) : DBC.text.runemng_sub_attr;
    }

    static string describe(RuneAttrRange range)
    {
        string write(RuneAttr bound) => strutil.percentize(bound.value, bound.isPercentType, false);
        // Equal bounds are written once. Leaving the percent format aside, 5 and 5 give "5", while
        // 5 and 9 give "5~9". The name comes from the lower bound, so both bounds must be of one
        // attribute.
        return strutil.param(DBC.text.labelled, range.min.name, write(range.min) + (range.min.value == range.max.value ? "" : "~" + write(range.max)));
    }

    void toggleMainPropFilter() => popup(mainPropFilterList, mainPropFilterBtn, option.mainProp);
    void toggleSubPropFilter() => popup(subPropFilterList, subPropFilterBtn, askedFor(option.subProp, option.excludeProp));
    void toggleSubPropFilter2() => popup(subPropFilterList2, subPropFilterBtn2, askedFor(option.subProp2, option.excludeProp2));

    /// <summary>
    /// Finds the value of a button whether it is wanted or unwanted, since choose fills only one of
    /// the two.
    /// </summary>
    static RUNE_ATTR askedFor(RUNE_ATTR wanted, RUNE_ATTR unwanted) => wanted != RUNE_ATTR.RA_NONE ? wanted : unwanted;

    void popup(DataListVirtual list, Button from, RUNE_ATTR chosen)
    {
        onSearch?.Invoke();
        list.popup(from);
        // Marks the present value without choosing it anew. A value that is not in the list gives
        // -1, which selects nothing.
        list.setSelectIndexMute(RuneHelper.attrOrders.IndexOf(chosen));
    }

    void onMainPropFilterChange(int row)
    {
        View.hidePopui();
        var attr = RuneHelper.attrOrders[row];
        // Has to come before the assignment, as it could otherwise take away the value just set.
        option.removeProp(attr);
        option.mainProp = attr;
        afterAttributes();
    }

    void onSubPropFilterChange(int row) => choose(RuneHelper.attrOrders[row], excludeBtn, ref option.subProp, ref option.excludeProp);
    void onSubPropFilterChange2(int row) => choose(RuneHelper.attrOrders[row], excludeBtn2, ref option.subProp2, ref option.excludeProp2);
    /// <summary>
    /// Runs when the exclude button changes and puts the same value on the other side. If subProp
    /// held a value and the button is now on, excludeProp gets it and subProp becomes RA_NONE. With
    /// nothing chosen, both stay RA_NONE.
    /// </summary>
    void recheckSubProp1() => choose(askedFor(option.subProp, option.excludeProp), excludeBtn, ref option.subProp, ref option.excludeProp);
    void recheckSubProp2() => choose(askedFor(option.subProp2, option.excludeProp2), excludeBtn2, ref option.subProp2, ref option.excludeProp2);

    /// <summary>No value is asked for twice.</summary>
    void choose(RUNE_ATTR attr, Button exclude, ref RUNE_ATTR wanted, ref RUNE_ATTR unwanted)
    {
        // The exclude buttons lead here too, when no list needs to be open.
        if (View.isPoping) View.hidePopui();
        if (exclude.selected) option.removeExcludeProp(attr);
        else option.removeProp(attr);
        (wanted, unwanted) = exclude.selected ? (RUNE_ATTR.RA_NONE, attr) : (attr, RUNE_ATTR.RA_NONE);
        afterAttributes();
    }

    /// <summary>Some orders follow the values that are asked for.</summary>
    void afterAttributes()
    {
        showAttributes();
        sortRunes();
    }

    void onAttrToggle()
    {
        // The setting and the option must hold the same mode, because showAttributes reads only
        // the option.
        useRanges = option.useRangeMode = attrToggle.selected;
        Setting.gameplay.save();
        afterAttributes();
    }

    void openAttrRangePanel() => View.open(WINDOW_ID.SUBRANGE, option.attrRanges);

    void onAttr4Selected(List<RuneAttrRange> ranges)
    {
        // Refills the present list instead of replacing it. The ranges passed in must therefore be
        // another list, or clearing would empty them as well.
        option.attrRanges.Clear();
        option.attrRanges.AddRange(ranges);
        afterAttributes();
    }
}
