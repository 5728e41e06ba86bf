/*
 * Handles the main attribute and the two affix conditions of the relic filter, all kept in option.
 * The attribute comes from a popup list, the affixes from a separate window whose answer returns
 * through onRelicAffixSelected or onRelicAffixGroupSelected. _waitingAffixNum remembers which
 * condition was asked about, and every accepted change ends in afterAffixes, which renews the
 * labels and sorts.
 */
using commdef;

/// <summary>What relics must raise, and two affixes that they must have, or one of a group of affixes.</summary>
public sealed partial class RelicFilters
{
    [Part] Button relicAttrFilterBtn, relicAffixFilterBtn, relicAffixFilterBtn2;
    [Part] DataListVirtual relicAttrFilterList;

    /// <summary>Which of the two the player is asked for; 0 for none.</summary>
    int _waitingAffixNum;

    void bindAffixes()
    {
        (relicAttrFilterBtn.onClick, relicAttrFilterList.onClick) = (toggleRelicAttrFilter, onRelicAttrFilterChange);
        (relicAffixFilterBtn.onClick, relicAffixFilterBtn2.onClick) = (toggleRelicAffixFilter, toggleRelicAffixFilter2);
        // Filled once in the order of attrOrders, so a row number is also an index there;
        // onRelicAttrFilterChange relies on that.
        relicAttrFilterList.fill([.. RelicHelper.attrOrders]);
    }

    void showAffixes()
    {
        relicAttrFilterBtn.label = option.attr == RUNE_ATTR.RA_NONE ? DBC.text.runemng_main_attr : RuneHelper.getAttrName(option.attr);
        (relicAffixFilterBtn.label, relicAffixFilterBtn2.label) = (labelOf(option.affix1, option.group1), labelOf(option.affix2, option.group2));
    }

    /// <summary>
    /// A single affix goes before a group. With neither, or with a group that is not in the data,
    /// the general caption is shown.
    /// </summary>
    static string labelOf(RELIC_AFFIX_TYPE affix, int group) =>
        affix != RELIC_AFFIX_TYPE.RAT_NONE ? RelicHelper.getAffixName(affix) : DBC.relicAffixGroups.GetValueOrDefault(group)?.name ?? DBC.text.runemng_affix;

    void toggleRelicAttrFilter()
    {
        onSearch?.Invoke();
        relicAttrFilterList.popup(relicAttrFilterBtn);
        // Set anew on each opening, so that the mark follows option.attr even if it was changed
        // elsewhere; an attribute that is not listed gives -1.
        relicAttrFilterList.setSelectIndexMute(RelicHelper.attrOrders.IndexOf(option.attr));
    }

    void onRelicAttrFilterChange(int row)
    {
        View.hidePopui();
        option.attr = RelicHelper.attrOrders[row];
        afterAffixes();
    }

    void afterAffixes()
    {
        showLabels();
        sortRelics();
    }

    void toggleRelicAffixFilter() => askAffix(1, option.affix1, option.group1);
    void toggleRelicAffixFilter2() => askAffix(2, option.affix2, option.group2);

    void askAffix(int number, RELIC_AFFIX_TYPE affix, int group)
    {
        // Noted before the window opens, since its answer does not say which of the two conditions
        // it is for.
        _waitingAffixNum = number;
        onSearch?.Invoke();
        // The type of the argument carries the meaning: an affix, a group as a plain number, or
        // null if the condition is empty.
        View.open(WINDOW_ID.AFFIXFILTER, affix != RELIC_AFFIX_TYPE.RAT_NONE ? affix : group != 0 ? group : null);
    }

    void onRelicAffixSelected(RELIC_AFFIX_TYPE type) => answer(type, 0);
    void onRelicAffixGroupSelected(int group) => answer(RELIC_AFFIX_TYPE.RAT_NONE, group);

    /// <summary>
    /// Writes affix and group as a pair, so choosing one kind clears the other: picking group 3
    /// after an affix stores RAT_NONE and 3. If neither condition was asked about, the answer is
    /// ignored and nothing is sorted.
    /// </summary>
    void answer(RELIC_AFFIX_TYPE affix, int group)
    {
        if (_waitingAffixNum == 1) (option.affix1, option.group1) = (affix, group);
        else if (_waitingAffixNum == 2) (option.affix2, option.group2) = (affix, group);
        else return;
        afterAffixes();
    }
}
