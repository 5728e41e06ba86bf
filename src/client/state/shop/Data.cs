namespace runtime.shop;

/// <summary>What the player has bought for the money of the game, by the id of the goods.</summary>
public sealed class Data
{
    public readonly Dictionary<int, ShopRecord> gloryShopRecords = [], guildShopRecords = [], diamondShopRecords = [], eventShopRecords = [],
        tokenShopRecords = [], rtaShopRecords = [], pointShopRecords = [], essenceShopRecords = [], flashShopRecords = [], festivalShopRecords = [];
    /// <summary>Goods of the event shop whose content the server rolls.</summary>
    public readonly Dictionary<int, EventshopDetail> eventshopDetails = [];
    /// <summary>Until it rolls again.</summary>
    public Countdown eventshopRefresh = new(0);

    public EventshopDetail? getEvtshopDetail(int id) => eventshopDetails.GetValueOrDefault(id);

    /// <summary>Whether the player may buy more of some goods. A limit of 0 means none.</summary>
    public static bool isLeft(Dictionary<int, ShopRecord> records, int goodsId, int limit) =>
        limit != 0 && (records.GetValueOrDefault(goodsId)?.buyCount ?? 0) < limit;
}

/// <summary>How often goods were bought.</summary>
public sealed class ShopRecord(pb_shop.BuyRecord message)
{
    public int id = message.Id, buyCount = message.BuyCount;
    /// <summary>Until it counts anew; null for goods that never do.</summary>
    public Countdown? remainTime = message.HasRefreshUtc ? Runtime.time.until(message.RefreshUtc) : null;
}

/// <summary>Goods of the event shop: a rune, or else stones.</summary>
public sealed class EventshopDetail
{
    public int id;
    public rune.Rune? rune;
    public stone.Stone? stone;
    /// <summary>Nobody sends one yet.</summary>
    public relic.Relic? relic;

    public EventshopDetail(pb_shop.EventshopGoods message)
    {
        id = message.Id;
        if (message.HasRune) (rune = new()).updateData(message.Rune);
        else stone = new(message.Stone);
    }
}
