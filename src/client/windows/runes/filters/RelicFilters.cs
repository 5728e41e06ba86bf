/*
 * Narrows and orders the relics gathered by RelicHelper, using one RelicOption that holds the
 * wanted schools, tags and marks. Waking builds the list of kinds and binds the buttons, and open
 * loads the settings, gathers the relics and, if there is a monster, selects the kinds that fit
 * it. The handlers change the option or a setting and then invoke onChange, while fill does the
 * drawing into a list it is given. RelicHelper gets the option through init before it sorts or
 * checks, so a changed option counts only after the next init.
 */
using commdef;
using runtime.monster;
using runtime.relic;

/// <summary>
/// Chooses relics by those for whom they are, by affixes and by mark. If they are for a monster, the button for all kinds leads from
/// all to none, then to those that fit, and to all again.
/// </summary>
[Templated]
public sealed partial class RelicFilters : GearFilters
{
    /// <summary>
    /// The menu shows these in this order, and onRelicSortingChange takes the clicked row as an
    /// index into them.
    /// </summary>
    static readonly RELIC_SORTING_TYPE[] relicSortItems =
        [RELIC_SORTING_TYPE.TYPE, RELIC_SORTING_TYPE.CATEGORY, RELIC_SORTING_TYPE.QUALITY, RELIC_SORTING_TYPE.ATTR, RELIC_SORTING_TYPE.AFFIX, RELIC_SORTING_TYPE.RECENT];

    /// <summary>Those who fight first, then those who help.</summary>
    static readonly int[] bagTags = [1, 3, 2, 6, 4, 5, 7];

    /// <summary>Who is to wear them, if anybody is.</summary>
    public Monster? monster;

    [Part] DataListVirtual relicTypeList, relicSortList;
    [Part] Button relicSortBtn, relicAllBtn, relicMarkBtn, relicResetBtn;
    [Part] ToggleButton relicEquippedBtn;

    readonly RelicOption option = new();
    /// <summary>
    /// Holds boxed SCHOOL values first and MONSTER_TAG values after them. The position is also the
    /// row in relicTypeList, and the boxed type tells the two sorts apart.
    /// </summary>
    object[] relic_types = [];

    /// <summary>
    /// A reference to the setting itself, so assigning to order changes the setting at once.
    /// Setting.gameplay.save() must still follow.
    /// </summary>
    ref RELIC_SORTING_TYPE order => ref forInventory ? ref Setting.gameplay.invRelicSort : ref Setting.gameplay.mngRelicSort;

    protected override void onAwake()
    {
        // Tags without an entry in DBC.montags get no row. The numbers are cast to MONSTER_TAG
        // because reapplyRelicType sorts the kinds by their type and would pass over plain
        // integers.
        relic_types = [.. RelicHelper.schools, .. (forInventory ? bagTags : RelicHelper.tags).Where(DBC.montags.ContainsKey).Select(static tag => (object)(MONSTER_TAG)tag)];
        relicTypeList.type = LIST_SELECT_TYPE.MULTI_CHECK;
        relicTypeList.onSelect = relicTypeList.onUnselect = onRelicFilterChange;
        relicAllBtn.onClick = onRelicAllClick;
        relicSortBtn.onClick = toggleRelicSortList;
        relicSortList.onClick = onRelicSortingChange;
        relicEquippedBtn.onClick = toggleRelicEquipped;
        (relicMarkBtn.onClick, relicResetBtn.onClick) = (toggleRelicMarkList, resetRelicFilters);
        relicTypeList.fill(relic_types);
        // Needs relic_types to be filled, since choose walks through it and compares the number
        // chosen with its length.
        relicTypeAll();
        bindAffixes();
    }

    protected override void onEnable()
    {
        sys.listen(RelicEvent.SELECT_AFFIX, onRelicAffixSelected);
        sys.listen(RelicEvent.SELECT_AFFIX_GROUP, onRelicAffixGroupSelected);
    }

    protected override void onDisable() => sys.unlistenOf(this);

    /// <summary>
    /// The monster has to be set before this call. Without one, the kinds chosen earlier stay as
    /// they are.
    /// </summary>
    public override void open()
    {
        relicEquippedBtn.selected = Setting.gameplay.containsEquipedRelic;
        relicSortBtn.label = relicSortList.offer(relicSortItems, order, DEFNAMES.RELIC_SORT_NAME);
        _waitingAffixNum = 0;
        showLabels();
        recollect();
        if (monster != null) relicTypeFit();
    }

    public override void recollect()
    {
        RelicHelper.recollect(Setting.gameplay.containsEquipedRelic);
        sort();
    }

    public override void sort()
    {
        RelicHelper.init(option);
        RelicHelper.sort(order);
    }

    /// <summary>Each school, each tag and each category begins a new line.</summary>
    public override void fill(DataListVirtual list)
    {
        // Leaves the list with the rows it had.
        if (RelicHelper.container == null) return;
        RelicHelper.init(option);
        List<Relic?> rows = [];
        // Runs only when it is enumerated, so the option must have been handed over before the
        // rows are added.
        var passing = RelicHelper.allRelics.Where(RelicHelper.checkPass);
        // Recent relics stay in one run, in the order of allRelics. Categories rise by id and keep
        // that same order within each. The other orders take the groups by school and then by tag,
        // and check each relic there.
        IEnumerable<IEnumerable<Relic>> groups = order switch
        {
            RELIC_SORTING_TYPE.RECENT => [passing],
            RELIC_SORTING_TYPE.CATEGORY => passing.GroupBy(static relic => relic.category.id).OrderBy(static group => group.Key),
            _ => RelicHelper.schools.Select(static school => RelicHelper.schoolRelics[school]).Concat(RelicHelper.tags.Select(static tag => RelicHelper.tagRelics[tag]))
                .Select(static group => group.Where(RelicHelper.checkPass)),
        };
        foreach (var group in groups)
        {
            rows.AddRange(group);
            // Fills up the last line with empty cells, which is why rows may hold null. If a line
            // had five cells, a school with seven relics would leave three empty ones.
            if (order != RELIC_SORTING_TYPE.RECENT) list.fillupRow(rows);
        }
        list.fill(rows);
    }

    /// <summary>
    /// Counts what was gathered before filtering, so it stays true when the filters hide every
    /// relic.
    /// </summary>
    public override bool hasAny => RelicHelper.allRelics.Count > 0;

    void showLabels()
    {
        relicMarkBtn.label = MarkFilter.label(option.marks);
        showAffixes();
    }

    /// <summary>
    /// For changes that can move relics. Handlers that only hide or show some invoke onChange
    /// alone.
    /// </summary>
    void sortRelics()
    {
        sort();
        onChange?.Invoke();
    }

    void toggleRelicSortList() => relicSortList.popup(relicSortBtn);

    void onRelicSortingChange(int row)
    {
        View.hidePopui();
        order = relicSortItems[row];
        Setting.gameplay.save();
        relicSortBtn.label = DBC.getDefname(DEFNAMES.RELIC_SORT_NAME, order);
        sortRelics();
    }

    void toggleRelicEquipped()
    {
        Setting.gameplay.containsEquipedRelic = relicEquippedBtn.selected;
        Setting.gameplay.save();
        recollect();
        onChange?.Invoke();
    }

    void toggleRelicMarkList() => MarkFilter.ask(option.marks, onRelicMarkSelect);

    void onRelicMarkSelect(List<int> marks)
    {
        option.marks = marks;
        showLabels();
        onChange?.Invoke();
    }

    // For whom they are.

    void choose(Predicate<object> fits)
    {
        // Drops the former selection, after which the fitting rows are added one by one. The muted
        // calls do not report back, so reapplyRelicType is called at the end.
        relicTypeList.setSelectIndexMute(-1);
        for (int i = 0; i < relic_types.Length; i++)
            if (fits(relic_types[i])) relicTypeList.setSelectIndexMute(i);
        // A list that is not shown yet selects later.
        reapplyRelicType(Array.FindAll(relic_types, fits));
    }

    void relicTypeAll() => choose(static _ => true);
    void relicTypeNone() => choose(static _ => false);

    void relicTypeFit()
    {
        var template = monster!.template;
        // The monster must not be null here, which the callers check. A monster with two listed
        // tags gets three kinds: its school and both tags.
        choose(type => type is SCHOOL school ? school == template.school : template.tags.Contains((int)(MONSTER_TAG)type));
    }

    /// <summary>
    /// Splits the choice into schools and tags and sets the button. With 3 of 12 kinds chosen the
    /// button is highlighted outside the bag but selected inside it; with 12 it is selected in
    /// both, and with none it is neither.
    /// </summary>
    void reapplyRelicType(IReadOnlyCollection<object> chosen)
    {
        option.schools = [.. chosen.OfType<SCHOOL>()];
        option.tags = [.. chosen.OfType<MONSTER_TAG>().Select(static tag => (int)tag)];
        // In the bag the button has two states only.
        bool isPart = !forInventory && chosen.Count < relic_types.Length;
        (relicAllBtn.selected, relicAllBtn.highlighted) = (chosen.Count > 0 && !isPart, chosen.Count > 0 && isPart);
    }

    void onRelicFilterChange(int row)
    {
        // Reads the whole selection again, so it does not matter which row changed or whether it
        // was added or removed.
        reapplyRelicType([.. relicTypeList.selectIndexes.Select(index => relic_types[index])]);
        onChange?.Invoke();
    }

    void onRelicAllClick()
    {
        // In the bag a part of the kinds also counts as selected, so a click there clears it and
        // the next click selects all.
        if (relicAllBtn.selected) relicTypeNone();
        else if (relicAllBtn.highlighted || monster == null) relicTypeAll();
        else relicTypeFit();
        onChange?.Invoke();
    }

    /// <summary>Shows everything again, or all that the monster can wear. The order and the switch stay.</summary>
    void resetRelicFilters()
    {
        // Must come before the choice of kinds, which writes schools and tags into the option
        // again.
        option.reset();
        if (monster != null) relicTypeFit();
        else relicTypeAll();
        showLabels();
        sortRelics();
    }
}
