/*
 * Turns a currency kind into what the interface shows for it: a sprite, a name, an explanation and
 * the seconds until the next unit. The methods hold no state; each call reads the tables in DBC
 * and, for countdowns and vouchers, the player's data in Runtime. The param matters only for
 * FLASHPOINT, FESTIVAL_KEY and FESTIVAL_POINT, where it is the id of the event's row. The
 * explanation builds on the name, so a changed name shows up there too. A kind without an arm of
 * its own gives null, or 0 for the countdown, so a new currency needs an arm in each switch that
 * should know it.
 */
using static CURRENCY_TYPE;

/// <summary>Icons of all currencies, and what a player learns about them.</summary>
static class CurrencyTexts
{
    /// <summary>Nothing for those that have no icon of their own; the one before then stays.</summary>
    public static Sprite? icon(CURRENCY_TYPE type, int param)
    {
        // Templates are also laid out where there is no game.
        if (Config.sprite is not { } sprites) return null;
        // Which essence is meant stands in the constants, not in param, so the three essence kinds
        // look the same whatever param the caller passes.
        var ids = DBC.clientConstants;
        // An arm whose guard fails falls through to the last one. FESTIVAL_KEY with param 7 gives
        // that festival's key icon if row 7 exists, and otherwise null, just like a kind that is
        // not listed, such as INVITATION_RTA_LESSER.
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

    /// <summary>
    /// Null has two sources here: no row for the id, or a symbol atlas that is not there. Callers
    /// can't tell them apart and treat both as having no icon.
    /// </summary>
    static Sprite? essence(int id) => DBC.essences.TryGetValue(id, out var row) ? Atlas.symbol?.get(row.icon) : null;

    /// <summary>Seconds until there is one more.</summary>
    public static int countdown(CURRENCY_TYPE type) => type switch
    {
        ENERGY => Runtime.user.energyTime.remainSecond,
        INVITATION => Runtime.user.invitationTime.remainSecond,
        _ => 0,
    };

    /// <summary>Nothing for those that are never counted in words.</summary>
    public static string? name(CURRENCY_TYPE type, int param)
    {
        var (text, ids) = (DBC.text, DBC.clientConstants);
        // No guards are needed here: a missing row turns into null through the lookup and the ?.
        // behind it. The essence and event names come from their own rows, the others from the
        // shared text table.
        return type switch
        {
            MOSNTER => text.monster,
            ENERGY => text.energy,
            ENERGY_GWAR => text.gwar_energy,
            ENERGY_SIEGE => text.siege_energy,
            ENERGY_GUILDBOSS => text.gboss_energy,
            INVITATION => text.invitation,
            INVITATION_RTA => text.rta_invitation,
            INVITATION_RTA_LESSER => text.rta_invitation_lesser,
            INVITATION_AIA => text.aia_invitation,
            GOLD => text.gold,
            DIAMOND => text.diamond,
            GLORY_ARENA => text.glory,
            GLORY_GUILD => text.guild_pts,
            GLORY_RTA => text.rta_pts,
            GLORY_AIA => text.aia_pts,
            LOOPEVENT_TOKEN => text.event_token,
            LOOPEVENT_POINT => text.event_pts,
            EXPBOTTLE => text.expbottle,
            LUCKYCHARM => text.luckycharm,
            RUNE_SLOT => text.rune,
            RELIC_SLOT => text.relic,
            STONE_AMPLIFIER => text.amplifier,
            STONE_CONVERTER => text.converter,
            STONE_RESETER => text.reseter,
            STONE_REFORGER => text.reforger,
            VOUCHER => text.voucher,
            ESSENCE_NAT5 => DBC.essences.GetValueOrDefault(ids.nat5EssenceId)?.name,
            ESSENCE_NAT4 => DBC.essences.GetValueOrDefault(ids.nat4EssenceId)?.name,
            ESSENCE_LD => DBC.essences.GetValueOrDefault(ids.ldEssenceId)?.name,
            FLASHPOINT => DBC.flashevents.GetValueOrDefault(param)?.pointName,
            FESTIVAL_KEY => DBC.festivals.GetValueOrDefault(param)?.keyName,
            FESTIVAL_POINT => DBC.festivals.GetValueOrDefault(param)?.pointName,
            _ => null,
        };
    }

    /// <summary>
    /// The longer text about a currency, or null if there is none. Most kinds get their name as a
    /// first line with the description below; the arms that don't call named leave that heading
    /// out.
    /// </summary>
    public static string? explain(CURRENCY_TYPE type, int param)
    {
        var (text, ids) = (DBC.text, DBC.clientConstants);
        // The stones are explained by their name alone, the bags and essences by their description
        // alone. The event arms are guarded, unlike those in name, because named returns a string
        // even when the name is null: without the guard an unknown id could not end in null.
        return type switch
        {
            ENERGY => named(text.energy_desc),
            INVITATION => named(text.invitation_desc),
            MOSNTER => named(text.monster_slot_desc),
            ENERGY_GWAR => named(text.gwar_energy_desc),
            ENERGY_SIEGE => named(text.siege_energy_desc),
            ENERGY_GUILDBOSS => named(text.gboss_energy_desc),
            INVITATION_RTA => named(text.rta_invitation_desc),
            INVITATION_RTA_LESSER => named(text.rta_invitation_lesser_desc),
            INVITATION_AIA => named(text.aia_invitation_desc),
            GOLD => named(text.gold_desc),
            DIAMOND => named(text.diamond_desc),
            GLORY_ARENA => named(text.glory_desc),
            GLORY_GUILD => named(text.guildpoint_desc),
            GLORY_RTA => named(text.rtapoint_desc),
            GLORY_AIA => named(text.aia_pts_desc),
            LOOPEVENT_TOKEN => named(text.event_token_desc),
            LOOPEVENT_POINT => named(text.event_pts_desc),
            EXPBOTTLE => named(text.expbottle_desc),
            LUCKYCHARM => named(strutil.param(text.luckycharm_desc, DBC.constants.luckycharmMfAdditional, DBC.constants.luckycharmDropTimes)),
            RUNE_SLOT => text.rune_bag_desc,
            RELIC_SLOT => text.relic_bag_desc,
            STONE_AMPLIFIER or STONE_CONVERTER or STONE_RESETER or STONE_REFORGER => name(type, param),
            VOUCHER => vouchers() + text.voucher_tooltip,
            ESSENCE_NAT5 => DBC.essences.GetValueOrDefault(ids.nat5EssenceId)?.description,
            ESSENCE_NAT4 => DBC.essences.GetValueOrDefault(ids.nat4EssenceId)?.description,
            ESSENCE_LD => DBC.essences.GetValueOrDefault(ids.ldEssenceId)?.description,
            FLASHPOINT when DBC.flashevents.TryGetValue(param, out var flash) => named(flash.pointDesc),
            FESTIVAL_KEY when DBC.festivals.TryGetValue(param, out var festival) => named(festival.keyDesc),
            FESTIVAL_POINT when DBC.festivals.TryGetValue(param, out var festival) => named(festival.pointDesc),
            _ => null,
        };

        // Takes type and param from the enclosing call, so heading and description belong to the
        // same currency. GOLD, for example, becomes text.gold, a line break and text.gold_desc. A
        // null name would leave the first line empty.
        string named(string description) => $"{name(type, param)}\n{description}";
    }

    /// <summary>
    /// One line for each voucher entry the player has: its face value put into the price text, then
    /// × and the count, so three of one kind end in ×3. Each line brings its own line break, which
    /// lets explain append the tooltip directly; with no entries only the tooltip remains. Entries
    /// are not filtered by count.
    /// </summary>
    static string vouchers() => string.Concat(Runtime.payment.vouchers.Values.Select(static ticket =>
        $"{strutil.param(DBC.text.n_price_voucher, DBC.prices[ticket.priceId].getFacevalue())}×{ticket.count}\n"));
}
