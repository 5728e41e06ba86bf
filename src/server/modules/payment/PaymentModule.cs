using commdef;
using pb_addiction;
using pb_kept;
using pb_payment;
using protocol;
using server.game;
using server.modules.gear;
using server.modules.quests;
using server.store;
using static pb_payment.S_VOUCHER_BUY.Types.ERROR_CODE;
using PaymentPointReward = dbc.PaymentPointReward;
using S_INIT = pb_payment.S_INIT;
using S_UPDATE = pb_payment.S_UPDATE;

namespace server.modules.payment;

/// <summary>
/// What is sold for real money, or for vouchers. Whatever the till has taken down as paid is delivered here and nowhere else, by the
/// next second that finds the player outside of a battle; so it does not matter who was gone in between.
/// </summary>
sealed class PaymentModule(Purchases purchases) : IServerModule
{
    /// <summary>The page on which somebody has paid is to be the first to say so.</summary>
    const int patience = 2;

    public void register(Router router)
    {
        router.tell<S_INIT>(static (_, before, after) => tell(before ?? S_INIT.DefaultInstance, after!));
        router.on<C_VOUCHER_BUY>(buyWithVoucher);
        router.on<C_GET_POINT_REWARD>(takeGift);
        router.on<C_PAY_TEST>(buyForTest);
    }

    /// <summary>Each part replaces all that the client knows of it.</summary>
    static S_UPDATE? tell(S_INIT before, S_INIT after)
    {
        var update = S_UPDATE.CreateBuilder();
        if (!after.ShopBuyRecordList.SequenceEqual(before.ShopBuyRecordList))
            update.SetBuyRecord(BuyRecordUpdate.CreateBuilder().AddRangeBuyRecord(after.ShopBuyRecordList));
        if (!after.SubscribeList.SequenceEqual(before.SubscribeList)) update.SetSubscribe(SubscribeUpdate.CreateBuilder().AddRangeSubscribe(after.SubscribeList));
        if (!after.VoucherList.SequenceEqual(before.VoucherList)) update.SetVoucher(VoucherUpdate.CreateBuilder().AddRangeVoucher(after.VoucherList));
        if (!after.PointReward.Equals(before.PointReward)) update.SetPointReward(after.PointReward);
        var told = update.Build();
        return told.SerializedSize > 0 ? told : null;
    }

    public void arrive(Player player) => renew(player);

    public IEnumerable<Message> initial(Player player)
    {
        yield return player.get<S_INIT>();
    }

    public void tick(Player player)
    {
        renew(player);
        if (player.fight != null) return;
        foreach (var purchase in purchases.open(player.id))
        {
            // What is not sold any more may be again in another version, so it waits.
            if (purchase.paid is not { } paid || paid + patience > Now.seconds || Offer.find(purchase.payment) is not { } offer) continue;
            offer.deliver(player, purchase.param, isPaid: true);
            purchases.deliver(purchase.id);
        }
    }

    /// <summary>Purchases count anew when their time has come, and each day has a gift of its own.</summary>
    static void renew(Player player)
    {
        MonthCards.share(player);
        var state = player.get<S_INIT>();
        if (state.ShopBuyRecordList.Any(isOver))
            state = state.ToBuilder().ClearShopBuyRecord().AddRangeShopBuyRecord(state.ShopBuyRecordList.Where(static record => !isOver(record))).Build();
        if (player.get<PointDay>().Day != Now.day)
        {
            player.set(PointDay.CreateBuilder().SetDay(Now.day).Build());
            if (giftOf(state.PointReward) is { } gift) Prizes.forward(player, gift.items);
            state = state.ToBuilder().SetPointReward(PointReward.CreateBuilder().SetDay(Now.weekday).SetTodayPoint(0).SetTodayGetted(false)).Build();
        }
        player.set(state);
    }

    S_VOUCHER_BUY buyWithVoucher(Player player, C_VOUCHER_BUY request)
    {
        var offer = Offer.find(request.PaymentId) ?? throw new Refused(INVALID_MARKET_ID);
        if (offer.check(player, request.Param, purchases.waiting(player.id, request.PaymentId)) is not OK and var reason) throw new Refused(reason);
        if (!Vouchers.use(player, offer.price.id)) throw new Refused(NO_VOUCHER);
        offer.deliver(player, request.Param, isPaid: false);
        return S_VOUCHER_BUY.DefaultInstance;
    }

    /// <summary>For testers, as if it had been paid.</summary>
    S_PAY_TEST buyForTest(Player player, C_PAY_TEST request)
    {
        var offer = Offer.find(request.PaymentId) ?? throw new Refused(S_PAY_TEST.Types.ERROR_CODE.INVALID_ID);
        var reason = offer.check(player, request.Param, purchases.waiting(player.id, request.PaymentId));
        if (reason != OK) throw new Refused(reason == INVALID_MARKET_ID ? S_PAY_TEST.Types.ERROR_CODE.INVALID_ID : reason);
        offer.deliver(player, request.Param, isPaid: true);
        return S_PAY_TEST.DefaultInstance;
    }

    /// <summary>Null if it was taken, or is still to be earned.</summary>
    static PaymentPointReward? giftOf(PointReward day) =>
        !day.TodayGetted && DBC.paymentPointRewards.TryGetValue(day.Day, out var row) && day.TodayPoint >= row.needPoint ? row : null;

    static S_GET_POINT_REWARD takeGift(Player player, C_GET_POINT_REWARD request)
    {
        var state = player.get<S_INIT>();
        var today = state.PointReward;
        if (today.TodayGetted) throw new Refused(S_GET_POINT_REWARD.Types.ERROR_CODE.ALREADY_GETTED);
        var row = giftOf(today) ?? throw new Refused(S_GET_POINT_REWARD.Types.ERROR_CODE.NOT_ENOUGH_POINT);
        player.set(state.ToBuilder().SetPointReward(today.ToBuilder().SetTodayGetted(true)).Build());
        var gift = new Goods(player, LOOT_FROM.LF_PAYMENT);
        foreach (var item in row.items) gift.add(item.type, item.param, item.count);
        player.tell(LootModule.pack(player, gift.loot.Build()));
        return S_GET_POINT_REWARD.DefaultInstance;
    }

    public static bool isOver(BuyRecord record) => record.HasRefreshUtc && record.RefreshUtc <= Now.seconds;

    /// <summary>Null for what never counts anew.</summary>
    public static long? renewal(PAYSHOP_LIMIT limit) => limit switch
    {
        PAYSHOP_LIMIT.PSL_DAY => Now.tomorrow,
        PAYSHOP_LIMIT.PSL_WEEK => Now.nextWeek,
        PAYSHOP_LIMIT.PSL_MONTH => Now.nextMonth,
        _ => null
    };
}
