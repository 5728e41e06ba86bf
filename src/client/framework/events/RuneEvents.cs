/// <summary>
/// Names the messages for runes, gems, relics and crafting, with a request class and a notification
/// class for each and an extra class for rune filters. Runes and relics follow the same scheme,
/// sharing names such as EQUIP, SELL_ALL, MARK and MANAGE, and only the class prefix separates
/// them. A handler meant for both item kinds therefore has to be registered under two strings. The
/// values are compile-time constants, so they can serve as switch labels, where a duplicate within
/// one switch is a compile error.
/// </summary>
public static class RuneEvent
{
    /// <summary>
    /// Compare these names whole: RuneEvent.SELL_ALL is the beginning of RuneEvent.SELL_ALL_SILENT,
    /// and RuneEvent.EQUIP of RuneEvent.EQUIP_TMP, so a StartsWith test would catch both. The _TMP
    /// pair keeps temporary equip requests on names of their own, apart from EQUIP and UNEQUIP.
    /// </summary>
    public const string EQUIP = "RuneEvent.EQUIP", UNEQUIP = "RuneEvent.UNEQUIP", POWERUP = "RuneEvent.POWERUP",
        POWERUP_QUICK = "RuneEvent.POWERUP_QUICK", SELL = "RuneEvent.SELL", SELL_ALL = "RuneEvent.SELL_ALL",
        SELL_ALL_SILENT = "RuneEvent.SELL_ALL_SILENT", LOOT_RUNE_AND_POWERUP = "RuneEvent.LOOT_RUNE_AND_POWERUP",
        MANAGE = "RuneEvent.MANAGE", REMOVE_NEW = "RuneEvent.REMOVE_NEW", BUYBACK = "RuneEvent.BUYBACK",
        INFUSE_COMPLETE = "RuneEvent.INFUSE_COMPLETE", HIDE_RUNE = "RuneEvent.HIDE_RUNE", EQUIP_TMP = "RuneEvent.EQUIP_TMP",
        UNEQUIP_TMP = "RuneEvent.UNEQUIP_TMP", SELECT_EMPTY_SYMBOL = "RuneEvent.SELECT_EMPTY_SYMBOL", SELECT_TYPE = "RuneEvent.SELECT_TYPE",
        SELECT = "RuneEvent.SELECT", SELECT_SLOT = "RuneEvent.SELECT_SLOT", REINFORCE_CLOSED = "RuneEvent.REINFORCE_CLOSED",
        MARK = "RuneEvent.MARK", DRAG_ATTR = "RuneEvent.DRAG_ATTR", DROP_ATTR = "RuneEvent.DROP_ATTR",
        REFRESH_PLANS = "RuneEvent.REFRESH_PLANS";
}

public static class RuneNotification
{
    /// <summary>
    /// Gem changes are announced here too, through GEM_UPDATE and GEM_REFRESH, while
    /// GemNotification holds the results of gem operations. A view listing gems may need to listen
    /// to both classes. OPERATION_FAILED is one shared name for failures, so the string alone does
    /// not say which request failed.
    /// </summary>
    public const string REMOVE = "RuneNotification.REMOVE", UPDATE = "RuneNotification.UPDATE", ADD = "RuneNotification.ADD",
        REFRESH = "RuneNotification.REFRESH", UNEQUIPED = "RuneNotification.UNEQUIPED", EQUIPED = "RuneNotification.EQUIPED",
        POWERUP_RESULT = "RuneNotification.POWERUP_RESULT", MANAGE_COMPLETE = "RuneNotification.MANAGE_COMPLETE",
        GEM_UPDATE = "RuneNotification.GEM_UPDATE", GEM_REFRESH = "RuneNotification.GEM_REFRESH",
        OPERATION_FAILED = "RuneNotification.OPERATION_FAILED", CHECK_ALL_LOCK = "RuneNotification.CHECK_ALL_LOCK",
        BACKPACK_REFRESH = "RuneNotification.BACKPACK_REFRESH", MARKED = "RuneNotification.MARKED", SOLD = "RuneNotification.SOLD";
}

public static class RuneFilterEvent
{
    /// <summary>
    /// One name exists per filter criterion, so changing a criterion can be handled alone. SET_ATTR
    /// and SET_SUBATTR are different criteria and need separate handlers.
    /// </summary>
    public const string SET_TYPE = "RuneFilterEvent.SET_TYPE", SET_QUALITY = "RuneFilterEvent.SET_QUALITY",
        SET_SLOT = "RuneFilterEvent.SET_SLOT", SET_ATTR = "RuneFilterEvent.SET_ATTR", SET_STAR = "RuneFilterEvent.SET_STAR",
        SET_LEVEL = "RuneFilterEvent.SET_LEVEL", SET_SUBATTR = "RuneFilterEvent.SET_SUBATTR",
        SET_SUBDETAIL = "RuneFilterEvent.SET_SUBDETAIL";
}

public static class GemEvent
{
    /// <summary>
    /// Selling has five names, from SELL for the plain case to SELL_LOOT and SELL_CHEST.
    /// REFORGE_SELECT is a message apart from REFORGE, so the choice after a reforge can be handled
    /// as a second step.
    /// </summary>
    public const string AMPLIFY = "GemEvent.AMPLIFY", CONVERT = "GemEvent.CONVERT", REFORGE = "GemEvent.REFORGE", RESET = "GemEvent.RESET",
        REFORGE_SELECT = "GemEvent.REFORGE_SELECT", REPREFIX_SELECT = "GemEvent.REPREFIX_SELECT", SELL = "GemEvent.SELL",
        SELL_ALL = "GemEvent.SELL_ALL", SELL_LOOT = "GemEvent.SELL_LOOT", SELL_ALL_SILENT = "GemEvent.SELL_ALL_SILENT",
        SELL_CHEST = "GemEvent.SELL_CHEST";
}

public static class GemNotification
{
    /// <summary>
    /// AMPLIFY, CONVERT, REFORGE and RESET each have a _RESULT name here. Reforging has a second
    /// one, REFORGE_CONFIRMED, so REFORGE_RESULT should not be read as the end of that operation.
    /// </summary>
    public const string AMPLIFY_RESULT = "GemNotification.AMPLIFY_RESULT", CONVERT_RESULT = "GemNotification.CONVERT_RESULT",
        REFORGE_RESULT = "GemNotification.REFORGE_RESULT", RESET_RESULT = "GemNotification.RESET_RESULT",
        REFORGE_CONFIRMED = "GemNotification.REFORGE_CONFIRMED", INDEX_SOLD = "GemNotification.INDEX_SOLD";
}

public static class RelicEvent
{
    /// <summary>
    /// Twelve of these names also appear in RuneEvent, among them EQUIP_TMP, BUYBACK and
    /// SELECT_SLOT. When shared item behaviour changes, check both classes.
    /// </summary>
    public const string EQUIP = "RelicEvent.EQUIP", UNEQUIP = "RelicEvent.UNEQUIP", EQUIP_TMP = "RelicEvent.EQUIP_TMP",
        UNEQUIP_TMP = "RelicEvent.UNEQUIP_TMP", SELL = "RelicEvent.SELL", SELL_ALL = "RelicEvent.SELL_ALL", MARK = "RelicEvent.MARK",
        REMOVE_NEW = "RelicEvent.REMOVE_NEW", BUYBACK = "RelicEvent.BUYBACK", MANAGE = "RelicEvent.MANAGE",
        SELECT_SLOT = "RelicEvent.SELECT_SLOT", SELECT_EMPTY_SLOT = "RelicEvent.SELECT_EMPTY_SLOT",
        SELECT_AFFIX_GROUP = "RelicEvent.SELECT_AFFIX_GROUP", SELECT_AFFIX = "RelicEvent.SELECT_AFFIX",
        SELL_ALL_SILENT = "RelicEvent.SELL_ALL_SILENT";
}

public static class RelicNotification
{
    /// <summary>
    /// Eleven names match RuneNotification, and LOOTED is the one found only here. REFRESH and
    /// BACKPACK_REFRESH are separate strings, so listening to the first does not cover the second.
    /// </summary>
    public const string REMOVE = "RelicNotification.REMOVE", ADD = "RelicNotification.ADD", UPDATE = "RelicNotification.UPDATE",
        UNEQUIPED = "RelicNotification.UNEQUIPED", EQUIPED = "RelicNotification.EQUIPED", LOOTED = "RelicNotification.LOOTED",
        REFRESH = "RelicNotification.REFRESH", SOLD = "RelicNotification.SOLD", MARKED = "RelicNotification.MARKED",
        MANAGE_COMPLETE = "RelicNotification.MANAGE_COMPLETE", OPERATION_FAILED = "RelicNotification.OPERATION_FAILED",
        BACKPACK_REFRESH = "RelicNotification.BACKPACK_REFRESH";
}

public static class CraftEvent
{
    /// <summary>
    /// TRY_SELECT_ESSENCE and SELECT_ESSENCE are two messages, which leaves room for a check
    /// between the attempt and the actual selection.
    /// </summary>
    public const string CRAFT = "CraftEvent.CRAFT", DECOMPOSE_MONSTER = "CraftEvent.DECOMPOSE_MONSTER",
        FUSE_ESSENCE = "CraftEvent.FUSE_ESSENCE", TRY_SELECT_ESSENCE = "CraftEvent.TRY_SELECT_ESSENCE",
        SELECT_ESSENCE = "CraftEvent.SELECT_ESSENCE";
}

public static class CraftNotification
{
    /// <summary>
    /// DECOMPOSE_MONSTER and FUSE_ESSENCE have results named after them, but CraftEvent.CRAFT does
    /// not: the nearest name is MAKE_RUNE_RESULT. Search by constant, not by name pattern, when
    /// tracing a craft.
    /// </summary>
    public const string MAKE_RUNE_RESULT = "CraftNotification.MAKE_RUNE_RESULT",
        DECOMPOSE_MONSTER_RESULT = "CraftNotification.DECOMPOSE_MONSTER_RESULT",
        FUSE_ESSENCE_RESULT = "CraftNotification.FUSE_ESSENCE_RESULT";
}
