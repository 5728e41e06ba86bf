using client.data;
using commdef;

namespace dbc;

public class WindowTemplate
{
    public WINDOW_ID id;
    public string name, prefab, atlas;
    public UI_LEVEL scenery;
    public bool preload, dontDestroy, isSingleton, isFullscreen, isTop, canEsc, battleConflict;
    public BACKGROUND_COMPATIBLE backgroundComp;
}

public class WindowRef
{
    public int id;
    [Refers(DBCFiles.WINDOW_TEMPLATE)] public WINDOW_ID windowId, addonWindowId;
    public int openLevel;
    [Localized] public string name;
    public string display;
    [Localized] public string description;
    public BATTLE_TYPE battleType;
    public bool notComplete;
}

public class WindowJump
{
    public int id;
    public string backgroundImage;
    [Localized] public string title;
    [Refers(DBCFiles.WINDOW_REF)] public int[] refs = [];
}

public class MovieTemplate
{
    public int id;
    [Localized] public string name;
    public string prefab;
}
