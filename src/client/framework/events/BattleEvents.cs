/// <summary>
/// Names the messages that pass around a running battle, battles in the background, the result
/// screen and replays. The classes hold only constant strings and depend on one another in nothing
/// but this: no two texts may be equal, or listeners of one message would also get the other. The
/// class name at the front of the text sees to that, since short words such as RESUME, UPDATE and
/// ENTER come back in several classes. The compiler does not report two constants with equal text,
/// so a copied line must have its text changed as well as its name.
/// </summary>
public static class BattleEvent
{
    /// <summary>
    /// Several names differ by little and are still separate messages: RESUME and RESUMED, or
    /// SPEED_CHANGE, SPEED_SCALED and SET_BATTLE_SPEED. Compare whole texts, because
    /// "BattleEvent.RESUME" is also the beginning of "BattleEvent.RESUMED", and SPECTATE that of
    /// SPECTATE_QUIT. Tooltips of skills and of boss skills have a hide name of their own; those of
    /// swaps, buffs and powers have none here, which leaves the general HIDE_TOOLTIP.
    /// </summary>
    public const string UPDATE_UNIT_1 = "BattleEvent.UPDATE_UNIT_1", UPDATE_UNIT_2 = "BattleEvent.UPDATE_UNIT_2",
        REMOVE_UNIT = "BattleEvent.REMOVE_UNIT", SWITCH_CAMP = "BattleEvent.SWITCH_CAMP", SKILL_COMPLETE = "BattleEvent.SKILL_COMPLETE",
        SUICIDE_UNIT = "BattleEvent.SUICIDE_UNIT", SUMMON_UNIT = "BattleEvent.SUMMON_UNIT", SPAWN_UNIT = "BattleEvent.SPAWN_UNIT",
        REVIVE_UNIT = "BattleEvent.REVIVE_UNIT", DIE_UNIT = "BattleEvent.DIE_UNIT",
        RECOUNT_DAMAGE_UPDATE = "BattleEvent.RECOUNT_DAMAGE_UPDATE", TURN_UPDATE = "BattleEvent.TURN_UPDATE",
        ADD_STATUS_BAR = "BattleEvent.ADD_STATUS_BAR", REMOVE_STATUS_BAR = "BattleEvent.REMOVE_STATUS_BAR",
        SELECT_SKILL = "BattleEvent.SELECT_SKILL", SELECT_SWAP = "BattleEvent.SELECT_SWAP", UNSELECT_SKILL = "BattleEvent.UNSELECT_SKILL",
        SHOW_SWAP_TOOLTIP = "BattleEvent.SHOW_SWAP_TOOLTIP", SHOW_SKILL_TOOLTIP = "BattleEvent.SHOW_SKILL_TOOLTIP",
        HIDE_SKILL_TOOLTIP = "BattleEvent.HIDE_SKILL_TOOLTIP", SHOW_BOSS_SKILL_TOOLTIP = "BattleEvent.SHOW_BOSS_SKILL_TOOLTIP",
        HIDE_BOSS_SKILL_TOOLTIP = "BattleEvent.HIDE_BOSS_SKILL_TOOLTIP", SHOW_BUFF_TOOLTIP = "BattleEvent.SHOW_BUFF_TOOLTIP",
        SHOW_POWER_TOOLTIP = "BattleEvent.SHOW_POWER_TOOLTIP", HIDE_TOOLTIP = "BattleEvent.HIDE_TOOLTIP",
        CAST_SPELL = "BattleEvent.CAST_SPELL", CAST_SWAP = "BattleEvent.CAST_SWAP", AUTO_SPELL = "BattleEvent.AUTO_SPELL",
        AUTO_MODE_CHANGE = "BattleEvent.AUTO_MODE_CHANGE", ABANDON = "BattleEvent.ABANDON", STOP_REPEAT = "BattleEvent.STOP_REPEAT",
        RECOVER = "BattleEvent.RECOVER", SPECTATE = "BattleEvent.SPECTATE", SPECTATE_QUIT = "BattleEvent.SPECTATE_QUIT",
        SET_BATTLE_SPEED = "BattleEvent.SET_BATTLE_SPEED", KILL_DROP = "BattleEvent.KILL_DROP", PROC_BOMB = "BattleEvent.PROC_BOMB",
        SHOW_ROUND_RESULT = "BattleEvent.SHOW_ROUND_RESULT", RESUME = "BattleEvent.RESUME", PAUSE = "BattleEvent.PAUSE",
        RESUMED = "BattleEvent.RESUMED", ADD_FLOATING = "BattleEvent.ADD_FLOATING", SKILL_CAMERA = "BattleEvent.SKILL_CAMERA",
        SPEED_CHANGE = "BattleEvent.SPEED_CHANGE", SPEED_SCALED = "BattleEvent.SPEED_SCALED", ORDER_CHANGE = "BattleEvent.ORDER_CHANGE",
        CONDITION_UPDATE = "BattleEvent.CONDITION_UPDATE", UNLOAD_PREFAB = "BattleEvent.UNLOAD_PREFAB",
        DYING_LIVING_COMPLETE = "BattleEvent.DYING_LIVING_COMPLETE", STANCE_COMPLETE = "BattleEvent.STANCE_COMPLETE",
        ROLE_COLLIDER_TRIGGER = "BattleEvent.ROLE_COLLIDER_TRIGGER", INTERRUPT_END = "BattleEvent.INTERRUPT_END",
        PLAYBACK_START = "BattleEvent.PLAYBACK_START", PLAYBACK_STOP = "BattleEvent.PLAYBACK_STOP",
        REALTIME_TURNEND = "BattleEvent.REALTIME_TURNEND", TERRAIN_INIT = "BattleEvent.TERRAIN_INIT", RESIZE = "BattleEvent.RESIZE",
        PUSH_BACKGROUND = "BattleEvent.PUSH_BACKGROUND", BRING_FOREGROUND = "BattleEvent.BRING_FOREGROUND";
}

/// <summary>
/// Units are named here with the noun first, in BattleEvent with the verb first: UNIT_SPAWN against
/// SPAWN_UNIT, UNIT_SUMMON against SUMMON_UNIT, UNIT_REMOVE against REMOVE_UNIT. They are different
/// messages, so choosing the wrong one compiles and then simply never matches.
/// </summary>
public static class BattleNotification
{
    /// <summary>
    /// RESUME has a namesake in BattleEvent with a different text. For units and buffs, UPDATE and
    /// REFRESH are two keys, and a view that must follow both has to listen for both. The end of a
    /// battle is likewise spread over END_BATTLE, SHOW_RESULT, CRASHED, FORCE_STOP and
    /// CONTINUOUS_STOP, so code that cleans up after only one of them does not hear the others.
    /// </summary>
    public const string PLAY_FRAME = "BattleNotification.PLAY_FRAME", UNIT_UPDATE = "BattleNotification.UNIT_UPDATE",
        UNIT_REFRESH = "BattleNotification.UNIT_REFRESH", UNIT_TRANSFORM = "BattleNotification.UNIT_TRANSFORM",
        UNIT_STANCE = "BattleNotification.UNIT_STANCE", UNIT_SPAWN = "BattleNotification.UNIT_SPAWN",
        UNIT_SUMMON = "BattleNotification.UNIT_SUMMON", UNIT_REMOVE = "BattleNotification.UNIT_REMOVE",
        UNIT_RESET_SKILLS = "BattleNotification.UNIT_RESET_SKILLS", BUFF_ADD = "BattleNotification.BUFF_ADD",
        BUFF_FADE = "BattleNotification.BUFF_FADE", BUFF_UPDATE = "BattleNotification.BUFF_UPDATE",
        BUFF_REFRESH = "BattleNotification.BUFF_REFRESH", SKILL_UPDATE = "BattleNotification.SKILL_UPDATE",
        POWER_UPDATE = "BattleNotification.POWER_UPDATE", NEW_STAGE = "BattleNotification.NEW_STAGE", RESUME = "BattleNotification.RESUME",
        START_BATTLE = "BattleNotification.START_BATTLE", END_BATTLE = "BattleNotification.END_BATTLE",
        SHOW_RESULT = "BattleNotification.SHOW_RESULT", CRASHED = "BattleNotification.CRASHED",
        FORCE_STOP = "BattleNotification.FORCE_STOP", CONTINUOUS_STOP = "BattleNotification.CONTINUOUS_STOP",
        SPECTATOR_UPDATE = "BattleNotification.SPECTATOR_UPDATE", SPECTATE_SPEED_UPDATE = "BattleNotification.SPECTATE_SPEED_UPDATE",
        ENEMY_FOCUS_UPDATE = "BattleNotification.ENEMY_FOCUS_UPDATE", ALLY_FOCUS_UPDATE = "BattleNotification.ALLY_FOCUS_UPDATE",
        HIDE_INSTRUCTION = "BattleNotification.HIDE_INSTRUCTION";
}

public static class BackgroundEvent
{
    /// <summary>
    /// CLEAR here and CLEARED in BackgroundNotification are a pair with different texts; ENTER is
    /// not the ENTER of ReplayEvent.
    /// </summary>
    public const string STOP = "BackgroundEvent.STOP", CLEAR = "BackgroundEvent.CLEAR", ENTER = "BackgroundEvent.ENTER",
        SET_STOP_AFTER_FAILED = "BackgroundEvent.SET_STOP_AFTER_FAILED";
}

public static class BackgroundNotification
{
    /// <summary>
    /// ADD_RESULT, UPDATE and REFRESH are separate keys, so a list of results that listens for only
    /// one of them misses what the other two report.
    /// </summary>
    public const string REFRESH = "BackgroundNotification.REFRESH", UPDATE = "BackgroundNotification.UPDATE",
        ADD_RESULT = "BackgroundNotification.ADD_RESULT", CLEARED = "BackgroundNotification.CLEARED";
}

public static class BattleResultEvent { public const string EXP_TWEEN_END = "BattleResultEvent.EXP_TWEEN_END"; }

/// <summary>
/// The text of ENTER is the beginning of that of ENTER_RTA, so a test with StartsWith would take
/// the second for the first; compare for equality.
/// </summary>
public static class ReplayEvent { public const string ENTER = "ReplayEvent.ENTER", ENTER_RTA = "ReplayEvent.ENTER_RTA"; }

public static class ReplayNotification
{
    /// <summary>
    /// There is one ENTER_FAILED for the two ways to enter in ReplayEvent, so the key alone does
    /// not tell which of them failed.
    /// </summary>
    public const string LAST_BATTLE_SHARED = "ReplayNotification.LAST_BATTLE_SHARED", ENTER_FAILED = "ReplayNotification.ENTER_FAILED";
}
