/*
 * Shows what a purchase brought, with one handler for each shop. Most look up the goods by id and
 * leave the rest to show(), which ignores a missing row. Techs have a level instead of an amount
 * and go straight to the popup. The diamond and event shops look at the type of the goods first,
 * because some of them get an alert or no note at all.
 */
using commdef;

namespace module.handler;

/// <summary>What was bought.</summary>
public sealed partial class GetItemHandler
{
    void listenToShops()
    {
        sys.listen(GetItemNotification.ARENA_SHOP, onArenaShop);
        sys.listen(GetItemNotification.GUILD_SHOP, onGuildShop);
        sys.listen(GetItemNotification.ARENA_TECH, onArenaTech);
        sys.listen(GetItemNotification.GUILD_TECH, onGuildTech);
        sys.listen(GetItemNotification.DIAMOND_SHOP, onDiamondShop);
        sys.listen(GetItemNotification.EVENT_SHOP, onEventShop);
        sys.listen(GetItemNotification.TOKEN_SHOP, onTokenShop);
        sys.listen(GetItemNotification.POINT_SHOP, onPointShop);
        sys.listen(GetItemNotification.ESSENCE_SHOP, onEssenceShop);
        sys.listen(GetItemNotification.FLASH_SHOP, onFlashShop);
        sys.listen(GetItemNotification.FESTIVAL_SHOP, onFestivalShop);
    }

    /// <summary>
    /// The level takes the place of the amount and the id that of the parameter, so these two must
    /// not be swapped.
    /// </summary>
    void onArenaTech(int id, int level) => View.currencyPop(POPITEM_TYPE.ARENA_TECH, level, id);
    void onGuildTech(int id, int level) => View.currencyPop(POPITEM_TYPE.GUILD_TECH, level, id);

    void onArenaShop(int id) => show(DBC.gloryGoods.GetValueOrDefault(id));
    void onGuildShop(int id) => show(DBC.guildGoods.GetValueOrDefault(id));
    void onTokenShop(int id) => show(DBC.tokenGoods.GetValueOrDefault(id));
    void onEssenceShop(int id) => show(DBC.essenceGoods.GetValueOrDefault(id));
    void onFlashShop(int id) => show(DBC.flashGoods.GetValueOrDefault(id));
    /// <summary>
    /// The count multiplies the amount in the row: goods of 5 bought 3 times are shown as 15. Shops
    /// that send no count are shown as one purchase.
    /// </summary>
    void onPointShop(int id, int count) => show(DBC.pointGoods.GetValueOrDefault(id), count);
    void onFestivalShop(int id, int count) => show(DBC.festivalGoods.GetValueOrDefault(id), count);

    /// <summary>The double experience begins at once, so there is nothing to own.</summary>
    void onDiamondShop(int id)
    {
        var goods = DBC.diamondGoods.GetValueOrDefault(id);
        // An unknown id gives null, which is not equal to the type, so it reaches show() and
        // nothing appears.
        if (goods?.type == DIAMONDSHOP_GOODS.DSG_DOUBLE_EXP) View.alert(DBC.text.double_exp_purchase_success);
        else show(goods);
    }

    /// <summary>Scroll pieces have no note in this shop.</summary>
    void onEventShop(int id, int count)
    {
        // The pattern fails for a missing row as well as for scroll pieces, so both end without a
        // note.
        if (DBC.eventGoods.GetValueOrDefault(id) is { type: not EVENTSHOP_GOODS.ESG_SCROLL_PIECE } goods) show(goods, count);
    }
}
