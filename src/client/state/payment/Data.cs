using commdef;
using dbc;

namespace runtime.payment;

/// <summary>What the player has bought for real money.</summary>
public sealed class Data
{
    public readonly Dictionary<int, PayshopRecord> shopRecords = [];
    /// <summary>Packs that can be bought once.</summary>
    public readonly List<int> beginnersBoughtIds = [], challengeBoughtIds = [];
    public readonly Dictionary<PROGRESS_PACK_CONDITION, ProgressPackVO> progressPacks = [];
    /// <summary>Until each subscription ends.</summary>
    public readonly Dictionary<int, Countdown> subscribeDict = [];
    /// <summary>By the price that they pay.</summary>
    public readonly Dictionary<int, VoucherTicket> vouchers = [];
    /// <summary>By day.</summary>
    public readonly Dictionary<int, PaymentGiftVO> giftQuests = [];

    /// <summary>The cards that run, and by how many percent each of them lets the player find more.</summary>
    public IEnumerable<SubscribeTemplate> runningCards => subscribeDict.Where(static card => !card.Value.expired).Select(static card => DBC.subscribes.GetValueOrDefault(card.Key)).OfType<SubscribeTemplate>();

    public int getVoucherCount(int priceId) => vouchers.GetValueOrDefault(priceId)?.count ?? 0;

    public void addVoucher(int priceId, int count = 1)
    {
        if (!vouchers.TryGetValue(priceId, out var ticket)) vouchers[priceId] = ticket = new() { priceId = priceId };
        ticket.count += count;
    }

    public bool hasTodayGift() => giftQuests.Values.Any(static gift => gift is { active: true, completed: true, getted: false });

    /// <summary>Goods that the player has not seen yet.</summary>
    /// <param name="type">0 for all.</param>
    public int newGoodsCount(PAYMENT_ITEM_TYPE type) => DBC.paymentGoods.Values.Count(goods =>
        (type == 0 || goods.category == type) && goods.showNum is not (0 or 1) && !Setting.payment.contains(goods.showNum));
}

/// <summary>How often goods were bought.</summary>
public sealed class PayshopRecord(pb_payment.BuyRecord message)
{
    public int id = message.Id, buyCount = message.BuyCount;
    /// <summary>Until it counts anew; null for goods that never do.</summary>
    public Countdown? remainTime = message.HasRefreshUtc ? Runtime.time.until(message.RefreshUtc) : null;
}

/// <summary>A pack that is offered once the player has come far enough.</summary>
public sealed class ProgressPackVO(ProgressGoods row)
{
    public int id = row.id;
    public ProgressGoods template = row;
    public bool bought, achieved;
}

/// <summary>Pays once for something of this price.</summary>
public sealed class VoucherTicket { public int priceId, count; }

/// <summary>A present for who spends enough on one day.</summary>
public sealed class PaymentGiftVO(PaymentPointReward row)
{
    public int day = row.day;
    public PaymentPointReward template = row;
    public int curValue, maxValue = row.needPoint;
    /// <summary>Received; today's; too late.</summary>
    public bool getted, active, outdate;

    public bool completed => curValue >= maxValue;
}

/// <summary>What is to be paid for.</summary>
public sealed class PaymentBuyOrder
{
    public PaymentGoods goods;
    public int param;
}
