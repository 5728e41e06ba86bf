/*
 * Lets the player pick a group of affixes and then one affix in it, and answers with an event. The
 * starting choice comes from initParam, which may be an affix type, a group number or nothing.
 * Selecting a group refills the list of affixes, and the button sends either the affix or, if none
 * is chosen, the group.
 */
using commdef;
using dbc;

/// <summary>Asks for an affix of relics, or for any of a group.</summary>
public sealed class WindowAffixfilter : WindowBase
{
    [Part] DataListVirtual groupList, affixList;
    [Part] Button okBtn;

    /// <summary>
    /// Row 0 holds a text instead of a group, so the cast in onGroupSelect gives null there, which
    /// means all groups.
    /// </summary>
    object?[] groups = [];
    RelicAffixInfo[] allAffixes = [];
    object?[] filteredAffixes = [];
    RelicAffixGroup? curGroup;
    RelicAffixInfo? curAffix;

    protected override void onAwake()
    {
        base.onAwake();
        groupList.onSelect = onGroupSelect;
        affixList.onSelect = onAffixSelect;
        okBtn.onClick = onDoneClick;
    }

    protected override void onOpen()
    {
        // The lists are built at the first opening and kept for later ones.
        if (groups.Length == 0) createList();
        curAffix = initParam is RELIC_AFFIX_TYPE type ? DBC.relicAffixInfoes.GetValueOrDefault(type) : null;
        int group = curAffix?.group ?? initParam as int? ?? 0;
        // The first row stands for all of them.
        int row = Math.Max(0, Array.FindIndex(groups, one => one is RelicAffixGroup { id: var id } && id == group));
        groupList.setSelectIndexMute(row);
        groupList.scrollTo(row);
        // The muted selection does not call this. curAffix must be set by now, as it is kept only
        // if it belongs to the group.
        onGroupSelect(row);
    }

    protected override void onClose() => (curAffix, curGroup) = (null, null);

    void createList()
    {
        groups = [DBC.text.all, .. DBC.relicAffixGroups.Values];
        allAffixes = [.. DBC.relicAffixInfoes.Values.Where(static affix => !affix.isHidden)];
        Array.Sort(allAffixes, RelicAffixInfo.comparer);
        groupList.fill(groups);
    }

    void onGroupSelect(int row)
    {
        curGroup = groups[row] as RelicAffixGroup;
        // An affix does not outlast a change to another group or to all groups.
        if (curGroup == null || curAffix?.group != curGroup.id) curAffix = null;
        filterAffixList();
    }

    void filterAffixList()
    {
        filteredAffixes = [DBC.text.all, .. allAffixes.Where(affix => curGroup == null || affix.group == curGroup.id)];
        affixList.fill(filteredAffixes);
        // With no affix chosen the search gives -1, so the row for all is selected.
        int row = Math.Max(0, Array.IndexOf(filteredAffixes, curAffix));
        affixList.setSelectIndexMute(row);
        affixList.scrollTo(row);
    }

    void onAffixSelect(int row) => curAffix = filteredAffixes[row] as RelicAffixInfo;

    void onDoneClick()
    {
        // Group 0 is sent when neither an affix nor a group is chosen.
        if (curAffix != null) sys.dispatch(RelicEvent.SELECT_AFFIX, curAffix.type);
        else sys.dispatch(RelicEvent.SELECT_AFFIX_GROUP, curGroup?.id ?? 0);
        Close();
    }
}
