using commdef;
using runtime.loot;
using runtime.rune;
using runtime.stone;

namespace module.handler;

public sealed partial class RuneHandler
{
    void listenToStones()
    {
        sys.listen(GemEvent.AMPLIFY, onAmplify);
        sys.listen(GemEvent.CONVERT, onConvert);
        sys.listen(GemEvent.REFORGE, onReforge);
        sys.listen(GemEvent.RESET, onReset);
        sys.listen(GemEvent.REFORGE_SELECT, onReforgeSelect);
        sys.listen(GemEvent.SELL, onSellGem);
        sys.listen(GemEvent.SELL_ALL, onSellGemAll);
        sys.listen(GemEvent.SELL_LOOT, onSellLootGem);
        sys.listen(GemEvent.SELL_CHEST, onSellChestGem);
        sys.listen(GemEvent.SELL_ALL_SILENT, onSellBatchGemSilent);
    }

    void onAmplify(Rune rune, Stone stone) => service.amplify(rune.id, stone.attr, stone.quality, stone.runeType);
    void onConvert(Rune rune, RUNE_ATTR source, Stone stone) => service.convert(rune.id, source, stone.attr, stone.quality, stone.runeType);
    void onReforge(Rune rune, Stone stone) => service.reforge(rune.id, stone.quality, stone.runeType, stone.slot);
    void onReset(Rune rune, Stone stone) => service.reset(rune.id, stone.quality, stone.runeType, stone.slot);
    void onReforgeSelect(bool accept) => service.reforgeConfirm(accept);

    void onSellGem(Stone stone, int count) => sell(stone, count, Handler.make(service.sellGem, stone, count));

    void onSellLootGem(LootItem loot)
    {
        if (loot.stone != null) sell(loot.stone, 1, Handler.make(service.sellGem, loot.stone, 1, loot.number));
    }

    void onSellChestGem(ChestItem item)
    {
        if (item.stone != null) sell(item.stone, 1, Handler.make(service.sellGem, item.stone, 1, item.index));
    }

    static void sell(Stone stone, int count, Handler sale)
    {
        if (stone.quality < DBC.clientConstants.sellAlertQuality || Setting.user.silentPopup) sale.invoke();
        else confirm(getPriceText(stone.price * count, count, getLabel(stone)), sale);
    }

    /// <summary>Its name in the colour of its quality.</summary>
    public static string getLabel(Stone stone) => strutil.warp(stone.name, Config.color.qualities[(int)stone.quality]);

    public static string getPriceText(int price, int count, string name) => strutil.param(DBC.text.sell_multi_price_dialog, strutil.grouped(price), count, name);

    /// <summary>Whole stacks.</summary>
    void onSellGemAll(int[] stoneIds)
    {
        List<Stone> stones = [.. stoneIds.Select(Runtime.stone.getStone).OfType<Stone>()];
        confirm(getPriceText(Received.sum(stones.Select(static stone => stone.price * stone.count)), Received.sum(stones.Select(static stone => stone.count)),
            DBC.text.stone),
            Handler.make(service.sellStoneBatch, stones));
    }

    void onSellBatchGemSilent(LootItem[] loots) => service.sellLootStoneBatch(loots);
}
