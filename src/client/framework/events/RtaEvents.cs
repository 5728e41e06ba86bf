/// <summary>
/// Names the messages for RTA matches: matchmaking, friendly invitations, live rooms, replays,
/// player data, lobbies and the ban-pick stage. Requests and notifications sit in paired classes,
/// and the lobby has its own pair that repeats many member names of the general one. The class
/// prefix in the text normally tells such twins apart, so RTAEvent.FIND and RTALobbyEvent.FIND are
/// two different messages. Refer to the constants rather than building the text from class and
/// member names, since a few values do not follow that pattern.
/// </summary>
public static class RTAEvent
{
    /// <summary>
    /// GET_REPLAY_LIST_BY_TYPE carries the text RTAEvent.GET_REPLAY_TYPE, which is what to search
    /// for in a log. The four FRIENDLY_ names give an invitation its request and three possible
    /// ends: accept, reject or timeout.
    /// </summary>
    public const string FIND = "RTAEvent.FIND", STOP_MATCHING = "RTAEvent.STOP_MATCHING", SET_BROADCAST = "RTAEvent.SET_BROADCAST",
        GET_LIVE_LIST = "RTAEvent.GET_LIVE_LIST", GET_REPLAY_LIST_BY_TYPE = "RTAEvent.GET_REPLAY_TYPE",
        GET_REPLAY_LIST_BY_MONSTER = "RTAEvent.GET_REPLAY_LIST_BY_MONSTER", GET_REPLAY_LIST_BY_USER = "RTAEvent.GET_REPLAY_LIST_BY_USER",
        ENTER_LIVE = "RTAEvent.ENTER_LIVE", LEAVE_LIVE = "RTAEvent.LEAVE_LIVE", FOLLOW_USER = "RTAEvent.FOLLOW_USER",
        UNFOLLOW_USER = "RTAEvent.UNFOLLOW_USER", GET_FAVORATE = "RTAEvent.GET_FAVORATE", SPECTATE = "RTAEvent.SPECTATE",
        SPECTATE_QUIT = "RTAEvent.SPECTATE_QUIT", SPECTATE_END = "RTAEvent.SPECTATE_END", REPLAY_END = "RTAEvent.REPLAY_END",
        FRIENDLY_REQUEST = "RTAEvent.FRIENDLY_REQUEST", FRIENDLY_ACCEPT = "RTAEvent.FRIENDLY_ACCEPT",
        FRIENDLY_REJECT = "RTAEvent.FRIENDLY_REJECT", FRIENDLY_TIMEOUT = "RTAEvent.FRIENDLY_TIMEOUT";
}

public static class RTANotification
{
    /// <summary>
    /// MATCH_PREPARE and BP_BEGIN each have a SPECTATE_ counterpart, so a watcher's flow can be
    /// handled apart from a player's. The FINDING_ and invitation names recur in
    /// RTALobbyNotification with a different prefix, and a listener on this class does not receive
    /// those.
    /// </summary>
    public const string UPDATE = "RTANotification.UPDATE", TALLY_RESULT = "RTANotification.TALLY_RESULT",
        FINDING_START = "RTANotification.FINDING_START", FINDING_STOP = "RTANotification.FINDING_STOP",
        FINDING_FAILED = "RTANotification.FINDING_FAILED", FINDING_SUCCESS = "RTANotification.FINDING_SUCCESS",
        MATCH_START = "RTANotification.MATCH_START", MATCH_PREPARE = "RTANotification.MATCH_PREPARE", BP_BEGIN = "RTANotification.BP_BEGIN",
        BATTLE_START = "RTANotification.BATTLE_START", UNLOAD_BATTLE = "RTANotification.UNLOAD_BATTLE",
        SPECTATE_MATCH_PREPARE = "RTANotification.SPECATE_MATCH_PREPARE", SPECTATE_BP_BEGIN = "RTANotification.SPECTATE_BP_BEGIN",
        LIVEROOM_UPDATE = "RTANotification.LIVEROOM_UPDATE", LIVEROOM_STATUS_UPDATE = "RTANotification.LIVEROOM_STATUS_UPDATE",
        REPLAY_RETRIEVE = "RTANotification.REPLAY_RETRIEVE", LIVE_RETRIEVE = "RTANotification.LIVE_RETRIEVE",
        LIVEROOM_LOAD_COMPLETE = "RTANotification.LIVEROOM_LOAD_COMPLETE", INVITE_SENT = "RTANotification.INVITE_SENT",
        NEW_INVITER = "RTANotification.NEW_INVITER", REMOVE_INVITER = "RTANotification.REMOVE_INVITER",
        INVITE_CANCEL = "RTANotification.INVITE_CANCEL";
}

public static class RTADataEvent
{
    /// <summary>
    /// QUERY_MONSTER_DATA travels as RTADataEvent.QUERY_MYSELF_DATA, so a trace of this request
    /// shows that text instead of the member name.
    /// </summary>
    public const string QUERY_MONSTER_DATA = "RTADataEvent.QUERY_MYSELF_DATA", QUERY_PLAYER_RANK = "RTADataEvent.QUERY_PLAYER_RANK",
        QUERY_PROFILE = "RTADataEvent.QUERY_PROFILE";
}

public static class RTADATANotification
{
    /// <summary>
    /// Monster data and rank data are announced separately, so a screen that needs both must wait
    /// for two messages and should not assume which comes first.
    /// </summary>
    public const string MONSTER_DATA_RETRIVED = "RTADATANotification.MONSTER_DATA_RETRIVED",
        RANK_DATA_RETRIVED = "RTADATANotification.RANK_DATA_RETRIVED";
}

public static class RTAWatchEvent
{
    public const string SPECTATE_MATCH = "RTAWatchEvent.SPECTATE_MATCH", REPLAY_MATCH = "RTAWatchEvent.REPLAY_MATCH",
        STOP_PLAYING = "RTAWatchEvent.STOP_PLAYING";
}

public static class RTAWatchNotification
{
    /// <summary>
    /// FAV_RETRIVE stands beside FAV_ADD and FAV_REMOVE, which lets a list view tell a fetched list
    /// from a change to a single entry.
    /// </summary>
    public const string FAV_RETRIVE = "RTAWatchNotification.FAV_RETRIVE", FAV_ADD = "RTAWatchNotification.FAV_ADD",
        FAV_REMOVE = "RTAWatchNotification.FAV_REMOVE";
}

public static class RTALobbyEvent
{
    /// <summary>
    /// The four PRACTISE_ values begin with RTAEvent instead of RTALobbyEvent. They stay distinct
    /// because RTAEvent declares no PRACTISE_ names, and adding one there with the same text would
    /// make the two messages indistinguishable.
    /// </summary>
    public const string QUERY_LIST = "RTALobbyEvent.QUERY_LIST", QUERY_SELF = "RTALobbyEvent.QUERY_SELF", CREATE = "RTALobbyEvent.CREATE",
        MODIFY = "RTALobbyEvent.MODIFY", DISBAND = "RTALobbyEvent.DISBAND", ENTER = "RTALobbyEvent.ENTER", LEAVE = "RTALobbyEvent.LEAVE",
        SEARCH = "RTALobbyEvent.SEARCH", CLOSE_RESULT = "RTALobbyEvent.CLOSE_RESULT", RESULT_SHOWN = "RTALobbyEvent.RESULT_SHOWN",
        FIND = "RTALobbyEvent.FIND", STOP_MATCHING = "RTALobbyEvent.STOP_MATCHING", PRACTISE_REQUEST = "RTAEvent.PRACTISE_REQUEST",
        PRACTISE_ACCEPT = "RTAEvent.PRACTISE_ACCEPT", PRACTISE_REJECT = "RTAEvent.PRACTISE_REJECT",
        PRACTISE_TIMEOUT = "RTAEvent.PRACTISE_TIMEOUT";
}

public static class RTALobbyNotification
{
    /// <summary>
    /// Eight names, the four FINDING_ ones and the four about invitations, also exist in
    /// RTANotification. Code serving both kinds of matchmaking has to register for both sets,
    /// because the prefixes make the strings unequal.
    /// </summary>
    public const string LIST_UPDATE = "RTALobbyNotification.LIST_UPDATE", LOBBY_UPDATE = "RTALobbyNotification.LOBBY_UPDATE",
        LOBBY_MEMBER_REFRESH = "RTALobbyNotification.LOBBY_MEMBER_REFRESH",
        LOBBY_MEMBER_UPDATE = "RTALobbyNotification.LOBBY_MEMBER_UPDATE", LOBBY_REPLAY_UPDATE = "RTALobbyNotification.LOBBY_REPLAY_UPDATE",
        LOBBY_CLOSED = "RTALobbyNotification.LOBBY_CLOSED", FINDING_START = "RTALobbyNotification.FINDING_START",
        FINDING_STOP = "RTALobbyNotification.FINDING_STOP", FINDING_FAILED = "RTALobbyNotification.FINDING_FAILED",
        FINDING_SUCCESS = "RTALobbyNotification.FINDING_SUCCESS", INVITE_SENT = "RTALobbyNotification.INVITE_SENT",
        NEW_INVITER = "RTALobbyNotification.NEW_INVITER", REMOVE_INVITER = "RTALobbyNotification.REMOVE_INVITER",
        INVITE_CANCEL = "RTALobbyNotification.INVITE_CANCEL";
}

public static class BanpickEvent
{
    /// <summary>
    /// Ban, leader and reserve each come in a SET_ and a TEMP_ form. Keep the two forms apart when
    /// adding a handler: SET_BAN and TEMP_BAN are unrelated strings, so handling one does nothing
    /// for the other.
    /// </summary>
    public const string REMOVE_MONSTER = "BanpickEvent.REMOVE_MONSTER", ADD_MONSTER = "BanpickEvent.ADD_MONSTER",
        CONFIRM_MONSTER = "BanpickEvent.CONFIRM_MONSTER", SET_BAN = "BanpickEvent.SET_BAN", SET_LEADER = "BanpickEvent.SET_LEADER",
        SET_RESERVE = "BanpickEvent.SET_RESERVE", SPECTATE_QUIT = "BanpickEvent.SPECTATE_QUIT", ABANDON = "BanpickEvent.ABANDON",
        TEMP_BAN = "BanpickEvent.TEMP_BAN", TEMP_LEADER = "BanpickEvent.TEMP_LEADER", TEMP_RESERVE = "BanpickEvent.TEMP_RESERVE",
        RESIZE_PANEL = "BanpickEvent.RESIZE_PANEL";
}

public static class RTABPNotification
{
    /// <summary>
    /// The SLOT_ names mirror BanpickEvent actions: ADD_MONSTER with SLOT_ADD, REMOVE_MONSTER with
    /// SLOT_REMOVE, SET_BAN with SLOT_BAN. CONFIRM_MONSTER and the TEMP_ names have no SLOT_
    /// counterpart. Players and spectators have different initial messages, BP_INIT and
    /// BP_SPECTATE_INIT.
    /// </summary>
    public const string BP_INIT = "RTABPNotification.BP_INIT", BP_SPECTATE_INIT = "RTABPNotification.BP_SPECTATE_INIT",
        PHASE_UPDATE = "RTABPNotification.PHASE_UPDATE", SLOT_ADD = "RTABPNotification.SLOT_ADD",
        SLOT_REMOVE = "RTABPNotification.SLOT_REMOVE", SLOT_BAN = "RTABPNotification.SLOT_BAN",
        SLOT_SET_LEADER = "RTABPNotification.SLOT_SET_LEADER", SLOT_SET_RESERVE = "RTABPNotification.SLOT_SET_RESERVE",
        ABANDON_NOTIFY = "RTABPNotification.ABANDON_NOTIFY";
}
