/*
 * Lets the player choose bag and stored monsters under the limits of a MontainerData and hands the
 * choice to its onSelect. Clicks on single monsters go through toggle, which changes _selections
 * and calls refreshAvailable; that writes a fresh selectData on the monsters and redraws the
 * lists, the count and the ok button. fits decides what is listed at all, while getError decides
 * what is listed but cannot be picked. Stored monsters are reached through their group, which
 * physiqueGroup opens.
 */
using runtime.common;
using runtime.monster;
using Monster = runtime.monster.Monster;

/// <summary>Lets the player pick some monsters out of the bag and the bank. Whoever asks says who will do.</summary>
public sealed class WindowMontainer : WindowBase
{
    [Part] AreaTab tabArea;
    [Part] Node bagGroup, bankGroup, storageGroup, emptyLabel;
    [Part] DataListVirtual bagList, storageList;
    [Part] StoredKind physiqueGroup;
    [Part] ToggleButton reserveBtn;
    [Part] Button okBtn;
    [Part] Text countLabel;

    MontainerData _data = new();
    List<SelectedMonster> _selections = [];

    static dbc.UIText texts => DBC.text;
    DataListVirtual physiqueList => physiqueGroup.physiqueList;

    protected override void onAwake()
    {
        base.onAwake();
        foreach (var list in (DataListVirtual[])[bagList, physiqueList])
        {
            list.registerDeco([ITEM_DECORATER.STATUS]);
            list.type = LIST_SELECT_TYPE.NO_SELECT;
        }
        storageList.type = LIST_SELECT_TYPE.NO_SELECT;
        bagList.onClick = onBagClick;
        storageList.onClick = onGroupClick;
        physiqueList.onClick = onStoredClick;
        (bagList.onKeep, storageList.onKeep) = (onPeek, onPeekKind);
        reserveBtn.onClick = refreshBag;
        okBtn.onClick = onDone;
        tabArea.onChange = showPage;
        (physiqueGroup.onShow, physiqueGroup.onBack) = (showGroup, showGroups);
    }

    protected override void onOpen()
    {
        _data = initParam as MontainerData ?? new();
        // Some may have left since they were chosen; nobody could take them out.
        _selections = [.. (_data.selections ?? []).Where(isThere)];
        physiqueGroup.back();
        tabArea.node.active = _data.type == MONTAINER_TYPE.ALL;
        tabArea.selectIndex = _data.type == MONTAINER_TYPE.BANK ? 1 : 0;
        refreshBag();
        refreshStorage();
        refreshAvailable();
    }

    protected override void onClose()
    {
        reserveBtn.selected = false;
        // selectData sits on the shared monsters, so it must not outlive the window. The pattern
        // also fails if Runtime.monster itself is null, and then there is nothing to wipe.
        if (Runtime.monster is not { bag: { } bag, storage: { } storage }) return;
        foreach (var monster in bag) monster.selectData = null;
        foreach (var stored in storage.Values.SelectMany(static group => group.list)) stored.selectData = null;
    }

    /// <summary>
    /// A monsterId above 0 means a monster in the bag; otherwise storedId names one in the bank.
    /// </summary>
    static bool isThere(SelectedMonster one) => one.monsterId > 0 ? Runtime.monster.bag.get(one.monsterId) != null
        : Runtime.monster.storage.Values.Any(group => group.list.Exists(stored => stored.storedId == one.storedId));

    void showPage(int page)
    {
        (bagGroup.active, bankGroup.active) = (page == 0, page == 1);
        reserveBtn.node.active = page == 0;
        showEmpty();
    }

    void showGroup() => storageGroup.active = false;
    void showGroups() => storageGroup.active = true;

    /// <summary>
    /// A star below 1, a template of 0 and null schools set no limit. With star 5 and the others
    /// unset, each kind whose defaultStar is 5 fits. An empty schools collection lets nothing
    /// through, since only null or true passes the comparison with false.
    /// </summary>
    bool fits(dbc.MonsterTemplate template) =>
        (_data.star < 1 || template.defaultStar == _data.star) && (_data.template == 0 || template.id == _data.template) && _data.schools?.Contains(template.school) != false;

    void refreshBag()
    {
        bagList.datas = (reserveBtn.selected ? Runtime.monster.getReserveList() : Runtime.monster.getMainList()).FindAll(monster => fits(monster.template));
        redraw(bagList);
        showEmpty();
    }

    void refreshStorage()
    {
        var groups = Runtime.monster.storage.Values.Where(group => fits(group.template)).ToList();
        groups.Sort(StoredMonsterGroup.compareByFamily);
        storageList.fill(groups);
    }

    static void redraw(DataListVirtual list)
    {
        list.refresh();
        list.decorateAll(ITEM_DECORATER.STATUS, (int)MONPLACE.SELECT);
    }

    /// <summary>
    /// Looks at the page now active, so showPage must switch the groups before it calls this.
    /// </summary>
    void showEmpty() => emptyLabel.active = (bagGroup.active ? bagList : storageList).datas is not [_, ..];

    /// <summary>
    /// Recomputed for everyone after each click, because one pick can change the state of all: with
    /// a count of 3, the third pick makes getError refuse everyone.
    /// </summary>
    void refreshAvailable()
    {
        var (monsters, stored) = (_selections.Select(static one => one.monsterId).ToHashSet(), _selections.Where(static one => one.monsterId < 1).Select(static one => one.storedId).ToHashSet());
        foreach (var monster in Runtime.monster.bag) monster.selectData = new() { isChecked = monsters.Contains(monster.id), isNotavailable = getError(monster) != null };
        foreach (var one in Runtime.monster.storage.Values.SelectMany(static group => group.list)) one.selectData = new() { isChecked = stored.Contains(one.storedId), isNotavailable = getError(one) != null };
        storageList.refresh();
        redraw(bagList);
        redraw(physiqueList);
        showEmpty();
        countLabel.text = $"{_selections.Count}/{_data.count}";
        okBtn.disabled = !isComplete;
    }

    /// <summary>
    /// Without isCountStrict even an empty choice will do; with it and a count of 3, two picks keep
    /// the ok button disabled.
    /// </summary>
    bool isComplete => !_data.isCountStrict || _selections.Count == _data.count;

    string? getError(int template) =>
        _selections.Count >= _data.count ? texts.select_count_max : _data.onlyDuplicate && !Runtime.monster.isDuplicated(template, without: _selections.Count(one => templateOf(one) == template)) ? texts.cannot_select_by_no_duplicate : null;

    static int templateOf(SelectedMonster one) =>
        Runtime.monster.get(one.monsterId)?.templateId ?? Runtime.monster.getStorageKey(one.storedId)?.TemplateId ?? 0;

    /// <summary>
    /// Stored monsters face only the count and duplicate limits; the star, rainbowmon and duty
    /// checks apply to bag monsters.
    /// </summary>
    string? getError(StoredMonster stored) => getError(stored.templateId);

    string? getError(Monster monster) => getError(monster.templateId)
        ?? (_data.onlyOriginStar && monster.star > monster.template.defaultStar ? texts.cannot_select_by_star
        : _data.ignoreRainbowmon && monster.template.familyId == DBC.monsterConstants.rainbowmonFamily ? texts.cannot_select_by_material
        : _data.checkConsume ? MonsterDuties.checkCanLeave(monster) : null);

    void onBagClick(int row)
    {
        if (bagList.datas![row] is Monster monster) toggle(_selections.Find(one => one.monsterId == monster.id), getError(monster), new() { monsterId = monster.id });
    }

    void onStoredClick(int row)
    {
        // Bag picks made here set only monsterId, so they are kept out of the search by storedId.
        if (physiqueList.datas![row] is StoredMonster stored) toggle(_selections.Find(one => one.monsterId < 1 && one.storedId == stored.storedId), getError(stored), new() { storedId = stored.storedId });
    }

    void toggle(SelectedMonster? picked, string? error, SelectedMonster pick)
    {
        // Taking out comes before the error check: once the count is reached getError refuses
        // picked monsters too, and they could not be released.
        if (picked != null) _selections.Remove(picked);
        else if (error != null) View.prompt(error);
        else _selections.Add(pick);
        refreshAvailable();
    }

    void onGroupClick(int row)
    {
        physiqueGroup.show((StoredMonsterGroup)storageList.datas![row]!);
        // StoredKind fills the list without the STATUS decoration, so it is set here.
        redraw(physiqueList);
    }

    void onPeek(int row) => View.open(WINDOW_ID.MONSTER_DETAIL, bagList.datas![row]);
    void onPeekKind(int row) => View.open(WINDOW_ID.MONSTER_BRIEF, ((StoredMonsterGroup)storageList.datas![row]!).templateId);

    void onDone()
    {
        if (!isComplete) return;
        // The list itself is passed on, not a copy; the next onOpen builds a new one.
        _data.onSelect?.Invoke(_selections);
        close();
    }
}
