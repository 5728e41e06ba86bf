using commdef;
using pb_shop;
using protocol;
using server.game;

namespace server.modules;

/// <summary>The counters that take what players of this server can earn: diamonds, essences and glory.</summary>
sealed class ShopModule : IServerModule
{
    public void register(Router router)
    {
        router.on<C_DIAMONDSHOP_BUY>(buyForDiamonds);
        router.on<C_ESSENCESHOP_BUY>(buyForEssences);
        router.on<C_ARENASHOP_BUY>(buyForGlory);
    }

    public IEnumerable<Message> initial(Player player)
    {
        yield return player.get<S_INIT>();
    }

    static S_DIAMONDSHOP_BUY buyForDiamonds(Player player, C_DIAMONDSHOP_BUY request)
    {
        var goods = DBC.diamondGoods.GetValueOrDefault(request.Id) ?? throw new Refused(S_DIAMONDSHOP_BUY.Types.ERROR_CODE.INVALID_ID);
        if (!player.pay(diamond: goods.price)) throw new Refused(S_DIAMONDSHOP_BUY.Types.ERROR_CODE.NOT_ENOUGH_DIAMOND);
        var state = player.get<S_INIT>();
        var bought = count(state.DiamondshopBuyRecordList, goods.id, goods.limitType, goods.limitCount);
        player.set(state.ToBuilder().ClearDiamondshopBuyRecord().AddRangeDiamondshopBuyRecord(bought).Build());
        player.tell(S_DIAMONDSHOP_UPDATE.CreateBuilder().AddBuyRecord(bought[^1]).Build());
        Goods.give(player, goods.type, goods.param, goods.count);
        return S_DIAMONDSHOP_BUY.CreateBuilder().SetId(goods.id).Build();
    }

    static S_ESSENCESHOP_BUY buyForEssences(Player player, C_ESSENCESHOP_BUY request)
    {
        var goods = DBC.essenceGoods.GetValueOrDefault(request.Id) ?? throw new Refused(S_ESSENCESHOP_BUY.Types.ERROR_CODE.INVALID_ID);
        if (!player.payEssences(goods.essences)) throw new Refused(S_ESSENCESHOP_BUY.Types.ERROR_CODE.NOT_ENOUGH_ESSENCE);
        var state = player.get<S_INIT>();
        var bought = count(state.EssenceshopBuyRecordList, goods.id, goods.limitType, goods.limitCount);
        player.set(state.ToBuilder().ClearEssenceshopBuyRecord().AddRangeEssenceshopBuyRecord(bought).Build());
        player.tell(S_ESSENCESHOP_UPDATE.CreateBuilder().AddBuyRecord(bought[^1]).Build());
        Goods.give(player, goods.type, goods.param, goods.count);
        return S_ESSENCESHOP_BUY.CreateBuilder().SetId(goods.id).Build();
    }

    static S_ARENASHOP_BUY buyForGlory(Player player, C_ARENASHOP_BUY request)
    {
        var goods = DBC.gloryGoods.GetValueOrDefault(request.Id) ?? throw new Refused(S_ARENASHOP_BUY.Types.ERROR_CODE.INVALID_ID);
        if (!player.payGlory(goods.price)) throw new Refused(S_ARENASHOP_BUY.Types.ERROR_CODE.NOT_ENOUGH_GLORY);
        var state = player.get<S_INIT>();
        var bought = count(state.ArenashopBuyRecordList, goods.id, goods.limitType, goods.limitCount);
        player.set(state.ToBuilder().ClearArenashopBuyRecord().AddRangeArenashopBuyRecord(bought).Build());
        player.tell(S_ARENASHOP_UPDATE.CreateBuilder().AddBuyRecord(bought[^1]).Build());
        Goods.give(player, goods.type, goods.param, goods.count);
        return S_ARENASHOP_BUY.CreateBuilder().SetId(goods.id).Build();
    }

    /// <summary>The purchases with one more, which comes last. Refuses it if the player has had all that he may have for now.</summary>
    static List<BuyRecord> count(IReadOnlyList<BuyRecord> records, int id, SHOP_BUY_LIMIT limit, int most)
    {
        var known = records.FirstOrDefault(record => record.Id == id);
        int bought = known == null || known.HasRefreshUtc && known.RefreshUtc <= Now.seconds ? 0 : known.BuyCount;
        if (limit != SHOP_BUY_LIMIT.SBL_NONE && bought >= most) throw new Refused(S_DIAMONDSHOP_BUY.Types.ERROR_CODE.COUNT_LIMIT);
        var counted = BuyRecord.CreateBuilder().SetId(id).SetBuyCount(bought + 1);
        if (Now.renewal(limit) is { } next) counted.SetRefreshUtc(next);
        return [.. records.Where(record => record != known), counted.Build()];
    }
}
