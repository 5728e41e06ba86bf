using commdef;
using dbc;
using static commdef.USERBUFF_TYPE;

/// <summary>Texts about accounts: what is wrong with a name, what a buff does.</summary>
public static class UserHelper
{
    /// <summary>What is wrong with a name; null if nothing is.</summary>
    public static string? checkNickname(string name) => check(name, DBC.constants.usernameCharLength, DBC.text.username);

    /// <summary>The same for other short texts of players.</summary>
    public static string? checkContent(string text, int maxLength) => check(text, maxLength, DBC.text.user_content);

    public static string? checkGuildName(string name) => check(name, DBC.guildConstants.nameLength, DBC.text.guildname);

    /// <summary>What a guild says of itself may have blanks and marks.</summary>
    public static string? checkIntroduction(string text) =>
        (checkLength(text, DBC.guildConstants.introLength) ?? (strutil.is_sensitive(text) ? DBC.text.name_invalid : null)) is { } fault
            ? strutil.param(fault, DBC.text.guild_intro) : null;

    /// <summary>For who types a name: what would be an empty frame there. Another machine may have other fonts, so no server asks this.</summary>
    public static string? checkLetters(string text) => FontFace.plain.shows(text) ? null : DBC.text.name_contains_unknown_letter;

    static string? checkLength(string text, int maxLength) =>
        strutil.getCharLength(text) is var length && length < 2 ? DBC.text.name_too_short : length > maxLength ? DBC.text.name_too_long : null;

    static string? check(string text, int maxLength, string what)
    {
        string? fault = checkLength(text, maxLength) ?? strutil.name_valid(text) switch
        {
            NAME_ERROR.CONTAINS_INVALID_SYMBOL => DBC.text.name_contains_invalid_symbol,
            NAME_ERROR.STARTS_WITH_NUMBER => DBC.text.name_start_with_number,
            NAME_ERROR.CONTAINS_SPECIAL_WORD => DBC.text.name_contains_special_word,
            NAME_ERROR.CONTAINS_TOO_MUCH_SYMBOL => DBC.text.name_contains_too_much_symbol,
            NAME_ERROR.CONTAINS_SENSITIVE_WORD => DBC.text.name_invalid,
            _ => null
        };
        return fault == null ? null : strutil.param(fault, what);
    }

    public static void setTier(Text label, TIER tier)
    {
        label.text = "";
        if (tier == 0) return;
        label.text = string.Concat(Enumerable.Repeat(strutil.star, DBC.tiers[tier].starCount));
        label.color = Config.color.getTierColor(tier);
    }

    public static string getPlace(int place) => place switch
    {
        1 => DBC.text.place_1,
        2 => DBC.text.place_2,
        3 => DBC.text.place_3,
        _ => ""
    };

    /// <summary>With the school, battle or kind of rune that the card is for.</summary>
    public static string getCardName(int cardId)
    {
        var card = DBC.usercards[cardId];
        var buff = DBC.userbuffs[card.buffId];
        string? place = buff.type switch
        {
            UBT_DROP_ONE_MORE_ESSENCE_IN_X_ATTRGEON => schoolOf(buff),
            UBT_MF_BONUS_BY_SCHOOL or UBT_MF_BONUS_BY_SCHOOL_LIMIT_TIMES or UBT_ENEGY_REDUCE_BY_BATTLE_TYPE or UBT_DROP_DOUBLE_BY_RUNETYPE => placeOf(buff),
            _ => null
        };
        return string.IsNullOrEmpty(place) ? card.name : strutil.aside(card.name, place);
    }

    /// <param name="value">In percent; 0 stands for the buff's usual value.</param>
    public static string getBuffDesc(int buffId, int value)
    {
        if (!DBC.userbuffs.TryGetValue(buffId, out var buff)) return "";
        string pattern = DBC.getDefname(DEFNAMES.USERBUFF_TYPE_NAME, buff.type);
        if (value == 0) value = buff.valuePct;
        if (buff.type is UBT_MF_BONUS or UBT_ENEGY_REDUCE or UBT_RUNE_PRICE_INCREASE) return strutil.param(pattern, value);
        return placeOf(buff) is { } place ? strutil.param(pattern, value, place) : pattern;
    }

    static string schoolOf(UserbuffTemplate buff) => DBC.getDefname(DEFNAMES.SCHOOL_TYPE, buff.param);

    /// <summary>Where a buff works; null for one that works everywhere.</summary>
    static string? placeOf(UserbuffTemplate buff) => buff.type switch
    {
        UBT_MF_BONUS_BY_SCHOOL or UBT_MF_BONUS_BY_SCHOOL_LIMIT_TIMES => schoolOf(buff),
        UBT_ENEGY_REDUCE_BY_BATTLE_TYPE or UBT_MF_BONUS_BY_BATTLE_TYPE => DBC.getDefname(DEFNAMES.BATTLE_TYPE, buff.param),
        UBT_DROP_DOUBLE_BY_RUNETYPE => DBC.runes.GetValueOrDefault(buff.param)?.name,
        UBT_DROP_ONE_MORE_ESSENCE_IN_X_ATTRGEON => DBC.attrgeons[(SCHOOL)buff.param].name,
        UBT_STONE_RESET_DROP_INCREASE_BY_RIFT or UBT_STONE_REFORGE_DROP_INCREASE_BY_RIFT => DBC.monsters[buff.param].name,
        _ => null
    };
}
