/*
 * Picks stones of one type from Runtime.stone, narrows them by rune kind and lays them out in
 * rows. It keeps no stones of its own, so each call of updateStones and each count reads the
 * present stock. The handlers change the type, the kinds or the order and invoke onChange, but the
 * drawing itself is left to updateStones.
 */
using commdef;
using runtime.stone;

/// <summary>Which stones the bag shows: one kind of them, for which runes, and in which order.</summary>
[Templated]
public sealed class StoneFilters : Component
{
    /// <summary>
    /// Rows of stoneFilterList are indexes into this. Its first entry must match the initial
    /// curStoneType, because row 0 is selected on waking.
    /// </summary>
    static readonly STONE_TYPE[] stoneTypes = [STONE_TYPE.STONE_CONVERTER, STONE_TYPE.STONE_AMPLIFIER, STONE_TYPE.STONE_RESETER, STONE_TYPE.STONE_REFORGER];
    static readonly STONE_SORTING_TYPE[] stoneSortItems = [STONE_SORTING_TYPE.TYPE, STONE_SORTING_TYPE.QUALITY, STONE_SORTING_TYPE.QUANTITY];
    /// <summary>In which order stones for different values stand.</summary>
    static readonly List<RUNE_ATTR> attrOrder = [.. RuneHelper.attrOrders.Skip(1)];

    /// <summary>Other rows are to be shown, from the top.</summary>
    public Callback? onChange;

    [Part] DataListVirtual stoneFilterList, stoneSortList;
    [Part] Button stoneTypeBtn, stoneSortBtn;
    [Part] RuneTypeMenu stoneTypeMenu;

    /// <summary>
    /// Only its list of types and the label made from them are used here.
    /// </summary>
    readonly RuneOption stoneOption = new();
    STONE_TYPE curStoneType = STONE_TYPE.STONE_CONVERTER;

    static ref STONE_SORTING_TYPE order => ref Setting.gameplay.invStoneSort;

    protected override void onAwake()
    {
        stoneFilterList.onClick = onStoneFilterChange;
        stoneSortBtn.onClick = toggleStoneSortList;
        stoneSortList.onClick = onStoneSortingChange;
        stoneTypeBtn.onClick = toggleTypeFilter;
        stoneTypeMenu.connect(stoneOption.types, static () => ref Setting.gameplay.modifierMultiType, countOf, onTypeUpdate);
        stoneFilterList.fill([.. stoneTypes]);
        stoneFilterList.setSelectIndexMute(0);
    }

    public void open()
    {
        stoneSortBtn.label = stoneSortList.offer(stoneSortItems, order, DEFNAMES.STONE_SORT_TYPE);
        stoneTypeBtn.label = stoneOption.typeNames;
    }

    /// <summary>
    /// Gives an empty sequence if there is no collection for the type, so callers need no check.
    /// </summary>
    IEnumerable<Stone> ofKind() => Runtime.stone.getStones(curStoneType)?.Values ?? Enumerable.Empty<Stone>();

    /// <summary>
    /// Adds up the pieces and not the entries: two entries of 3 and 5 stones give 8.
    /// </summary>
    int countOf(int runeType) => ofKind().Where(stone => stone.runeType == runeType).Sum(static stone => stone.count);

    public void refreshStoneCount() => stoneTypeMenu.updateCounts();

    public void updateStones(DataListVirtual list)
    {
        // With no kinds chosen, all stones of the type pass.
        list.fill(sortStoneList(list, [.. ofKind().Where(stone => stoneOption.types.Count == 0 || stoneOption.types.Contains(stone.runeType))]));
    }

    /// <summary>Groups begin a new line, if there are several.</summary>
    static List<Stone?> sortStoneList(DataListVirtual list, List<Stone> stones)
    {
        stones.Sort(order == STONE_SORTING_TYPE.QUANTITY ? Stone.compareByQuantity : Stone.comparer);
        // By quantity the stones form one run without groups.
        if (order == STONE_SORTING_TYPE.QUANTITY) return [.. stones];
        // Grouping keeps the sorted order within each group, so the sort above decides the places
        // inside and placeOf decides only the order of the groups.
        var groups = stones.GroupBy(placeOf).OrderBy(static group => group.Key).ToList();
        List<Stone?> rows = [];
        foreach (var group in groups)
        {
            rows.AddRange(group);
            if (groups.Count > 1) list.fillupRow(rows);
        }
        return rows;
    }

    /// <summary>
    /// Quality is negated to put the highest first: 5 and 3 become -5 and -3. In the other order
    /// the place is that of the attribute in attrOrder, or the slot number for a stone without an
    /// attribute.
    /// </summary>
    static int placeOf(Stone stone) =>
        order == STONE_SORTING_TYPE.QUALITY ? -(int)stone.quality : stone.attr != RUNE_ATTR.RA_NONE ? attrOrder.IndexOf(stone.attr) : (int)stone.slot;

    void onStoneFilterChange(int row)
    {
        curStoneType = stoneTypes[row];
        onChange?.Invoke();
    }

    void toggleStoneSortList() => stoneSortList.popup(stoneSortBtn);

    void onStoneSortingChange(int row)
    {
        View.hidePopui();
        order = stoneSortItems[row];
        Setting.gameplay.save();
        stoneSortBtn.label = DBC.getDefname(DEFNAMES.STONE_SORT_TYPE, order);
        onChange?.Invoke();
    }

    void toggleTypeFilter() => stoneTypeMenu.popup(stoneTypeBtn);

    void onTypeUpdate()
    {
        stoneTypeBtn.label = stoneOption.typeNames;
        onChange?.Invoke();
    }
}
