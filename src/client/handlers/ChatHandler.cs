/*
 * Joins chat to the rest of the client in three ways. Text the player sends goes through the
 * instance handlers to the injected ChatService, while most notifications from elsewhere become
 * lines in Runtime.chat by way of tell(), and clicks on things shown in a line open a window.
 * start() registers the handlers and nothing calls them directly, so a handler without its listen
 * line would stay silent. The static handlers keep no state of their own and work on Runtime,
 * Network and View.
 */
using module.service;
using runtime.chat;
using runtime.monster;
using runtime.quest;
using runtime.rune;

namespace module.handler;

/// <summary>Passes on what the player says, tells in the chat what happens elsewhere, and opens what a line of the chat shows.</summary>
public sealed class ChatHandler : HandlerBase
{
    /// <summary>Opens the console to those who may use it.</summary>
    const string command = "-cmd";

    [Inject] readonly ChatService service = null!;

    public override void start()
    {
        sys.listen(ChatEvent.SEND_CHANNEL, onSendChannel);
        sys.listen(ChatEvent.SEND_GUILD, onSendGuild);
        sys.listen(ChatEvent.SEND_SIEGE, onSendSiege);
        sys.listen(ChatEvent.SEND_LIVE, onSendLive);
        sys.listen(ChatEvent.SEND_LOBBY, onSendLobby);
        sys.listen(ChatEvent.SEND_WHISPER, onSendWhisper);
        sys.listen(LoginEvent.RELOGIN_START, onReloginStart);
        sys.listen(LoginEvent.RELOGIN_COMPLETE, onReloginComplete);
        sys.listen(ChatEvent.SERVER_TRY_CONNECT, onTryConnect);
        sys.listen(ChatEvent.SERVER_CONNECT, onConnect);
        sys.listen(ChatEvent.SERVER_DISCONNECT, onDisconnect);
        sys.listen(SystemEvent.NETWORK_ENV_CHANGE, onNetworkChange);
        sys.listen(LoginEvent.SERVER_INFO_GETTED, onServerInfo);
        sys.listen(ChatEvent.CUSTOMER_TICKET_REPLY, onTicketReply);
        sys.listen(ChatNotification.QUEST_NOTIFY, onQuestNotify);
        sys.listen(ChatNotification.SYSTEM_NOTIFY, onSystemNotify);
        sys.listen(ChatNotification.REWARD_NOTIFY, onRewardNotify);
        sys.listen(ChatNotification.GUILD_NOTIFY, onGuildNotify);
        sys.listen(ChatEvent.SHOW_MONSTER, onShowMonster);
        sys.listen(ChatEvent.SHOW_MONSTER_TEMPLATE, onShowMonsterTemplate);
        sys.listen(ChatEvent.SHOW_REAL_MONSTER, onShowRealMonster);
        sys.listen(ChatEvent.SHOW_RUNE, onShowRune);
        sys.listen(ChatEvent.SHOW_TROPHY, onShowTrophy);
        sys.listen(ChatEvent.REQUEST_TIMEOUT, onRequestTimeout);
        // Two different notifications share one handler, so a cancelled invitation adds the same
        // line whether it comes from RTANotification or from RTALobbyNotification.
        sys.listen(RTANotification.INVITE_CANCEL, onInviteCancel);
        sys.listen(RTALobbyNotification.INVITE_CANCEL, onInviteCancel);
        sys.listen(SocialNotification.FRIEND_REQUEST_ADD, onFriendRequest);
        sys.listen(SocialNotification.MENTEE_REQUEST_ADD, onMenteeRequest);
    }

    void onSendChannel(string text, int emoji)
    {
        // The comparison is exact, so "-cmd" with a trailing space or in capitals is sent to the
        // channel like any other text.
        if (text != command)
        {
            service.sendChannel(text, emoji);
            return;
        }
        // The command never reaches the service. SPOKEN goes out for every player who types it,
        // and only the window depends on isGm, so for others the text is swallowed without a
        // message.
        sys.dispatch(ChatNotification.SPOKEN, text);
        if (Runtime.user.isGm) View.open(WINDOW_ID.CMD);
    }

    /// <summary>
    /// Only the channel looks for the command. In the guild, siege, live, lobby and whisper chats
    /// "-cmd" is passed to the service as plain text.
    /// </summary>
    void onSendGuild(string text, int emoji) => service.sendGuild(text, emoji);
    void onSendSiege(string text, int emoji) => service.sendSiege(text, emoji);
    void onSendLive(string text, int emoji) => service.sendLive(text, emoji);
    void onSendLobby(string text, int emoji) => service.sendLobby(text, emoji);
    void onSendWhisper(long userId, string text, int emoji) => service.sendWhisper(userId, text, emoji);

    static void tell(string text, NOTIFY_TYPE type = NOTIFY_TYPE.DEFAULT) => Runtime.chat.add(new ChannelMessage(text, type));

    /// <summary>
    /// Read anew for each message, so the name fits the connection at that moment. Any type other
    /// than ENTRANCE is called the game server.
    /// </summary>
    static string serverName => Network.type == SERVER_TYPE.ENTRANCE ? DBC.text.server_type_entrance : DBC.text.server_type_game;

    static void onReloginStart(int clientNumber) => tell(DBC.text.system_reconnect_start);
    static void onReloginComplete() => tell(DBC.text.system_reconnect_complete);
    static void onTryConnect() => tell(strutil.format(DBC.text.system_try_connect));
    static void onConnect() => tell(strutil.format(DBC.text.system_connected, serverName));
    static void onDisconnect() => tell(strutil.format(DBC.text.system_disconnected, serverName), NOTIFY_TYPE.ERROR);
    /// <summary>
    /// Network.env is read when the event arrives, and its display name comes from the definition
    /// names.
    /// </summary>
    static void onNetworkChange() => tell(strutil.format(DBC.text.system_network_env_change, DBC.getDefname(DEFNAMES.NETWORK_ENVIRONMENT, Network.env)));
    static void onServerInfo() => tell(DBC.text.system_server_info_getted);

    /// <summary>
    /// The count replaces the stored one and is not added to it. It is stored before the update is
    /// dispatched, so that listeners can read the new value. A count of 0 still sends the update,
    /// but only a positive one is announced as important.
    /// </summary>
    static void onTicketReply(int count)
    {
        Runtime.chat.unreadTicketCount = count;
        sys.dispatch(ChatNotification.UNREAD_TICKET_UPDATE);
        if (count > 0) sys.dispatch(ChatNotification.IMPORTANT_CHAT);
    }

    static void onQuestNotify(string text) => tell(text, NOTIFY_TYPE.QUEST);
    static void onSystemNotify(string text) => tell(text);
    static void onRewardNotify(string text) => tell(text, NOTIFY_TYPE.REWARD);
    /// <summary>
    /// Guild notices bypass tell() because they are a GuildMessage and not a ChannelMessage, and
    /// they carry no NOTIFY_TYPE.
    /// </summary>
    static void onGuildNotify(string text) => Runtime.chat.add(new GuildMessage(text));
    static void onInviteCancel() => tell(strutil.format(DBC.text.friendly_invite_cancel));
    static void onFriendRequest() => tell(DBC.text.received_a_friend_request, NOTIFY_TYPE.REWARD);
    static void onMenteeRequest() => tell(DBC.text.received_a_mentee_request, NOTIFY_TYPE.REWARD);
    /// <summary>
    /// Adds no line to the chat. The timeout is only translated into the event of the RTA side.
    /// </summary>
    static void onRequestTimeout() => sys.dispatch(RTAEvent.FRIENDLY_TIMEOUT);

    /// <summary>As strong as it can have been before it got its last star.</summary>
    static void onShowMonster(MonsterBase shown, int star, int talentStar)
    {
        // The level is the maximum of the star before: for star 5 it is the maxLevel in the row of
        // 4. If there is no row for star - 1, the level is 1.
        int level = DBC.monsterStars.GetValueOrDefault(star - 1)?.maxLevel ?? 1;
        show(shown, new(shown.template.id, level, star) { talentStar = talentStar });
    }

    /// <summary>
    /// With only a template to go by, the preview is at level 1 with the default star, and no
    /// talent star is set.
    /// </summary>
    static void onShowMonsterTemplate(MonsterBase shown) => show(shown, new(shown.template.id, 1, shown.template.defaultStar));

    /// <summary>
    /// Both previews are built from a template id, a level and a star, which say nothing of the
    /// physique. It is therefore taken from the shown monster, and before the window opens with the
    /// preview.
    /// </summary>
    static void show(MonsterBase shown, Monster preview)
    {
        preview.stat.physique = shown.physique;
        View.open(WINDOW_ID.MONSTER_BRIEF, preview);
    }

    /// <summary>
    /// Here the monster itself is handed to the window, with no preview in between, so its own
    /// level and stars count.
    /// </summary>
    static void onShowRealMonster(Monster monster) => View.open(WINDOW_ID.MONSTER_BRIEF, monster);
    static void onShowRune(Rune rune) => View.open(WINDOW_ID.RUNE, rune);
    static void onShowTrophy(TrophyVO trophy) => View.open(WINDOW_ID.ITEMHELP, trophy);
}
