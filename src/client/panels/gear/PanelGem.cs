/*
 * Draws a stone and offers to sell or buy it, depending on where it came from. The public show
 * methods differ in the source they pass; the private show overwrites the stone and its three
 * possible sources together, so at most one source is set, and then calls refresh. That source
 * later decides which button appears and which event a click sends. Set fromShop and cantOperate
 * before showing a stone, since refresh reads them and neither show nor clear resets them.
 */
using commdef;
using runtime.common;
using runtime.loot;
using runtime.shop;
using runtime.stone;

/// <summary>A stone that changes runes: the player's own, goods of a shop, or something that was found.</summary>
public sealed class PanelGem : PanelBase
{
    [Part] GemSymbol symbol;
    [Part] Text nameLabel, descLabel, typeLabel, valueTitleLabel, valueLabel, countLabel, qualityLabel, ownLabel;
    [Part] Node qualityObj;
    [Part] ScrollView descScroll;
    [Part] Button sellBtn, buyBtn;

    public bool fromShop;
    /// <summary>Only to be looked at.</summary>
    public bool cantOperate;
    public Stone? data;

    EventshopDetail? shopData;
    LootItem? lootData;
    ChestItem? chestData;

    protected override void onAwake() => (sellBtn.onClick, buyBtn.onClick) = (sell, buy);
    protected override void onOpen() => descScroll.position = Vector2.One;

    public void showStone(Stone? stone) => show(stone, null, null, null);
    public void showShopStone(EventshopDetail entry) => show(entry.stone, entry, null, null);
    public void showLootStone(LootItem item) => show(item.stone, null, item, null);
    public void showChestStone(ChestItem item) => show(item.stone, null, null, item);
    public void clear()
    {
        // Nothing is redrawn here; refresh returns at once until another stone is shown.
        data = null;
        shopData = null;
        lootData = null;
        chestData = null;
    }
    public void disableAnim() => node.get<Animator>()?.motion = null;

    void show(Stone? stone, EventshopDetail? shop, LootItem? loot, ChestItem? chest)
    {
        data = stone;
        shopData = shop;
        lootData = loot;
        chestData = chest;
        refresh();
    }

    public void refresh()
    {
        if (data is not { } stone) return;
        // A stone with an open quality spans quality to quality2. If quality2 is equal or lower,
        // the stone counts as having one fixed quality.
        bool isRange = stone.quality < stone.quality2;
        qualityObj.active = !isRange;
        (qualityLabel.text, qualityLabel.color) = (nameOf(stone.quality), Config.color.runeLights[(int)stone.quality]);
        typeLabel.text = isRange ? $"{colored(stone.quality)} ~ {colored(stone.quality2)}" : DBC.runes[stone.runeType].name;
        // A range that starts below RQ_RARE is drawn with quality 0, one that starts at RQ_RARE or
        // above with its lower end.
        symbol.update((int)stone.type, isRange && stone.quality < RUNE_QUALITY.RQ_RARE ? 0 : (int)stone.quality, stone.runeType, stone.isOld);
        // With a count below 1 no stock is looked up. Then own is 0, which also keeps the sell
        // button hidden further down.
        int own = stone.count < 1 ? 0 : Runtime.stone.getStoneCount(stone);
        countLabel.text = stone.count < 1 ? "" : strutil.times(stone.count);
        ownLabel.text = stone.count < 1 ? "" : strutil.param(DBC.text.labelled, DBC.text.own_count, own);
        nameLabel.text = stone.name ?? "";
        valueLabel.text = stone.label ?? "";
        descLabel.text = stone.description ?? "";
        if (stone.type is STONE_TYPE.STONE_REFORGER or STONE_TYPE.STONE_RESETER) valueTitleLabel.text = stone.isOld ? DBC.text.rune_slot : DBC.text.applicable;
        else if (stone.type != STONE_TYPE.STONE_NONE) valueTitleLabel.text = DBC.text.stone_property;
        // For a chest item isSold takes the place of the fromShop test, so an unsold one can be
        // sold even while fromShop is true.
        sellBtn.node.active = !cantOperate && own > 0 && (chestData != null ? !chestData.isSold : !fromShop);
        buyBtn.node.active = !cantOperate && chestData == null && fromShop;
    }

    static string nameOf(RUNE_QUALITY quality) => DBC.getDefname(DEFNAMES.RUNE_QUALITY, quality);
    static string colored(RUNE_QUALITY quality) => strutil.warp(nameOf(quality), Color32.from(Config.color.fontQualities[(int)quality]));

    void sell()
    {
        // A loot or chest item is sent whole, without asking for a count. Otherwise a stack of 5
        // opens the counting window for 1 to 5, whose answer goes to sell(int), and a single stone
        // is sold at once.
        if (lootData != null) sys.dispatch(GemEvent.SELL_LOOT, lootData);
        else if (chestData != null) sys.dispatch(GemEvent.SELL_CHEST, chestData);
        else if (data is { count: > 1 } stack)
            View.open(WINDOW_ID.COUNT, new CountingData { text = DBC.text.batch_select_count, min = 1, max = stack.count, onDone = sell });
        else if (data != null) sell(1);
    }

    void sell(int count) => sys.dispatch(GemEvent.SELL, data, count);

    void buy()
    {
        if (shopData != null) sys.dispatch(ShopEvent.BUY_ITEM, shopData);
        hide();
    }
}
