using commdef;
using runtime.rune;

/// <summary>Which runes a window shows, and in which order. The window keeps the choice while it lives; the order is kept on the device.</summary>
[Templated]
public sealed class RuneFilters : Component
{
    static readonly RUNE_SLOT[] slots = [.. RuneHelper.slotOrders.Skip(1)];
    static readonly RUNE_SORTING_TYPE[] sortItems = [RUNE_SORTING_TYPE.LEVEL, RUNE_SORTING_TYPE.STAR, RUNE_SORTING_TYPE.QUALITY, RUNE_SORTING_TYPE.LEVEL_ASCEND, RUNE_SORTING_TYPE.RECENT];

    /// <summary>The bag has an order of its own.</summary>
    public bool forInventory;
    /// <summary>Other rows are to be shown, from the top.</summary>
    public Callback? onChange;

    [Part] DataListVirtual slotList = null!, typeFilterList = null!, sortList = null!;
    [Part] Button sortBtn = null!, slotAllBtn = null!;
    [Part] ToggleButton containEquippedBtn = null!;
    [Part] Box sortMenu = null!;

    readonly RuneOption option = new();
    HashSet<RUNE_SLOT> obtainSlots = [.. slots];
    RuneBtnData[] btnDatas = [];

    ref RUNE_SORTING_TYPE order => ref forInventory ? ref Setting.gameplay.inventorySort : ref Setting.gameplay.manageSort;

    protected override void onAwake()
    {
        btnDatas = [.. DBC.runeSchools.Values.SelectMany(static school => school.types.Prepend(school.typeAlmighty)).Select(static type => new RuneBtnData { type = RUNE_BTN_TYPE.TYPE, runeType = type })];
        (slotList.type, typeFilterList.type) = (LIST_SELECT_TYPE.MULTI_CHECK, LIST_SELECT_TYPE.ONE_CHECK);
        slotList.onSelect = slotList.onUnselect = onSlotFilterChange;
        typeFilterList.onSelect = typeFilterList.onUnselect = onTypeFilterChange;
        (slotAllBtn.onClick, sortBtn.onClick, sortList.onClick, containEquippedBtn.onClick) = (onSlotAllClick, toggleSortList, onSortingChange, toggleContainEquipped);
        sortMenu.active = false;
        slotList.fill([.. slots]);
        typeFilterList.fill(btnDatas);
        selectAllSlots();
    }

    /// <summary>From now on this choice counts.</summary>
    public void open()
    {
        RuneHelper.init(option);
        containEquippedBtn.selected = Setting.gameplay.containsEquipped;
        sortBtn.label = sortList.offer(sortItems, order, DEFNAMES.RUNE_SORT_TYPE);
        recollect();
    }

    /// <summary>Looks through the player's runes again.</summary>
    public void recollect()
    {
        RuneHelper.recollect(Setting.gameplay.containsEquipped);
        RuneHelper.sort(order);
        updateRuneCount();
    }

    /// <summary>The runes of each slot begin a new line, but for the order in which they came.</summary>
    public void updateRunes(DataListVirtual list)
    {
        if (RuneHelper.container == null) return;
        RuneHelper.sort(order);
        list.checkRowCount();
        List<Rune?> rows = [];
        if (order == RUNE_SORTING_TYPE.RECENT) rows.AddRange(RuneHelper.allRunes.Where(rune => RuneHelper.checkPass(rune) && obtainSlots.Contains(rune.slot)));
        else
            foreach (var slot in slots.Where(obtainSlots.Contains))
            {
                rows.AddRange(RuneHelper.slotRunes[slot].Where(RuneHelper.checkPass));
                list.fillupRow(rows);
            }
        list.fill(rows);
    }

    public void updateRuneCount()
    {
        if (RuneHelper.container == null) return;
        foreach (var (index, item) in typeFilterList.items) ((RuneTypeFilter)item).setCount(RuneHelper.typeRunes[btnDatas[index].runeType].Count);
    }

    void toggleSortList() => View.popui(sortMenu);

    void onSortingChange(int row)
    {
        View.hidePopui();
        order = sortItems[row];
        Setting.gameplay.save();
        sortBtn.label = sortList.offer(sortItems, order, DEFNAMES.RUNE_SORT_TYPE);
        onChange?.Invoke();
    }

    void selectAllSlots()
    {
        slotList.setSelectIndexMute(-1);
        for (int i = 0; i < slots.Length; i++) slotList.setSelectIndexMute(i);
        slotAllBtn.selected = true;
    }

    void onSlotFilterChange(int row)
    {
        obtainSlots = [.. slotList.selectIndexes.Select(static index => slots[index])];
        slotAllBtn.selected = obtainSlots.Count > 0;
        onChange?.Invoke();
    }

    void onSlotAllClick()
    {
        if (slotList.selectIndexes.Count == 0) selectAllSlots();
        else slotList.setSelectIndexMute(-1);
        onSlotFilterChange(-1);
    }

    void onTypeFilterChange(int row)
    {
        option.types.Clear();
        if (typeFilterList.selectedIndex >= 0) option.types.Add(btnDatas[typeFilterList.selectedIndex].runeType);
        onChange?.Invoke();
    }

    void toggleContainEquipped()
    {
        Setting.gameplay.containsEquipped = containEquippedBtn.selected;
        Setting.gameplay.save();
        recollect();
        onChange?.Invoke();
    }
}
