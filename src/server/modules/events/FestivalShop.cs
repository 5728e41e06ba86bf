/*
 * Sells festival goods for festival points. The balance is not stored: it is the points gained in
 * the whole festival less those used, both in the player's record, so a purchase raises PointUsed
 * and leaves the gains alone.
 */
using pb_shop;
using server.game;
using server.modules.shop;
using Fault = pb_shop.S_FESTIVALSHOP_BUY.Types.ERROR_CODE;

namespace server.modules.events;

/// <summary>What the points of a festival buy, for as long as the festival has rewards.</summary>
static class FestivalShop
{
    public static void register(Router router) => router.on<C_FESTIVALSHOP_BUY>(buy);

    /// <summary>
    /// Goods of other festivals keep their counts, as do ids that no longer have a row, since null
    /// equals no festival.
    /// </summary>
    public static void beginAnew(Player player, int festival) => Shelf.festival.forget(player, id => DBC.festivalGoods.GetValueOrDefault(id)?.festivalId == festival);

    static S_FESTIVALSHOP_BUY buy(Player player, C_FESTIVALSHOP_BUY request)
    {
        if (!DBC.festivalGoods.TryGetValue(request.Id, out var goods) || goods.obsoleted || request.Count < 1) throw new Refused(Fault.INVALID_GOODS);
        if (Festivals.dateOf(goods.festivalId) is not { } date) throw new Refused(Fault.NO_FESTIVAL);
        var info = Festivals.of(player, date);
        // Unlocking looks at all points ever gained in this run, so spending does not lock goods
        // again.
        if (info.PointGainAccumulate < goods.unlockPoint) throw new Refused(Fault.LOCKED);
        int runeType = Goods.chosen(goods.type, request.RuneType, Fault.INVALID_RUNE_TYPE);
        long price = Shelf.price(goods.costPoint, goods.costPointExtra, Shelf.festival.bought(player, goods.id), request.Count);
        // With 500 gained and 350 used, 150 are left and a price of 200 is refused. Passing this
        // test also keeps the price within an int for the cast below.
        if (price > info.PointGainAccumulate - info.PointUsed) throw new Refused(Fault.NOT_ENOUGH_POINT);
        Shelf.festival.count(player, goods.id, goods.limitType, goods.limitCount, request.Count);
        Festivals.change(player, info.Id, state => state.SetPointUsed(state.PointUsed + (int)price));
        new Goods(player, choice: runeType).add(goods.type, goods.param, checked(goods.count * request.Count));
        Festivals.tell(player);
        return S_FESTIVALSHOP_BUY.CreateBuilder().SetId(goods.id).SetCount(request.Count).Build();
    }
}
