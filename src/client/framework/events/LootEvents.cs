/// <summary>
/// Names the messages for looting, picking up and selling finds, and for choosing rune types in the
/// automatic pick. The classes hold constant text only and are matched by equality. Picking is
/// reported by kind of find, so a listener has to choose its kinds.
/// </summary>
public static class LootEvent
{
    public const string LOOT_RUNE = "LootEvent.LOOT_RUNE", LOOT_STONE = "LootEvent.LOOT_STONE", LOOT_RELIC = "LootEvent.LOOT_RELIC",
        LOOT_SCROLL = "LootEvent.LOOT_SCROLL", SELL_ALL = "LootEvent.SELL_ALL", PICK_LOOT = "LootEvent.PICK_LOOT",
        PICK_LOOT_ONCE = "LootEvent.PICK_LOOT_ONCE", STOP_LOOT = "LootEvent.STOP_LOOT", SELL_RUNE = "RuneEvent.SELL_RUNE",
        SELL_STONE = "RuneEvent.SELL_STONE", SELL_RELIC = "RuneEvent.SELL_RELIC";
}

public static class LootNotification
{
    /// <summary>
    /// Runes, stones and relics have a PICKED key each; scrolls have none, although LootEvent has
    /// LOOT_SCROLL.
    /// </summary>
    public const string LOOTED = "LootNotification.LOOTED", LOOT_APPEND = "LootNotification.LOOT_APPEND",
        LOOT_SOLD = "LootNotification.LOOT_SOLD", LOOT_OPENED = "LootNotification.LOOT_OPENED",
        LOOT_CLOSED = "LootNotification.LOOT_CLOSED", RUNE_PICKED = "LootNotification.RUNE_PICKED",
        STONE_PICKED = "LootNotification.STONE_PICKED", RELIC_PICKED = "LootNotification.RELIC_PICKED";
}

public static class AutopickEvent { public const string SELECT_RUNE_TYPE = "AutopickEvent.SELECT_RUNE_TYPE"; }
