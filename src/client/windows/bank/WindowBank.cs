/*
 * Stores monsters from the main list or the reserve in the bank and brings them back. The storage
 * side has two levels: storageList shows groups by kind, and a click opens physiqueGroup, whose
 * list holds the single monsters to take; its onShow and onBack switch between them. getError
 * decides who may be stored and feeds the marks, the item check and the messages. Storing and
 * restoring only dispatch events, and the refresh methods redraw once the data has changed. Both
 * sides are ordered by Setting.gameplay.storageSort.
 */
using runtime.monster;

/// <summary>The cellar, where monsters that have not begun to grow rest on shelves. There they take no room.</summary>
public sealed class WindowBank : MovingWindow
{
    /// <summary>
    /// The rows of sortList follow this order, so a row number is also an index here.
    /// </summary>
    public MONSTER_SORT[] SORT_TYPES = [MONSTER_SORT.OBTAIN, MONSTER_SORT.GRADE, MONSTER_SORT.SCHOOL, MONSTER_SORT.MONSTER];

    [Part] Text bagLabel;
    [Part] ToggleButton reserveBtn;
    [Part] Button sortBtn;
    [Part] Node sortMenu, storageGroup, emptyLabel;
    [Part] DataListVirtual sortList;
    [Part] StoredKind physiqueGroup;

    /// <summary>
    /// Taking back concerns single monsters, so the base class puts its checks on the inner list;
    /// storageList cannot be selected and only opens a kind.
    /// </summary>
    protected override DataListVirtual takeList => physiqueGroup.physiqueList;

    protected override void onAwake()
    {
        base.onAwake();
        bagList.itemChecker = static data => data is Monster monster && canStorage(monster);
        bagList.onClick = onBagClick;
        storageList.type = LIST_SELECT_TYPE.NO_SELECT;
        (storageList.onClick, storageList.onKeep) = (showPhysiqueList, onPeekKind);
        reserveBtn.onClick = refreshBag;
        sortBtn.onClick = openSortMenu;
        sortList.onClick = onSortChosen;
        (physiqueGroup.onShow, physiqueGroup.onBack) = (showGroup, showGroups);
        sortMenu.active = false;
    }

    protected override void onOpen()
    {
        physiqueGroup.back();
        showSort();
        refreshBag();
        refreshStorage();
        updateCurrency();
    }

    protected override void onClose()
    {
        (selectBtn.selected, reserveBtn.selected) = (false, false);
        uncheckBag();
        physiqueGroup.back();
        View.hidePopui();
        if (Runtime.monster?.bag is not { } bag) return;
        // The marks sit on the monsters themselves, which other windows share, so they are wiped
        // on closing.
        foreach (var monster in bag) monster.placementData = null;
    }

    // Who travels along.

    static bool isMote(Monster monster) => monster.template.familyId == DBC.monsterConstants.rainbowmonFamily;

    /// <summary>
    /// The first reason found wins: a monster at level 5 with an extra star is refused for its
    /// level. Duties are checked last, when nothing else objects.
    /// </summary>
    public static bool canStorage(Monster monster) => getError(monster) == null;

    /// <summary>Only those rest that are still as they came.</summary>
    static string? getError(Monster monster) =>
        isMote(monster) ? texts.cannot_select_by_material
        : monster.level > 1 ? texts.cannot_select_by_level
        : monster.star > monster.template.defaultStar ? texts.cannot_select_by_star
        : monster.talentStar > 0 ? texts.cannot_select_by_talentstar
        : monster.exp > 0 ? texts.cannot_select_by_exp
        : monster.skills.Any(static skill => skill.level > 1) ? texts.cannot_select_by_skill
        : monster.soulLevel > 0 ? texts.cannot_select_by_soul
        : MonsterDuties.checkCanLeave(monster);

    /// <summary>Those that could rest come first.</summary>
    public void refreshBag()
    {
        bagLabel.text = reserveBtn.selected ? texts.reserve_monsters : texts.main_monsters;
        // Sorting works on this copy and not on the list that Runtime.monster returned.
        List<Monster> monsters = [.. reserveBtn.selected ? Runtime.monster.getReserveList() : Runtime.monster.getMainList()];
        foreach (var monster in monsters) monster.placementData = new() { isNotavailable = !canStorage(monster) };
        Comparison<Monster>? order = Setting.gameplay.storageSort switch { MONSTER_SORT.GRADE => Monster.gradeSort, MONSTER_SORT.SCHOOL => Monster.schoolSort, MONSTER_SORT.MONSTER => Monster.familySort, _ => null };
        if (order != null) monsters.Sort(order);
        // ToLookup keeps the sorted order within both groups. The test is coarser than canStorage:
        // a monster at level 1 with some exp still lands in the first group, though marked as not
        // available.
        var groups = monsters.ToLookup(static monster => monster.level == 1 && monster.star == monster.template.defaultStar && !isMote(monster));
        showBag([.. groups[true], .. groups[false]]);
        selectBtn.selected = false;
        uncheckBag();
    }

    public void updateMonster(Monster monster)
    {
        monster.placementData = new() { isNotavailable = !canStorage(monster) };
        bagList.update(monster);
        // Others grow behind the screen; the player's choice stays, but for those that cannot rest any more.
        if (canStorage(monster) || !bagList.selectDatas.Contains(monster)) return;
        bagList.removeMultiSelectMute(bagList.datas.placeOf(monster));
        selectBtn.selected = false;
        updateButtons();
    }

    void onBagClick(int row)
    {
        // Empty cells hold null and stop here, as do monsters that may be stored; those are left
        // to the list's own selection.
        if (bagList.datas![row] is not Monster monster || getError(monster) is not { } error) return;
        // None of the tests in getError gives this text itself, so it comes from MonsterDuties.
        if (error == texts.cannot_select_by_mark)
            View.confirm(texts.unlock_monster_confirm, Handler.make(unlock, monster.id));
        else View.prompt(error);
    }

    static void unlock(int monster) => sys.dispatch(MonsterEvent.MARK, monster, 0);

    protected override void onPut(List<int> ids)
    {
        // Storing from the reserve takes nobody out of the main list, so the check is needed only
        // for the main list.
        if (reserveBtn.selected || leavesSomebody(ids.Count)) sys.dispatch(MonsterEvent.STORE, ids);
    }

    // Who rests.

    public void refreshStorage()
    {
        List<StoredMonsterGroup> groups = [.. Runtime.monster.storage.Values];
        Comparison<StoredMonsterGroup>? order = Setting.gameplay.storageSort switch
        {
            MONSTER_SORT.GRADE => StoredMonsterGroup.compareByStar,
            MONSTER_SORT.SCHOOL => StoredMonsterGroup.compareBySchool,
            MONSTER_SORT.MONSTER => StoredMonsterGroup.compareByFamily,
            _ => null,
        };
        if (order != null) groups.Sort(order);
        storageList.fill(groups);
        emptyLabel.active = groups.Count == 0;
    }

    public void refreshPhysique()
    {
        physiqueGroup.refreshPhysique();
        updateButtons();
    }

    void showPhysiqueList(int row)
    {
        physiqueGroup.show((StoredMonsterGroup)storageList.datas![row]!);
        updateButtons();
    }

    void showGroup() => storageGroup.active = false;

    void showGroups()
    {
        storageGroup.active = true;
        updateButtons();
    }

    void onPeekKind(int row) => View.open(WINDOW_ID.MONSTER_BRIEF, ((StoredMonsterGroup)storageList.datas![row]!).templateId);

    protected override void onTake()
    {
        var chosen = takeList.selectDatas.OfType<StoredMonster>().ToList();
        var bag = Runtime.monster.bag;
        // A full bag is allowed, an overfull one is not: with 48 of 50 places taken, 2 fit, but 3
        // make 51 and only INSUFFICIENT_SLOT is sent.
        if (bag.Count + chosen.Count > bag.capacity) sys.dispatch(UserEvent.INSUFFICIENT_SLOT);
        else sys.dispatch(MonsterEvent.RESTORE, chosen, reserveBtn.selected);
    }

    // Their order.

    static string nameOf(MONSTER_SORT sort) => DBC.getDefname(DEFNAMES.MONSTER_SORT_NAME, sort);

    void openSortMenu() => View.popui(sortMenu);

    void showSort()
    {
        sortBtn.label = nameOf(Setting.gameplay.storageSort);
        sortList.fill([.. SORT_TYPES.Select(nameOf)]);
        sortList.setSelectIndexMute(Array.IndexOf(SORT_TYPES, Setting.gameplay.storageSort));
    }

    void onSortChosen(int row)
    {
        View.hidePopui();
        // Set before the refreshes, which read the order from the setting.
        Setting.gameplay.storageSort = SORT_TYPES[row];
        Setting.gameplay.save();
        sortBtn.label = nameOf(SORT_TYPES[row]);
        refreshBag();
        refreshStorage();
    }
}
