using commdef;
using runtime.relic;
using runtime.rune;
using runtime.stone;
using runtime.user;

/// <summary>The player's bag: runes, the stones that change them, relics, and everything else.</summary>
public sealed partial class WindowInventory : WindowBase
{
    public enum TAB { RUNE, STONE, RELIC, ITEM }
    public enum ITEM_TAB { COMMON, MATERIAL, COLLECTION }

    static readonly STONE_TYPE[] stoneTypes = [STONE_TYPE.STONE_CONVERTER, STONE_TYPE.STONE_AMPLIFIER, STONE_TYPE.STONE_RESETER, STONE_TYPE.STONE_REFORGER];

    [Part] AreaTab tabArea;
    [Part] AreaCurrency currencyArea;
    [Part] WidgetChat chat;
    [Part] Button chatBtn;
    [Part] DataListVirtual gemsList, runeList, itemList, relicList, stoneFilterList;
    [Part] ScrollView gemsScroller, runeScroller, itemScroller, relicScroller;
    [Part] RuneFilters runeFilters;
    [Part] RelicFilters relicFilters;
    [Part] Node panelAnchor, gemAnchor, sideGroup, stoneFilters, emptyObj;

    PanelGem gemPanel;
    PanelRune runePanel;
    PanelRelic relicPanel;
    PanelItem itemPanel;
    TAB curTab;
    ITEM_TAB curItemTab;
    STONE_TYPE curStoneType = STONE_TYPE.STONE_CONVERTER;

    protected override void onAwake()
    {
        base.onAwake();
        (runePanel, relicPanel, gemPanel) = (panel<PanelRune>("panel_rune", panelAnchor), panel<PanelRelic>("panel_relic", panelAnchor), panel<PanelGem>("panel_gem", gemAnchor));
        itemPanel = panel<PanelItem>("panel_item", node);
        runePanel.fromLocation = relicPanel.fromLocation = RUNE_LOCATION.BAG;
        (itemPanel.modal, itemPanel.modalClose) = (true, true);
        (runePanel.onPanelHide, relicPanel.onPanelHide, gemPanel.onPanelHide, itemPanel.onPanelHide) = (unselectRuneList, unselectRelicList, unselectGemList, unselectItemList);
        runeList.type = relicList.type = gemsList.type = itemList.type = LIST_SELECT_TYPE.ONE_CHECK;
        (runeList.onSelect, relicList.onSelect, gemsList.onSelect, itemList.onSelect) = (onRuneSelect, onRelicSelect, onGemSelect, onItemSelect);
        (runeList.onUnselect, relicList.onUnselect, gemsList.onUnselect) = (onUnselect, onUnselect, onUnselect);
        runeFilters.forInventory = relicFilters.forInventory = true;
        (runeFilters.onChange, relicFilters.onChange, stoneFilterList.onSelect) = (refreshGrid, refreshGrid, onStoneFilterChange);
        tabArea.addSubList((int)TAB.ITEM, [DBC.text.consumable, DBC.text.material, DBC.text.collection]);
        (tabArea.onChange, tabArea.onSubChange, chat.button) = (onTabSelect, onSubTabSelect, chatBtn);
    }

    static T panel<T>(string name, Node parent) where T : PanelBase
    {
        PrefabUtil.register<T>(PREFAB_TYPE.PANEL, name);
        var panel = PrefabUtil.get<T>()!;
        panel.setParent(parent);
        return panel;
    }

    protected override void onOpen()
    {
        foreach (var panel in panels) panel.visible = false;
        runeFilters.open();
        relicFilters.open();
        stoneFilterList.fill([.. stoneTypes.Select(static type => DBC.getDefname(DEFNAMES.STONE_TYPE, type))]);
        stoneFilterList.setSelectIndexMute(Array.IndexOf(stoneTypes, curStoneType));
        tabArea.selectIndex = 0;
        onTabSelect(0);
        initChat();
    }

    protected override void onClose() => View.hidePopui();

    PanelBase[] panels => [gemPanel, itemPanel, runePanel, relicPanel];

    public override void Escape()
    {
        if (panels.FirstOrDefault(static panel => panel.visible) is { } open) open.hide();
        else if (View.isPoping) View.hidePopui();
        else base.Escape();
    }

    public override int getTabIndex() => (int)curTab;

    void onTabSelect(int tab)
    {
        curTab = (TAB)tab;
        runeFilters.node.active = runeScroller.node.active = curTab == TAB.RUNE;
        stoneFilters.active = gemsScroller.node.active = curTab == TAB.STONE;
        relicFilters.node.active = relicScroller.node.active = curTab == TAB.RELIC;
        (itemScroller.node.active, sideGroup.active) = (curTab == TAB.ITEM, curTab != TAB.ITEM);
        foreach (var panel in panels)
            if (panel.visible) panel.hide();
        refreshGrid();
        var second = curTab switch { TAB.RUNE => CURRENCY_TYPE.RUNE_SLOT, TAB.RELIC => CURRENCY_TYPE.RELIC_SLOT, TAB.ITEM => CURRENCY_TYPE.DIAMOND, _ => CURRENCY_TYPE.NONE };
        currencyArea.setStyle(CURRENCY_TYPE.GOLD, second, CURRENCY_TYPE.NONE, CURRENCY_TYPE.NONE);
        updateCurrency();
        refreshCount();
        // A page that was hidden learns how wide it is with the next layout.
        delayCall(refreshGrid);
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

    void showEmpty(DataListVirtual list) => emptyObj.active = list.isEmpty;

    void refreshRuneList()
    {
        runeFilters.updateRunes(runeList);
        if (curTab == TAB.RUNE) showEmpty(runeList);
        if (runeList.selectedIndex < 0) runePanel.visible = false;
    }

    void refreshRelicList()
    {
        relicFilters.updateRelics(relicList);
        if (curTab == TAB.RELIC) showEmpty(relicList);
        if (relicList.selectedIndex < 0) relicPanel.visible = false;
    }

    void onStoneFilterChange(int row)
    {
        curStoneType = stoneTypes[row];
        refreshGrid();
    }

    public void refreshStone()
    {
        if (curTab != TAB.STONE) return;
        var own = Runtime.stone;
        List<Stone> stones = [.. (curStoneType switch { STONE_TYPE.STONE_AMPLIFIER => own.amplifiers, STONE_TYPE.STONE_RESETER => own.reseters, STONE_TYPE.STONE_REFORGER => own.reforgers, _ => own.converters }).Values];
        stones.Sort(Stone.comparer);
        gemsList.fill(stones);
        showEmpty(gemsList);
        if (gemsList.selectedIndex < 0) gemPanel.visible = false;
    }

    // What happens meanwhile.

    public void updateCurrency() => currencyArea.update();

    public void refreshRunes()
    {
        runeFilters.recollect();
        refreshRuneList();
    }

    public void refreshRelics()
    {
        relicFilters.recollect();
        refreshRelicList();
    }

    public void refreshCount()
    {
        if (curTab == TAB.RUNE) runeFilters.updateRuneCount();
    }

    public void updateRune(Rune rune)
    {
        if (runePanel.visible) runePanel.refresh();
        refreshRuneList();
    }

    public void updateRelic(Relic relic)
    {
        if (relicPanel.visible) relicPanel.refresh();
        refreshRelicList();
    }

    public void onRuneRemove(int runeId)
    {
        if (runePanel.isShowing(runeId)) runePanel.hide();
    }

    public void onRelicRemove(int relicId)
    {
        if (relicPanel.isShowing(relicId)) relicPanel.hide();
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
        if (runeList.datas![row] is not Rune rune) return;
        runePanel.popup();
        runePanel.showRune(rune);
    }

    void onRelicSelect(int row)
    {
        if (relicList.datas![row] is not Relic relic) return;
        relicPanel.popup();
        relicPanel.showRelic(relic);
    }

    void onGemSelect(int row)
    {
        if (gemsList.datas![row] is not Stone stone) return;
        gemPanel.popup();
        gemPanel.showStone(stone);
    }

    void onItemSelect(int row)
    {
        if (itemList.datas![row] is not UserItem item) return;
        itemPanel.popup();
        itemPanel.setItem(item);
    }

    void onUnselect(int row)
    {
        if (runeList.selectedIndex < 0) runePanel.visible = false;
        if (relicList.selectedIndex < 0) relicPanel.visible = false;
        if (gemsList.selectedIndex < 0) gemPanel.visible = false;
    }

    // The chat.

    public void initChat()
    {
        showNewChat();
        showImportantChat();
    }

    public void showNewChat()
    {
        if (visiblity) chat.playLast();
    }

    public void showImportantChat() => chat.countImportant();
}
