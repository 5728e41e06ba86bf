/*
 * Describes goods that are bought through a payment, as a base row and three rows that extend it.
 * DBC._createPaymentPackMap reads all four through the base type.
 */
using client.data;
using commdef;

namespace dbc;

public class PaymentGoods
{
    public int id;
    public PAYMENT_ITEM_TYPE category;
    public int sortOrder;
    [Refers(DBCFiles.PAYMENT_TEMPLATE)] public int paymentId;
    public int showMark; // 0 and 1 stand alone, others combine with the id
    public string icon, multiplier;
    [Refers(DBCFiles.PAYMENT_PACK)] public int packId;
    public PAYSHOP_LIMIT limitType;
    public int limitCount, subscribeDays;

    /// <summary>
    /// Id 12 with mark 3 gives 1200003, so goods that share a mark still get different numbers.
    /// </summary>
    public int showNum => showMark is 0 or 1 ? showMark : showMark + id * 100000;

    /// <summary>
    /// The id comes last, so that goods equal in category and sortOrder keep a fixed order.
    /// </summary>
    public static int compare(PaymentGoods a, PaymentGoods b) =>
        a.category != b.category ? a.category - b.category : a.sortOrder != b.sortOrder ? a.sortOrder - b.sortOrder : a.id - b.id;
}

public class PaymentChallengeGoods : PaymentGoods
{
    [Refers(DBCFiles.BATTLEPASS_TEMPLATE, needed = true)] public int battlepassId;
}

public class BeginnerGoods : PaymentGoods
{
    public int tier, needLevel;

    /// <summary>
    /// Within a tier the higher id comes first, the reverse of the last step in PaymentGoods.
    /// </summary>
    public static int compare(BeginnerGoods a, BeginnerGoods b) => a.tier != b.tier ? a.tier - b.tier : b.id - a.id;
}

public class ProgressGoods : PaymentGoods
{
    /// <summary>What counts as the top of the tower, and as deep in a dungeon.</summary>
    public const int towerTop = 99, deepDungeon = 5;

    public PROGRESS_PACK_CONDITION condition;
    public int conditionParam;
}
