/// <summary>
/// Names the messages of the guild and of what guilds do together: quests, the gboss, the gwar and
/// the siege. Most topics have a class ending in Event and one ending in Notification; questions
/// such as QUERY_RANK stand in the first and results such as RANK_RESULT in the second. Nothing
/// here ties a question to its result, so the pairing rests on whoever raises and handles them. The
/// topics reuse many short names, among them QUERY_SUMMARY and TALLY_RESULT, and are kept apart by
/// the class name in the text. A filter by prefix must include the dot, as "Guild" alone begins the
/// texts of both GuildEvent and GuildQuestEvent.
/// </summary>
public static class GuildEvent
{
    /// <summary>
    /// Accepting, rejecting and clearing join requests are three messages, and so are appointing a
    /// leader, appointing a vice leader and demoting one. JOIN and CANCEL_JOIN are the applicant's
    /// counterpart and pair with JOIN_SUCCESS and CANCEL_JOIN_SUCCESS in GuildNotification.
    /// </summary>
    public const string CREATE = "GuildEvent.CREATE", RENAME = "GuildEvent.RENAME", BUY_TECH = "GuildEvent.BUY_TECH",
        BUY_GOODS = "GuildEvent.BUY_GOODS", SEARCH_NAME = "GuildEvent.SEARCH_NAME", SEARCH_ID = "GuildEvent.SEARCH_ID",
        GET_RECOMMEND = "GuildEvent.GET_RECOMMENT", REPLACE_LEADER = "GuildEvent.REPLACE_LEADER", JOIN = "GuildEvent.JOIN",
        CANCEL_JOIN = "GuildEvent.CANCEL_JOIN", EIDT_NOTICE = "GuildEvent.EIDT_NOTICE", EIDT_INTRO = "GuildEvent.EIDT_INTRO",
        EIDT_JOINTYPE = "GuildEvent.EIDT_JOINTYPE", KICK_MEMBER = "GuildEvent.KICK_MEMBER", ACCEPT_REQUEST = "GuildEvent.ACCEPT_REQUEST",
        REJECT_REQUEST = "GuildEvent.REJECT_REQUEST", CLEAR_REQUEST = "GuildEvent.CLEAR_REQUEST",
        APPOINT_LEADER = "GuildEvent.APPOINT_LEADER", APPOINT_VICELEADER = "GuildEvent.APPOINT_VICELEADER",
        DEMOTE_VICELEADER = "GuildEvent.DEMOTE_VICELEADER", QUIT = "GuildEvent.QUIT", DISBAND = "GuildEvent.DISBAND";
}

public static class GuildNotification
{
    /// <summary>
    /// Only success has a key for joining and for cancelling; there is no failure key here, so a
    /// view that waits for JOIN_SUCCESS needs another way out. Changes of members are spread over
    /// REFRESH_MEMBER, ADD_MEMBER, REMOVE_MEMBER, UPDATE_MEMBER and MEMBER_MODIFIED, and a member
    /// list has to listen for those it depends on. QUIT has a namesake in GuildEvent with a
    /// different text.
    /// </summary>
    public const string INIT = "GuildNotification.INIT", REFRESH_REQUESTING_GUILD = "GuildNotification.REFRESH_REQUESTING_GUILD",
        REFRESH_REQUESTING_USER = "GuildNotification.REFRESH_REQUESTING_USER", REFRESH_MEMBER = "GuildNotification.REFRESH_MEMBER",
        REMOVE_MEMBER = "GuildNotification.REMOVE_MEMBER", ADD_MEMBER = "GuildNotification.ADD_MEMBER",
        JOIN_SUCCESS = "GuildNotification.JOIN_SUCCESS", CANCEL_JOIN_SUCCESS = "GuildNotification.CANCEL_JOIN_SUCCESS",
        UPDATE_PROFILE = "GuildNotification.UPDATE_PROFILE", UPDATE_MEMBER = "GuildNotification.UPDATE_MEMBER",
        SELF_OFFICIAL_CHANGED = "GuildNotification.SELF_OFFICIAL_CHANGED", MEMBER_MODIFIED = "GuildNotification.MEMBER_MODIFIED",
        RECOMMEND_RESULT = "GuildNotification.RECOMMEND_RESULT", QUIT = "GuildNotification.QUIT";
}

public static class GuildQuestEvent
{
    /// <summary>
    /// Contribution, quest reward and progress reward are fetched under separate keys; the last two
    /// have namesakes among the festival events, with other texts.
    /// </summary>
    public const string GET_CONTRIBUTION = "GuildQuestEvent.GET_CONTRIBUTION", GET_QUEST_REWARD = "GuildQuestEvent.GET_QUEST_REWARD",
        GET_PROGRESS_REWARD = "GuildQuestEvent.GET_PROGRESS_REWARD";
}

public static class GuildQuestNotification
{
    /// <summary>
    /// RECHECK and RECHECK_ALL are separate keys, and the first text is the beginning of the
    /// second, so they must be compared whole. QUEST_UPDATE, QUEST_COMPLETE and QUEST_RETRIEVED
    /// likewise do not include one another.
    /// </summary>
    public const string UPDATE_PROGRESS = "GuildQuestNotification.UPDATE_PROGRESS", QUEST_UPDATE = "GuildQuestNotification.QUEST_UPDATE",
        QUEST_COMPLETE = "GuildQuestNotification.QUEST_COMPLETE", QUEST_RETRIEVED = "GuildQuestNotification.QUEST_RETRIEVED",
        REFRESH = "GuildQuestNotification.REFRESH", CONTRIBUTION = "GuildQuestNotification.CONTRIBUTION",
        RECHECK_ALL = "GuildQuestNotification.RECHECK_ALL", RECHECK = "GuildQuestNotification.RECHECK";
}

public static class GbossEvent { public const string QUERY_SUMMARY = "GbossEvent.QUERY_SUMMARY"; }

public static class GbossNotification
{
    /// <summary>
    /// The result of QUERY_SUMMARY is named SUMMARY_RETRIEVED here, while GwarNotification and
    /// SiegeNotification name theirs SUMMARY_RESULT. Code copied between the topics must change the
    /// member as well as the class.
    /// </summary>
    public const string SUMMARY_RETRIEVED = "GbossNotification.SUMMARY_RETRIEVED", UPDATE = "GbossNotification.UPDATE",
        PHASE_UPDATE = "GbossNotification.PHASE_UPDATE", TALLY_RESULT = "GbossNotification.TALLY_RESULT";
}

public static class GwarEvent
{
    /// <summary>
    /// The queries for rank, summary, contribution and the two logs pair with keys ending in RESULT
    /// in GwarNotification; contribution is shortened there to CONTRI_RESULT. QUERY_ALLY_FORMATION
    /// has no key with the same stem there.
    /// </summary>
    public const string ENROLL = "GwarEvent.ENROLL", QUIT_ENROLL = "GwarEvent.QUIT_ENROLL", SET_DEFENSE = "GwarEvent.SET_DEFENSE",
        QUERY_RANK = "GwarEvent.QUERY_RANK", QUERY_SUMMARY = "GwarEvent.QUERY_SUMMARY", QUERY_DEFENSE_LOG = "GwarEvent.QUERY_DEFENSE_LOG",
        QUERY_OFFENSE_LOG = "GwarEvent.QUERY_OFFENSE_LOG", QUERY_CONTRIBUTION = "GwarEvent.QUERY_CONTRIBUTION",
        QUERY_ALLY_FORMATION = "GwarEvent.QUERY_ALLY_FORMATION", SHOW_KEEP_LOG = "GwarEvent.SHOW_KEEP_LOG";
}

public static class GwarNotification
{
    /// <summary>
    /// An attack under way is reported by two keys, ATTACKING_ADD and ATTACKING_REMOVE; a view that
    /// listens for the first alone would keep showing attacks that have ended. KEEP_UPDATE and
    /// ALLY_KEEP_UPDATE are separate too, as are MEMBER_UPDATE and MEMBER_REFRESH.
    /// </summary>
    public const string INIT = "GwarNotification.INIT", PHASE_UPDATE = "GwarNotification.PHASE_UPDATE",
        ENROLL_UPDATE = "GwarNotification.ENROLL_UPDATE", HISTORY_UPDATE = "GwarNotification.HISTORY_UPDATE",
        HP_UPDATE = "GwarNotification.HP_UPDATE", KEEP_UPDATE = "GwarNotification.KEEP_UPDATE",
        ALLY_KEEP_UPDATE = "GwarNotification.ALLY_KEEP_UPDATE", NPC_UPDATE = "GwarNotification.NPC_UPDATE",
        WAR_START = "GwarNotification.WAR_START", DEFENSE_SETTED = "GwarNotification.DEFENSE_SETTED",
        MEMBER_UPDATE = "GwarNotification.MEMBER_UPDATE", MEMBER_REFRESH = "GwarNotification.MEMBER_REFRESH",
        RANK_RESULT = "GwarNotification.RANK_RESULT", CONTRI_RESULT = "GwarNotification.CONTRI_RESULT",
        SUMMARY_RESULT = "GwarNotification.SUMMARY_RESULT", DEFENSE_LOG_RESULT = "GwarNotification.DEFENSE_LOG_RESULT",
        OFFENSE_LOG_RESULT = "GwarNotification.OFFENSE_LOG_RESULT", ATTACKING_ADD = "GwarNotification.ATTACKING_ADD",
        ATTACKING_REMOVE = "GwarNotification.ATTACKING_REMOVE", TALLY_RESULT = "GwarNotification.TALLY_RESULT";
}

public static class SiegeEvent
{
    /// <summary>
    /// Putting and taking each have two forms, one for a preset and one for a keep, and OCCUPY_KEEP
    /// is a further key beside TAKE_KEEP. The word after the verb decides what is meant, so check
    /// it when wiring a button. ENROLL, QUIT_ENROLL and the queries for rank, summary, contribution
    /// and logs are spelled as in GwarEvent but do not reach its listeners.
    /// </summary>
    public const string ENROLL = "SiegeEvent.ENROLL", QUIT_ENROLL = "SiegeEvent.QUIT_ENROLL", ADD_FORMATION = "SiegeEvent.ADD_FORMATION",
        MODIFY_FORMATION = "SiegeEvent.MODIFY_FORMATION", REMOVE_FORMATION = "SiegeEvent.REMOVE_FORMATION",
        QUERY_ENEMY_KEEP = "SiegeEvent.QUERY_ENEMY_KEEP", QUERY_FORMATION = "SiegeEvent.QUERY_FORMATION",
        PUT_PRESET = "SiegeEvent.PUT_PRESET", PUT_KEEP = "SiegeEvent.PUT_KEEP", TAKE_PRESET = "SiegeEvent.TAKE_PRESET",
        TAKE_KEEP = "SiegeEvent.TAKE_KEEP", OCCUPY_KEEP = "SiegeEvent.OCCUPY_KEEP",
        KEEP_COMPLETE_WARNING = "SiegeEvent.KEEP_COMPLETE_WARNING", KEEP_EMPTY_WARNING = "SiegeEvent.KEEP_EMPTY_WARNING",
        QUERY_RANK = "SiegeEvent.QUERY_RANK", QUERY_SUMMARY = "SiegeEvent.QUERY_SUMMARY",
        QUERY_CONTRIBUTION = "SiegeEvent.QUERY_CONTRIBUTION", QUERY_DEFENSE_LOG = "SiegeEvent.QUERY_DEFENSE_LOG",
        QUERY_OFFENSE_LOG = "SiegeEvent.QUERY_OFFENSE_LOG", QUERY_ENEMY_BASE = "SiegeEvent.QUERY_ENEMY_BASE",
        TEST_FORMATION = "SiegeEvent.TEST_FORMATION", SHOW_MARK = "SiegeEvent.SHOW_MARK", MARK_KEEP = "SiegeEvent.MARK_KEEP",
        PEEK_MONSTER = "SiegeEvent.PEEK_MONSTER", PEEK_ALLY_TEAM = "SiegeEvent.PEEK_ALLY_TEAM",
        PEEK_SELF_TEAM = "SiegeEvent.PEEK_SELF_TEAM", RESERVE_ATTACK = "SiegeEvent.RESERVE_ATTACK",
        RESERVE_CANCEL = "SiegeEvent.RESERVE_CANCEL";
}

public static class SiegeNotification
{
    /// <summary>
    /// Unlike the gwar, the logs have failure keys here: QUERY_DEFENSE_LOG pairs with
    /// DEFENSE_LOG_RESULT or DEFENSE_LOG_FAILED, and the offense log in the same way. A waiting
    /// view must handle both to be released. Attacks have the single key ATTACKING_UPDATE instead
    /// of an add and a remove, and KEEP_STATUS_UPDATE is separate from KEEP_UPDATE.
    /// </summary>
    public const string DEFENSE_LOG_RESULT = "SiegeNotification.DEFENSE_LOG_RESULT",
        OFFENSE_LOG_RESULT = "SiegeNotification.OFFENSE_LOG_RESULT", DEFENSE_LOG_FAILED = "SiegeNotification.DEFENSE_LOG_FAILED",
        OFFENSE_LOG_FAILED = "SiegeNotification.OFFENSE_LOG_FAILED", SELF_FORMATION_UPDATE = "SiegeNotification.SELF_FORMATION_UPDATE",
        FORMATION_RETRIEVED = "SiegeNotification.FORMATION_RETRIEVED", UPDATE = "SiegeNotification.UPDATE",
        PRESET_UPDATE = "SiegeNotification.PRESET_UPDATE", KEEP_UPDATE = "SiegeNotification.KEEP_UPDATE",
        KEEP_STATUS_UPDATE = "SiegeNotification.KEEP_STATUS_UPDATE", MEMBER_UPDATE = "SiegeNotification.MEMBER_UPDATE",
        MEMBER_REFRESH = "SiegeNotification.MEMBER_REFRESH", CAMP_UPDATE = "SiegeNotification.CAMP_UPDATE",
        USED_MONSTER_UPDATE = "SiegeNotification.USED_MONSTER_UPDATE", DEAD_MONSTER_UPDATE = "SiegeNotification.DEAD_MONSTER_UPDATE",
        ATTACKING_UPDATE = "SiegeNotification.ATTACKING_UPDATE", REGISTER_UPDATE = "SiegeNotification.REGISTER_UPDATE",
        SUMMARY_RESULT = "SiegeNotification.SUMMARY_RESULT", RANK_RESULT = "SiegeNotification.RANK_RESULT",
        CONTRI_RESULT = "SiegeNotification.CONTRI_RESULT", TALLY_RESULT = "SiegeNotification.TALLY_RESULT",
        BASE_FORMATION_RESULT = "SiegeNotification.BASE_FORMATION_RESULT";
}
