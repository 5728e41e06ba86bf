using pb_shop;
using runtime.shop;

namespace module.service;

/// <summary>The shops for the money of the game, and the techs that are bought there.</summary>
public sealed partial class ShopService : ServiceBase
{
    public override void start()
    {
        recv<S_INIT>(initHandler);
        recv<S_ARENASHOP_UPDATE>(arenashopUpdateHandler);
        recv<S_RTASHOP_UPDATE>(rtashopUpdateHandler);
        recv<S_GUILDSHOP_UPDATE>(guildshopUpdateHandler);
        recv<S_DIAMONDSHOP_UPDATE>(diamondshopUpdateHandler);
        recv<S_EVENTSHOP_UPDATE>(eventshopUpdateHandler);
        recv<S_TOKENSHOP_UPDATE>(tokenshopUpdateHandler);
        recv<S_POINTSHOP_UPDATE>(pointshopUpdateHandler);
        recv<S_ESSENCESHOP_UPDATE>(essenceshopUpdateHandler);
        recv<S_FLASHSHOP_UPDATE>(flashshopUpdateHandler);
        recv<S_FESTIVALSHOP_UPDATE>(festivalshopUpdateHandler);
        recv<S_RESET_EVENTSHOP_GOODS>(resetEventshopGoodsHandler);
        recv<S_ARENATECH_UPDATE>(techUpdateHandler);
        recv<S_GUILDTECH_UPDATE>(guildtechUpdateHandler);
        listenToPurchases();
    }

    void initHandler(S_INIT message)
    {
        (Runtime.shop, Runtime.tech) = (new(), new());
        var shop = Runtime.shop;
        keep(shop.gloryShopRecords, message.ArenashopBuyRecordList);
        keep(shop.rtaShopRecords, message.RtashopBuyRecordList);
        keep(shop.guildShopRecords, message.GuildshopBuyRecordList);
        keep(shop.diamondShopRecords, message.DiamondshopBuyRecordList);
        keep(shop.eventShopRecords, message.EventshopBuyRecordList);
        keep(shop.tokenShopRecords, message.TokenshopBuyRecordList);
        keep(shop.pointShopRecords, message.PointshopBuyRecordList);
        keep(shop.essenceShopRecords, message.EssenceshopBuyRecordList);
        keep(shop.flashShopRecords, message.FlashshopBuyRecordList);
        keep(shop.festivalShopRecords, message.FestivalBuyRecordList);
        roll(message.EventshopGoodsList, message.EventshopRefreshTime);
        Runtime.tech.add(Runtime.user.id, message.ArenatechList, message.GuildtechList);
    }

    static void keep(Dictionary<int, ShopRecord> records, IReadOnlyList<BuyRecord> sent)
    {
        foreach (var record in sent) records[record.Id] = new(record);
    }

    static void roll(IReadOnlyList<EventshopGoods> goods, long refreshUtc)
    {
        Runtime.shop.eventshopDetails.Clear();
        foreach (var detail in Received.read(goods, static sent => new EventshopDetail(sent))) Runtime.shop.eventshopDetails[detail.id] = detail;
        Runtime.shop.eventshopRefresh = Runtime.time.until(refreshUtc);
    }

    void arenashopUpdateHandler(S_ARENASHOP_UPDATE message) => update(Runtime.shop.gloryShopRecords, message.BuyRecordList);
    void rtashopUpdateHandler(S_RTASHOP_UPDATE message) => update(Runtime.shop.rtaShopRecords, message.BuyRecordList);
    void guildshopUpdateHandler(S_GUILDSHOP_UPDATE message) => update(Runtime.shop.guildShopRecords, message.BuyRecordList);
    void diamondshopUpdateHandler(S_DIAMONDSHOP_UPDATE message) => update(Runtime.shop.diamondShopRecords, message.BuyRecordList);
    void eventshopUpdateHandler(S_EVENTSHOP_UPDATE message) => update(Runtime.shop.eventShopRecords, message.BuyRecordList);
    void tokenshopUpdateHandler(S_TOKENSHOP_UPDATE message) => update(Runtime.shop.tokenShopRecords, message.BuyRecordList);
    void pointshopUpdateHandler(S_POINTSHOP_UPDATE message) => update(Runtime.shop.pointShopRecords, message.BuyRecordList);
    void essenceshopUpdateHandler(S_ESSENCESHOP_UPDATE message) => update(Runtime.shop.essenceShopRecords, message.BuyRecordList);
    void flashshopUpdateHandler(S_FLASHSHOP_UPDATE message) => update(Runtime.shop.flashShopRecords, message.BuyRecordList);
    void festivalshopUpdateHandler(S_FESTIVALSHOP_UPDATE message) => update(Runtime.shop.festivalShopRecords, message.BuyRecordList);

    static void update(Dictionary<int, ShopRecord> records, IReadOnlyList<BuyRecord> sent)
    {
        keep(records, sent);
        refresh();
    }

    static void refresh() => sys.dispatch(ShopNotification.REFRESH);

    void resetEventshopGoodsHandler(S_RESET_EVENTSHOP_GOODS message)
    {
        roll(message.EventshopGoodsList, message.RefreshTime);
        refresh();
    }

    void techUpdateHandler(S_ARENATECH_UPDATE message)
    {
        Runtime.tech.updateArena(Runtime.user.id, message.Id, message.Level);
        strengthen();
    }

    void guildtechUpdateHandler(S_GUILDTECH_UPDATE message)
    {
        Runtime.tech.updateGuild(Runtime.user.id, message.Id, message.Level);
        strengthen();
    }

    static void strengthen()
    {
        Runtime.monster?.dirtyAll();
        refresh();
    }
}
