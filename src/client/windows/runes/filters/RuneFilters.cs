/*
 * Filters and orders the runes gathered by RuneHelper. Kinds, marks and attributes are kept in one
 * RuneOption, but the slots stand apart in obtainSlots and are applied by fill. Opening loads the
 * settings, draws the labels and then gathers the runes. A new choice of kinds, marks or slots
 * only invokes onChange, whereas a new order or attribute sorts first, and the switch for equipped
 * runes gathers them all anew.
 */
using commdef;

/// <summary>Chooses runes by kind, place, attributes and mark.</summary>
[Templated]
public sealed partial class RuneFilters : GearFilters
{
    /// <summary>
    /// Leaves out the first entry of slotOrders. Row i of slotList stands for slots[i].
    /// </summary>
    static readonly RUNE_SLOT[] slots = [.. RuneHelper.slotOrders.Skip(1)];
    static readonly RUNE_SORTING_TYPE[] sortItems =
    [
        RUNE_SORTING_TYPE.LEVEL, RUNE_SORTING_TYPE.STAR, RUNE_SORTING_TYPE.QUALITY, RUNE_SORTING_TYPE.SUB_PROPERTY, RUNE_SORTING_TYPE.SUB_PROPERTY_SUM,
        RUNE_SORTING_TYPE.LEVEL_ASCEND, RUNE_SORTING_TYPE.RECENT,
    ];

    [Part] DataListVirtual slotList, sortList;
    [Part] RuneTypeMenu typeFilterObj;
    [Part] Button sortBtn, typeBtn, slotAllBtn, markBtn, resetBtn;
    [Part] ToggleButton containEquippedBtn;

    /// <summary>
    /// typeFilterObj receives option.types once, on waking, so that list must be emptied in place
    /// and not replaced.
    /// </summary>
    readonly RuneOption option = new();
    /// <summary>
    /// Empty means that no rune is shown, not that all are.
    /// </summary>
    HashSet<RUNE_SLOT> obtainSlots = [.. slots];

    ref RUNE_SORTING_TYPE order => ref forInventory ? ref Setting.gameplay.inventorySort : ref Setting.gameplay.manageSort;
    ref bool isMultiType => ref forInventory ? ref Setting.gameplay.gearMultiType : ref Setting.gameplay.manageMultiType;

    protected override void onAwake()
    {
        slotList.type = LIST_SELECT_TYPE.MULTI_CHECK;
        slotList.onSelect = slotList.onUnselect = onSlotFilterChange;
        slotAllBtn.onClick = onSlotAllClick;
        sortBtn.onClick = toggleSortList;
        sortList.onClick = onSortingChange;
        typeBtn.onClick = toggleTypeFilter;
        markBtn.onClick = toggleMarkList;
        resetBtn.onClick = resetFilters;
        containEquippedBtn.onClick = toggleContainEquipped;
        // The switch is passed as a reference, so the menu reads and writes the setting of this
        // window. The count is looked up at each call, and a kind without runes gives 0.
        typeFilterObj.connect(option.types, () => ref isMultiType, static type => RuneHelper.typeRunes.GetValueOrDefault(type)?.Count ?? 0, onTypeUpdate);
        slotList.fill([.. slots]);
        selectAllSlots();
        bindAttributes();
    }

    protected override void onEnable() => sys.listen(RuneFilterEvent.SET_SUBDETAIL, onAttr4Selected);
    protected override void onDisable() => sys.unlistenOf(this);

    public override void open()
    {
        containEquippedBtn.selected = Setting.gameplay.containsEquipped;
        sortBtn.label = sortList.offer(sortItems, order, DEFNAMES.RUNE_SORT_TYPE);
        // Goes before showLabels, which needs the mode to decide which group of attributes is
        // visible.
        openAttributes();
        showLabels();
        recollect();
    }

    public override void recollect()
    {
        RuneHelper.recollect(Setting.gameplay.containsEquipped);
        sort();
        // The counts come from RuneHelper.typeRunes, so they are read after the gathering.
        updateRuneCount();
    }

    public override void sort()
    {
        RuneHelper.init(option);
        RuneHelper.sort(order);
    }

    /// <summary>The runes of each slot begin a new line, but for the order in which they came.</summary>
    public override void fill(DataListVirtual list)
    {
        if (RuneHelper.container == null) return;
        // Another window may have asked for others meanwhile.
        RuneHelper.init(option);
        // Keeps the order of allRunes without breaks between slots, so slot and option are both
        // checked here for each rune.
        if (order == RUNE_SORTING_TYPE.RECENT) list.fill([.. RuneHelper.allRunes.Where(rune => obtainSlots.Contains(rune.slot) && RuneHelper.checkPass(rune))]);
        else list.fillBySlot(slots.Where(obtainSlots.Contains));
    }

    /// <summary>
    /// Looks at all gathered runes, whether they pass the filters or not.
    /// </summary>
    public override bool hasAny => RuneHelper.allRunes.Count > 0;

    public void updateRuneCount() => typeFilterObj.updateCounts();

    void showLabels()
    {
        typeBtn.label = option.typeNames;
        markBtn.label = MarkFilter.label(option.marks);
        showAttributes();
    }

    void sortRunes()
    {
        sort();
        onChange?.Invoke();
    }

    void toggleSortList() => sortList.popup(sortBtn);

    void onSortingChange(int row)
    {
        View.hidePopui();
        order = sortItems[row];
        Setting.gameplay.save();
        sortBtn.label = DBC.getDefname(DEFNAMES.RUNE_SORT_TYPE, order);
        sortRunes();
    }

    void toggleContainEquipped()
    {
        Setting.gameplay.containsEquipped = containEquippedBtn.selected;
        Setting.gameplay.save();
        recollect();
        onChange?.Invoke();
    }

    // Kinds, marks and slots.

    void toggleTypeFilter()
    {
        onSearch?.Invoke();
        typeFilterObj.popup(typeBtn);
    }

    void onTypeUpdate()
    {
        // The menu has already changed option.types when it calls this, so only the label and the
        // rows are left to renew.
        typeBtn.label = option.typeNames;
        onChange?.Invoke();
    }

    void toggleMarkList() => MarkFilter.ask(option.marks, onMarkSelect);

    void onMarkSelect(List<int> marks)
    {
        option.marks = marks;
        markBtn.label = MarkFilter.label(marks);
        onChange?.Invoke();
    }

    /// <summary>
    /// Sets the list, obtainSlots and the button together, because the muted selection does not
    /// call onSlotFilterChange.
    /// </summary>
    void selectAllSlots()
    {
        slotList.setSelectIndexMute(-1);
        for (int i = 0; i < slots.Length; i++) slotList.setSelectIndexMute(i);
        (obtainSlots, slotAllBtn.selected) = ([.. slots], true);
    }

    void onSlotFilterChange(int row)
    {
        // Takes the whole selection from the list and ignores the row, which is why onSlotAllClick
        // may pass -1. Rows 0 and 2 give slots[0] and slots[2], and the button stays lit while at
        // least one slot is chosen.
        obtainSlots = [.. slotList.selectIndexes.Select(static index => slots[index])];
        slotAllBtn.selected = obtainSlots.Count > 0;
        onChange?.Invoke();
    }

    void onSlotAllClick()
    {
        // Any choice at all is cleared first: with three slots chosen, one click leaves none and
        // the next brings all.
        if (obtainSlots.Count == 0) selectAllSlots();
        else slotList.setSelectIndexMute(-1);
        onSlotFilterChange(-1);
    }

    /// <summary>Shows everything again. The order and the switches stay.</summary>
    void resetFilters()
    {
        selectAllSlots();
        // Emptied in place, as the type menu holds this same list.
        option.types.Clear();
        option.attrRanges.Clear();
        option.reset();
        // The exclude buttons keep their own state. Left on, they would make the next value chosen
        // an unwanted one.
        excludeBtn.selected = excludeBtn2.selected = false;
        showLabels();
        sortRunes();
    }
}
