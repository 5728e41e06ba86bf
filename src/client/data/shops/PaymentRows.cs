/*
 * Describes what payments cost and what they bring, along with subscriptions, point rewards,
 * welfare and the spending limits of minors. A PaymentTemplate points to its price, and
 * PaymentGoods joins a payment to a pack. Contents are arrays of small records whose type decides
 * which table param points into. PaymentPack.itemType sums a pack up from its items, and
 * PriceTemplate picks the text of a price by server.
 */
using client.data;
using commdef;

namespace dbc;

public class PaymentPack
{
    public int id;
    [Localized] public string name, description;
    public PaymentPackItem[] items = [];

    /// <summary>What the pack is mainly about, when it holds anything made of runes or stones; else 0.</summary>
    public int itemType
    {
        // The first item that fits decides, so the order of items matters: a converter ahead of a
        // rune gives PBIT_CONVERTER. Rune chests count as runes, and a pack without items gives 0.
        get
        {
            foreach (var item in items)
                if (item.type is PAYMENT_BUNDLE_ITEM_TYPE.PBIT_RUNE or PAYMENT_BUNDLE_ITEM_TYPE.PBIT_RUNE_CHEST)
                    return (int)PAYMENT_BUNDLE_ITEM_TYPE.PBIT_RUNE;
                else if (item.type is PAYMENT_BUNDLE_ITEM_TYPE.PBIT_REFORGER or PAYMENT_BUNDLE_ITEM_TYPE.PBIT_RESETER
                    or PAYMENT_BUNDLE_ITEM_TYPE.PBIT_CONVERTER or PAYMENT_BUNDLE_ITEM_TYPE.PBIT_AMPLIFIER
                    or PAYMENT_BUNDLE_ITEM_TYPE.PBIT_RUNE_ESSENCE_BY_SCHOOL)
                    return (int)item.type;
            return 0;
        }
    }
}

public class PaymentPackItem
{
    public PAYMENT_BUNDLE_ITEM_TYPE type;
    [Goods(nameof(type))] public int param;
    public int count;
}

public class SubscribeTemplate
{
    public int id;
    [Localized] public string name;
    public int durationDays, mfRateUp;
    public string icon;
    [Localized] public string description;
    public string bg;
    public SubscribeItem[] items = [];
}

public class SubscribeItem
{
    public SUBSCRIBE_ITEM type;
    [Goods(nameof(type))] public int param;
    public int count;
}

public class PriceTemplate
{
    public int id, rmbPrice;
    [Localized] public string dollar, rmb;

    /// <summary>
    /// While Config.server is null the comparison is false, and the dollar text is given.
    /// </summary>
    public string getFacevalue() => Config.server?.is_china == true ? rmb : dollar;
}

/// <summary>A product of the store.</summary>
public class PaymentTemplate
{
    public int id;
    public string marketId;
    /// <summary>
    /// A product cannot do without a price: 0 is an error.
    /// </summary>
    [Refers(DBCFiles.PRICE_TEMPLATE, needed = true)] public int priceId;
    public int refundDiamond;
    public string customEvent;
}

public class PaymentPointReward
{
    public int day, needPoint;
    public PaymentPointItem[] items = [];
}

public class PaymentPointItem
{
    public PAYMENT_POINT_REWARD type;
    [Goods(nameof(type))] public int param;
    public int count;
}

public class WelfareTemplate
{
    public int id;
    public WELFARE_REFRESH_TYPE refreshType;
    public WELFARE_ITEM_TYPE rewardType;
    /// <summary>
    /// The kind stands in rewardType here; refreshType has no part in choosing the table.
    /// </summary>
    [Goods(nameof(rewardType))] public int rewardParam;
    public int rewardCount;
}

/// <summary>What minors of an age may spend, in yuan.</summary>
public class ChildCostLimit
{
    public int ageLower;
    public int ageUpper; // excluded
    public int rmbOnce, rmbMonth;
    [Localized] public string message;
}

public class ChinaFestival { public int year, month, day; }
