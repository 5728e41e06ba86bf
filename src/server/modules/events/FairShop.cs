/*
 * Sells the goods of the running event for its points, or for gold, diamonds and bottled
 * experience. Both handlers take the same path: renew the fair for this player, check the
 * requested row against the current event, take the price, count the purchase on a Shelf, then
 * hand over the goods. The daily rune and stone are built by today() from the number of the day,
 * once for the list and again at each purchase, so both must come out equal. A refusal is thrown
 * as Refused with an error code of the counter concerned.
 */
using commdef;
using dbc;
using pb_shop;
using server.game;
using server.modules.gear;
using server.modules.shop;
using Point = pb_shop.S_POINTSHOP_BUY.Types.ERROR_CODE;
using Supply = pb_shop.S_EVENTSHOP_BUY.Types.ERROR_CODE;

namespace server.modules.events;

/// <summary>The two counters of the fair: one takes its points, the other has something else for each game, and a rune and a stone that change with the day.</summary>
static class FairShop
{
    const int star = 5;

    public static void register(Router router)
    {
        router.on<C_POINTSHOP_BUY>(buyForPoints);
        router.on<C_EVENTSHOP_BUY>(buySupplies);
    }

    /// <summary>What was bought for as long as an event lasts.</summary>
    public static void beginAnew(Player player)
    {
        Shelf.point.forget(player);
        Shelf.supply.forget(player);
    }

    /// <summary>The same for everybody.</summary>
    public static S_RESET_EVENTSHOP_GOODS today()
    {
        var now = Calendar.fair(Now.day);
        // The day is the seed, so each call on one day repeats the same draws. That holds only
        // while the rows come in the same order and the draws below keep their number and
        // sequence.
        var chance = new Random(Now.day);
        // A fair without a school of its own (SCH_ALONE) draws from the rune types of all schools.
        // Zeros in the table are empty places and must not be drawn.
        int[] types = [.. (now.school == SCHOOL.SCH_ALONE ? DBC.runeSchools.Values.SelectMany(static school => school.types) : DBC.runeSchools[now.school].types)
            .Where(static type => type != 0)];
        var goods = S_RESET_EVENTSHOP_GOODS.CreateBuilder().SetRefreshTime(Now.tomorrow);
        foreach (var row in DBC.eventGoods.Values.Where(row => row.loopeventType == now.row.type))
        {
            // Drawn for each row, even one that has no use for it. Moving this into the branches
            // would change what later rows get.
            int type = types[chance.Next(types.Length)];
            if (row.type == EVENTSHOP_GOODS.ESG_DAILY_RANDOM_THEME_RUNE_5STAR)
                goods.AddEventshopGoods(EventshopGoods.CreateBuilder().SetId(row.id).SetRune(RuneRules.create(chance, type, star, RUNE_QUALITY.RQ_EPIC)));
            else if (row.type == EVENTSHOP_GOODS.ESG_DAILY_RANDOM_THEME_STONE)
                goods.AddEventshopGoods(EventshopGoods.CreateBuilder().SetId(row.id)
                    .SetStone(StoneRules.create(chance, STONE_TYPE.STONE_AMPLIFIER, type, RUNE_QUALITY.RQ_EPIC, RUNE_ATTR.RA_NONE, 1)));
        }
        return goods.Build();
    }

    /// <summary>
    /// today() always sets a refresh time, so an earlier list without one did not come from it, and
    /// then nothing is sent.
    /// </summary>
    public static void follow(Player player) => player.follow(today(), static (before, now) => before.HasRefreshTime ? [now] : []);

    static S_POINTSHOP_BUY buyForPoints(Player player, C_POINTSHOP_BUY request)
    {
        var now = Fair.renew(player);
        if (!DBC.pointGoods.TryGetValue(request.Id, out var goods) || goods.obsoleted || goods.shopType != now.row.pointShopType || request.Count < 1)
            throw new Refused(Point.INVALID_GOODS);
        if (player.get<pb_loopevent.EventInfo>().AccumulateActivepoint < goods.unlockPoint) throw new Refused(Point.LOCKED);
        int runeType = Goods.chosen(goods.type, request.RuneType, Point.INVALID_RUNE_TYPE);
        // A chosen rune type must belong to the school of the fair, unless the rune is almighty or
        // the fair has no school. A type of 0 means that there is nothing to check.
        if (runeType > 0 && !DBC.runes[runeType].isAlmighty && now.school != SCHOOL.SCH_ALONE && DBC.getRuneSchool(runeType) != now.school)
            throw new Refused(Point.INVALID_RUNE_TYPE);
        // Worked out before the purchase is counted, because it depends on how many were bought
        // earlier. It is a long, so that a huge count is refused below and does not wrap round
        // when cast to int.
        long price = Shelf.price(goods.costPoint, goods.costPointExtra, Shelf.point.bought(player, goods.id), request.Count);
        if (price > int.MaxValue || !Fair.pay(player, (int)price)) throw new Refused(Point.NOT_ENOUGH_ACTIVEPOINT);
        Shelf.point.count(player, goods.id, goods.limitType, goods.limitCount, request.Count);
        give(player, goods.type, goods.param, goods.count, request.Count, runeType);
        return S_POINTSHOP_BUY.CreateBuilder().SetId(goods.id).SetCount(request.Count).Build();
    }

    static void give(Player player, Enum kind, int param, int count, int times, int choice = 0)
    {
        var goods = new Goods(player, choice: choice);
        goods.add(kind, param, checked(count * times));
    }

    static S_EVENTSHOP_BUY buySupplies(Player player, C_EVENTSHOP_BUY request)
    {
        var now = Fair.renew(player);
        if (!DBC.eventGoods.TryGetValue(request.Id, out var goods) || goods.loopeventType != now.row.type || request.Count is < 1 or > 100)
            throw new Refused(Supply.INVALID_GOODS);
        // Null for goods that do not change with the day. Those are described fully by their row
        // and go through give.
        var entry = find(today(), goods.id);
        // He has seen what there was before midnight, and wants nothing else.
        if (entry != null && player.heard<S_RESET_EVENTSHOP_GOODS>() is { HasRefreshTime: true } seen && !entry.Equals(find(seen, goods.id)))
            throw new Refused(Supply.INVALID_GOODS);
        // The count is at most 100 here, and an overflow throws instead of turning into a negative
        // price.
        pay(player, goods, checked(goods.costCount * request.Count));
        Shelf.supply.count(player, goods.id, goods.limitType, goods.limitCount, request.Count);
        if (entry != null)
            for (int i = 0; i < request.Count; i++)
            {
                // One item for each unit bought, all with the same values: a count of 3 brings
                // three equal runes.
                if (entry.HasRune) player.obtain(entry.Rune);
                else player.obtain(entry.Stone);
            }
        else give(player, goods.type, goods.param, goods.count, request.Count);
        return S_EVENTSHOP_BUY.CreateBuilder().SetId(goods.id).SetCount(request.Count).Build();
    }

    static EventshopGoods? find(S_RESET_EVENTSHOP_GOODS day, int id) => day.EventshopGoodsList.FirstOrDefault(entry => entry.Id == id);

    static void pay(Player player, EventGoods goods, int price)
    {
        // For gold and diamonds the guard itself takes the payment. When it succeeds, the case
        // does not match and the switch is left without a refusal.
        switch (goods.costType)
        {
            case EVENTSHOP_COST_TYPE.ESCT_GOLD when !player.pay(gold: price): throw new Refused(Supply.NOT_ENOUGH_GOLD);
            case EVENTSHOP_COST_TYPE.ESCT_DIAMOND when !player.pay(diamond: price): throw new Refused(Supply.NOT_ENOUGH_DIAMOND);
            case EVENTSHOP_COST_TYPE.ESCT_EXPBOTTLE:
                var bottle = player.user.Bottle;
                if (bottle.Count < price) throw new Refused(Supply.NOT_ENOUGH_EXPBOTTLE);
                player.change(user => user.SetBottle(bottle.ToBuilder().SetCount(bottle.Count - price)));
                break;
        }
    }
}
