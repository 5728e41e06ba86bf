using static CURRENCY_TYPE;

/// <summary>Icons of all currencies, and what a player learns about them.</summary>
static class CurrencyTexts
{
    /// <summary>Nothing for those that have no icon of their own; the one before then stays.</summary>
    public static Sprite? icon(CURRENCY_TYPE type, int param)
    {
        // Templates are also laid out where there is no game.
        if (Config.sprite is not { } sprites) return null;
        var ids = DBC.clientConstants;
        return type switch
        {
            MOSNTER => sprites.iconMonster,
            ENERGY => sprites.iconEnergy,
            ENERGY_GWAR => sprites.iconGwarEnergy,
            ENERGY_SIEGE => sprites.iconSiegeEnergy,
            ENERGY_GUILDBOSS => sprites.iconGbossEnergy,
            INVITATION => sprites.iconInvitation,
            INVITATION_RTA => sprites.iconRTAInvitation,
            INVITATION_AIA => sprites.iconAIAInvitation,
            GOLD => sprites.iconGold,
            DIAMOND => sprites.iconDiamond,
            GLORY_ARENA => sprites.iconGlory,
            GLORY_GUILD => sprites.iconGpts,
            GLORY_RTA => sprites.iconRtapts,
            GLORY_AIA => sprites.iconAiapts,
            LOOPEVENT_TOKEN => sprites.iconToken,
            LOOPEVENT_POINT => sprites.iconEvtpts,
            LUCKYCHARM => sprites.iconLuckycharm,
            VOUCHER => sprites.iconVoucher,
            EXPBOTTLE => sprites.iconExpBottle,
            RUNE_SLOT => sprites.iconRune,
            RELIC_SLOT => sprites.iconRelic,
            STONE_AMPLIFIER => sprites.iconAmiplifier,
            STONE_CONVERTER => sprites.iconConverter,
            STONE_RESETER => sprites.iconReseter,
            STONE_REFORGER => sprites.iconReforger,
            ESSENCE_NAT5 => essence(ids.nat5EssenceId),
            ESSENCE_NAT4 => essence(ids.nat4EssenceId),
            ESSENCE_LD => essence(ids.ldEssenceId),
            FLASHPOINT when DBC.flashevents.TryGetValue(param, out var flash) => Atlas.symbol?.get(flash.pointIcon),
            FESTIVAL_KEY when DBC.festivals.TryGetValue(param, out var festival) => Atlas.symbol?.get(festival.keyIcon),
            FESTIVAL_POINT when DBC.festivals.TryGetValue(param, out var festival) => Atlas.symbol?.get(festival.pointIcon),
            _ => null,
        };
    }

    static Sprite? essence(int id) => DBC.essences.TryGetValue(id, out var row) ? Atlas.symbol?.get(row.icon) : null;

    /// <summary>Seconds until there is one more.</summary>
    public static int countdown(CURRENCY_TYPE type) => type switch
    {
        ENERGY => Runtime.user.energyTime.remainSecond,
        INVITATION => Runtime.user.invitationTime.remainSecond,
        _ => 0,
    };

    public static string? explain(CURRENCY_TYPE type, int param)
    {
        var (text, ids) = (DBC.text, DBC.clientConstants);
        return type switch
        {
            ENERGY => lines(text.energy, text.energy_desc),
            INVITATION => lines(text.invitation, text.invitation_desc),
            MOSNTER => lines(text.monster, text.monster_slot_desc),
            ENERGY_GWAR => lines(text.gwar_energy, text.gwar_energy_desc),
            ENERGY_SIEGE => lines(text.siege_energy, text.siege_energy_desc),
            ENERGY_GUILDBOSS => lines(text.gboss_energy, text.gboss_energy_desc),
            INVITATION_RTA => lines(text.rta_invitation, text.rta_invitation_desc),
            INVITATION_RTA_LESSER => lines(text.rta_invitation_lesser, text.rta_invitation_lesser_desc),
            INVITATION_AIA => lines(text.aia_invitation, text.aia_invitation_desc),
            GOLD => lines(text.gold, text.gold_desc),
            DIAMOND => lines(text.diamond, text.diamond_desc),
            GLORY_ARENA => lines(text.glory, text.glory_desc),
            GLORY_GUILD => lines(text.guild_pts, text.guildpoint_desc),
            GLORY_RTA => lines(text.rta_pts, text.rtapoint_desc),
            GLORY_AIA => lines(text.aia_pts, text.aia_pts_desc),
            LOOPEVENT_TOKEN => lines(text.event_token, text.event_token_desc),
            LOOPEVENT_POINT => lines(text.event_pts, text.event_pts_desc),
            EXPBOTTLE => lines(text.expbottle, text.expbottle_desc),
            LUCKYCHARM => lines(text.luckycharm, strutil.param(text.luckycharm_desc, DBC.constants.luckycharmMfAdditional, DBC.constants.luckycharmDropTimes)),
            RUNE_SLOT => text.rune_bag_desc,
            RELIC_SLOT => text.relic_bag_desc,
            STONE_AMPLIFIER => text.amplifier,
            STONE_CONVERTER => text.converter,
            STONE_RESETER => text.reseter,
            STONE_REFORGER => text.reforger,
            VOUCHER => vouchers() + text.voucher_tooltip,
            ESSENCE_NAT5 => DBC.essences.GetValueOrDefault(ids.nat5EssenceId)?.description,
            ESSENCE_NAT4 => DBC.essences.GetValueOrDefault(ids.nat4EssenceId)?.description,
            ESSENCE_LD => DBC.essences.GetValueOrDefault(ids.ldEssenceId)?.description,
            FLASHPOINT when DBC.flashevents.TryGetValue(param, out var flash) => lines(flash.pointName, flash.pointDesc),
            FESTIVAL_KEY when DBC.festivals.TryGetValue(param, out var festival) => lines(festival.keyName, festival.keyDesc),
            FESTIVAL_POINT when DBC.festivals.TryGetValue(param, out var festival) => lines(festival.pointName, festival.pointDesc),
            _ => null,
        };
    }

    static string lines(string name, string description) => $"{name}\n{description}";

    static string vouchers() => string.Concat(Runtime.payment.vouchers.Values.Select(static ticket =>
        $"{strutil.param(DBC.text.n_price_voucher, DBC.prices[ticket.priceId].getFacevalue())}×{ticket.count}\n"));
}
