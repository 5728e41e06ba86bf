/*
 * Chooses the kind of row for a chat message and hands the IChatRows a callback that fills it.
 * What somebody has said comes first and becomes an emoji or text row through play or speak; the
 * rest goes through one switch, by the class of the message and by which of its parts is not null.
 * The two helpers pick the setter, and with it the colour, by the class of the message. A message
 * that fits nowhere adds no row.
 */
using runtime.chat;

/// <summary>Makes a row of this kind, puts it where it belongs and lets it be filled.</summary>
public interface IChatRows
{
    /// <summary>Emojis move here; elsewhere they are read by their names.</summary>
    bool playsEmojis { get; }

    /// <summary>
    /// The row must be passed to fill before it is seen, for only fill brings the message into it.
    /// </summary>
    void add<T>(Callback<T> fill) where T : ChatBaseRenderer;
}

/// <summary>Which row shows what was said, by what there is in it. What says nothing has no row.</summary>
public static class ChatLines
{
    public static void show(ChatMessage message, IChatRows rows)
    {
        bool history = message.isHistory;
        long time = message.time;
        // A LiveMessage with a clientMsg is kept out here even if it has speaking, and goes on to
        // the switch below.
        if (message.speaking is { } said && message is not LiveMessage { clientMsg: not null })
        {
            // Where emojis do not move, speak gets them too, and ChatNormalRenderer writes the
            // name of the emoji.
            if (rows.playsEmojis && said.emoji != null) rows.add<ChatEmojiRenderer>(row => play(row, message, said));
            else rows.add<ChatNormalRenderer>(row => speak(row, message, said));
            return;
        }
        // The first case that fits wins, so the order counts: a ChannelMessage with both
        // worldNotify and systemNotify shows only the news, and shared runes and relics must be
        // caught before the general case for sharing.
        switch (message)
        {
            // News in a channel is passed as new, with a time of 0 that is then not read; the same
            // news in a guild can be history.
            case ChannelMessage { worldNotify: { } news }: rows.add<ChatEventRenderer>(row => row.setData(news, false, 0)); break;
            case ChannelMessage { systemNotify: { } notice }: rows.add<ChatNofityRenderer>(row => row.setData(notice)); break;
            case ChannelMessage { yellNotify: { } yell }: rows.add<ChatYellRenderer>(row => row.setData(yell)); break;
            case GuildMessage { worldNotify: { } news }: rows.add<ChatEventRenderer>(row => row.setData(news, history, time)); break;
            case GuildMessage { guildNotify: { } notice }: rows.add<ChatNofityRenderer>(row => row.setData(notice)); break;
            case SiegeMessage { notify: { } news } siege: rows.add<ChatSiegeRenderer>(row => row.setData(news, siege.campId, history, time)); break;
            case LobbyMessage { notify: { } notice }: rows.add<ChatNofityRenderer>(row => row.setData(notice)); break;
            // What the client itself remarks in one of the rooms.
            case { clientMsg: { } notice }: rows.add<ChatNofityRenderer>(row => row.setData(notice)); break;
            // Gear that is shown counts as new.
            case SharingMessage { shared: SharedRune or SharedRelic } sharing: rows.add<ChatShareRenderer>(row => row.setData(sharing.shared!, false, 0)); break;
            case SharingMessage { shared: { } shared }: rows.add<ChatShareRenderer>(row => row.setData(shared, history, time)); break;
        }
    }

    static void speak(ChatNormalRenderer row, ChatMessage message, Speaking said)
    {
        var (history, time) = (message.isHistory, message.time);
        switch (message)
        {
            case GuildMessage: row.setGuild(said, history, time); break;
            case SiegeMessage siege: row.setSiege(said, siege.campId, history, time); break;
            case LiveMessage: row.setLive(said, history, time); break;
            case LobbyMessage: row.setLobby(said, history, time); break;
            case WhisperMessage: row.setWhisper(said, history, time); break;
            // Other classes, ChannelMessage among them, get the common look, which takes neither
            // history nor time.
            default: row.setCommon(said); break;
        }
    }

    static void play(ChatEmojiRenderer row, ChatMessage message, Speaking said)
    {
        switch (message)
        {
            case GuildMessage: row.setGuild(said); break;
            case SiegeMessage siege: row.setSiege(said, siege.campId); break;
            case LiveMessage: row.setLive(said); break;
            case LobbyMessage: row.setLobby(said); break;
            case WhisperMessage: row.setWhisper(said); break;
            default: row.setCommon(said); break;
        }
    }
}
