/*
 * Finds the picture for a reward, an owned item or a currency, and writes the amount beside it.
 * Most lookups by id read a DBC row, take its icon name and fetch that from an atlas; the rest are
 * ready sprites in Config.sprite. The overloads of "of" lean on each other: the one for enum
 * values asks GoodsWord for a word, settles five-star runes and monsters itself and hands the rest
 * to the one for words, which the one for items also falls back on. Currencies have a table of
 * their own. No state is kept here, and most methods return null where there is no picture, so
 * callers must be ready for that.
 */
using client.data;
using commdef;
using runtime.user;

/// <summary>The pictures of things that players own, win and pay with.</summary>
static class ThingIcons
{
    /// <summary>
    /// The common end of the lookups by id. A missing or empty name gives null before the atlas is
    /// asked, and so does an atlas that is not there.
    /// </summary>
    static Sprite? symbol(string? icon) => string.IsNullOrEmpty(icon) ? null : Atlas.symbol?.get(icon);

    /// <summary>
    /// An id without a row yields null instead of an exception: the default row is null, its icon
    /// is null, and symbol passes that on. The lookups below that go through symbol work alike.
    /// </summary>
    public static Sprite? scroll(int id) => symbol(DBC.scrolls.GetValueOrDefault(id)?.icon);
    public static Sprite? essence(int id) => symbol(DBC.essences.GetValueOrDefault(id)?.icon);
    public static Sprite? guildChest(int id) => symbol(DBC.guildChests.GetValueOrDefault(id)?.icon);
    public static Sprite? festivalChest(int id) => symbol(DBC.festivalChests.GetValueOrDefault(id)?.icon);
    public static Sprite? subscription(int id) => symbol(DBC.subscribes.GetValueOrDefault(id)?.icon);
    /// <summary>
    /// A festival row has two pictures: this one for its key, and pointIcon, which the currency
    /// overload reads for its points.
    /// </summary>
    public static Sprite? festivalKey(int id) => symbol(DBC.festivals.GetValueOrDefault(id)?.keyIcon);
    /// <summary>
    /// Rune sets have their pictures in the rune atlas, so this one does not go through symbol.
    /// </summary>
    public static Sprite? runeSet(int type) => DBC.runes.TryGetValue(type, out var row) ? Atlas.rune?.get(row.icon) : null;
    public static Sprite? attribute(RUNE_ATTR attr) => symbol(DBC.runeAttrs.GetValueOrDefault(attr)?.icon);

    /// <summary>The kinds of rewards share their words, whatever list they stand in: all "..._GOLD" are gold.</summary>
    public static Sprite? of(string word, int param)
    {
        var all = Config.sprite;
        // Words must match exactly, and param counts only where a row is looked up: "GOLD" ignores
        // it, while "SCROLL" with 3 shows the icon of scroll 3. The arms with a "when" are skipped
        // if param has no row, which ends in null like an unknown word. A fixed relic goes through
        // two tables, from param to its relicId and from there to the slot, so that relicId must
        // have a row in DBC.relics.
        return word switch
        {
            "GOLD" => all.iconGold,
            "DIAMOND" => all.iconDiamond,
            "BATTERY" => all.iconBattery,
            "ENERGY" => all.iconEnergy,
            "INVITATION" => all.iconInvitation,
            "TOKEN" => all.iconToken,
            "GLORY" => all.iconGlory,
            "GUILDPOINT" => all.iconGpts,
            "RTAPOINT" => all.iconRtapts,
            "AIARENA_POINT" => all.iconAiapts,
            "LUCKYCHARM" => all.iconLuckycharm,
            "VOUCHER" => all.iconVoucher,
            "EXP_BOTTLE" or "ACTIVE_EXP_BOTTLE" => all.iconExpBottle,
            "DOUBLE_EXP_CARD" => all.iconExpCard,
            "FREE_UNEQUIP_CARD" => all.iconUnequipCard,
            "DEVILMON" => all.iconDevilmon,
            "DEVILMON4" => all.iconDevilmonLesser,
            "SOULMON" => all.iconSoulmon,
            "MUSHROOM" => all.iconMushroom,
            "BLESSING_3SCHOOL" => all.iconBlessing3S,
            "BLESSING_LIGHTDARK" => all.iconBlessingLD,
            "FIXED_RUNE" => all.iconRune,
            "RUNE_ESSENCE_BY_SCHOOL" => all.iconInscription,
            "SPECIFIED_LD_NAT3" => all.iconSpecifiedLD3,
            "SPECIFIED_S3_NAT4" => all.iconSpecifiedRBG4,
            "SCROLL" => scroll(param),
            "SCROLL_PIECE" => symbol(DBC.scrollPieces.GetValueOrDefault(param)?.icon),
            "SCROLL_CHEST" => symbol(DBC.scrollChests.GetValueOrDefault(param)?.icon),
            "ESSENCE" => essence(param),
            "SUBSCRIBE" => subscription(param),
            "FESTIVAL_CHEST" => festivalChest(param),
            "FESTIVAL_KEY" => festivalKey(param),
            "EMOJI_PACKAGE" when DBC.emojiPackages.TryGetValue(param, out var faces) => Atlas.getSprite(faces.icon),
            "FIXED_RELIC" when DBC.fixedRelics.TryGetValue(param, out var relic) => all.getRelic(DBC.relics[relic.relicId].slot, relic.quality),
            "DROP_RELIC" when DBC.shopRelics.TryGetValue(param, out var relic) => all.getRelic(relic.slot, relic.minQuality),
            _ => null,
        };
    }

    /// <summary>For small signs: monsters of all sorts are one picture, and runes show the least that they can be.</summary>
    public static Sprite? of(Enum kind, int param) => GoodsWord.of(kind) switch
    {
        "RANDOM_RUNE_5STAR" when DBC.shopRunes.TryGetValue(param, out var row) => Config.sprite.getQualityRune(row.minQuality),
        var word when word.StartsWith("RAINBOWMON", StringComparison.Ordinal) => Config.sprite.iconRainbowmon,
        var word when word.StartsWith("EVOLVEMON", StringComparison.Ordinal) => Config.sprite.getEvolvemon(GoodsWord.starOf(word)),
        var word => of(word, param),
    };

    /// <summary>Money is added, things are counted.</summary>
    public static string amount(Enum kind, int count) =>
        (GoodsWord.of(kind) is "GOLD" or "DIAMOND" or "TOKEN" ? "+" : "x") + strutil.shorten(count, Setting.device.languageWestern);

    /// <summary>
    /// Kinds without an arm of their own use the name of their enum member as the word: MUSHROOM
    /// becomes "MUSHROOM" and finds iconMushroom. Renaming such a member, or the word in the table
    /// above, would therefore lose the picture without a compile error.
    /// </summary>
    public static Sprite? of(UserItem item)
    {
        var all = Config.sprite;
        // What param means depends on the type: a star for EVOLVEMON, a monster template for
        // RAINBOWMON, and for CHEST the sort of chest, with its id in param2. DEVILMON_4,
        // BLESSING_3S and BLESSING_LD need arms here because their names differ from the words
        // above, such as "DEVILMON4", and would end in null. Trophies give null too; LootCell
        // draws them from their template instead.
        return item.type switch
        {
            USER_ITEM_TYPE.EVOLVEMON => all.getEvolvemon(item.param),
            USER_ITEM_TYPE.DEVILMON_4 => all.iconDevilmonLesser,
            USER_ITEM_TYPE.RENAME_CARD => all.iconRenamer,
            USER_ITEM_TYPE.GUILD_SPEAKER => all.iconMegaphone,
            USER_ITEM_TYPE.MF_UP => all.iconMfUp,
            USER_ITEM_TYPE.MONTHCARD => subscription(item.param),
            USER_ITEM_TYPE.BLESSING_3S => all.iconBlessing3S,
            USER_ITEM_TYPE.BLESSING_LD => all.iconBlessingLD,
            USER_ITEM_TYPE.BUFFCARD => symbol(DBC.usercards.GetValueOrDefault(item.param)?.icon),
            USER_ITEM_TYPE.RAINBOWMON => rainbowmon(item.param),
            USER_ITEM_TYPE.GUILD_RENAMER => all.iconGuildRenamer,
            USER_ITEM_TYPE.CHEST => (CHEST_TYPE)item.param switch
            {
                CHEST_TYPE.CHEST_GUILD => guildChest(item.param2),
                CHEST_TYPE.CHEST_FESTIVAL => festivalChest(item.param2),
                _ => null,
            },
            USER_ITEM_TYPE.GUILDQUEST_POINT => all.iconGquestPts,
            USER_ITEM_TYPE.GUILDQUEST_POINT_INVALID => all.iconGquestPtsInvalid,
            USER_ITEM_TYPE.NONE or USER_ITEM_TYPE.RUNE or USER_ITEM_TYPE.TROPHY => null,
            _ => of(item.type.ToString(), item.param),
        };
    }

    /// <summary>In the colour of its school; 0 stands for the usual one.</summary>
    public static Sprite rainbowmon(int templateId) =>
        DBC.monsters.TryGetValue(templateId, out var template) ? Config.sprite.getRainbowmon(template.school) : Config.sprite.iconRainbowmon;

    /// <summary>
    /// The type alone settles most pictures. Only flash points, festival keys and festival points
    /// read money.id, and the three essences take their ids from DBC.clientConstants. A type that
    /// is not listed gives null.
    /// </summary>
    public static Sprite? of(UserCurrency money)
    {
        var all = Config.sprite;
        // Arena invitations and glory of the RTA kind share one picture on purpose of this table,
        // so a change to iconRtapts shows in both.
        return money.type switch
        {
            CURRENCY_TYPE.ENERGY => all.iconEnergy,
            CURRENCY_TYPE.ENERGY_GWAR => all.iconGwarEnergy,
            CURRENCY_TYPE.ENERGY_SIEGE => all.iconSiegeEnergy,
            CURRENCY_TYPE.INVITATION => all.iconInvitation,
            CURRENCY_TYPE.INVITATION_RTA or CURRENCY_TYPE.GLORY_RTA => all.iconRtapts,
            CURRENCY_TYPE.GOLD => all.iconGold,
            CURRENCY_TYPE.DIAMOND => all.iconDiamond,
            CURRENCY_TYPE.GLORY_ARENA => all.iconGlory,
            CURRENCY_TYPE.GLORY_GUILD => all.iconGpts,
            CURRENCY_TYPE.LOOPEVENT_TOKEN => all.iconToken,
            CURRENCY_TYPE.LUCKYCHARM => all.iconLuckycharm,
            CURRENCY_TYPE.RUNE_SLOT => all.iconRune,
            CURRENCY_TYPE.STONE_AMPLIFIER => all.iconAmiplifier,
            CURRENCY_TYPE.STONE_CONVERTER => all.iconConverter,
            CURRENCY_TYPE.STONE_RESETER => all.iconReseter,
            CURRENCY_TYPE.STONE_REFORGER => all.iconReforger,
            CURRENCY_TYPE.VOUCHER => all.iconVoucher,
            CURRENCY_TYPE.LOOPEVENT_POINT => all.iconEvtpts,
            CURRENCY_TYPE.ENERGY_GUILDBOSS => all.iconGbossEnergy,
            CURRENCY_TYPE.INVITATION_RTA_LESSER => all.iconRTAInvitationLesser,
            CURRENCY_TYPE.GLORY_AIA => all.iconAiapts,
            CURRENCY_TYPE.INVITATION_AIA => all.iconAIAInvitation,
            CURRENCY_TYPE.ESSENCE_NAT5 => essence(DBC.clientConstants.nat5EssenceId),
            CURRENCY_TYPE.ESSENCE_NAT4 => essence(DBC.clientConstants.nat4EssenceId),
            CURRENCY_TYPE.ESSENCE_LD => essence(DBC.clientConstants.ldEssenceId),
            CURRENCY_TYPE.FLASHPOINT => symbol(DBC.flashevents.GetValueOrDefault(money.id)?.pointIcon),
            CURRENCY_TYPE.EXPBOTTLE => all.iconExpBottle,
            CURRENCY_TYPE.FESTIVAL_KEY => festivalKey(money.id),
            CURRENCY_TYPE.FESTIVAL_POINT => symbol(DBC.festivals.GetValueOrDefault(money.id)?.pointIcon),
            CURRENCY_TYPE.RELIC_SLOT => all.iconRelic,
            _ => null,
        };
    }
}
