using runtime.common;

namespace runtime.chat;

/// <summary>All rooms of the chat and what was said there, and the invitations above it.</summary>
public sealed partial class Data
{
    /// <summary>The number of the common channel. With several languages these are the hundreds.</summary>
    public int channel;
    public bool inSiege, inLive, inLobby;
    /// <summary>To whom the player whispered last.</summary>
    public long whisperId;
    public List<int> emojiPacks = [];

    /// <summary>The oldest first.</summary>
    public readonly List<ChannelMessage> chatList = [];
    public readonly List<GuildMessage> guildList = [];
    public readonly List<SiegeMessage> siegeList = [];
    public readonly List<LiveMessage> liveList = [];
    public readonly List<LobbyMessage> lobbyList = [];

    /// <summary>Invitations that wait for an answer.</summary>
    public readonly List<ConfirmData> confirmList = [];
    /// <summary>Answers of the customer support.</summary>
    public int unreadTicketCount;
    /// <summary>Where something was said last; the window opens there.</summary>
    public CHANNEL_TYPE lastChannel;
    ChatMessage? lastMessage;

    public void add(ChannelMessage message)
    {
        if (!needBlock(message.worldNotify)) add(chatList, message, CHANNEL_TYPE.COMMON);
    }

    public void add(GuildMessage message)
    {
        if (!needBlock(message.worldNotify)) add(guildList, message, CHANNEL_TYPE.GUILD, isNews: !message.isHistory);
    }

    public void add(SiegeMessage message) => add(siegeList, message, CHANNEL_TYPE.SIEGE);
    public void add(LiveMessage message) => add(liveList, message, CHANNEL_TYPE.LIVE);
    public void add(LobbyMessage message) => add(lobbyList, message, CHANNEL_TYPE.LOBBY);

    void add<M>(List<M> list, M message, CHANNEL_TYPE room, bool isNews = true) where M : ChatMessage
    {
        append(list, message);
        if (isNews) (lastMessage, lastChannel) = (message, room);
        sys.dispatch(ChatNotification.NEW_CHAT);
        sys.dispatch(ChatNotification.ADD_CHAT, message);
    }

    static void append<M>(List<M> list, M message)
    {
        if (list.Count > DBC.chatConstants.historyMax) list.RemoveAt(0);
        list.Add(message);
    }

    /// <summary>The player may hide notices about runes that others have powered up, unless a roll is good enough.</summary>
    public bool needBlock(WorldNotify? notify) =>
        Setting.user != null && notify is { type: pb_chat.USER_EVENT.UE_RUNE_POWERUP_MAX, parameters: [{ rune: { } rune }, ..] }
        && RuneHelper.getMaxRoll(rune) < Setting.user.CRNLevel;

    public void add(ConfirmData request)
    {
        confirmList.Add(request);
        lastChannel = CHANNEL_TYPE.COMMON;
        sys.dispatch(ChatNotification.ADD_REQUEST, request);
    }

    public void removeConfirm()
    {
        confirmList.Clear();
        sys.dispatch(ChatNotification.REMOVE_REQUEST);
    }

    /// <summary>Takes out what the player does not want to read any more, wherever it was said.</summary>
    public void forgetBlocked()
    {
        chatList.RemoveAll(BlockList.holds);
        guildList.RemoveAll(BlockList.holds);
        siegeList.RemoveAll(BlockList.holds);
        liveList.RemoveAll(BlockList.holds);
        lobbyList.RemoveAll(BlockList.holds);
        foreach (var (id, lines) in whisperMsg)
            if (lines.RemoveAll(BlockList.holds) > 0 && BlockList.holds(id)) clearUnread(id);
        if (lastMessage != null && BlockList.holds(lastMessage)) lastMessage = null;
        sys.dispatch(ChatNotification.LINES_GONE);
        sys.dispatch(ChatNotification.WHISPER_UPDATE);
    }

    /// <summary>Each new message is taken by the first button that asks.</summary>
    public ChatMessage? getLast()
    {
        var message = lastMessage;
        lastMessage = null;
        return message;
    }

    public ChatMessage? peekLast() => lastMessage;

    /// <summary>The number on the chat buttons.</summary>
    public int importantCount() => unreadTicketCount + confirmList.Count + (whisperReceived ? 1 : 0);
}
