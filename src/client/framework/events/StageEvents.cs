/// <summary>
/// Names the messages for the world map and the battle modes reached from it, such as scenario,
/// dungeon, raid, rift and tower. Each mode has its own class even when it needs a single name, so
/// one mode can be listened to without hearing the others. Repeated members such as SAVE_ALLY_FOCUS
/// and PROGRESS_UPDATE are told apart by the class prefix.
/// </summary>
public static class WorldmapEvent
{
    public const string SELECT_AREA = "WorldmapEvent.SELECT_AREA", UNSELECT_AREA = "WorldmapEvent.UNSELECT_AREA",
        CLOSE_CHAPTER = "WorldmapEvent.CLOSE_CHAPTER", NEW_CHAPTER = "WorldmapEvent.NEW_CHAPTER";
}

public static class ScenarioEvent { public const string CHANGE_DIFF = "ScenarioEvent.CHANGE_DIFF"; }

public static class DungeonEvent
{
    /// <summary>
    /// Ally and enemy focus are saved through separate messages. Attrgeon and religeon have the
    /// same pair, while raid and rift have only SAVE_ALLY_FOCUS.
    /// </summary>
    public const string HEROIC_OPTION_CHANGED = "DungeonEvent.HEROIC_OPTION_CHANGED",
        SAVE_HEROIC_OPTION = "DungeonEvent.SAVE_HEROIC_OPTION", SAVE_ENEMY_FOCUS = "DungeonEvent.SAVE_ENEMY_FOCUS",
        SAVE_ALLY_FOCUS = "DungeonEvent.SAVE_ALLY_FOCUS";
}

public static class DungeonNotification { public const string PROGRESS_UPDATE = "DungeonNotification.PROGRESS_UPDATE"; }

public static class AttrgeonEvent
{
    public const string SAVE_ENEMY_FOCUS = "AttrgeonEvent.SAVE_ENEMY_FOCUS", SAVE_ALLY_FOCUS = "AttrgeonEvent.SAVE_ALLY_FOCUS";
}

public static class ReligeonEvent
{
    public const string SAVE_ENEMY_FOCUS = "ReligeonEvent.SAVE_ENEMY_FOCUS", SAVE_ALLY_FOCUS = "ReligeonEvent.SAVE_ALLY_FOCUS";
}

public static class ReligeonNotification { public const string PROGRESS_UPDATE = "ReligeonNotification.PROGRESS_UPDATE"; }

public static class RaidEvent { public const string CHANGE_DIFF = "RaidEvent.CHANGE_DIFF", SAVE_ALLY_FOCUS = "RaidEvent.SAVE_ALLY_FOCUS"; }

public static class RiftEvent { public const string SAVE_ALLY_FOCUS = "RiftEvent.SAVE_ALLY_FOCUS"; }

public static class GriftEvent
{
    /// <summary>
    /// Guild and player rewards are claimed under different names, so handling one leaves the other
    /// untouched.
    /// </summary>
    public const string GET_GUILD_REWARD = "GriftEvent.GET_GUILD_REWARD", GET_PLAYER_REWARD = "GriftEvent.GET_PLAYER_REWARD",
        OPEN_CHEST = "GriftEvent.OPEN_CHEST", QUERY_QUEST_DETAIL = "GriftEvent.QUERY_QUEST_DETAIL";
}

public static class TowerEvent { public const string SELECT_FLOOR = "TowerEvent.SELECT_FLOOR", QUERY_RECORD = "TowerEvent.QUERY_RECORD"; }

public static class TowerNotification
{
    /// <summary>
    /// PROGRESS_UPDATE and REFRESH are independent strings; a tower view that must react to both
    /// has to register twice.
    /// </summary>
    public const string PROGRESS_UPDATE = "TowerNotification.PROGRESS_UPDATE", REFRESH = "TowerNotification.REFRESH";
}
