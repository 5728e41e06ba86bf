using commdef;
using runtime.common;
using runtime.loot;

/// <summary>Sells many things at once: what the settings allow is chosen already, and the player changes it by taps.</summary>
public sealed partial class LootPage
{
    [Part] Button sellStartBtn, sellBatchBtn, sellSettingBtn;

    readonly List<LootItem> sellingItems = [];
    bool isSellMode;

    public bool isSelling() => isSellMode;

    void toggleBatchSell()
    {
        if (isSellMode) endBatchSell();
        else startBatchSell();
    }

    void startBatchSell()
    {
        setSellMode(true);
        onStartBatchSell?.Invoke();
        otherList.decorateAll(ITEM_DECORATER.INACTIVE, 1);
        foreach (var loot in historyLoots.Concat(pickLoots))
            if (isPending(loot) && AutoSell.takes(loot.picking!)) addSellItem(loot);
        foreach (var loot in normalLoots)
        {
            if (loot.isSold) continue;
            if (AutoSell.takes(loot.rune) || AutoSell.takes(loot.stone) || AutoSell.takes(loot.relic)) addSellItem(loot);
            if (loot.rune is { canSell: false }) normalList.decorate(loot, ITEM_DECORATER.INACTIVE, true);
        }
    }

    public void endBatchSell()
    {
        setSellMode(false);
        foreach (var (list, _, _) in groups) list.decorateAll(ITEM_DECORATER.CHECKED, 0);
        normalList.decorateAll(ITEM_DECORATER.INACTIVE, 0);
        otherList.decorateAll(ITEM_DECORATER.INACTIVE, 0);
        onEndBatchSell?.Invoke();
    }

    void setSellMode(bool on)
    {
        sellingItems.Clear();
        isSellMode = sellStartBtn.selected = sellBatchBtn.node.active = on;
        sellSettingBtn.node.active = !on;
    }

    void toggleSellItem(LootItem loot)
    {
        if (sellingItems.Remove(loot)) mark(loot, false);
        else addSellItem(loot);
    }

    void mark(LootItem loot, bool value)
    {
        foreach (var list in (DataListVirtual[])[historyList, pickList, normalList]) list.decorate(loot, ITEM_DECORATER.CHECKED, value);
    }

    void addSellItem(LootItem loot)
    {
        bool isGear = loot.rune != null || loot.stone != null || loot.relic != null;
        if (sellingItems.Contains(loot) || loot.isSold || !isGear && !isPending(loot)) return;
        if (refusal(loot) is { } reason)
        {
            View.prompt(reason);
            return;
        }
        sellingItems.Add(loot);
        mark(loot, true);
    }

    /// <summary>Nothing if it can be sold.</summary>
    static string? refusal(LootItem loot) => loot.rune != null ? AutoSell.refusal(loot.rune) : loot.relic != null ? AutoSell.refusal(loot.relic) : null;

    static long priceOf(LootItem loot) => (long)(loot.rune?.price ?? 0) + (loot.stone?.price ?? 0) + (loot.relic?.price ?? 0)
        + (loot.picking is { } box ? (long)(box.getBestRune()?.rune.price ?? 0) + (box.getBestStone()?.stone.price ?? 0) + (box.getBestRelic()?.relic.price ?? 0) : 0);

    void sellSelectRunes()
    {
        if (sellingItems.Count == 0)
        {
            View.alert(DBC.text.batch_sell_no_selection);
            return;
        }
        View.open(WINDOW_ID.CONFIRM, new ConfirmData
        {
            content = strutil.param(DBC.text.sell_items_dialog, strutil.grouped(sellingItems.Sum(priceOf)), sellingItems.Count)
                + module.handler.RuneHandler.getBuybackHint(sellingItems.Count(static loot => loot.rune != null), DBC.runeConstants.buybackCapacity),
            onYes = Handler.make(doMultiSell, sellingItems.ToArray()),
        });
    }

    void doMultiSell(LootItem[] loots)
    {
        dispatch(RuneEvent.SELL_ALL_SILENT, loots.Select(static loot => loot.rune?.id).OfType<int>());
        dispatch(GemEvent.SELL_ALL_SILENT, loots.Where(static loot => loot.stone != null));
        dispatch(RelicEvent.SELL_ALL_SILENT, loots.Select(static loot => loot.relic?.id).OfType<int>());
        dispatch(LootEvent.SELL_ALL, loots.Where(static loot => loot.picking != null));
        endBatchSell();
    }

    static void dispatch<T>(string name, IEnumerable<T> things)
    {
        if (things.ToArray() is { Length: > 0 } any) sys.dispatch(name, any);
    }

    void openBatchSetting() => View.open(WINDOW_ID.BATCHSETTING, _battleType switch
    {
        BATTLE_TYPE.BTL_RIFT or BATTLE_TYPE.BTL_RAID => BATCHSELL_TYPE.STONE,
        BATTLE_TYPE.BTL_RELIGEON => BATCHSELL_TYPE.RELIC,
        _ => BATCHSELL_TYPE.RUNE,
    });
}
