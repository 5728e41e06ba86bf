/// <summary>
/// Names the messages about monsters: changing and storing them, showing their models in the hall,
/// filtering the dex and summoning new ones. Keys for what is to be done stand mostly in the
/// classes ending in Event, and keys for what came of it in MonsterNotification and
/// SummonNotification. Model, hall and dex have only the first kind. SHOW_MONSTER and
/// CHECK_TEMPLATE occur in two classes each, so the class must be chosen with care: the wrong one
/// compiles and reaches other listeners.
/// </summary>
public static class MonsterEvent
{
    /// <summary>
    /// Names that extend another are messages of their own: POWERUP and POWERUP_BOTTLE, TRANSFER
    /// and TRANSFER_STORAGE, REMOVE_SKILLMON and REMOVE_SKILLMON4. A test by prefix would mix them
    /// up. Materials are removed under a separate key for each kind, so a new kind of material
    /// needs a key and a listener of its own. STORE and RESTORE are a pair, as are TALENT_LEARN and
    /// TALENT_UNLEARN.
    /// </summary>
    public const string BUY_BAG = "MonsterEvent.BUY_BAG", SET_RESERVE = "MonsterEvent.SET_RESERVE", EVOLVE = "MonsterEvent.EVOLVE",
        TRANSFER = "MonsterEvent.TRANSFER", TRANSFER_STORAGE = "MonsterEvent.TRANSFER_STORAGE", FUSE = "MonsterEvent.FUSE",
        TALENT_EVOLVE = "MonsterEvent.TALENT_EVOLVE", TALENT_CONFIRM = "MonsterEvent.TALENT_CONFIRM",
        TALENT_FORGET = "MonsterEvent.TALENT_FORGET", TALENT_SELECT = "MonsterEvent.TALENT_SELECT", POWERUP = "MonsterEvent.POWERUP",
        MARK = "MonsterEvent.MARK", SET_REP = "MonsterEvent.SET_REP", PHYSIQUE_RESET = "MonsterEvent.PHYSIQUE_RESET",
        PHYSIQUE_CONFIRM = "MonsterEvent.PHYSIQUE_CONFIRM", POWERUP_BOTTLE = "MonsterEvent.POWERUP_BOTTLE",
        UNITIZE = "MonsterEvent.UNITIZE", REMOVE_MATERIAL = "MonsterEvent.REMOVE_MATERIAL",
        REMOVE_EVOLVEGROUP = "MonsterEvent.REMOVE_EVOLVEGROUP", REMOVE_SKILLMON = "MonsterEvent.REMOVE_SKILLMON",
        REMOVE_SKILLMON4 = "MonsterEvent.REMOVE_SKILLMON4", REMOVE_ANGELMON = "MonsterEvent.REMOVE_ANGELMON",
        REMOVE_EVOLVEMON = "MonsterEvent.REMOVE_EVOLVEMON", REMOVE_MUSHROOM = "MonsterEvent.REMOVE_MUSHROOM",
        REMOVE_SOULMON = "MonsterEvent.REMOVE_SOULMON", REMOVE_STORED_MONSTER = "MonsterEvent.REMOVE_STORED_MONSTER",
        CHECK_MATERIAL = "MonsterEvent.CHECK_MATERIAL", CHECK_EVOLVEGROUP = "MonsterEvent.CHECK_EVOLVEGROUP",
        CHECK_TEMPLATE = "MonsterEvent.CHECK_TEMPLATE", CHECK_BRIEF = "MonsterEvent.CHECK_BRIEF",
        SKILL_PRIORITY_CHANGE = "MonsterEvent.SKILL_PRIORITY_CHANGE", SKILL_SITUATION_CHANGE = "MonsterEvent.SKILL_SITUATION_CHANGE",
        SAVE_AI = "MonsterEvent.SAVE_AI", SAVE_TRAIN_AI = "MonsterEvent.SAVE_TRAIN_AI", STORE = "MonsterEvent.STORE",
        RESTORE = "MonsterEvent.RESTORE", TALENT_LEARN = "MonsterEvent.TALENT_LEARN", TALENT_UNLEARN = "MonsterEvent.TALENT_UNLEARN",
        STANCE_SWITCH = "MonsterEvent.STANCE_SWITCH", QUERY_REVIEW = "MonsterEvent.QUERY_REVIEW", EDIT_REVIEW = "MonsterEvent.EDIT_REVIEW",
        OPEN_EDIT_REVIEW = "MonsterEvent.OPEN_EDIT_REVIEW";
}

public static class MonsterNotification
{
    /// <summary>
    /// Powerup, bottle powerup, evolution, transfer, unitizing, physique and talent evolution each
    /// have a COMPLETE key, but failure has only MODIFY_FAILED, which does not say what failed.
    /// Fusing has no COMPLETE key under its own name. Aids and the storage are reported apart from
    /// the main list: REFRESH does not stand for REFRESH_AID or STORAGE_REFRESH.
    /// </summary>
    public const string ADD = "MonsterNotification.ADD", UPDATE = "MonsterNotification.UPDATE", REMOVE = "MonsterNotification.REMOVE",
        REFRESH = "MonsterNotification.REFRESH", REP_CHANGED = "MonsterNotification.REP_CHANGED",
        BAG_EXTEND = "MonsterNotification.BAG_EXTEND", MODIFY_COMPLETE = "MonsterNotification.MODIFY_COMPLETE",
        POWERUP_COMPLETE = "MonsterNotification.POWERUP_COMPLETE", POWERUP_BOTTLE_COMPLETE = "MonsterNotification.POWERUP_BOTTLE_COMPLETE",
        EVOLVE_COMPLETE = "MonsterNotification.EVOLVE_COMPLETE", TRANSFER_COMPLETE = "MonsterNotification.TRANSFER_COMPLETE",
        UNITIZE_COMPLETE = "MonsterNotification.UNITIZE_COMPLETE", PHYSIQUE_COMPLETE = "MonsterNotification.PHYSIQUE_COMPLETE",
        TALENT_EVOLVE_COMPLETE = "MonsterNotification.TALENT_EVOLVE_COMPLETE", MODIFY_FAILED = "MonsterNotification.MODIFY_FAILED",
        TAKED = "MonsterNotification.TAKED", PUTED = "MonsterNotification.PUTED", REFRESH_AID = "MonsterNotification.REFRESH_AID",
        UPDATE_AID = "MonsterNotification.UPDATE_AID", AI_SETTED = "MonsterNotification.AI_SETTED",
        STORAGE_REFRESH = "MonsterNotification.STORAGE_REFRESH", REVIEW_SENT = "MonsterNotification.REVIEW_SENT",
        REVIEW_RETRIEVE = "MonsterNotification.REVIEW_RETRIEVE";
}

public static class ModelEvent
{
    /// <summary>
    /// DRAG_START and DRAG are separate keys; code that needs the starting point of a drag has to
    /// listen for the first as well.
    /// </summary>
    public const string DRAG_START = "ModelEvent.DRAG_START", DRAG = "ModelEvent.DRAG", PLAY_WALK = "ModelEvent.PLAY_WALK",
        PLAY_VICTORY = "SummonEvent.PLAY_VICTORY";
}

public static class HallEvent
{
    /// <summary>
    /// SHOW_MONSTER and SHOW_MONSTER_STANCE share the one HIDE_MONSTER, while SHOW_TEAM has no hide
    /// key of its own. SHOW_MONSTER also exists in SummonEvent with another text. RESET_CAMERA is
    /// the counterpart of ROTATE_CAMERA.
    /// </summary>
    public const string SHOW_MONSTER = "HallEvent.SHOW_MONSTER", SHOW_MONSTER_STANCE = "HallEvent.SHOW_MONSTER_STANCE",
        HIDE_MONSTER = "HallEvent.HIDE_MONSTER", RESET_SUMMON_AREA = "HallEvent.RESET_SUMMON_AREA", SHOW_SCROLL = "HallEvent.SHOW_SCROLL",
        HIDE_SCROLL = "HallEvent.HIDE_SCROLL", CAN_SKIP = "HallEvent.CAN_SKIP", SHOW_TEAM = "HallEvent.SHOW_TEAM",
        ROTATE_CAMERA = "HallEvent.ROTATE_CAMERA", RESET_CAMERA = "HallEvent.RESET_CAMERA", TAP_NPC = "HallEvent.TAP_NPC",
        TAP_MONSTER = "HallEvent.TAP_MONSTER";
}

public static class DexEvent
{
    /// <summary>
    /// Buff, effect and attack filters have a key each, so changing one says nothing about the
    /// other two.
    /// </summary>
    public const string FILTER_BUFF = "DexEvent.FILTER_BUFF", FILTER_EFFECT = "DexEvent.FILTER_EFFECT",
        FILTER_ATTACK = "DexEvent.FILTER_ATTACK";
}

public static class SummonEvent
{
    /// <summary>
    /// SKIP_ANIM, COMPLETE_ANIM and ANIM_END are three keys; code that goes on after an animation
    /// must listen for the one that is really raised in its case. TRY_FUSE_PIECE is separate from
    /// FUSE_PIECE, and the normal, perfect and direct summons each have their own key.
    /// </summary>
    public const string SKIP_ANIM = "SummonEvent.SKIP_ANIM", COMPLETE_ANIM = "SummonEvent.COMPLETE_ANIM",
        SUMMON_SCROLL = "SummonEvent.SUMMON_SCROLL", ADD_MONSTER = "SummonEvent.ADD_MONSTER", SHOW_MONSTER = "SummonEvent.SHOW_MONSTER",
        SHOW_MODYFY_CARD = "SummonEvent.SHOW_MODYFY_CARD", ANIM_END = "SummonEvent.ANIM_END", CHECK_TEMPLATE = "SummonEvent.CHECK_TEMPLATE",
        CAMERA_CENTER = "SummonEvent.CAMERA_CENTER", CAMERA_SIDE = "SummonEvent.CAMERA_SIDE", TRY_FUSE_PIECE = "SummonEvent.TRY_FUSE_PIECE",
        FUSE_PIECE = "SummonEvent.FUSE_PIECE", SUMMON_PERFECT = "SummonEvent.SUMMON_PERFECT", SUMMON_NORMAL = "SummonEvent.SUMMON_NORMAL",
        SUMMON_DIRECTLY = "SummonEvent.SUMMON_DIRECTLY", MODIFY_NORMAL = "SummonEvent.MODIFY_NORMAL",
        SUMMON_BLESSING = "SummonEvent.SUMMON_BLESSING", PICK_BLESSING = "SummonEvent.PICK_BLESSING",
        SET_WISHLIST = "SummonEvent.SET_WISHLIST";
}

public static class SummonNotification
{
    /// <summary>
    /// A summon ends in SUMMON_SUCCESS or SUMMON_FAILED, and a view that blocks input meanwhile
    /// needs both. The keys do not tell a normal summon from a perfect one. SUMMON_BLESSING is
    /// spelled as in SummonEvent but differs in text, while PICK_BLESSING there becomes
    /// PICKED_BLESSING here. Scrolls, pieces, wishlist and boost have separate update keys.
    /// </summary>
    public const string SCROLL_UPDATE = "SummonNotification.SCROLL_UPDATE", PIECE_UPDATE = "SummonNotification.PIECE_UPDATE",
        EXCLUSIVE_UPDATE = "SummonNotification.EXCLUSIVE_UPDATE", SUMMON_FAILED = "SummonNotification.SUMMON_FAILED",
        SUMMON_SUCCESS = "SummonNotification.SUMMON_SUCCESS", SUMMON_BLESSING = "SummonNotification.SUMMON_BLESSING",
        PICKED_BLESSING = "SummonNotification.PICKED_BLESSING", WISHLIST_UPDATE = "SummonNotification.WISHLIST_UPDATE",
        BOOST_UPDATE = "SummonNotification.BOOST_UPDATE";
}
