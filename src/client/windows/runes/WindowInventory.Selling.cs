using runtime.relic;
using runtime.rune;
using runtime.stone;

/// <summary>
/// Selling many things at once. Meanwhile the window stays open, and pages and filters are out of reach, so that the player sees
/// all that will go.
/// </summary>
public partial class WindowInventory
{
    [Part] Button sellStartBtn, sellStoneStartBtn, sellRelicStartBtn, batchSellBtn, sellCancelBtn;
    [Part] Button batchSettingBtn, batchSettingStoneBtn, sellRelicSettingBtn, buybackBtn, relicBuybackBtn;
    [Part] Node batchSellGroup, sellingVeil;

    SellSelection<Rune> selectedRuneIds;
    SellSelection<Stone> selectedStoneIds;
    SellSelection<Relic> selectedRelicIds;
    bool isSellMode;

    void bindSelling()
    {
        selectedRuneIds = new(runeList, static rune => rune.id, AutoSell.refusal, AutoSell.takes);
        selectedStoneIds = new(gemsList, static stone => stone.id, static _ => null, AutoSell.takes);
        selectedRelicIds = new(relicList, static relic => relic.id, AutoSell.refusal, AutoSell.takes);
        runeList.onClick = onRuneClick;
        gemsList.onClick = onStoneClick;
        relicList.onClick = onRelicClick;
        sellStartBtn.onClick = startBatchSell;
        sellStoneStartBtn.onClick = startStoneBatchSell;
        sellRelicStartBtn.onClick = startRelicBatchSell;
        (batchSellBtn.onClick, sellCancelBtn.onClick) = (sellSelectRunes, endBatchSell);
        batchSettingBtn.onClick = openBatchSetting;
        batchSettingStoneBtn.onClick = openBatchStoneSetting;
        sellRelicSettingBtn.onClick = openBatchRelicSetting;
        (buybackBtn.onClick, relicBuybackBtn.onClick) = (openBuyback, openRelicBuyback);
    }

    void startBatchSell()
    {
        setSellMode(true);
        selectedRuneIds.begin();
        checkBatchCount();
    }

    void startStoneBatchSell()
    {
        setSellMode(true);
        selectedStoneIds.begin();
        checkBatchCount();
    }

    void startRelicBatchSell()
    {
        setSellMode(true);
        selectedRelicIds.begin();
        checkBatchCount();
    }

    void endBatchSell()
    {
        if (!isSellMode) return;
        setSellMode(false);
        selectedRuneIds.end();
        selectedStoneIds.end();
        selectedRelicIds.end();
        checkBatchCount();
    }

    /// <summary>Things may come while the player chooses what to sell. Once all that he has chosen are gone, they were sold.</summary>
    void keepSelling<T>(SellSelection<T> selection, Action change) where T : class
    {
        int before = selection.count;
        change();
        if (!isSellMode) return;
        if (selection.count > 0) selection.keep();
        if (before > 0 && selection.count == 0) endBatchSell();
        else checkBatchCount();
    }

    void setSellMode(bool on)
    {
        hidePanels();
        if (View.isPoping) View.hidePopui();
        isSellMode = batchSellGroup.active = sellingVeil.active = on;
        runePanel.cantOperate = relicPanel.cantOperate = gemPanel.cantOperate = on;
        foreach (var list in (DataListVirtual[])[runeList, gemsList, relicList])
        {
            list.setSelectIndexMute(-1);
            list.type = on ? LIST_SELECT_TYPE.ONE_SELECT : LIST_SELECT_TYPE.ONE_CHECK;
        }
    }

    int batchCount => selectedRuneIds.count + selectedStoneIds.count + selectedRelicIds.count;

    void checkBatchCount()
    {
        batchSellBtn.node.active = batchCount > 0;
        batchSellBtn.label = strutil.param(DBC.text.sell_n, batchCount);
    }

    void onRuneClick(int row)
    {
        if (!isSellMode || runeList.datas![row] is not Rune rune) return;
        // The card stays only while its row is chosen.
        runeList.setSelectIndexMute(row);
        runePanel.visible = true;
        runePanel.showRune(rune);
        selectedRuneIds.toggle(rune);
        checkBatchCount();
    }

    void onStoneClick(int row)
    {
        if (!isSellMode || gemsList.datas![row] is not Stone stone) return;
        gemsList.setSelectIndexMute(row);
        gemPanel.visible = true;
        gemPanel.showStone(stone);
        selectedStoneIds.toggle(stone);
        checkBatchCount();
    }

    void onRelicClick(int row)
    {
        if (!isSellMode || relicList.datas![row] is not Relic relic) return;
        relicList.setSelectIndexMute(row);
        relicPanel.visible = true;
        relicPanel.showRelic(relic);
        selectedRelicIds.toggle(relic);
        checkBatchCount();
    }

    /// <summary>The player is asked once more; when the last of the things has gone, selling ends.</summary>
    void sellSelectRunes()
    {
        if (selectedRuneIds.count > 0) sys.dispatch(RuneEvent.SELL_ALL, selectedRuneIds.toArray());
        else if (selectedStoneIds.count > 0) sys.dispatch(GemEvent.SELL_ALL, selectedStoneIds.toArray());
        else if (selectedRelicIds.count > 0) sys.dispatch(RelicEvent.SELL_ALL, selectedRelicIds.toArray());
    }

    void openBatchSetting() => View.open(WINDOW_ID.BATCHSETTING, BATCHSELL_TYPE.RUNE);
    void openBatchStoneSetting() => View.open(WINDOW_ID.BATCHSETTING, BATCHSELL_TYPE.STONE);
    void openBatchRelicSetting() => View.open(WINDOW_ID.BATCHSETTING, BATCHSELL_TYPE.RELIC);
    void openBuyback() => openBuyback(Runtime.rune.backpack.Count, BUYBACK_TYPE.RUNE);
    void openRelicBuyback() => openBuyback(Runtime.relic.backpack.Count, BUYBACK_TYPE.RELIC);

    static void openBuyback(int count, BUYBACK_TYPE type)
    {
        if (count > 0) View.open(WINDOW_ID.BUYBACK, type);
        else View.prompt(DBC.text.no_buyback_item);
    }
}
