using module.service;
using runtime.relic;

namespace module.handler;

/// <summary>Puts relics on and off, sells them and buys them back. Gold is only spent after a question.</summary>
public sealed class RelicHandler : HandlerBase
{
    [Inject] readonly RelicService service = null!;

    public override void start()
    {
        sys.listen(RelicEvent.EQUIP, onEquip);
        sys.listen(RelicEvent.UNEQUIP, onUnequip);
        sys.listen(RelicEvent.MANAGE, onRelicManage);
        sys.listen(RelicEvent.REMOVE_NEW, onRemoveNewMark);
        sys.listen(RelicEvent.MARK, onMark);
        sys.listen(RelicEvent.SELL, onSell);
        sys.listen(RelicEvent.SELL_ALL, onSellAll);
        sys.listen(RelicEvent.SELL_ALL_SILENT, onRelicAllSellSilent);
        sys.listen(RelicEvent.BUYBACK, onBuyback);
    }

    void onMark(int relicId, int mark) => service.mark(relicId, mark);
    void onRelicAllSellSilent(int[] relicIds) => service.sellAll(relicIds);

    static void onRemoveNewMark(Relic relic)
    {
        if (!relic.isNew) return;
        relic.isNew = false;
        sys.dispatch(RelicNotification.UPDATE, relic);
    }

    /// <summary>Null also for a monster that is not far enough, which the player is told.</summary>
    static runtime.monster.Monster? getWearer(int monsterId)
    {
        var monster = Runtime.monster.get(monsterId);
        if (monster == null || monster.star >= DBC.relicConstants.equipRequireStar) return monster;
        View.open(WINDOW_ID.ALERT, DBC.text.relic_star_limit);
        return null;
    }

    void onEquip(Relic relic, int monsterId)
    {
        if (getWearer(monsterId) is not { } monster) return;
        int price = monster.relics.GetValueOrDefault(relic.slot)?.unequipPrice ?? 0;
        if (price < 1) service.equip(relic.id, monsterId);
        else confirm(strutil.param(DBC.text.unequip_cur_relic_dialog, strutil.grouped(price)), Handler.make(checkEquipCost, relic.id, monsterId, price));
    }

    void checkEquipCost(int relicId, int monsterId, int cost)
    {
        if (Runtime.user.gold < cost) sys.dispatch(UserEvent.INSUFFICIENT_GOLD);
        else service.equip(relicId, monsterId);
    }

    void onRelicManage(int monsterId, int[] relicIds)
    {
        if (getWearer(monsterId) != null) service.batchEquip(monsterId, relicIds);
    }

    void onUnequip(Relic relic)
    {
        int price = relic.unequipPrice;
        if (Runtime.user.gold < price) sys.dispatch(UserEvent.INSUFFICIENT_GOLD);
        else if (price < 1) service.unequip(relic.id);
        else confirm(strutil.param(DBC.text.remove_relic_cost_prompt, strutil.grouped(price)), Handler.make(service.unequip, relic.id));
    }

    static bool isLocked(Relic relic)
    {
        if (relic.mark > 0) View.prompt(DBC.text.lock_item_block);
        return relic.mark > 0;
    }

    void onSell(Relic relic)
    {
        if (isLocked(relic)) return;
        if (relic.quality < DBC.clientConstants.sellAlertQuality || Setting.user.silentPopup) service.sell(relic.id);
        else confirm(strutil.param(DBC.text.rune_price_dialog, getLabel(relic, relic.template.name)), Handler.make(service.sell, relic.id),
            RelicHelper.getSoldItems(relic));
    }

    public static string getLabel(Relic relic, string name) => strutil.warp(name, Config.color.qualities[(int)relic.quality]);

    void onSellAll(int[] relicIds)
    {
        Relic[] relics = [.. relicIds.Select(Runtime.relic.all.get).OfType<Relic>()];
        if (relics.Any(isLocked)) return;
        int[] ids = Array.ConvertAll(relics, static relic => relic.id);
        var quality = DBC.clientConstants.sellAlertQuality;
        if (relics.Any(relic => relic.quality >= quality))
            confirm(strutil.param(DBC.text.relic_sell_all_dialog, DBC.getDefname(DEFNAMES.RUNE_QUALITY, quality)), Handler.make(alertPriceAll, ids));
        else alertPriceAll(ids);
    }

    void alertPriceAll(int[] relicIds) =>
        confirm(strutil.param(DBC.text.rune_price_all_dialog, relicIds.Length) + RuneHandler.getBuybackHint(relicIds.Length, DBC.relicConstants.buybackCapacity),
            Handler.make(service.sellAll, relicIds), RelicHelper.getSoldItems(relicIds));

    void onBuyback(int relicId)
    {
        if (Runtime.relic.getBuyback(relicId) is not { } relic) return;
        confirm(strutil.param(DBC.text.buyback_confirm, $"[{DBC.text.gold}*{strutil.grouped(relic.price)}]", getLabel(relic, relic.template.name)),
            Handler.make(doBuyback, relicId), RelicHelper.getSoldItems(relic));
    }

    void doBuyback(int relicId)
    {
        if (Runtime.relic.getBuyback(relicId) is not { } relic) return;
        if (Runtime.user.gold < relic.price) sys.dispatch(UserEvent.INSUFFICIENT_GOLD);
        else service.buyback(relicId);
    }
}
