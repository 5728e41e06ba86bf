using module.service;

namespace module.handler;

/// <summary>Buys what the shops offer. Their windows have asked already.</summary>
public sealed class ShopHandler : HandlerBase
{
    [Inject] readonly ShopService service = null!;

    public override void start()
    {
        sys.listen(ShopEvent.BUY_DIAMOND_GOODS, onBuyDiamondGoods);
        sys.listen(ShopEvent.BUY_GLORY_GOODS, onBuyGloryGoods);
        sys.listen(ShopEvent.BUY_RTA_GOODS, onBuyRtaGoods);
        sys.listen(ShopEvent.BUY_GLORY_TECH, onBuyGloryTech);
        sys.listen(GuildEvent.BUY_GOODS, onBuyGuildGoods);
        sys.listen(GuildEvent.BUY_TECH, onBuyGuildTech);
        sys.listen(ShopEvent.BUY_TOKEN_GOODS, onBuyTokenGoods);
        sys.listen(ShopEvent.BUY_SUPPLY_GOODS, onBuySupplyGoods);
        sys.listen(ShopEvent.BUY_POINT_GOODS, onBuyPointGoods);
        sys.listen(ShopEvent.BUY_ESSENCE_GOODS, onBuyEssenceGoods);
        sys.listen(ShopEvent.BUY_FLASH_GOODS, onBuyFlashGoods);
        sys.listen(ShopEvent.BUY_FESTIVAL_GOODS, onBuyFestivalGoods);
    }

    /// <summary>Who has all the energy or invitations that he can hold is asked whether he needs more.</summary>
    void onBuyDiamondGoods(int id)
    {
        var (user, constants) = (Runtime.user, DBC.clientConstants);
        string? full = id == constants.buyEnergyGoods && user.energy >= user.energyMax ? DBC.text.energy
            : id == constants.buyInvitationGoods && user.invitation >= DBC.constants.invitationMax ? DBC.text.invitation
            : null;
        if (full == null) service.buyDiamondGoods(id);
        else confirm(strutil.param(DBC.text.max_n_cant_buy, full), Handler.make(service.buyDiamondGoods, id));
    }

    void onBuyGloryGoods(int id) => service.buyGloryGoods(id);
    void onBuyRtaGoods(int id) => service.buyRtaGoods(id);
    void onBuyGloryTech(int id) => service.buyGloryTech(id);
    void onBuyGuildGoods(int id) => service.buyGuildGoods(id);
    void onBuyGuildTech(int id) => service.buyGuildTech(id);
    void onBuyTokenGoods(int id) => service.buyTokenGoods(id);
    void onBuySupplyGoods(int id, int count) => service.buySupplyGoods(id, count);
    void onBuyPointGoods(int id, int runeType, int count) => service.buyPointGoods(id, runeType, count);
    void onBuyEssenceGoods(int id) => service.buyEssenceGoods(id);
    void onBuyFlashGoods(int id, int runeType) => service.buyFlashGoods(id, runeType);
    void onBuyFestivalGoods(int id, int runeType, int count) => service.buyFestivalGoods(id, runeType, count);
}
