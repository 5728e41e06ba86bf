/*
 * Holds the filter and sort controls for the runes and relics of the managing window. bindFilters
 * builds the data behind the rows and attaches the handlers; it has to run before openFilters,
 * which shows that data and sets up RuneHelper and RelicHelper. From then on a handler reads the
 * selection of its list, writes it to an option object or to the saved settings, and has the runes
 * or relics shown again. Code that changes a selection uses setSelectIndexMute, so it has to do
 * the handler's work itself afterwards.
 */
using commdef;
using runtime.rune;

/// <summary>Which runes and relics of the bag are shown, and in which order.</summary>
public partial class WindowManage
{
    /// <summary>
    /// The order here is the order of the rows. onSortingChange turns a row back into a sorting by
    /// its index, so row 1 means STAR.
    /// </summary>
    static readonly RUNE_SORTING_TYPE[] sortItems = [RUNE_SORTING_TYPE.LEVEL, RUNE_SORTING_TYPE.STAR, RUNE_SORTING_TYPE.QUALITY, RUNE_SORTING_TYPE.LEVEL_ASCEND, RUNE_SORTING_TYPE.RECENT];
    static readonly RELIC_SORTING_TYPE[] relicSortItems =
        [RELIC_SORTING_TYPE.TYPE, RELIC_SORTING_TYPE.CATEGORY, RELIC_SORTING_TYPE.QUALITY, RELIC_SORTING_TYPE.ATTR, RELIC_SORTING_TYPE.AFFIX, RELIC_SORTING_TYPE.RECENT];

    [Part] Node runeFilterGroup, relicFilterGroup;
    [Part] DataListVirtual slotList, typeFilterList, sortList, relicTypeList, relicSortList;
    [Part] Button sortBtn, relicSortBtn, slotAllBtn, relicAllBtn;
    [Part] ToggleButton containEquippedBtn, relicEquippedBtn;
    [Part] Box sortMenu, relicSortMenu;

    readonly RuneOption curOption = new();
    readonly RelicOption relicOption = new();
    HashSet<RUNE_SLOT> obtainSlots = [.. slots];
    RuneBtnData[] btnDatas = [];
    object[] relic_types = [];
    /// <summary>
    /// Set by the first openFilters, so that a later opening does not select all slots again.
    /// </summary>
    bool initSlotList;

    void bindFilters()
    {
        // Each school gives its typeAlmighty first and then its own types, all in one flat array.
        // A school with types A and B takes three rows: almighty, A, B. Handlers use the row
        // number as the index into this array.
        btnDatas = [.. DBC.runeSchools.Values.SelectMany(static school => school.types.Prepend(school.typeAlmighty)).Select(static type => new RuneBtnData { type = RUNE_BTN_TYPE.TYPE, runeType = type })];
        // Schools and monster tags share one list. Later code tells them apart by their runtime
        // type, so a tag has to be cast to MONSTER_TAG before it is boxed. Tags without an entry
        // in DBC.montags are left out.
        relic_types = [.. RelicHelper.schools, .. RelicHelper.tags.Where(DBC.montags.ContainsKey).Select(static tag => (object)(MONSTER_TAG)tag)];
        slotList.type = relicTypeList.type = LIST_SELECT_TYPE.MULTI_CHECK;
        typeFilterList.type = LIST_SELECT_TYPE.ONE_CHECK;
        slotList.onSelect = slotList.onUnselect = onSlotFilterChange;
        typeFilterList.onSelect = typeFilterList.onUnselect = onTypeFilterChange;
        relicTypeList.onSelect = relicTypeList.onUnselect = onRelicFilterChange;
        (slotAllBtn.onClick, relicAllBtn.onClick) = (onSlotAllClick, onRelicAllClick);
        (sortBtn.onClick, sortList.onClick, containEquippedBtn.onClick) = (toggleSortList, onSortingChange, toggleContainEquipped);
        (relicSortBtn.onClick, relicSortList.onClick, relicEquippedBtn.onClick) = (toggleRelicSortList, onRelicSortingChange, toggleRelicEquipped);
        sortMenu.active = relicSortMenu.active = false;
    }

    void openFilters()
    {
        show(slotList, [.. slots]);
        show(typeFilterList, btnDatas);
        show(relicTypeList, relic_types);
        if (!initSlotList) selectAll(slotList, slots.Length);
        (initSlotList, slotAllBtn.selected) = (true, obtainSlots.Count > 0);
        RuneHelper.init(curOption);
        RuneHelper.recollect(Setting.gameplay.containsEquipped);
        RelicHelper.init(relicOption);
        RelicHelper.recollect(Setting.gameplay.containsEquipedRelic);
        (containEquippedBtn.selected, relicEquippedBtn.selected) = (Setting.gameplay.containsEquipped, Setting.gameplay.containsEquipedRelic);
        showSort();
    }

    static void selectAll(DataListVirtual list, int count)
    {
        // Needs a MULTI_CHECK list, where each call adds a row to the selection; -1 clears it
        // instead.
        for (int i = 0; i < count; i++) list.setSelectIndexMute(i);
    }

    // The order.

    void toggleSortList() => View.popui(sortMenu);
    void toggleRelicSortList() => View.popui(relicSortMenu);

    void showSort()
    {
        sortBtn.label = fill(sortList, sortItems, Setting.gameplay.manageSort, DEFNAMES.RUNE_SORT_TYPE);
        relicSortBtn.label = fill(relicSortList, relicSortItems, Setting.gameplay.mngRelicSort, DEFNAMES.RELIC_SORT_NAME);
    }

    /// <returns>The name of the chosen one.</returns>
    static string fill<T>(DataListVirtual list, T[] orders, T chosen, DEFNAMES names) where T : struct, Enum
    {
        show(list, [.. orders.Select(order => DBC.getDefname(names, order))]);
        // A saved sorting that is missing from orders gives -1 here, so no row is chosen, while
        // the returned label still names it.
        list.setSelectIndexMute(Array.IndexOf(orders, chosen));
        return DBC.getDefname(names, chosen);
    }

    void onSortingChange(int row)
    {
        // Has to be stored before afterSorting, which saves the settings and reads this value
        // again for the label.
        Setting.gameplay.manageSort = sortItems[row];
        afterSorting();
        sortRunes();
        scrollTop();
    }

    void onRelicSortingChange(int row)
    {
        Setting.gameplay.mngRelicSort = relicSortItems[row];
        afterSorting();
        sortRelics();
        scrollTop();
    }

    void afterSorting()
    {
        View.hidePopui();
        Setting.gameplay.save();
        showSort();
    }

    // Runes.

    void onSlotFilterChange(int row)
    {
        // Built anew from the whole selection, so the row does not matter and onSlotAllClick can
        // pass -1.
        obtainSlots = [.. slotList.selectIndexes.Select(static index => slots[index])];
        slotAllBtn.selected = obtainSlots.Count > 0;
        updateRunes();
        scrollTop();
    }

    void onSlotAllClick()
    {
        // Read before the next line clears the selection. Any selection, even a full one, becomes
        // empty; an empty one becomes full. So 3 chosen slots go to 0, and the next click chooses
        // all of them.
        bool none = slotList.selectIndexes.Count == 0;
        slotList.setSelectIndexMute(-1);
        if (none) selectAll(slotList, slots.Length);
        onSlotFilterChange(-1);
    }

    void onTypeFilterChange(int row)
    {
        // At most one type is kept. When the chosen row is unselected, selectedIndex is below zero
        // and the collection stays empty.
        curOption.types.Clear();
        if (typeFilterList.selectedIndex >= 0) curOption.types.Add(btnDatas[typeFilterList.selectedIndex].runeType);
        updateRunes();
        scrollTop();
    }

    void updateRuneCount()
    {
        // Writes into the items the list holds at the moment, without filling it again. The key of
        // an item is its row, and so its index in btnDatas.
        foreach (var (index, item) in typeFilterList.items) ((RuneTypeFilter)item).setCount(RuneHelper.typeRunes[btnDatas[index].runeType].Count);
    }

    void toggleContainEquipped()
    {
        Setting.gameplay.containsEquipped = containEquippedBtn.selected;
        Setting.gameplay.save();
        // The setting changes which runes are collected, not just which of them pass the filter,
        // so updateRunes would not be enough.
        refreshRunes();
        scrollTop();
    }

    // Relics: all kinds, those that fit the monster, or none.

    void onRelicFilterChange(int row)
    {
        int chosen = relicTypeList.selectIndexes.Count;
        // With 10 kinds, 10 chosen selects the button, 1 to 9 highlight it, and 0 does neither.
        markRelicTypes(all: chosen == relic_types.Length, some: chosen > 0 && chosen < relic_types.Length);
        reapplyRelicType();
        updateRelics();
        scrollTop();
    }

    /// <summary>
    /// These two flags are the memory from which onRelicAllClick picks its next step, so each
    /// change of the selection has to set them.
    /// </summary>
    void markRelicTypes(bool all, bool some) => (relicAllBtn.selected, relicAllBtn.highlighted) = (all, some);

    void reapplyRelicType()
    {
        // The runtime type decides where a row goes: schools to one option, tags to the other as
        // plain numbers. With nothing chosen both end up empty.
        var chosen = relicTypeList.selectIndexes.Select(index => relic_types[index]).ToList();
        relicOption.schools = [.. chosen.OfType<SCHOOL>()];
        relicOption.tags = [.. chosen.OfType<MONSTER_TAG>().Select(static tag => (int)tag)];
    }

    void onRelicAllClick()
    {
        // The flags are read before markRelicTypes overwrites them. Clicks go round three states:
        // some becomes all, all becomes none, and none becomes those that fit the monster. Without
        // a monster relicTypeFit returns at once and the state stays none.
        bool all = relicAllBtn.selected, some = relicAllBtn.highlighted;
        relicTypeList.setSelectIndexMute(-1);
        if (some) selectAll(relicTypeList, relic_types.Length);
        markRelicTypes(all: some, some: false);
        if (!all && !some) relicTypeFit();
        reapplyRelicType();
        updateRelics();
    }

    void relicTypeFit()
    {
        if (curMonster?.template is not { } template) return;
        relicTypeList.setSelectIndexMute(-1);
        for (int i = 0; i < relic_types.Length; i++)
            if (relic_types[i] is SCHOOL school ? school == template.school : template.tags.Contains((int)(MONSTER_TAG)relic_types[i])) relicTypeList.setSelectIndexMute(i);
        markRelicTypes(all: false, some: true);
        reapplyRelicType();
    }

    void toggleRelicEquipped()
    {
        Setting.gameplay.containsEquipedRelic = relicEquippedBtn.selected;
        Setting.gameplay.save();
        refreshRelics();
        scrollTop();
    }
}
