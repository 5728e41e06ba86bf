// The numbers stand in tables, settings and messages: no member may be moved or renumbered.

public enum QUALITY_LEVEL { LOW, MID, HIGH, FILM }

public enum FPS_LEVEL { FPS30, FPS60 }

public enum RESOLUTION_LEVEL { NONE, P720, P1080 }

public enum LOADING_SCREEN_TYPE { NONE, ONLY_TEXT, ONLY_BAR, TEXT_AND_BAR }

public enum SCENE { INDEX, UI, BATTLE, STORY }

public enum SCENE_HIDE_TYPE { NEVER, MUTE, UNLOAD }

public enum UI_LEVEL { NONE, HALL, CHARA }

public enum CANVAS_ID { NONE, HALL, BATTLE }

public enum WINDOW_STATUS { NONE, INIT, COMPLETE }

/// <summary>
/// NONE is -1, so a field that was never set reads as OK, not as NONE.
/// </summary>
public enum BACKGROUND_COMPATIBLE { NONE = -1, OK = 0, TRANSPARENT = 1, INVISIBLE = 2, READONLY = 3 }

public enum BUTTON_STATUS { Pressed, Selected, Disabled, Highlighted, Inactive }

/// <summary>
/// Begins at 1: an unset field holds 0, which is no member, and a switch over the colours needs an
/// arm for it.
/// </summary>
public enum BUTTON_COLOR { RED = 1, YELLOW = 2, BLUE = 3 }

/// <summary>
/// NONE comes last, as 4, so an unset value means INFO; "no status" has to be set explicitly.
/// </summary>
public enum RENDERER_STATUS { INFO, DELETE, PROMOTE, DEMOTE, NONE }

public enum INPUT_UPPER_TYPE { NONE, FULL, FIRST }

public enum TOOLTIP_POSITION { NONE, TOP, BOTTOM, LEFT, RIGHT }

public enum DIALOG_TYPEWRITER { NONE, VERTEXP, SIZE, BLACKSCREEN }

public enum TIMELINE_EVT_TYPE { PLAY_MAIN_BGM }
