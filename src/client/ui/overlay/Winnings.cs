using System.Globalization;
using static POPITEM_TYPE;

/// <summary>How something that was won is shown.</summary>
readonly record struct Winning(Sprite? icon, string count, string name, Color color, string own);

/// <summary>Finds icon, name, colour and owned count for everything that can be won.</summary>
static class Winnings
{
    static ColorConfig colors => Config.color;

    /// <param name="param">The row of the thing where there are many of its kind, or its stars.</param>
    /// <returns>Null for a thing that the tables do not know.</returns>
    public static Winning? describe(POPITEM_TYPE type, int value, int param)
    {
        var (user, text, sprites) = (Runtime.user, DBC.text, Config.sprite);
        return type switch
        {
            GOLD => purse(sprites.iconGold, value, text.gold, colors.coin, user.gold, brief: true),
            DIAMOND => purse(sprites.iconDiamond, value, text.diamond, colors.diamond, user.diamond, brief: true),
            ENERGY => purse(sprites.iconEnergy, value, text.energy, colors.energy) with { own = owned(user.energy.ToString(CultureInfo.InvariantCulture)) },
            BATTERY => purse(sprites.iconBattery, value, text.battery, colors.white) with { own = owned(user.battery) },
            INVITATION => purse(sprites.iconInvitation, value, text.invitation, colors.invitation, user.invitation),
            TOKEN => purse(sprites.iconToken, value, text.event_token, colors.purple, user.token),
            GLORY => purse(sprites.iconGlory, value, text.glory, colors.glory, user.glory),
            GUILDPOINT => purse(sprites.iconGpts, value, text.guild_pts, colors.guild_pts, user.guildpoint),
            RTAPOINT => purse(sprites.iconRtapts, value, text.rta_pts, colors.rta_pts, user.rtapoint),
            AIA_GLORY => purse(sprites.iconAiapts, value, text.aia_pts, colors.glory_aia, Runtime.aiarena.point),
            GUILDQUEST_POINT => purse(sprites.iconGquestPts, value, text.gquest_pts, colors.gquest_pts),
            EXPBOTTLE => purse(sprites.iconExpBottle, value, text.expbottle, colors.white) with { own = owned(user.expBottleCount) },
            MUSHROOM => purse(sprites.iconMushroom, value, text.mushroom, colors.white) with { own = owned(user.mushroomCount) },
            SOULMON => purse(sprites.iconSoulmon, value, text.soulmon, colors.green) with { own = owned(user.soulmon) },

            EXP => new(sprites.iconExp, $"+{value}", text.exp, colors.exp, levelProgress()),
            LUCKYCHARM => new(sprites.iconLuckycharm, $"+{value}", text.luckycharm, colors.white, owned(user.luckycharm)),
            DEVILMON => item(sprites.iconDevilmon, value, text.devilmon, user.devilmon),
            DEVILMON_LESSER => item(sprites.iconDevilmonLesser, value, text.devilmon_lesser, user.devilmonLesser),
            EVOLVEMON => item(sprites.getEvolvemon(param), value, stars(param) + text.evolvemon, user.getEvolvemon(param)),
            DOUBLE_EXP_CARD => item(sprites.iconExpCard, value, text.exp_booster, user.doubleExpCard),
            FREE_UNEQUIP_CARD => item(sprites.iconUnequipCard, value, text.free_unequip, user.freeUnequipCard),
            RENAME_CARD => item(sprites.iconRenamer, value, text.renamer, user.renameCard),
            GUILD_RENAMER => item(sprites.iconGuildRenamer, value, text.guild_renamer, user.guildRenamer),
            GUILD_SPEAKER => item(sprites.iconMegaphone, value, text.guild_speaker, user.guildSpeaker),
            GUILDBOSS_COIN => item(sprites.iconGbossEnergy, value, text.gboss_energy, Runtime.gboss?.remainChance ?? 0),
            RAINBOWMON => item(sprites.iconRainbowmon, value, text.rainbowmon),
            BLESSING_LD => item(sprites.iconBlessingLD, value, text.blessing_ld, Runtime.summon.blessingLD),
            BLESSING_3S => item(sprites.iconBlessing3S, value, text.blessing_3s, Runtime.summon.blessingS3),
            _ => ofTable(type, value, param),
        };
    }

    /// <summary>Things that are rows of a table.</summary>
    static Winning? ofTable(POPITEM_TYPE type, int value, int param) => type switch
    {
        SCROLL when DBC.scrolls.TryGetValue(param, out var scroll) =>
            new(symbol(scroll.icon), $"+{value}", scroll.name, colors.scroll, owned(Runtime.summon.getScrollCount(param))),
        SCROLL_PIECE when DBC.scrollPieces.TryGetValue(param, out var piece) =>
            new(symbol(piece.icon), $"+{value}", piece.name, colors.scroll, owned(Runtime.summon.getPieceCount(param))),
        VOUCHER when DBC.prices.TryGetValue(param, out var price) =>
            item(Config.sprite.iconVoucher, value, strutil.param(DBC.text.n_price_voucher, price.getFacevalue()), Runtime.payment.getVoucherCount(param)),
        TROPHY when DBC.trophies.TryGetValue(param, out var trophy) => item(Atlas.trophy?.get(trophy.icon), value, trophy.name),
        ESSENCE when DBC.essences.TryGetValue(param, out var essence) => item(symbol(essence.icon), value, essence.name, Runtime.craft.getEssenceCount(param)),
        FLASH_POINT when DBC.flashevents.TryGetValue(param, out var flash) =>
            item(symbol(flash.pointIcon), value, flash.pointName, Runtime.flashevent?.getEvent(param)?.point ?? 0),
        USERBUFF_CARD when DBC.usercards.TryGetValue(param, out var card) => item(symbol(card.icon), value, card.name, Runtime.user.getCard(param)?.count ?? 0),
        FESTIVAL_KEY when DBC.festivals.TryGetValue(param, out var festival) =>
            item(symbol(festival.keyIcon), value, festival.keyName, Runtime.festival?.getKeyCount(param) ?? 0),
        ARENA_TECH when DBC.gloryTeches.TryGetValue(param, out var tech) => level(tech, value),
        GUILD_TECH when DBC.guildTeches.TryGetValue(param, out var tech) => level(tech, value),
        EMOJI_PACKAGE when DBC.emojiPackages.TryGetValue(param, out var package) =>
            new(Atlas.getSprite(package.icon), $"+{value}", $"[{package.title}]", colors.yellow, ""),
        _ => null,
    };

    static Winning purse(Sprite icon, int value, string name, Color color, int? has = null, bool brief = false) =>
        new(icon, "+" + (brief ? shorten(value) : value.ToString(CultureInfo.InvariantCulture)), $"[{name}]", color, has == null ? "" : owned(shorten(has.Value)));

    static Winning item(Sprite? icon, int value, string name, int? has = null) =>
        new(icon, strutil.times(value), name, colors.white, has == null ? "" : owned(has.Value));

    static Winning level(dbc.TechTemplate tech, int reached) =>
        new(Atlas.shop?.get(tech.icon), DBC.text.level_up, tech.name, colors.white, strutil.param(DBC.text.in_brackets, strutil.param(DBC.text.level_n, reached)));

    static Sprite? symbol(string name) => Atlas.symbol?.get(name);
    static string stars(int count) => string.Concat(Enumerable.Repeat(strutil.star, Math.Max(0, count)));
    static string shorten(int number) => strutil.shorten(number, Setting.device.languageWestern);
    static string owned(object count) => strutil.param(DBC.text.in_brackets, strutil.param(DBC.text.current_count_n, count));

    /// <summary>With two decimals, which are cut off.</summary>
    static string levelProgress()
    {
        var user = Runtime.user;
        float part = DBC.userLevels.TryGetValue(user.level, out var level) && level.exp2Next > 0 ? (float)user.exp / level.exp2Next : 0;
        return owned((Math.Truncate(part * 10000) / 100).ToString(CultureInfo.InvariantCulture) + "%");
    }
}
