using dbc;
using runtime.relic;
using runtime.rune;

/// <summary>What the player has sold lately. He can have it back for what it has brought.</summary>
public sealed class WindowBuyback : WindowBase
{
    [Part] Button runeBtn, relicBtn, buyBtn;
    [Part] DataListVirtual runeGrid, relicGrid;
    [Part] ScrollView scroller;
    [Part] Node infoAnchor, priceGroup;
    [Part] Text countLabel, costLabel, essence1CostLabel, essence2CostLabel;
    [Part] Image essence1Icon, essence2Icon;

    PanelRune runeInfo;
    PanelRelic relicInfo;
    Rune? curRune;
    Relic? curRelic;

    protected override void onAwake()
    {
        base.onAwake();
        (runeInfo, relicInfo) = (PanelBase.create<PanelRune>("panel_rune", infoAnchor), PanelBase.create<PanelRelic>("panel_relic", infoAnchor));
        runeInfo.cantOperate = relicInfo.cantOperate = true;
        runeGrid.onSelect = onRuneSelect;
        relicGrid.onSelect = onRelicSelect;
        buyBtn.onClick = onBuyClick;
        (runeBtn.onClick, relicBtn.onClick) = (showRune, showRelic);
        runeBtn.onDisableClick = relicBtn.onDisableClick = showNoItem;
    }

    protected override void onOpen()
    {
        if (initParam is BUYBACK_TYPE.RELIC) showRelic();
        else showRune();
    }

    protected override void onClose()
    {
        (curRune, curRelic) = (null, null);
        runeGrid.setSelectIndexMute(-1);
        relicGrid.setSelectIndexMute(-1);
    }

    static void showNoItem() => View.prompt(DBC.text.no_buyback_item);

    void showRune()
    {
        showPage(isRelic: false);
        refreshRuneList();
    }

    void showRelic()
    {
        showPage(isRelic: true);
        refreshRelicList();
    }

    void showPage(bool isRelic)
    {
        (curRune, curRelic) = (null, null);
        (runeBtn.selected, relicBtn.selected) = (!isRelic, isRelic);
        (runeGrid.node.active, relicGrid.node.active) = (!isRelic, isRelic);
        runeInfo.visible = relicInfo.visible = false;
        scroller.position = Vector2.One;
    }

    void checkTabs() => (runeBtn.disabled, relicBtn.disabled) = (Runtime.rune.backpack.Count == 0, Runtime.relic.backpack.Count == 0);

    /// <summary>The last sale comes first.</summary>
    public void refreshRuneList()
    {
        var sold = Runtime.rune.backpack;
        checkTabs();
        if (!runeGrid.node.active) return;
        runeGrid.fill([.. Enumerable.Reverse(sold)]);
        showCount(sold.Count, DBC.runeConstants.buybackCapacity);
        runeGrid.setSelectIndexMute(0);
        onRuneSelect(0);
    }

    public void refreshRelicList()
    {
        var sold = Runtime.relic.backpack;
        checkTabs();
        if (!relicGrid.node.active) return;
        relicGrid.fill([.. Enumerable.Reverse(sold)]);
        showCount(sold.Count, DBC.relicConstants.buybackCapacity);
        relicGrid.setSelectIndexMute(0);
        onRelicSelect(0);
    }

    void showCount(int count, int capacity) => countLabel.text = strutil.param(DBC.text.buyback_capacity, count, capacity);

    void onRuneSelect(int row)
    {
        curRune = runeGrid.datas!.ElementAtOrDefault(row) as Rune;
        runeInfo.visible = curRune != null;
        showPrice(curRune?.price, curRune == null ? [] : DBC.getRuneEssence(curRune.type, curRune.star, curRune.quality)?.essences ?? []);
        if (curRune != null) runeInfo.showRune(curRune);
    }

    void onRelicSelect(int row)
    {
        curRelic = relicGrid.datas!.ElementAtOrDefault(row) as Relic;
        relicInfo.visible = curRelic != null;
        showPrice(curRelic?.price, []);
        if (curRelic != null) relicInfo.showRelic(curRelic);
    }

    /// <param name="gold">Nothing if there is nothing to have back.</param>
    void showPrice(int? gold, EssenceEntity[] essences)
    {
        priceGroup.active = gold != null;
        costLabel.text = strutil.grouped(gold ?? 0);
        show(essences.ElementAtOrDefault(0), essence1Icon, essence1CostLabel);
        show(essences.ElementAtOrDefault(1), essence2Icon, essence2CostLabel);
    }

    static void show(EssenceEntity? essence, Image icon, Text label)
    {
        icon.node.active = label.node.active = essence is { id: not 0 };
        if (essence is { id: not 0 }) (icon.sprite, label.text) = (ThingIcons.essence(essence.id), strutil.grouped(essence.count));
    }

    void onBuyClick()
    {
        if (curRune != null) sys.dispatch(RuneEvent.BUYBACK, curRune.id);
        else if (curRelic != null) sys.dispatch(RelicEvent.BUYBACK, curRelic.id);
    }
}
