using runtime.relic;
using runtime.rune;
using runtime.stone;

/// <summary>The player's bag: runes, the stones that change them, relics, and everything else.</summary>
public sealed partial class WindowInventory : ChatWindow
{
    public enum TAB { RUNE, STONE, RELIC, ITEM }
    public enum ITEM_TAB { COMMON, MATERIAL, COLLECTION }

    [Part] AreaTab tabArea;
    [Part] AreaCurrency currencyArea;
    [Part] DataListVirtual gemsList, runeList, itemList, relicList;
    [Part] ScrollView gemsScroller, runeScroller, itemScroller, relicScroller;
    [Part] RuneFilters runeFilters;
    [Part] StoneFilters stoneFilters;
    [Part] RelicFilters relicFilters;
    [Part] Node panelAnchor, invitation, filterGroup, sideGroup, runeTools, stoneTools, relicTools;
    [Part] Text emptyLabel;

    PanelGem gemPanel;
    PanelRune runePanel;
    PanelRelic relicPanel;
    PanelItem itemPanel;
    TAB curTab;
    ITEM_TAB curItemTab;

    protected override void onAwake()
    {
        base.onAwake();
        runePanel = PanelBase.create<PanelRune>("panel_rune", panelAnchor);
        relicPanel = PanelBase.create<PanelRelic>("panel_relic", panelAnchor);
        gemPanel = PanelBase.create<PanelGem>("panel_gem", panelAnchor);
        itemPanel = PanelBase.createModal<PanelItem>("panel_item", node);
        runePanel.fromLocation = relicPanel.fromLocation = RUNE_LOCATION.BAG;
        runePanel.onPanelHide = unselectRuneList;
        relicPanel.onPanelHide = unselectRelicList;
        gemPanel.onPanelHide = unselectGemList;
        itemPanel.onPanelHide = unselectItemList;
        runeList.type = relicList.type = gemsList.type = itemList.type = LIST_SELECT_TYPE.ONE_CHECK;
        runeList.onSelect = onRuneSelect;
        relicList.onSelect = onRelicSelect;
        gemsList.onSelect = onGemSelect;
        itemList.onSelect = onItemSelect;
        runeList.onUnselect = onUnselect;
        relicList.onUnselect = onUnselect;
        gemsList.onUnselect = onUnselect;
        itemList.itemChecker = static item => item != null;
        runeFilters.onChange = refreshGrid;
        relicFilters.onChange = refreshGrid;
        stoneFilters.onChange = refreshGrid;
        (runeFilters.onSearch, relicFilters.onSearch) = (runePanel.hide, relicPanel.hide);
        tabArea.addSubList((int)TAB.ITEM, [DBC.text.consumable, DBC.text.material, DBC.text.collection]);
        (tabArea.onChange, tabArea.onSubChange) = (onTabSelect, onSubTabSelect);
        bindSelling();
    }

    protected override void onOpen()
    {
        endBatchSell();
        runeFilters.open();
        relicFilters.open();
        stoneFilters.open();
        tabArea.selectIndex = 0;
        initChat();
    }

    protected override void onClose()
    {
        View.hidePopui();
        endBatchSell();
    }

    /// <summary>The panels are not as high as the board that invites to touch something.</summary>
    protected override void onFrame() => invitation.active = !(runePanel.visible || relicPanel.visible || gemPanel.visible);

    PanelBase[] panels => [gemPanel, itemPanel, runePanel, relicPanel];

    public override void Escape()
    {
        if (panels.FirstOrDefault(static panel => panel.visible) is { } open) open.hide();
        else if (View.isPoping) View.hidePopui();
        else base.Escape();
    }

    /// <summary>Whoever is selling leaves only that.</summary>
    public override void Close()
    {
        if (isSellMode) endBatchSell();
        else base.Close();
    }

    public override int getTabIndex() => (int)curTab;

    void onTabSelect(int tab)
    {
        endBatchSell();
        curTab = (TAB)tab;
        runeFilters.node.active = runeTools.active = runeScroller.node.active = curTab == TAB.RUNE;
        stoneFilters.node.active = stoneTools.active = gemsScroller.node.active = curTab == TAB.STONE;
        relicFilters.node.active = relicTools.active = relicScroller.node.active = curTab == TAB.RELIC;
        itemScroller.node.active = curTab == TAB.ITEM;
        sideGroup.active = filterGroup.active = curTab != TAB.ITEM;
        hidePanels();
        foreach (var list in (DataListVirtual[])[gemsList, runeList, itemList, relicList]) list.setSelectIndexMute(-1);
        refreshGrid();
        var second = curTab switch { TAB.RUNE => CURRENCY_TYPE.RUNE_SLOT, TAB.RELIC => CURRENCY_TYPE.RELIC_SLOT, TAB.ITEM => CURRENCY_TYPE.DIAMOND, _ => CURRENCY_TYPE.NONE };
        currencyArea.setStyle(CURRENCY_TYPE.GOLD, second, CURRENCY_TYPE.NONE, CURRENCY_TYPE.NONE);
        updateCurrency();
        // A page that was hidden learns how wide it is with the next layout.
        delayCall(refreshGrid);
    }

    void hidePanels()
    {
        foreach (var panel in panels)
            if (panel.visible) panel.hide();
    }

    void onSubTabSelect(int tab, int sub)
    {
        curItemTab = (ITEM_TAB)sub;
        refreshGrid();
    }

    void refreshGrid()
    {
        switch (curTab)
        {
            case TAB.RUNE: refreshRuneList(); break;
            case TAB.STONE: refreshStone(); break;
            case TAB.RELIC: refreshRelicList(); break;
            case TAB.ITEM: refreshItems(); break;
        }
        foreach (var scroller in (ScrollView[])[gemsScroller, runeScroller, itemScroller, relicScroller]) scroller.position = Vector2.One;
    }

    void refreshRuneList()
    {
        runeFilters.fill(runeList);
        if (curTab == TAB.RUNE) runeList.explainEmpty(emptyLabel, runeFilters.hasAny);
        if (runeList.selectedIndex < 0) runePanel.visible = false;
    }

    void refreshRelicList()
    {
        relicFilters.fill(relicList);
        if (curTab == TAB.RELIC) relicList.explainEmpty(emptyLabel, relicFilters.hasAny);
        if (relicList.selectedIndex < 0) relicPanel.visible = false;
    }

    public void refreshStone()
    {
        if (curTab != TAB.STONE) return;
        keepSelling(selectedStoneIds, () => stoneFilters.updateStones(gemsList));
        gemsList.explainEmpty(emptyLabel);
        if (gemsList.selectedIndex < 0) gemPanel.visible = false;
    }

    // What happens meanwhile.

    public void updateCurrency() => currencyArea.update();

    /// <summary>Each of many runes that come or go tells so; once they all have, one look is enough.</summary>
    public void refreshRunes() => soon(recollectRunes);
    public void refreshRelics() => soon(recollectRelics);

    void recollectRunes() => keepSelling(selectedRuneIds, () =>
    {
        runeFilters.recollect();
        refreshRuneList();
    });

    void recollectRelics() => keepSelling(selectedRelicIds, () =>
    {
        relicFilters.recollect();
        refreshRelicList();
    });

    public void refreshCount()
    {
        if (curTab == TAB.RUNE) runeFilters.updateRuneCount();
        else if (curTab == TAB.STONE) stoneFilters.refreshStoneCount();
    }

    public void updateRune(Rune rune)
    {
        if (runePanel.visible) runePanel.refresh();
        runeFilters.sort();
        refreshRuneList();
    }

    public void updateRelic(Relic relic)
    {
        if (relicPanel.visible) relicPanel.refresh();
        relicFilters.sort();
        refreshRelicList();
    }

    public void onRuneRemove(int runeId)
    {
        if (runePanel.isShowing(runeId)) runePanel.hide();
        keepSelling(selectedRuneIds, () => selectedRuneIds.forget(runeId));
    }

    public void onRelicRemove(int relicId)
    {
        if (relicPanel.isShowing(relicId)) relicPanel.hide();
        keepSelling(selectedRelicIds, () => selectedRelicIds.forget(relicId));
    }

    public void updateStone()
    {
        gemsList.validate();
        if (gemPanel.visible) gemPanel.refresh();
    }

    public void onStoneRemove() => gemPanel.hide();

    // Details.

    void unselectRuneList() => runeList.setSelectIndexMute(-1);
    void unselectRelicList() => relicList.setSelectIndexMute(-1);
    void unselectGemList() => gemsList.setSelectIndexMute(-1);
    void unselectItemList() => itemList.setSelectIndexMute(-1);

    void onRuneSelect(int row)
    {
        if (isSellMode || runeList.datas![row] is not Rune rune) return;
        runePanel.popup();
        runePanel.showRune(rune);
    }

    void onRelicSelect(int row)
    {
        if (isSellMode || relicList.datas![row] is not Relic relic) return;
        relicPanel.popup();
        relicPanel.showRelic(relic);
    }

    void onGemSelect(int row)
    {
        if (isSellMode || gemsList.datas![row] is not Stone stone) return;
        gemPanel.popup();
        gemPanel.showStone(stone);
    }

    void onItemSelect(int row)
    {
        if (itemList.datas![row] is not runtime.user.UserItem item) return;
        itemPanel.popup();
        itemPanel.setItem(item);
    }

    void onUnselect(int row)
    {
        if (isSellMode) return;
        if (runeList.selectedIndex < 0) runePanel.visible = false;
        if (relicList.selectedIndex < 0) relicPanel.visible = false;
        if (gemsList.selectedIndex < 0) gemPanel.visible = false;
    }
}
