/// <summary>
/// Holds the string names for battle preparation, formation editing, deck saving and walkthrough
/// lookup messages, grouped into one static class per topic. There is no logic or state here: a
/// sender and a listener meet only by using the same constant. The text starts with the class name,
/// which keeps equal member names in different classes apart. Being const, a value is copied into
/// the code that uses it at compile time, so other assemblies must be rebuilt after a change.
/// </summary>
public static class PrepareEvent
{
    /// <summary>
    /// One const statement declares the whole list, so a new name goes between commas and only the
    /// last entry ends in a semicolon. REPEAT_ and BACKGROUND_ cover the same seven modes
    /// (scenario, dungeon, rift, raid, tower, attrgeon, religeon), each of which also has an ENTER_
    /// name. Modes such as arena, siege and gwar have ENTER_ names but no repeat or background
    /// form.
    /// </summary>
    public const string UNSELECT_ALLY = "PrepareEvent.UNSELECT_ALLY", CHECK_ENEMY = "PrepareEvent.CHECK_ENEMY",
        CHECK_HEROIC_ENEMY = "PrepareEvent.CHECK_HEROIC_ENEMY", CHECK_BATTLE_MONSTER = "PrepareEvent.CHECK_BATTLE_MONSTER",
        CHECK_RIVAL = "PrepareEvent.CHECK_RIVAL", DRAG_ALLY = "PrepareEvent.DRAG_ALLY", DROP_ALLY = "PrepareEvent.DROP_ALLY",
        CLICK_BPSLOT = "PrepareEvent.CLICK_BPSLOT", CHECK_BPSLOT = "PrepareEvent.CHECK_BPSLOT",
        CHECK_USER_MONSTER = "PrepareEvent.CHECK_USER_MONSTER", WALKTHROUGH_COPY = "PrepareEvent.WALKTHROUGH_COPY",
        REFRESH_LIST = "PrepareEvent.REFRESH_LIST", REFRESH_LAYOUT = "PrepareEvent.REFRESH_LAYOUT",
        REFRESH_WISP_MODE = "PrepareEvent.REFRESH_WISP_MODE", REFRESH_REPEAT = "PrepareEvent.REFRESH_REPEAT",
        REFRESH_SIEGE_MODE = "PrepareEvent.REFRESH_SIEGE_MODE", ENTER_SCENARIO = "PrepareEvent.ENTER_SCENARIO",
        ENTER_DUNGEON = "PrepareEvent.ENTER_DUNGEON", ENTER_ATTRGEON = "PrepareEvent.ENTER_ATTRGEON",
        ENTER_RELIGEON = "PrepareEvent.ENTER_RELIGEON", ENTER_ARENA_MATCH = "PrepareEvent.ENTER_ARENA_MATCH",
        ENTER_AIARENA = "PrepareEvent.ENTER_AIARENA", ENTER_ARENA_NPC = "PrepareEvent.ENTER_ARENA_NPC",
        ENTER_TOWER = "PrepareEvent.ENTER_TOWER", ENTER_GWAR = "PrepareEvent.ENTER_GWAR", ENTER_GWAR_NPC = "PrepareEvent.ENTER_GWAR_NPC",
        ENTER_RIFT = "PrepareEvent.ENTER_RIFT", ENTER_SIEGE = "PrepareEvent.ENTER_SIEGE",
        ENTER_SIEGE_POSTWAR = "PrepareEvent.ENTER_SIEGE_POSTWAR", ENTER_RAID = "PrepareEvent.ENTER_RAID",
        ENTER_TRAIN = "PrepareEvent.ENTER_TRAIN", ENTER_GUILDBOSS = "PrepareEvent.ENTER_GUILDBOSS", ENTER_DEMO = "PrepareEvent.ENTER_DEMO",
        ENTER_FESTIVAL = "PrepareEvent.ENTER_FESTIVAL", TEST_SIEGE = "PrepareEvent.TEST_SIEGE",
        TEST_SIEGE_TMP = "PrepareEvent.TEST_SIEGE_TMP", TEST_SIEGE_SHARE = "PrepareEvent.TEST_SIEGE_SHARE",
        TEST_GWAR = "PrepareEvent.TEST_GWAR", TEST_GWAR_TMP = "PrepareEvent.TEST_GWAR_TMP", TEST_ARENA = "PrepareEvent.TEST_ARENA",
        TEST_ARENA_SHARE = "PrepareEvent.TEST_ARENA_SHARE", TEST_ARENA_TMP = "PrepareEvent.TEST_ARENA_TMP",
        TEST_AIARENA_TMP = "PrepareEvent.TEST_AIARENA_TMP", TEST_AIARENA_SHARE = "PrepareEvent.TEST_AIARENA_SHARE",
        TEST_GUILDBOSS = "PrepareEvent.TEST_GUILDBOSS", REPEAT_SCENARIO = "PrepareEvent.REPEAT_SCENARIO",
        REPEAT_DUNGEON = "PrepareEvent.REPEAT_DUNGEON", REPEAT_RIFT = "PrepareEvent.REPEAT_RIFT", REPEAT_RAID = "PrepareEvent.REPEAT_RAID",
        REPEAT_TOWER = "PrepareEvent.REPEAT_TOWER", REPEAT_ATTRGEON = "PrepareEvent.REPEAT_ATTRGEON",
        REPEAT_RELIGEON = "PrepareEvent.REPEAT_RELIGEON", BACKGROUND_SCENARIO = "PrepareEvent.BACKGROUND_SCENARIO",
        BACKGROUND_DUNGEON = "PrepareEvent.BACKGROUND_DUNGEON", BACKGROUND_RIFT = "PrepareEvent.BACKGROUND_RIFT",
        BACKGROUND_RAID = "PrepareEvent.BACKGROUND_RAID", BACKGROUND_TOWER = "PrepareEvent.BACKGROUND_TOWER",
        BACKGROUND_ATTRGEON = "PrepareEvent.BACKGROUND_ATTRGEON", BACKGROUND_RELIGEON = "PrepareEvent.BACKGROUND_RELIGEON";
}

public static class FormationEvent
{
    /// <summary>
    /// DRAG_MONSTER and DROP_MONSTER are separate from PrepareEvent's DRAG_ALLY and DROP_ALLY, so a
    /// listener for one pair does not hear the other.
    /// </summary>
    public const string DRAG_MONSTER = "FormationEvent.DRAG_MONSTER", DROP_MONSTER = "FormationEvent.DROP_MONSTER",
        MOVE_MONSTER = "FormationEvent.MOVE_MONSTER", REMOVE_MONSTER = "FormationEvent.REMOVE_MONSTER";
}

public static class DeckEvent { public const string DECK_SAVED = "DeckEvent.DECK_SAVED"; }

public static class WalkthroughEvent
{
    /// <summary>
    /// Seven of these queries have a RETRIEVED_ name with the same ending in
    /// WalkthroughNotification, for example QUERY_RIFT and RETRIEVED_RIFT. QUERY_DETAIL is the
    /// exception, so code waiting on a detail lookup cannot rely on a matching name there.
    /// </summary>
    public const string QUERY_DUNGEON = "WalkthroughEvent.QUERY_DUNGEON", QUERY_RIFT = "WalkthroughEvent.QUERY_RIFT",
        QUERY_RAID = "WalkthroughEvent.QUERY_RAID", QUERY_TOWER = "WalkthroughEvent.QUERY_TOWER",
        QUERY_DETAIL = "WalkthroughEvent.QUERY_DETAIL", QUERY_ATTRGEON = "WalkthroughEvent.QUERY_ATTRGEON",
        QUERY_FESTIVAL = "WalkthroughEvent.QUERY_FESTIVAL", QUERY_RELIGEON = "WalkthroughEvent.QUERY_RELIGEON";
}

public static class WalkthroughNotification
{
    /// <summary>
    /// Replies are split by mode, so a view showing one mode can listen for its own name alone. A
    /// new mode needs an entry here as well as in WalkthroughEvent to keep the two lists paired.
    /// </summary>
    public const string RETRIEVED_DUNGEON = "WalkthroughNotification.RETRIEVED_DUNGEON",
        RETRIEVED_RIFT = "WalkthroughNotification.RETRIEVED_RIFT", RETRIEVED_RAID = "WalkthroughNotification.RETRIEVED_RAID",
        RETRIEVED_TOWER = "WalkthroughNotification.RETRIEVED_TOWER", RETRIEVED_ATTRGEON = "WalkthroughNotification.RETRIEVED_ATTRGEON",
        RETRIEVED_FESTIVAL = "WalkthroughNotification.RETRIEVED_FESTIVAL",
        RETRIEVED_RELIGEON = "WalkthroughNotification.RETRIEVED_RELIGEON";
}
