/*
 * Takes the chat messages of the server and turns them into lines in Runtime.chat. start ties
 * message types to their handlers. Guild, siege, live and lobby work alike: entering clears the
 * list, adds a notice and passes the history through recall, new lines come through the room's
 * message handler, and leaving clears the list again. Lines that isBlock refuses are dropped
 * before they are stored, and the channel, live and lobby handlers ask isOtherSpam as well.
 * initHandler puts a new Data in place at login, so what was stored before it is gone.
 */
using pb_chat;
using runtime.chat;
using ChannelMessage = runtime.chat.ChannelMessage;
using GuildMessage = runtime.chat.GuildMessage;
using LiveMessage = runtime.chat.LiveMessage;
using LobbyMessage = runtime.chat.LobbyMessage;
using SiegeMessage = runtime.chat.SiegeMessage;
using WhisperMessage = runtime.chat.WhisperMessage;

namespace module.service;

/// <summary>What players say to each other, in all rooms. Nobody has said anything before the server tells it, the player neither.</summary>
public sealed partial class ChatService : ServiceBase
{
    /// <summary>
    /// Read anew at each use, so the handlers find the Data that was put in place last. A reference
    /// kept over a login would point to the old one.
    /// </summary>
    static Data data => Runtime.chat;

    public override void start()
    {
        recv<S_INIT>(initHandler);
        recv<S_UPDATE>(updateHandler);
        recv<pb_gm.S_RESPONSE>(gmResponseHandler);
        recv<S_ENTER_CHANNEL>(enterChannelHandler);
        recv<S_ENTER_GUILD>(enterGuildHandler);
        recv<S_LEAVE_GUILD>(leaveGuildHandler);
        // The answer is just checked for success. data.channel changes when S_ENTER_CHANNEL comes,
        // in enterChannelHandler.
        recv<S_CHANGE_CHANNEL>(static message => succeeded(message, message.Result));
        recv<S_CHANNEL_MESSAGE>(channelMessageHandler);
        recv<S_GUILD_MESSAGE>(guildMessageHandler);
        recv<S_YELL_MESSAGE>(yellMessageHandler);
        recv<S_ENTER_SIEGE>(enterSiegeHandler);
        recv<S_LEAVE_SIEGE>(leaveSiegeHandler);
        recv<S_SIEGE_MESSAGE>(siegeMessageHandler);
        recv<S_ENTER_LIVE>(enterLiveHandler);
        recv<S_LEAVE_LIVE>(leaveLiveHandler);
        recv<S_LIVE_MESSAGE>(liveMessageHandler);
        recv<S_ENTER_LOBBY>(enterLobbyHandler);
        recv<S_LEAVE_LOBBY>(leaveLobbyHandler);
        recv<S_LOBBY_MESSAGE>(lobbyMessageHandler);
        recv<S_WHISPER_SPEAK>(whisperedHandler);
        recv<S_WHISPER_MESSAGE>(whisperMessageHandler);
        listenToAnswers();
        // Notices come before the first login.
        Runtime.chat = new();
    }

    static void initHandler(S_INIT message)
    {
        var data = Runtime.chat = new();
        data.emojiPacks.Add(DBC.chatConstants.defaultEmojiPackage);
        data.emojiPacks.AddRange(message.EmojiPackageList);
        foreach (var conversation in message.WhisperList)
        {
            var lines = new List<WhisperMessage>();
            // Read lines are taken to come first, unread ones last. With 10 lines and 3 unread,
            // read is 7: indexes 0 to 6 become history, 7 to 9 are new. read is fixed before the
            // loop, so lowering unread later does not move this border.
            int unread = conversation.UnreadCount, read = conversation.Whisper_Count - unread;
            foreach (var (i, line) in conversation.Whisper_List.Index())
            {
                var said = new WhisperMessage(line);
                if (i < read) said.setHistory();
                // A blocked line is left out, and if it was unread the count falls with it: were
                // index 8 of those 10 blocked, 2 would remain. Otherwise the player would be told
                // of a line that he cannot find.
                if (!isBlock(said)) lines.Add(said);
                else if (i >= read) unread--;
            }
            data.recover(conversation.UserId, lines);
            if (unread > 0) data.unreadDict[conversation.UserId] = unread;
        }
        data.whisperReceived = data.getUnread(0) > 0;
    }

    static void updateHandler(S_UPDATE message)
    {
        if (message.HasNewEmojiPackage) data.emojiPacks.Add(message.NewEmojiPackage);
    }

    static void gmResponseHandler(pb_gm.S_RESPONSE answer) => sys.dispatch(ChatNotification.GM_RESULT, answer.Success, answer.Message);

    static void enterChannelHandler(S_ENTER_CHANNEL message)
    {
        // Set before the dispatch, so that listeners can read it, and before the name below, which
        // is made from it.
        data.channel = message.ChannelNumber;
        sys.dispatch(ChatNotification.CHANNEL_ENTERED);
        // With several languages, channel 203 is named by language type 2 and number 3 (203 / 100
        // and 203 % 100). Otherwise, also when Config.server is null, the plain number stands.
        string name = Config.server is { multi_language: true }
            ? $"{DBC.getDefname(DEFNAMES.LANG_TYPE, data.channel / languageStep)} {data.channel % languageStep}"
            : $"{data.channel}";
        data.add(new ChannelMessage(strutil.param(DBC.text.enter_channel_n, name), NOTIFY_TYPE.DEFAULT));
    }

    /// <summary>Where players of several languages meet, each has a hundred of the channels.</summary>
    public const int languageStep = 100;

    void channelMessageHandler(S_CHANNEL_MESSAGE message)
    {
        // The var pattern matches whatever comes and just names the new line inside the condition.
        // isBlock is asked first, so a blocked line never reaches isOtherSpam.
        foreach (var line in message.MessageList)
            if (new ChannelMessage(line) is var said && !isBlock(said) && !isOtherSpam(said.getUserId(), said.getContent())) data.add(said);
    }

    /// <summary>Nobody speaks for a guild as such, so only its words count.</summary>
    static void yellMessageHandler(S_YELL_MESSAGE message)
    {
        // The text is tested as it came, before strutil.foreign has worked on it.
        if (BlockList.holds(message.Content)) return;
        // A yell is stored as a ChannelMessage with yellNotify filled in, so it takes the same way
        // as the lines of the channel.
        data.add(new ChannelMessage { yellNotify = new() { guildId = message.GuildId, guildName = strutil.foreign(message.GuildName), content = strutil.foreign(message.Content) } });
    }

    static void enterGuildHandler(S_ENTER_GUILD message)
    {
        // Who comes a second time, after a broken line, finds the same lines again.
        data.guildList.Clear();
        data.add(new GuildMessage(DBC.text.guild_channel_entered));
        recall(message.HistoryList, static line => new GuildMessage(line), data.add);
    }

    static void leaveGuildHandler(S_LEAVE_GUILD message)
    {
        data.guildList.Clear();
        sys.dispatch(ChatNotification.GUILD_LEAVED);
    }

    static void guildMessageHandler(S_GUILD_MESSAGE message)
    {
        foreach (var line in message.MessageList)
            if (new GuildMessage(line) is var said && !isBlock(said)) data.add(said);
    }

    static void enterSiegeHandler(S_ENTER_SIEGE message)
    {
        data.siegeList.Clear();
        data.add(new SiegeMessage(DBC.text.siege_channel_entered));
        data.inSiege = true;
        recall(message.HistoryList, static line => new SiegeMessage(line), data.add);
        // Sent last, so that listeners find inSiege set and the history in place.
        sys.dispatch(ChatNotification.SIEGE_ENTERED);
    }

    static void leaveSiegeHandler(S_LEAVE_SIEGE message)
    {
        data.inSiege = false;
        data.siegeList.Clear();
        sys.dispatch(ChatNotification.SIEGE_LEAVED);
    }

    static void siegeMessageHandler(S_SIEGE_MESSAGE message)
    {
        // Runtime.siegeInWar decides here, not data.inSiege. What comes while it is false is
        // dropped, not kept for later.
        if (!Runtime.siegeInWar) return;
        foreach (var line in message.MessageList)
            if (new SiegeMessage(line) is var said && !isBlock(said)) data.add(said);
    }

    static void enterLiveHandler(S_ENTER_LIVE message)
    {
        data.liveList.Clear();
        data.add(new LiveMessage(DBC.text.live_channel_entered));
        data.inLive = true;
        recall(message.HistoryList, static line => new LiveMessage(line), data.add);
        sys.dispatch(ChatNotification.LIVE_ENTERED);
    }

    static void leaveLiveHandler(S_LEAVE_LIVE message)
    {
        // Flag and list change before the dispatch, so listeners see the room as left. From here
        // on liveMessageHandler drops lines that still arrive.
        data.inLive = false;
        data.liveList.Clear();
        sys.dispatch(ChatNotification.LIVE_LEAVED);
    }

    void liveMessageHandler(S_LIVE_MESSAGE message)
    {
        if (!data.inLive) return;
        foreach (var line in message.MessageList)
            if (new LiveMessage(line) is var said && !isBlock(said) && !isOtherSpam(said.getUserId(), said.getContent())) data.add(said);
    }

    static void enterLobbyHandler(S_ENTER_LOBBY message)
    {
        // The same steps as for the live room, on lobbyList and inLobby: the list is emptied
        // before the notice, and listeners are told when all is filled in.
        data.lobbyList.Clear();
        data.add(new LobbyMessage(DBC.text.live_channel_entered));
        data.inLobby = true;
        recall(message.HistoryList, static line => new LobbyMessage(line), data.add);
        sys.dispatch(ChatNotification.LOBBY_ENTERED);
    }

    static void leaveLobbyHandler(S_LEAVE_LOBBY message)
    {
        data.inLobby = false;
        data.lobbyList.Clear();
        sys.dispatch(ChatNotification.LOBBY_LEAVED);
    }

    void lobbyMessageHandler(S_LOBBY_MESSAGE message)
    {
        if (!data.inLobby) return;
        foreach (var line in message.MessageList)
            if (new LobbyMessage(line) is var said && !isBlock(said) && !isOtherSpam(said.getUserId(), said.getContent())) data.add(said);
    }

    /// <summary>What was said in a room before the player came.</summary>
    static void recall<W, M>(IEnumerable<W> history, Func<W, M> read, Action<M> add) where M : ChatMessage
    {
        foreach (var line in history)
        {
            var said = read(line);
            // Marked before isBlock and add see it, so both can tell an old line from a new one.
            // isOtherSpam is not asked about history.
            said.setHistory();
            if (!isBlock(said)) add(said);
        }
    }

    /// <summary>Both get it: the one who speaks, and the one who is meant.</summary>
    static void whisperMessageHandler(S_WHISPER_MESSAGE message)
    {
        var said = new WhisperMessage(message.Message);
        if (isBlock(said)) return;
        // A whisper is filed under the other player, whichever of the two spoke. If self is 5, a
        // whisper from 5 to 9 and one from 9 to 5 both go under 9. One that has self on neither
        // side is not stored.
        long speaker = said.getUserId(), self = Runtime.user.id;
        if (speaker == self) data.add(message.ReceiverId, said);
        else if (message.ReceiverId == self) data.add(speaker, said);
    }
}
