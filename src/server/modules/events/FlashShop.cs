using commdef;
using pb_shop;
using server.game;
using server.modules.shop;
using Fault = pb_shop.S_FLASHSHOP_BUY.Types.ERROR_CODE;

namespace server.modules.events;

/// <summary>The market of a short event. When that is over, only what was never counted anew is still sold.</summary>
static class FlashShop
{
    public static void register(Router router) => router.on<C_FLASHSHOP_BUY>(buy);

    static S_FLASHSHOP_BUY buy(Player player, C_FLASHSHOP_BUY request)
    {
        if (!DBC.flashGoods.TryGetValue(request.Id, out var goods)) throw new Refused(Fault.INVALID_GOODS);
        var flash = FlashEvents.find(player, goods.eventId);
        if (flash == null || Now.seconds >= flash.EndUtc
            && goods.limitType is SHOP_BUY_LIMIT.SBL_DAILY or SHOP_BUY_LIMIT.SBL_WEEKLY or SHOP_BUY_LIMIT.SBL_MONTHLY) throw new Refused(Fault.NO_EVENT);
        int runeType = Goods.chosen(goods.type, request.RuneType, Fault.INVALID_RUNE_TYPE);
        if (flash.AccumulatePoint - flash.ConsumedPoint < goods.costPoint) throw new Refused(Fault.NOT_ENOUGH_POINT);
        Shelf.flash.count(player, goods.id, goods.limitType, goods.limitCount);
        FlashEvents.change(player, flash.Id, state => state.SetConsumedPoint(state.ConsumedPoint + goods.costPoint));
        new Goods(player, choice: runeType).add(goods.type, goods.param, goods.count);
        FlashEvents.tell(player);
        return S_FLASHSHOP_BUY.CreateBuilder().SetId(goods.id).Build();
    }
}
