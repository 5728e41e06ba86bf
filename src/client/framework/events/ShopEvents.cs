/// <summary>
/// Names the messages for the shop, payments, welfare rewards and daily check-in. Purchases made in
/// the shop have their own class, apart from the payment names for WeChat and Alipay. The strings
/// carry no data about price or goods, so whatever a handler needs must come along with the
/// message.
/// </summary>
public static class ShopEvent
{
    /// <summary>
    /// Each kind of goods has its own BUY_ name instead of one name with a type field, so a new
    /// kind needs a constant here and a handler registered for it.
    /// </summary>
    public const string SELECT_RUNE_TYPE = "ShopEvent.SELECT_RUNE_TYPE", BUY_ITEM = "ShopEvent.BUY_ITEM",
        BUY_PARAMED_ITEM = "ShopEvent.BUY_PARAMED_ITEM", BUY_BATTLEPASS = "ShopEvent.BUY_BATTLEPASS",
        BUY_GLORY_GOODS = "ShopEvent.BUY_GLORY_GOODS", BUY_GLORY_TECH = "ShopEvent.BUY_GLORY_TECH",
        BUY_DIAMOND_GOODS = "ShopEvent.BUY_DIAMOND_GOODS", BUY_SUPPLY_GOODS = "ShopEvent.BUY_SUPPLY_GOODS",
        BUY_TOKEN_GOODS = "ShopEvent.BUY_TOKEN_GOODS", BUY_RTA_GOODS = "ShopEvent.BUY_RTA_GOODS",
        BUY_POINT_GOODS = "ShopEvent.BUY_POINT_GOODS", BUY_ESSENCE_GOODS = "ShopEvent.BUY_ESSENCE_GOODS",
        BUY_FLASH_GOODS = "ShopEvent.BUY_FLASH_GOODS", BUY_FESTIVAL_GOODS = "ShopEvent.BUY_FESTIVAL_GOODS";
}

/// <summary>
/// Sender and listener agree through this constant alone. Its text is a literal that does not
/// change when the class is renamed.
/// </summary>
public static class ShopNotification { public const string REFRESH = "ShopNoitifcation.REFRESH"; }

public static class PaymentEvent
{
    /// <summary>
    /// The _CLIENT_RESULT names are distinct from PaymentNotification.PURCHSE_SUCCESS, so a result
    /// reported by the client and a completed purchase can be handled as two stages. Only the
    /// WeChat group has a QR code name.
    /// </summary>
    public const string REDEEM = "PaymentEvent.REDEEM", GET_POINT_REWARD = "PaymentEvent.GET_POINT_REWARD",
        NEW_GOODS_VIEWED = "PaymentEvent.NEW_GOODS_VIEWED", WECHAT_BUY = "PaymentEvent.WECHAT_BUY",
        WECHAT_QRCODE = "PaymentEvent.WECHAT_QRCODE", WECHAT_PAY_CLIENT_RESULT = "PaymentEvent.WECHAT_PAY_CLIENT_RESULT",
        ALIPAY_BUY = "PaymentEvent.ALIPAY_BUY", ALIPAY_PAY_CLIENT_RESULT = "PaymentEvent.ALIPAY_PAY_CLIENT_RESULT";
}

public static class PaymentNotification
{
    /// <summary>
    /// The two RECHECK_CONDITION_PACK values start with QuestNotification, the prefix used by the
    /// other recheck messages. They stay unique as long as that class does not declare the same
    /// names.
    /// </summary>
    public const string PURCHSE_SUCCESS = "PaymentNotification.PURCHSE_SUCCESS", SHOP_UPDATE = "PaymentNotification.SHOP_UPDATE",
        BEGINNER_UPDATE = "PaymentNotification.BEGINNER_UPDATE", PROGRESS_UPDATE = "PaymentNotification.PROGRESS_UPDATE",
        CHALLENGE_UPDATE = "PaymentNotification.CHALLENGE_UPDATE", VOUCHER_UPDATE = "PaymentNotification.VOUCHER_UPDATE",
        GIFT_UPDATE = "PaymentNotification.GIFT_UPDATE", RECHECK_CONDITION_PACK_ALL = "QuestNotification.RECHECK_CONDITION_PACK_ALL",
        RECHECK_CONDITION_PACK = "QuestNotification.RECHECK_CONDITION_PACK";
}

public static class WelfareEvent
{
    public const string GET = "WelfareEvent.GET", REDEEM_COUPON = "WelfareEvent.REDEEM_COUPON",
        REDEEM_LINK_REWARD = "WelfareEvent.REDEEM_LINK_REWARD", GET_URL_REWARD = "WelfareEvent.GET_URL_REWARD";
}

public static class WelfareNotification
{
    public const string GETTED = "WelfareNotification.GETTED", TIME_UPDATE = "WelfareNotification.TIME_UPDATE",
        UPDATE_COUNT = "WelfareNotification.UPDATE_COUNT";
}

public static class CheckinEvent { public const string QUIT = "CheckinEvent.QUIT", COLLECT = "CheckinEvent.COLLECT"; }
