using op;
using pb_shop;

namespace module.service;

/// <summary>How often something was bought comes as an update; the answers only tell what to show.</summary>
public sealed partial class ShopService
{
    void listenToPurchases()
    {
        recv<S_ARENASHOP_BUY>(arenashopBuyHandler);
        recv<S_ARENATECH_BUY>(techBuyHandler);
        recv<S_DIAMONDSHOP_BUY>(diamondshopBuyHandler);
        recv<S_GUILDSHOP_BUY>(guildshopBuyHandler);
        recv<S_GUILDTECH_BUY>(guildtechBuyHandler);
        recv<S_EVENTSHOP_BUY>(eventshopBuyHandler);
        recv<S_TOKENSHOP_BUY>(tokenShopBuyHandler);
        recv<S_RTASHOP_BUY>(rtaShopBuyHandler);
        recv<S_POINTSHOP_BUY>(pointShopBuyHandler);
        recv<S_ESSENCESHOP_BUY>(essenceShopBuyHandler);
        recv<S_FLASHSHOP_BUY>(flashShopBuyHandler);
        recv<S_FESTIVALSHOP_BUY>(festivalShopBuyHandler);
    }

    public void buyDiamondGoods(int id) => send(OPCODE.SHOP_C_DIAMONDSHOP_BUY, C_DIAMONDSHOP_BUY.CreateBuilder().SetId(id).Build());
    public void buyGloryGoods(int id) => send(OPCODE.SHOP_C_ARENASHOP_BUY, C_ARENASHOP_BUY.CreateBuilder().SetId(id).Build());
    public void buyRtaGoods(int id) => send(OPCODE.SHOP_C_RTASHOP_BUY, C_RTASHOP_BUY.CreateBuilder().SetId(id).Build());
    public void buyGloryTech(int id) => send(OPCODE.SHOP_C_ARENATECH_BUY, C_ARENATECH_BUY.CreateBuilder().SetId(id).Build());
    public void buyGuildGoods(int id) => send(OPCODE.SHOP_C_GUILDSHOP_BUY, C_GUILDSHOP_BUY.CreateBuilder().SetId(id).Build());
    public void buyGuildTech(int id) => send(OPCODE.SHOP_C_GUILDTECH_BUY, C_GUILDTECH_BUY.CreateBuilder().SetId(id).Build());
    public void buyTokenGoods(int id) => send(OPCODE.SHOP_C_TOKENSHOP_BUY, C_TOKENSHOP_BUY.CreateBuilder().SetId(id).Build());
    public void buyEssenceGoods(int id) => send(OPCODE.SHOP_C_ESSENCESHOP_BUY, C_ESSENCESHOP_BUY.CreateBuilder().SetId(id).Build());
    public void buySupplyGoods(int id, int count) => send(OPCODE.SHOP_C_EVENTSHOP_BUY, C_EVENTSHOP_BUY.CreateBuilder().SetId(id).SetCount(Math.Max(1, count)).Build());

    /// <param name="runeType">For goods that let the player choose one; else 0.</param>
    public void buyPointGoods(int id, int runeType, int count)
    {
        var request = C_POINTSHOP_BUY.CreateBuilder().SetId(id).SetCount(Math.Max(1, count));
        if (runeType > 0) request.SetRuneType(runeType);
        send(OPCODE.SHOP_C_POINTSHOP_BUY, request.Build());
    }

    public void buyFlashGoods(int id, int runeType)
    {
        var request = C_FLASHSHOP_BUY.CreateBuilder().SetId(id);
        if (runeType > 0) request.SetRuneType(runeType);
        send(OPCODE.SHOP_C_FLASHSHOP_BUY, request.Build());
    }

    public void buyFestivalGoods(int id, int runeType, int count)
    {
        var request = C_FESTIVALSHOP_BUY.CreateBuilder().SetId(id).SetCount(Math.Max(1, count));
        if (runeType > 0) request.SetRuneType(runeType);
        send(OPCODE.SHOP_C_FESTIVALSHOP_BUY, request.Build());
    }

    void diamondshopBuyHandler(S_DIAMONDSHOP_BUY message) => tell(succeeded(message, message.Result), GetItemNotification.DIAMOND_SHOP, message.Id, true);
    void arenashopBuyHandler(S_ARENASHOP_BUY message) => tell(succeeded(message, message.Result), GetItemNotification.ARENA_SHOP, message.Id, true);
    void guildshopBuyHandler(S_GUILDSHOP_BUY message) => tell(succeeded(message, message.Result), GetItemNotification.GUILD_SHOP, message.Id, true);
    void tokenShopBuyHandler(S_TOKENSHOP_BUY message) => tell(succeeded(message, message.Result), GetItemNotification.TOKEN_SHOP, message.Id, false);
    void rtaShopBuyHandler(S_RTASHOP_BUY message) => tell(succeeded(message, message.Result), GetItemNotification.RTA_SHOP, message.Id, false);
    void essenceShopBuyHandler(S_ESSENCESHOP_BUY message) => tell(succeeded(message, message.Result), GetItemNotification.ESSENCE_SHOP, message.Id, false);
    void flashShopBuyHandler(S_FLASHSHOP_BUY message) => tell(succeeded(message, message.Result), GetItemNotification.FLASH_SHOP, message.Id, false);
    void eventshopBuyHandler(S_EVENTSHOP_BUY message) => tellCount(succeeded(message, message.Result), GetItemNotification.EVENT_SHOP, message.Id, message.Count);
    void pointShopBuyHandler(S_POINTSHOP_BUY message) => tellCount(succeeded(message, message.Result), GetItemNotification.POINT_SHOP, message.Id, message.Count);
    void festivalShopBuyHandler(S_FESTIVALSHOP_BUY message) =>
        tellCount(succeeded(message, message.Result), GetItemNotification.FESTIVAL_SHOP, message.Id, message.Count);
    void techBuyHandler(S_ARENATECH_BUY message) => tellTech(succeeded(message, message.Result), GetItemNotification.ARENA_TECH, message.Id, message.NewLevel);
    void guildtechBuyHandler(S_GUILDTECH_BUY message) => tellTech(succeeded(message, message.Result), GetItemNotification.GUILD_TECH, message.Id, message.NewLevel);

    static void tell(bool done, string notification, int id, bool isMission)
    {
        if (!done) return;
        refresh();
        sys.dispatch(notification, id);
        if (isMission) recheckMissions();
    }

    static void tellCount(bool done, string notification, int id, int count)
    {
        if (!done) return;
        refresh();
        sys.dispatch(notification, id, count);
    }

    static void tellTech(bool done, string notification, int id, int level)
    {
        if (!done) return;
        refresh();
        recheckMissions();
        if (id > 0 && level > 0) sys.dispatch(notification, id, level);
    }

    static void recheckMissions() => sys.dispatch(QuestNotification.RECHECK_MISSION_BY_CATEGORY, MISSION_CATEGORY.COMMON);
}
