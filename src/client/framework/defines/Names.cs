public static class LOGIN_CHANNEL
{
    public const string KESTRUNE = "kestrune", GUEST = "guest", TAPTAP = "taptap", GOOGLE_PLAY = "googleplay",
        APPLE_STORE = "applestore", FACEBOOK = "facebook";
}

/// <summary>What account names begin with, by their origin.</summary>
public static class AccountPrefix
{
    public const string Android = "Android-", IOS = "iOS-", PC = "PC-", CUSTOM = "Custom-", KESTRUNE = "KV-";
}

public static class PREFS_KEY { public const string UUID = "uuid", DEVICE_ID = "device_id"; }

public static class AssetsDefine
{
    public const string FILELIST_NAME = "filelist.txt", ASSETS_FOLDER_NAME = "assets";
    /// <summary>Preferences: that the content folder was prepared, and the version of its file list.</summary>
    public const string ASSETS_CREATE_KEY = "assets_folder_inited", FLIST_VERSION_KEY = "flist_version_key";
}

/// <summary>The folders of templates, which are bundles below "prefab/" too.</summary>
public static class PREFAB_TYPE
{
    public const string COMMON = "common", EFFECT = "effect", CHARACTER = "character", BATTLE = "battle",
        NUMBEAT = "numbeat", NAVIGATOR = "navigator", PROJECTILE = "projectile", TERRAIN = "terrain", ATLAS = "atlas",
        WINDOW = "window", SKILL = "skill", PANEL = "panel", RENDERER = "renderer", COMPONENT = "component",
        UI_EFFECT = "uieffect", SCROLL = "scroll", LOADING = "loading";
}

/// <summary>The decorations that a list can lay over its rows.</summary>
public static class ITEM_DECORATER
{
    public const string CHECKED = "checked", MAJOR = "major", MINOR = "minor", LOCKED = "locked", DOSTH = "dosth",
        ACTIVE = "active", INACTIVE = "inactive", STATUS = "status", SIZE = "size", HIGHLIGHT = "highlight",
        DELETE = "delete", FORM = "form", EDIT = "edit", TYPE = "type";
}

public static class QUALITY_NAME
{
    public const string GENERAL = "white", MAGIC = "green", RARE = "blue", EPIC = "purple", LEGEND = "orange", RADIANT = "radiant";
    /// <summary>By the number of the quality.</summary>
    public static readonly string[] ARRAY = [GENERAL, MAGIC, RARE, EPIC, LEGEND, RADIANT];
}

public static class SCHOOL_NAME
{
    public const string PURE = "pure", FIRE = "fire", WATER = "water", WOOD = "wood", LIGHT = "light", DARK = "dark";
    /// <summary>By the number of the school, where water comes before fire.</summary>
    public static readonly string[] ARRAY = [PURE, WATER, FIRE, WOOD, LIGHT, DARK];
}

public static class DIFFICULT_NAME
{
    public const string NORMAL = "normal", HARD = "hard", INSANE = "insane";

    public static string getName(commdef.TOWER_DIFFICULTY difficulty) => difficulty == commdef.TOWER_DIFFICULTY.TD_HARD ? HARD : NORMAL;

    public static string getName(commdef.DIFFICULTY difficulty) => difficulty switch
    {
        commdef.DIFFICULTY.DIFF_HELL => INSANE,
        commdef.DIFFICULTY.DIFF_HARD => HARD,
        _ => NORMAL,
    };
}
