using commdef;
using runtime.loot;
using runtime.relic;
using runtime.rune;
using runtime.stone;

/// <summary>All that battles have brought, in four groups.</summary>
[Templated]
public sealed partial class LootPage : Component
{
    [Part] VerticalGroup boxVGroup;
    [Part] TitleWithLine pickTitle, normalTitle, otherTitle, historyTitle;
    [Part] DataListVirtual pickList, normalList, otherList, historyList;
    [Part] ScrollView scroller;
    [Part] Text emptyLabel;

    public Callback<LootItem>? onShowItemDetail, onCheckItemDetail;
    public Callback? onStartBatchSell, onEndBatchSell;

    /// <summary>Boxes to choose from, gear, everything else, and boxes from earlier battles.</summary>
    readonly List<LootItem> pickLoots = [], normalLoots = [], otherLoots = [], historyLoots = [];
    LootItem? _curItem;
    int baseNumber;
    BATTLE_TYPE _battleType;

    (DataListVirtual list, List<LootItem> loots, TitleWithLine title)[] groups = [];

    protected override void onAwake()
    {
        groups = [(pickList, pickLoots, pickTitle), (normalList, normalLoots, normalTitle), (otherList, otherLoots, otherTitle),
            (historyList, historyLoots, historyTitle)];
        foreach (var (list, loots, _) in groups)
        {
            list.registerDeco([ITEM_DECORATER.CHECKED, ITEM_DECORATER.INACTIVE]);
            list.onClick = index => onItemClicked(list, loots[index]);
        }
        normalList.onKeep = index => onCheckItemDetail?.Invoke(normalLoots[index]);
        pickTitle.setTitle(DBC.text.chest);
        normalTitle.setTitle(DBC.text.inventory_items);
        otherTitle.setTitle(DBC.text.material);
        sellStartBtn.onClick = toggleBatchSell;
        sellBatchBtn.onClick = sellSelectRunes;
        sellSettingBtn.onClick = openBatchSetting;
    }

    protected override void onEnable()
    {
        sys.listen(LootNotification.LOOT_OPENED, onPickOpened);
        sys.listen(LootNotification.LOOT_SOLD, onPickSold);
        sys.listen(RuneNotification.REMOVE, onRuneRemoved);
        sys.listen(RelicNotification.REMOVE, onRelicRemoved);
        sys.listen(RuneNotification.UPDATE, onRuneUpdated);
        sys.listen(RelicNotification.UPDATE, onRelicUpdate);
        sys.listen(LootNotification.RUNE_PICKED, onRunePicked);
        sys.listen(LootNotification.STONE_PICKED, onStonePicked);
        sys.listen(LootNotification.RELIC_PICKED, onRelicPicked);
        sys.listen(GemNotification.INDEX_SOLD, onStoneSold);
    }

    protected override void onDisable() => sys.unlistenOf(this);

    public void init(bool selectMode)
    {
        endBatchSell();
        foreach (var (list, _, _) in groups) list.type = selectMode ? LIST_SELECT_TYPE.ONE_SELECT : LIST_SELECT_TYPE.NO_SELECT;
    }

    public void setBattleType(BATTLE_TYPE type) => _battleType = type;

    public void showLoots(List<LootItem>? loots, List<LootItem>? history)
    {
        (_curItem, baseNumber) = (null, 0);
        foreach (var group in groups) group.loots.Clear();
        foreach (var loot in loots ?? []) add(loot, groupOf(loot));
        foreach (var loot in history ?? []) add(loot, loot.picking != null ? historyLoots : null);
        emptyLabel.node.active = baseNumber == 0;
        foreach (var (list, group, title) in groups)
        {
            title.node.active = list.node.active = group.Count > 0;
            list.datas = group;
        }
        refresh();
    }

    void add(LootItem loot, List<LootItem>? group)
    {
        loot.number = baseNumber++;
        group?.Add(loot);
    }

    List<LootItem>? groupOf(LootItem loot) =>
        loot.item != null || loot.currency != null || loot.monster != null ? otherLoots
        : loot.picking != null ? pickLoots
        : loot.stone != null || loot.rune != null || loot.relic != null || loot.runeMissing || loot.relicMissing ? normalLoots : null;

    void refresh()
    {
        foreach (var (list, _, _) in groups) list.refresh();
        historyTitle.setTitle(strutil.aside(DBC.text.history_drop, $"{historyLoots.Count(isPending)}/{DBC.constants.lootCountBattleLimit}"));
        boxVGroup.layout();
    }

    static bool isPending(LootItem loot) => loot.picking?.status == PICK_STATUS.PENDING;

    public void autoScroll() => scroller.position = new(0, pickLoots.Count + normalLoots.Count + otherLoots.Count > 0 ? 0 : 1);

    public void selectFirstItem()
    {
        var (list, loots, _) = groups.FirstOrDefault(static group => group.loots.Count > 0);
        if (list == null) return;
        list.selectedIndex = 0;
        choose(loots[0]);
    }

    public bool hasUnclaimedLoot() => pickLoots.Exists(isPending);
    public bool isUnclaimedLootMaxed() => hasUnclaimedLoot() && historyLoots.Count >= DBC.constants.lootCountBattleLimit;

    public void unselectAll()
    {
        foreach (var (list, _, _) in groups) list.selectedIndex = -1;
    }

    void onItemClicked(DataListVirtual tapped, LootItem loot)
    {
        foreach (var (list, _, _) in groups)
            if (list != tapped) list.selectedIndex = -1;
        choose(loot);
    }

    void choose(LootItem loot)
    {
        show(loot);
        if (isSellMode) toggleSellItem(loot);
    }

    void show(LootItem loot)
    {
        _curItem = loot;
        onShowItemDetail?.Invoke(loot);
    }

    /// <summary>Every box that still waits, from the chosen one on and around.</summary>
    public void claimAll()
    {
        var (list, loots, _) = pickList.selectedIndex >= 0 ? groups[0] : groups[^1];
        int first = list.selectedIndex;
        List<LootItem> boxes = first < 0 ? [] : [.. loots.Skip(first).Concat(loots.Take(first)).Where(isPending)];
        sys.dispatch(LootEvent.PICK_LOOT, boxes);
    }

    public void onPickOpened(int pickId) => setStatus(pickId, PICK_STATUS.OPEN);
    public void onPickSold(int pickId) => setStatus(pickId, PICK_STATUS.SOLD);

    void setStatus(int pickId, PICK_STATUS status)
    {
        foreach (var group in (List<LootItem>[])[historyLoots, pickLoots])
        {
            if (group.Find(loot => loot.picking?.id == pickId) is not { } found) continue;
            found.picking!.status = status;
            if (found == _curItem) show(found);
        }
        refresh();
    }

    public void onRuneRemoved(int runeId) => markSold(loot => loot.rune?.id == runeId);
    public void onRelicRemoved(int relicId) => markSold(loot => loot.relic?.id == relicId);
    public void onStoneSold(int number) => markSold(loot => loot.stone != null && loot.number == number);

    void markSold(Predicate<LootItem> isMeant)
    {
        if (normalLoots.Find(isMeant) is not { } loot) return;
        loot.isSold = true;
        redraw(loot);
    }

    void redraw(LootItem loot)
    {
        normalList.update(loot);
        if (loot == _curItem) show(loot);
    }

    public void onRuneUpdated(Rune rune)
    {
        if (normalLoots.Find(loot => loot.rune?.id == rune.id) is { } loot) redraw(loot);
    }

    public void onRuneUpdate(Rune rune) => normalList.refresh();
    public void onRelicUpdate(Relic relic) => normalList.refresh();

    public void onRunePicked(Rune rune) => addGear(new(rune));
    public void onStonePicked(Stone stone) => addGear(new(stone));
    public void onRelicPicked(Relic relic) => addGear(new(relic));

    /// <summary>The box tells next that it is open, and then everything is drawn.</summary>
    void addGear(LootItem loot)
    {
        add(loot, normalLoots);
        normalTitle.node.active = normalList.node.active = true;
    }
}
