using commdef;
using pb_shop;
using protocol;
using server.game;

namespace server.modules;

/// <summary>The counters that take what players of this server can earn: diamonds and essences.</summary>
sealed class ShopModule : IServerModule
{
    public void register(Router router)
    {
        router.on<C_DIAMONDSHOP_BUY>(buyForDiamonds);
        router.on<C_ESSENCESHOP_BUY>(buyForEssences);
    }

    public IEnumerable<Message> initial(Player player)
    {
        yield return player.get<S_INIT>();
    }

    static S_DIAMONDSHOP_BUY buyForDiamonds(Player player, C_DIAMONDSHOP_BUY request)
    {
        if (!DBC.diamondGoods.TryGetValue(request.Id, out var goods)) throw new Refused(S_DIAMONDSHOP_BUY.Types.ERROR_CODE.INVALID_ID);
        var state = player.get<S_INIT>();
        var record = count(state.DiamondshopBuyRecordList, goods.id, goods.limitType, goods.limitCount) ?? throw new Refused(S_DIAMONDSHOP_BUY.Types.ERROR_CODE.COUNT_LIMIT);
        if (!player.pay(diamond: goods.price)) throw new Refused(S_DIAMONDSHOP_BUY.Types.ERROR_CODE.NOT_ENOUGH_DIAMOND);
        player.set(state.ToBuilder().ClearDiamondshopBuyRecord().AddRangeDiamondshopBuyRecord(state.DiamondshopBuyRecordList.Where(old => old.Id != goods.id)).AddDiamondshopBuyRecord(record).Build());
        player.tell(S_DIAMONDSHOP_UPDATE.CreateBuilder().AddBuyRecord(record).Build());
        Goods.give(player, goods.type, goods.param, goods.count);
        return S_DIAMONDSHOP_BUY.CreateBuilder().SetId(goods.id).Build();
    }

    static S_ESSENCESHOP_BUY buyForEssences(Player player, C_ESSENCESHOP_BUY request)
    {
        if (!DBC.essenceGoods.TryGetValue(request.Id, out var goods)) throw new Refused(S_ESSENCESHOP_BUY.Types.ERROR_CODE.INVALID_ID);
        var state = player.get<S_INIT>();
        var record = count(state.EssenceshopBuyRecordList, goods.id, goods.limitType, goods.limitCount) ?? throw new Refused(S_ESSENCESHOP_BUY.Types.ERROR_CODE.COUNT_LIMIT);
        if (!player.payEssences(goods.essences)) throw new Refused(S_ESSENCESHOP_BUY.Types.ERROR_CODE.NOT_ENOUGH_ESSENCE);
        player.set(state.ToBuilder().ClearEssenceshopBuyRecord().AddRangeEssenceshopBuyRecord(state.EssenceshopBuyRecordList.Where(old => old.Id != goods.id)).AddEssenceshopBuyRecord(record).Build());
        player.tell(S_ESSENCESHOP_UPDATE.CreateBuilder().AddBuyRecord(record).Build());
        Goods.give(player, goods.type, goods.param, goods.count);
        return S_ESSENCESHOP_BUY.CreateBuilder().SetId(goods.id).Build();
    }

    /// <summary>Counts one more purchase; null if the player has had all that he may have for now.</summary>
    static BuyRecord? count(IEnumerable<BuyRecord> records, int id, SHOP_BUY_LIMIT limit, int most)
    {
        var known = records.FirstOrDefault(record => record.Id == id);
        int bought = known == null || known.HasRefreshUtc && known.RefreshUtc <= Now.seconds ? 0 : known.BuyCount;
        if (limit != SHOP_BUY_LIMIT.SBL_NONE && bought >= most) return null;
        var counted = BuyRecord.CreateBuilder().SetId(id).SetBuyCount(bought + 1);
        if (Now.renewal(limit) is { } next) counted.SetRefreshUtc(next);
        return counted.Build();
    }
}
