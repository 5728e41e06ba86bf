/*
 * Keeps the tables of shops, payments and welfare, and derives two things from them. Table.all
 * finds each table by its attribute and takes shape, key types and row type from the field's own
 * type, so a changed declaration changes how the table is read. _createPaymentPackMap fills
 * payment2Pack from four goods tables, and _applyGoodsFestivalId marks the festivals that have
 * goods. Both work on what is loaded at that moment, so they have to run after their tables are
 * filled.
 */
using client.data;
using dbc;
using key = dbc.key;

public static partial class DBC
{
    [Table(DBCFiles.DIAMOND_GOODS, key.DIAMOND_GOODS.ID)]
    public static Dictionary<int, DiamondGoods> diamondGoods = [];
    /// <summary>
    /// GoodsAttribute sends the kinds SPECIFIED_RUNE_5STAR, SPECIFIED_5STAR_RUNE and
    /// SPECIFIED_ALMIGHTY_RUNE_5STAR here, so their param is a key of this table.
    /// </summary>
    [Table(DBCFiles.SHOP_RUNE, key.SHOP_RUNE.ID)]
    public static Dictionary<int, ShopRune> shopRunes = [];
    [Table(DBCFiles.SHOP_STONE, key.SHOP_STONE.ID)]
    public static Dictionary<int, ShopStone> shopStones = [];
    [Table(DBCFiles.SHOP_RELIC, key.SHOP_RELIC.ID)]
    public static Dictionary<int, ShopRelic> shopRelics = [];
    [Table(DBCFiles.ESSENCE_GOODS, key.ESSENCE_GOODS.ID)]
    public static Dictionary<int, EssenceGoods> essenceGoods = [];
    [Table(DBCFiles.FLASHEVENT_GOODS, key.FLASHEVENT_GOODS.ID)]
    public static Dictionary<int, FlasheventGoods> flashGoods = [];
    [Table(DBCFiles.EVENT_GOODS, key.EVENT_GOODS.ID)]
    public static Dictionary<int, EventGoods> eventGoods = [];
    [Table(DBCFiles.TOKEN_GOODS, key.TOKEN_GOODS.ID)]
    public static Dictionary<int, TokenGoods> tokenGoods = [];
    [Table(DBCFiles.ACTIVEPOINT_GOODS, key.ACTIVEPOINT_GOODS.ID)]
    public static Dictionary<int, PointGoods> pointGoods = [];
    [Table(DBCFiles.FESTIVAL_GOODS, key.FESTIVAL_GOODS.ID)]
    public static Dictionary<int, FestivalGoods> festivalGoods = [];
    [Table(DBCFiles.WELFARE_TEMPLATE, key.WELFARE_TEMPLATE.ID)]
    public static Dictionary<int, WelfareTemplate> welfares = [];
    [Table(DBCFiles.PAYMENT_GOODS, key.PAYMENT_GOODS.ID)]
    public static Dictionary<int, PaymentGoods> paymentGoods = [];
    [Table(DBCFiles.PAYMENT_CHALLENGE_GOODS, key.PAYMENT_CHALLENGE_GOODS.ID)]
    public static Dictionary<int, PaymentChallengeGoods> paymentChallengeGoods = [];
    [Table(DBCFiles.BEGINNER_GOODS, key.BEGINNER_GOODS.ID)]
    public static Dictionary<int, BeginnerGoods> beginnerGoods = [];
    [Table(DBCFiles.PROGRESS_GOODS, key.PROGRESS_GOODS.ID)]
    public static Dictionary<int, ProgressGoods> progressGoods = [];
    [Table(DBCFiles.PAYMENT_PACK, key.PAYMENT_PACK.ID)]
    public static Dictionary<int, PaymentPack> paymentPacks = [];
    [Table(DBCFiles.SUBSCRIBE_TEMPLATE, key.SUBSCRIBE_TEMPLATE.ID)]
    public static Dictionary<int, SubscribeTemplate> subscribes = [];
    [Table(DBCFiles.PAYMENT_QUALITY, key.PAYMENT_QUALITY.ID)]
    public static Dictionary<int, PaymentQuality> paymentQualities = [];
    [Table(DBCFiles.PRICE_TEMPLATE, key.PRICE_TEMPLATE.ID)]
    public static Dictionary<int, PriceTemplate> prices = [];
    [Table(DBCFiles.PAYMENT_TEMPLATE, key.PAYMENT_TEMPLATE.ID)]
    public static Dictionary<int, PaymentTemplate> payments = [];
    [Table(DBCFiles.PAYMENT_POINT_REWARD, key.PAYMENT_POINT_REWARD.DAY)]
    public static Dictionary<int, PaymentPointReward> paymentPointRewards = [];
    /// <summary>
    /// No key columns are named, so the rows stay an array in place of a dictionary.
    /// </summary>
    [Table(DBCFiles.CHILD_COST_LIMIT)]
    public static ChildCostLimit[] childCostLimits = [];
    [Table(DBCFiles.CHINA_HOLIDAY)]
    public static ChinaFestival[] chinaFesitvals = [];

    /// <summary>
    /// Leads from a payment's id to the id of a pack. Without a TableAttribute it is passed over by
    /// Table.all, so _createPaymentPackMap has to fill it.
    /// </summary>
    public static Dictionary<int, int> payment2Pack = [];

    static void _createPaymentPackMap()
    {
        // A new map drops payments that the tables no longer name. Later entries overwrite earlier
        // ones: if payment 7 has pack 1 in beginnerGoods and pack 3 in progressGoods, it ends with
        // 3.
        payment2Pack = [];
        // The order matters: a payment that stands in several tables belongs to the last of them.
        foreach (var goods in ((IEnumerable<PaymentGoods>)[
            .. beginnerGoods.Values, .. paymentGoods.Values, .. paymentChallengeGoods.Values, .. progressGoods.Values]))
            payment2Pack[goods.paymentId] = goods.packId;
    }

    static void _applyGoodsFestivalId()
    {
        // A festivalId of 0, or one without a row in festivals, is passed over. This loop sets
        // hasShop but does not clear it.
        foreach (var goods in festivalGoods.Values)
            if (goods.festivalId != 0 && festivals.TryGetValue(goods.festivalId, out var festival))
                festival.hasShop = true;
    }
}
