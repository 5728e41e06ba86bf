/*
 * Shows the chat rooms as tabs with one ChatPage behind each, and passes new messages to the right
 * page. onAwake registers the rows and hooks up the controls; onOpen brings tabs, notices and
 * hints up to date and then picks a tab, which leads to showPage. A page is filled from the chat
 * data when it is first shown, and from then on newChatMessage adds to it. onClose gives the rows
 * back, so the next opening fills the pages afresh. WindowChatListener calls the public methods
 * when something changes.
 */
using commdef;
using runtime.chat;

/// <summary>Where players talk. Each room that the player is in has a page; what others say comes while he looks.</summary>
public sealed partial class WindowChat : WindowBase
{
    const double clockTick = 10;

    [Part] Text timeLabel;
    [Part] AreaTab tabs;
    /// <summary>
    /// Indexed by the number of the CHANNEL_TYPE, as the tabs are, so the order of the pages must
    /// follow that enum.
    /// </summary>
    [Part] ChatPage[] pages;
    [Part] Box emojiAnchor;
    [Part] TextInput inputField;
    [Part] Button languageBtn, channelBtn, settingBtn, whisperBtn, noticeBtn, emojiBtn, submitBtn;

    PanelEmoji emojiPanel;
    /// <summary>
    /// The room in sight. showPage sets it, send goes by it, and onClose keeps it as the room to
    /// open next time.
    /// </summary>
    CHANNEL_TYPE curType;
    /// <summary>
    /// Handle of the repeating call that onOpen starts, needed to stop it in onClose.
    /// </summary>
    int clock;

    static Data data => Runtime.chat;
    ChatPage pageOf(CHANNEL_TYPE type) => pages[(int)type];

    protected override void onAwake()
    {
        base.onAwake();
        // ChatPage asks PrefabUtil for rows by their type alone, so the types are registered here
        // before any page is filled.
        PrefabUtil.register<ChatNormalRenderer>("renderer", "chat_normal_renderer");
        PrefabUtil.register<ChatEventRenderer>("renderer", "chat_event_renderer");
        PrefabUtil.register<ChatNofityRenderer>("renderer", "chat_notify_renderer");
        PrefabUtil.register<ChatYellRenderer>("renderer", "chat_yell_renderer");
        PrefabUtil.register<ChatSiegeRenderer>("renderer", "chat_siege_renderer");
        PrefabUtil.register<ChatRequestRenderer>("renderer", "chat_request_renderer");
        PrefabUtil.register<ChatShareRenderer>("renderer", "chat_share_renderer");
        PrefabUtil.register<ChatEmojiRenderer>("renderer", "chat_emoji_renderer");
        PrefabUtil.register<PanelEmoji>(PREFAB_TYPE.PANEL, "panel_emoji");
        // Only possible after the registration just above.
        emojiPanel = PrefabUtil.get<PanelEmoji>()!;
        emojiPanel.setAnchor(emojiAnchor);
        emojiPanel.modal = true;
        emojiPanel.modalClose = true;
        emojiPanel.modalAlpha = 0;
        settingBtn.onClick = static () => View.open(WINDOW_ID.CHAT_SETTING);
        bindSpeaking();
    }

    protected override void onOpen()
    {
        // Has to be in place before selectIndex is set below, since choosing the tab is what runs
        // showPage.
        tabs.onChange = index => showPage((CHANNEL_TYPE)index);
        emojiPanel.visible = false;
        data.whisperReceived = false;
        clock = UIClock.repeat(0, clockTick, -1, updateClock);
        languageBtn.node.active = isMultilingual;
        updateChannel();
        // Comes before the tab is chosen: if the last room is now hidden, this puts lastChannel
        // back to COMMON.
        checkTabs();
        showTop();
        updateGuildNotice();
        data.forgetStrangers();
        updateWhisperHint();
        setHint(CHANNEL_TYPE.WHISPER, data.getUnread(0));
        // A long as parameter is the id of a player to whisper with. It is stored before the tab
        // is chosen, because showPage has updateWhisper read it.
        if (initParam is long userId) data.whisperId = userId;
        // A given player wins over a friendly invitation, and that over the last room. Opened with
        // a user id while an invitation waits, the window still shows WHISPER.
        tabs.selectIndex = (int)(initParam is long ? CHANNEL_TYPE.WHISPER : Runtime.rta?.friendlyInviter != null ? CHANNEL_TYPE.COMMON : data.lastChannel);
        sys.listen(ChatEvent.SEND_EMOJI, onSendEmoji);
    }

    protected override void onClose()
    {
        UIClock.clear(clock);
        // This also resets isFilled, so messages that come while the window is closed are not
        // added as rows but read from the data later.
        foreach (var page in pages) page.clearAll();
        (data.whisperReceived, data.lastChannel) = (false, curType);
        (_whisperId, _whisperName) = (0, "");
    }

    void updateClock() => timeLabel.text = strutil.aside(timeutil.datefmt(Runtime.time.utc, true, true, ' '), DBC.text.server_time);

    /// <summary>Only of rooms that the player is in.</summary>
    public void checkTabs()
    {
        // Worked out anew from the present state, so it serves for entering and leaving alike.
        // COMMON and WHISPER are never hidden.
        List<int> hidden = [];
        if (!Runtime.guild.inGuild) hidden.Add((int)CHANNEL_TYPE.GUILD);
        if (!data.inSiege) hidden.Add((int)CHANNEL_TYPE.SIEGE);
        if (!data.inLive) hidden.Add((int)CHANNEL_TYPE.LIVE);
        if (!data.inLobby) hidden.Add((int)CHANNEL_TYPE.LOBBY);
        tabs.hideIndexes([.. hidden]);
        if (hidden.Contains((int)data.lastChannel)) data.lastChannel = CHANNEL_TYPE.COMMON;
    }

    /// <summary>In the next guild others speak.</summary>
    public void forgetGuild()
    {
        // Takes the notice above the room away too, and leaves the page unfilled, so its next
        // showing reads the guild list again.
        pageOf(CHANNEL_TYPE.GUILD).clearAll();
        checkTabs();
    }

    void showPage(CHANNEL_TYPE type)
    {
        // Comes first, as the steps below and later messages go by the room in sight.
        curType = type;
        foreach (var (i, page) in pages.Index()) page.node.active = i == (int)type;
        // The siege tab is left alone, just as newChatMessage sets no mark on it.
        if (type != CHANNEL_TYPE.SIEGE) setHint(type, 0);
        // Only in the guild room and for a member above GO_NONE. If the player is not found among
        // the members, the comparison with null is false.
        noticeBtn.node.active = type == CHANNEL_TYPE.GUILD && Runtime.guild.getMember(Runtime.user.id)?.official > GUILD_OFFICIAL.GO_NONE;
        // The whisper button gives way to the notice button, so the two do not show together.
        whisperBtn.node.active = type == CHANNEL_TYPE.WHISPER || !noticeBtn.node.active;
        inputField.label.color = colorOf(type);
        if (type == CHANNEL_TYPE.GUILD && !Runtime.guild.inGuild) View.prompt(DBC.text.no_guild_yet);
        // Whispers depend on the partner, so updateWhisper decides whether to refill. The other
        // rooms are filled once and then only added to.
        if (type == CHANNEL_TYPE.WHISPER) updateWhisper();
        else if (!pageOf(type).isFilled) pageOf(type).fill(linesOf(type));
        pageOf(type).scrollToEnd();
    }

    /// <summary>
    /// A room the player is not in gives an empty list, which still marks its page as filled.
    /// </summary>
    static IEnumerable<ChatMessage> linesOf(CHANNEL_TYPE type) => type switch
    {
        CHANNEL_TYPE.COMMON => data.chatList,
        CHANNEL_TYPE.GUILD when Runtime.guild.inGuild => data.guildList,
        CHANNEL_TYPE.SIEGE when data.inSiege => data.siegeList,
        CHANNEL_TYPE.LIVE when data.inLive => data.liveList,
        CHANNEL_TYPE.LOBBY when data.inLobby => data.lobbyList,
        _ => [],
    };

    static Color colorOf(CHANNEL_TYPE type) => type switch
    {
        CHANNEL_TYPE.GUILD => Config.color.chatGuildInput,
        CHANNEL_TYPE.SIEGE => Config.color.chatSiegeInput,
        CHANNEL_TYPE.LIVE => Config.color.chatLiveInput,
        CHANNEL_TYPE.WHISPER => Config.color.chatWhisperInput,
        _ => Config.color.chatWorldInput,
    };

    void setHint(CHANNEL_TYPE type, int count) => tabs.setHint((int)type, count);

    /// <summary>A room that is not looked at only shows that there is something new; in the town and the war there always is.</summary>
    public void newChatMessage(ChatMessage? message)
    {
        // The class of the message decides the room. Null and unknown classes give no room and are
        // dropped.
        CHANNEL_TYPE? room = message switch
        {
            ChannelMessage => CHANNEL_TYPE.COMMON,
            GuildMessage => CHANNEL_TYPE.GUILD,
            SiegeMessage => CHANNEL_TYPE.SIEGE,
            LiveMessage => CHANNEL_TYPE.LIVE,
            LobbyMessage => CHANNEL_TYPE.LOBBY,
            WhisperMessage => CHANNEL_TYPE.WHISPER,
            _ => null,
        };
        if (room is not { } type) return;
        // A page not yet filled ignores this; it gets its lines from linesOf when it is first
        // shown.
        pageOf(type).add(message!);
        if (type != curType && type is not (CHANNEL_TYPE.COMMON or CHANNEL_TYPE.SIEGE)) setHint(type, 1);
    }

    /// <summary>
    /// Pages out of sight are gone through as well, since they keep their rows. Rows above a room
    /// have no message and stay.
    /// </summary>
    public void removeBlocked()
    {
        foreach (var page in pages) page.removeBlocked();
    }

    /// <summary>What everybody should know, and who waits for an answer.</summary>
    public void showTop()
    {
        // Notices are cleared and built again, so this may be called at any time without doubling
        // them. The requests are renewed last and so are added after the notices.
        pageOf(CHANNEL_TYPE.COMMON).clearHeads<ChatNofityRenderer>();
        if (!string.IsNullOrEmpty(Runtime.maintain?.message)) addNotice(Runtime.maintain.message);
        foreach (var notice in Runtime.notice?.notices ?? []) addNotice(notice.content);
        if (Config.server is { version_notify: true }) addNotice(strutil.param(DBC.text.patchlog_notify, Device.version), static () => View.open(WINDOW_ID.PATCHLOG));
        if (data.unreadTicketCount > 0) addNotice(strutil.param(DBC.text.customer_reply_message, data.unreadTicketCount), AIHelpManager.showAI);
        refreshConfirmList();
    }

    /// <summary>
    /// Without onClick the row gets no handler; otherwise the callback is wrapped in one.
    /// </summary>
    void addNotice(string content, Callback? onClick = null) =>
        pageOf(CHANNEL_TYPE.COMMON).addHead<ChatNofityRenderer>(row => row.setData(new TopNotifyEvent { content = content, onClick = onClick == null ? null : Handler.make(onClick) }));

    public void refreshConfirmList()
    {
        var page = pageOf(CHANNEL_TYPE.COMMON);
        // Only the requests go, the notices beside them stay. What data.confirmList no longer
        // holds disappears this way.
        page.clearHeads<ChatRequestRenderer>();
        foreach (var request in data.confirmList) page.addHead<ChatRequestRenderer>(row => row.setData(request));
    }
}
