/// <summary>
/// Names the messages for chat, friends, mentoring and mail. Chat covers sending to several
/// audiences, showing or sharing game objects, and the state of the chat connection. The social
/// classes separate actions taken by the player from updates to friends, mentors, mentees and
/// pending requests. Listeners match on the exact string, including case, so a misspelled literal
/// would just go unheard, where a misspelled constant fails to compile.
/// </summary>
public static class ChatEvent
{
    /// <summary>
    /// Each audience has its own SEND_ name, from channel and guild to lobby and whisper, so a new
    /// audience needs another constant. SHOW_ and SHARE_ are opposite directions: SHARE_RUNE puts a
    /// rune into chat, SHOW_RUNE opens one for viewing. SERVER_CONNECT and SERVER_DISCONNECT also
    /// exist in GameEvent under another prefix, and the two pairs do not reach each other's
    /// listeners.
    /// </summary>
    public const string SELECT_CMD = "ChatEvent.SELECT_CMD", SEND_CHANNEL = "ChatEvent.SEND_CHANNEL", SEND_GUILD = "ChatEvent.SEND_GUILD",
        SEND_SIEGE = "ChatEvent.SEND_SIEGE", SEND_LIVE = "ChatEvent.SEND_LIVE", SEND_LOBBY = "ChatEvent.SEND_LOBBY",
        SEND_WHISPER = "ChatEvent.SEND_WHISPER", SELECT_CHANNEL = "ChatEvent.SELECT_CHANNEL", SEND_EMOJI = "ChatEvent.SEND_EMOJI",
        SERVER_TRY_CONNECT = "ChatEvent.SERVER_TRY_CONNECT", SERVER_CONNECT = "ChatEvent.SERVER_CONNECT",
        SERVER_DISCONNECT = "ChatEvent.SERVER_DISCONNECT", SHOW_MONSTER = "ChatEvent.SHOW_MONSTER",
        SHOW_MONSTER_TEMPLATE = "ChatEvent.SHOW_MONSTER_TEMPLATE", SHOW_REAL_MONSTER = "ChatEvent.SHOW_REAL_MONSTER",
        SHOW_RUNE = "ChatEvent.SHOW_RUNE", SHOW_TROPHY = "ChatEvent.SHOW_TROPHY", SHARE_ARENA_DEFENSE = "ChatEvent.SHARE_ARENA_DEFENSE",
        SHARE_SIEGE_DEFENSE = "ChatEvent.SHARE_SIEGE_DEFENSE", SHARE_REPLAY = "ChatEvent.SHARE_REPLAY",
        SHARE_LAST_BATTLE = "ChatEvent.SHARE_LAST_BATTLE", SHARE_MONSTER = "ChatEvent.SHARE_MONSTER",
        SHARE_AIARENA_DEFENSE = "ChatEvent.SHARE_AIARENA_DEFENSE", SHARE_LOBBY = "ChatEvent.SHARE_LOBBY",
        SHARE_RUNE = "ChatEvent.SHARE_RUNE", SHARE_RELIC = "ChatEvent.SHARE_RELIC",
        CUSTOMER_TICKET_REPLY = "ChatEvent.CUSTOMER_TICKET_REPLY", REQUEST_TIMEOUT = "ChatEvent.REQUEST_TIMEOUT",
        CHANGE_RUNE_FILTER = "ChatEvent.CHANGE_RUNE_FILTER";
}

public static class ChatNotification
{
    /// <summary>
    /// Guild, siege, live and lobby each have an _ENTERED and a _LEAVED name, whereas the channel
    /// has CHANNEL_ENTERED only. Code that clears state on leaving cannot expect a matching message
    /// for channels. NEW_CHAT, ADD_CHAT and ADD_WHISPER are three separate strings, so a chat view
    /// must choose which of them it needs.
    /// </summary>
    public const string CHANNEL_ENTERED = "ChatNotification.CHANNEL_ENTERED", NEW_CHAT = "ChatNotification.NEW_CHAT",
        IMPORTANT_CHAT = "ChatNotification.IMPORTANT_CHAT", ADD_CHAT = "ChatNotification.ADD_CHAT",
        ADD_WHISPER = "ChatNotification.ADD_WHISPER", GUILD_LEAVED = "ChatNotification.GUILD_LEAVED",
        GUILD_ENTERED = "ChatNotification.GUILD_ENTERED", SIEGE_LEAVED = "ChatNotification.SIEGE_LEAVED",
        SIEGE_ENTERED = "ChatNotification.SIEGE_ENTERED", LIVE_LEAVED = "ChatNotification.LIVE_LEAVED",
        LIVE_ENTERED = "ChatNotification.LIVE_ENTERED", LOBBY_LEAVED = "ChatNotification.LOBBY_LEAVED",
        LOBBY_ENTERED = "ChatNotification.LOBBY_ENTERED", GM_RESULT = "ChatNotification.GM_RESULT",
        UNREAD_TICKET_UPDATE = "ChatNotification.UNREAD_TICKET_UPDATE", QUEST_NOTIFY = "ChatNotification.QUEST_NOTIFY",
        SYSTEM_NOTIFY = "ChatNotification.SYSTEM_NOTIFY", REWARD_NOTIFY = "ChatNotification.REWARD_NOTIFY",
        GUILD_NOTIFY = "ChatNotification.GUILD_NOTIFY", ADD_REQUEST = "ChatNotification.ADD_REQUEST",
        REMOVE_REQUEST = "ChatNotification.REMOVE_REQUEST", WHISPER_UPDATE = "ChatNotification.WHISPER_UPDATE",
        SPOKEN = "ChatNotification.SPOKEN", WHISPER_REFUSED = "ChatNotification.WHISPER_REFUSED", LINES_GONE = "ChatNotification.LINES_GONE";
}

public static class SocialEvent
{
    /// <summary>
    /// Friends and mentees share the steps SEND, CANCEL, ANSWER and DELETE. Mentors have DELETE,
    /// GIFT and ENERGY but no SEND or ANSWER, so the request flow here is expressed from the mentee
    /// names only.
    /// </summary>
    public const string SELECT_PLAYER = "SocialEvent.SELECT_PLAYER", FRIEND_SEND = "SocialEvent.FRIEND_SEND",
        FRIEND_CANCEL = "SocialEvent.FRIEND_CANCEL", FRIEND_ANSWER = "SocialEvent.FRIEND_ANSWER",
        FRIEND_DELETE = "SocialEvent.FRIEND_DELETE", MENTEE_SEND = "SocialEvent.MENTEE_SEND", MENTEE_CANCEL = "SocialEvent.MENTEE_CANCEL",
        MENTEE_ANSWER = "SocialEvent.MENTEE_ANSWER", MENTEE_DELETE = "SocialEvent.MENTEE_DELETE",
        MENTEE_ENERGY = "SocialEvent.MENTEE_ENERGY", MENTOR_DELETE = "SocialEvent.MENTOR_DELETE", MENTOR_GIFT = "SocialEvent.MENTOR_GIFT",
        MENTOR_ENERGY = "SocialEvent.MENTOR_ENERGY", CLEAR_REQUEST = "SocialEvent.CLEAR_REQUEST",
        GET_QUEST_REWARD = "SocialEvent.GET_QUEST_REWARD";
}

public static class SocialNotification
{
    /// <summary>
    /// Pending entries are split into REQUEST and PROPOSAL for both friends and mentees, and only
    /// REQUEST has an _ADD form. A badge that reacts to new entries can use _ADD, while a list also
    /// needs the _UPDATE names to stay current.
    /// </summary>
    public const string UPDATE = "SocialNotification.UPDATE", PLAYER_UPDATE = "SocialNotification.PLAYER_UPDATE",
        QUEST_UPDATE = "SocialNotification.QUEST_UPDATE", QUEST_COMPLETE = "SocialNotification.QUEST_COMPLETE",
        FRIEND_UPDATE = "SocialNotification.FRIEND_UPDATE", MENTOR_UPDATE = "SocialNotification.MENTOR_UPDATE",
        MENTEE_UPDATE = "SocialNotification.MENTEE_UPDATE", FRIEND_REQUEST_ADD = "SocialNotification.FRIEND_REQUEST_ADD",
        FRIEND_REQUEST_UPDATE = "SocialNotification.FRIEND_REQUEST_UPDATE",
        FRIEND_PROPOSAL_UPDATE = "SocialNotification.FRIEND_PROPOSAL_UPDATE", MENTEE_REQUEST_ADD = "SocialNotification.MENTEE_REQUEST_ADD",
        MENTEE_REQUEST_UPDATE = "SocialNotification.MENTEE_REQUEST_UPDATE",
        MENTEE_PROPOSAL_UPDATE = "SocialNotification.MENTEE_PROPOSAL_UPDATE";
}

public static class MailEvent
{
    /// <summary>
    /// Checking an item, loot or a notice uses three names, so the handler knows from the message
    /// which kind of content to open. MailNotification has a single REFRESH, which does not say
    /// what changed.
    /// </summary>
    public const string RECEIVE = "MailEvent.RECEIVE", CLEAR_NEW = "MailEvent.CLEAR_NEW", SEE_MORE = "MailEvent.SEE_MORE",
        CHECK_ITEM = "MailEvent.CHECK_ITEM", CHECK_LOOT = "MailEvent.CHECK_LOOT", CHECK_NOTICE = "MailEvent.CHECK_NOTICE";
}

public static class MailNotification { public const string REFRESH = "MailNotification.REFRESH"; }
