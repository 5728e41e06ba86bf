using module.service;
using runtime.loot;

namespace module.handler;

/// <summary>Takes something out of a box or sells it. Valuable things are only sold after a question.</summary>
public sealed class LootHandler : HandlerBase
{
    [Inject] readonly LootService lootService = null!;

    public override void start()
    {
        sys.listen(LootEvent.LOOT_SCROLL, onLootScroll);
        sys.listen(LootEvent.LOOT_RUNE, onLootRune);
        sys.listen(LootEvent.LOOT_STONE, onGemLoot);
        sys.listen(LootEvent.LOOT_RELIC, onRelicLoot);
        sys.listen(RuneEvent.LOOT_RUNE_AND_POWERUP, onLootAndPowerup);
        sys.listen(LootEvent.SELL_RUNE, onSellRune);
        sys.listen(LootEvent.SELL_STONE, onSellStone);
        sys.listen(LootEvent.SELL_RELIC, onSellRelic);
        sys.listen(LootEvent.SELL_ALL, onSellAllSilent);
    }

    void pick(Lootable offer) => lootService.pick(offer.pickId, offer.itemId);
    void sell(Lootable offer) => lootService.sell(offer.pickId, offer.itemId);

    void onLootScroll(LootableScroll offer) => pick(offer);
    void onLootRune(LootableRune offer) => pick(offer);
    void onGemLoot(LootableStone offer) => pick(offer);
    void onRelicLoot(LootableRelic offer) => pick(offer);
    void onLootAndPowerup(LootableRune offer) => lootService.pickAndPowerup(offer.pickId, offer.itemId);

    void onSellRune(LootableRune offer)
    {
        var rune = offer.rune;
        if (rune.star < DBC.clientConstants.sellAlertStar || rune.quality < DBC.clientConstants.sellAlertQuality) sell(offer);
        else ask(strutil.param(DBC.text.rune_price_dialog, RuneHandler.getLabel(rune)), RuneHelper.getSoldItems(rune), offer);
    }

    void onSellStone(LootableStone offer)
    {
        var stone = offer.stone;
        if (stone.quality < DBC.clientConstants.sellAlertQuality) sell(offer);
        else ask(RuneHandler.getPriceText(stone.price, 1, RuneHandler.getLabel(stone)), null, offer);
    }

    void onSellRelic(LootableRelic offer)
    {
        var relic = offer.relic;
        if (relic.quality < DBC.clientConstants.sellAlertQuality || Setting.user.silentPopup) sell(offer);
        else ask(strutil.param(DBC.text.rune_price_dialog, RelicHandler.getLabel(relic, $"[{relic.template.name}]")), RelicHelper.getSoldItems(relic), offer);
    }

    void ask(string content, List<object>? items, Lootable offer) => confirm(content, Handler.make(sell, offer), items);

    /// <summary>Of each box what brings most.</summary>
    void onSellAllSilent(LootItem[] loots)
    {
        foreach (var loot in loots)
            if (loot.picking is { } box && ((Lootable?)box.getBestRune() ?? box.getBestStone() ?? (Lootable?)box.getBestRelic()) is { } best) sell(best);
    }
}
