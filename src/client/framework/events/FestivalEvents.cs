/// <summary>
/// Names the messages of three kinds of timed content: festivals, flash events and loop events.
/// Each kind has one class ending in Event and one ending in Notification, and the six share no
/// constants. The same short names return across the kinds, so the class chosen in code decides
/// which content is addressed. A new kind needs its own class name at the front of its texts to
/// stay apart from these.
/// </summary>
public static class FestivalEvent
{
    /// <summary>
    /// GET_QUEST_REWARD stands in FestivalEvent, FlasheventEvent and LoopeventEvent, and
    /// GET_PROGRESS_REWARD in the first two, each time with its own text. A reward button shared by
    /// these screens must be given the key that fits its content.
    /// </summary>
    public const string GET_QUEST_REWARD = "FestivalEvent.GET_QUEST_REWARD", GET_SURVIVAL_REWARD = "FestivalEvent.GET_SURVIVAL_REWARD",
        GET_DAILY_REWARD = "FestivalEvent.GET_DAILY_REWARD", GET_PROGRESS_REWARD = "FestivalEvent.GET_PROGRESS_REWARD",
        GET_TAGTEAM_REWARD = "FestivalEvent.GET_TAGTEAM_REWARD", TOGGLE_SUPPORT_SKILL = "FestivalEvent.TOGGLE_SUPPORT_SKILL";
}

public static class FestivalNotification
{
    /// <summary>
    /// UPDATE, UPDATE_BATTLE, QUEST_UPDATE and POINT_UPDATE do not include one another: listening
    /// for UPDATE alone does not bring changes of quests or points.
    /// </summary>
    public const string CHANGE = "FestivalNotification.CHANGE", UPDATE_BATTLE = "FestivalNotification.UPDATE_BATTLE",
        UPDATE = "FestivalNotification.UPDATE", QUEST_UPDATE = "FestivalNotification.QUEST_UPDATE",
        POINT_UPDATE = "FestivalNotification.POINT_UPDATE";
}

public static class FlasheventEvent
{
    public const string GET_QUEST_REWARD = "FlasheventEvent.GET_QUEST_REWARD", GET_PROGRESS_REWARD = "FlasheventEvent.GET_PROGRESS_REWARD",
        GET_BOUNTY_REWARD = "FlasheventEvent.GET_BOUNTY_REWARD", REFRESH_BOUNTY = "FlasheventEvent.REFRESH_BOUNTY",
        RECHECK_HINT = "FlasheventEvent.RECHECK_HINT";
}

public static class FlasheventNotification
{
    /// <summary>
    /// Quests and bounties have separate keys for progress and for completion, so a view that shows
    /// both has to listen for both. BOUNTY_NEW exists for bounties only; quests have no such key
    /// here.
    /// </summary>
    public const string EVENT_UPDATE = "FlasheventNotification.EVENT_UPDATE", QUEST_UPDATE = "FlasheventNotification.QUEST_UPDATE",
        QUEST_COMPLETE = "FlasheventNotification.QUEST_COMPLETE", EVENT_REFRESH = "FlasheventNotification.EVENT_REFRESH",
        BOUNTY_UPDATE = "FlasheventNotification.BOUNTY_UPDATE", BOUNTY_COMPLETE = "FlasheventNotification.BOUNTY_COMPLETE",
        BOUNTY_NEW = "FlasheventNotification.BOUNTY_NEW";
}

public static class LoopeventEvent
{
    /// <summary>
    /// The two letters at the front of a name (RC, RP, MC, PW, FM, CM) mark which names belong
    /// together, and LoopeventNotification uses the same letters. Keep them on both sides when
    /// adding a message. GET_QUEST_REWARD and REMOVE_BLOCK carry none and belong to no such group.
    /// </summary>
    public const string GET_QUEST_REWARD = "LoopeventEvent.GET_QUEST_REWARD", RC_CREATE = "LoopeventEvent.RC_CREATE",
        RC_RANDOM_SUBATTR = "LoopeventEvent.RC_RANDOM_SUBATTR", RC_CHOOSE_SUBATTR = "LoopeventEvent.RC_CHOOSE_SUBATTR",
        RC_GET = "LoopeventEvent.RC_GET", RC_SHOW_SETTING = "LoopeventEvent.RC_SHOW_SETTING",
        RC_SELECT_SETTING = "LoopeventEvent.RC_SELECT_SETTING", RP_SET_SEEDRUNE = "LoopeventEvent.RP_SET_SEEDRUNE",
        RP_POWERUP = "LoopeventEvent.RP_POWERUP", RP_RESET = "LoopeventEvent.RP_RESET", RP_GET = "LoopeventEvent.RP_GET",
        RP_SHOW_SELECT = "LoopeventEvent.RP_SHOW_SELECT", RP_ATTR_INCREASE_END = "LoopeventEvent.RP_ATTR_INCREASE_END",
        MC_SUMMON = "LoopeventEvent.MC_SUMMON", MC_REPEAT_SUMMON = "LoopeventEvent.MC_REPEAT_SUMMON", MC_GET = "LoopeventEvent.MC_GET",
        PW_DRAW = "LoopeventEvent.PW_DRAW", FM_DRAW = "LoopeventEvent.FM_DRAW", CM_OPEN = "LoopeventEvent.CM_OPEN",
        REMOVE_BLOCK = "LoopeventEvent.REMOVE_BLOCK";
}

public static class LoopeventNotification
{
    /// <summary>
    /// Outcomes pair with the names in LoopeventEvent by their stem: PW_DRAW with PW_DRAW_RESULT,
    /// FM_DRAW with FM_DRAW_RESULT, CM_OPEN with CM_OPEN_RESULT. RP_POWERUP has two, RP_POWERUPED
    /// and RP_POWERUP_FAILED, so whoever locks a control until the outcome must listen for both.
    /// RC_CREATE and REMOVE_BLOCK are spelled alike in both classes but differ in text.
    /// </summary>
    public const string EVENT_CHANGED = "LoopeventNotification.EVENT_CHANGED", UPDATE = "LoopeventNotification.UPDATE",
        NOTIFY_COMPELTE = "LoopeventNotification.NOTIFY_UPDATE", QUEST_UPDATE = "LoopeventNotification.QUEST_UPDATE",
        RC_UPDATE = "LoopeventNotification.RC_UPDATE", RC_CREATE = "LoopeventNotification.RC_CREATE",
        RC_NEW_SUBATTR = "LoopeventNotification.RC_NEW_SUBATTR", RC_CONFIRM_SUBATTR = "LoopeventNotification.RC_CONFIRM_SUBATTR",
        RP_SELECTED = "LoopeventNotification.RP_SELECTED", RP_UPDATE = "LoopeventNotification.RP_UPDATE",
        RP_POWERUPED = "LoopeventNotification.RP_POWERUPED", RP_POWERUP_FAILED = "LoopeventNotification.RP_POWERUP_FAILED",
        RP_RESETED = "LoopeventNotification.RP_RESETED", MC_UPDATE = "LoopeventNotification.MC_UPDATE",
        MC_SUMMONED = "LoopeventNotification.MC_SUMMONED", PW_DRAW_RESULT = "LoopeventNotification.PW_DRAW_RESULT",
        FM_UPDATE = "LoopeventNotification.FM_UPDATE", FM_DRAW_RESULT = "LoopeventNotification.FM_DRAW_RESULT",
        CM_OPEN_RESULT = "LoopeventNotification.CM_OPEN_RESULT", CM_UPDATE = "LoopeventNotification.CM_UPDATE",
        REMOVE_BLOCK = "LoopeventNotification.REMOVE_BLOCK";
}
