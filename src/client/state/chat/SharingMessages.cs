/*
 * Builds the chat entries of the common channel, a guild and a whisper. A constructor given a
 * pb_chat message passes its words and its six kinds of share to the inherited take, then adds the
 * notifies that its channel has. The other constructors make entries on the client, with no server
 * message behind them.
 */
namespace runtime.chat;

/// <summary>In the common channel.</summary>
public sealed class ChannelMessage : SharingMessage
{
    public WorldNotify? worldNotify;
    public SystemNotify? systemNotify;
    /// <summary>A guild looks for members.</summary>
    public YellNotify? yellNotify;

    public ChannelMessage() { }
    public ChannelMessage(string text, NOTIFY_TYPE type) => systemNotify = new(text, type);

    /// <summary>Words of the player that nobody else gets to read.</summary>
    public ChannelMessage(long userId, string userName, string content) => speaking = new(userId, userName, content);

    /// <summary>
    /// Copies no time, unlike the guild and whisper messages; a Speaking stamps itself with its
    /// arrival.
    /// </summary>
    public ChannelMessage(pb_chat.ChannelMessage message)
    {
        take(message.Speaking, message.Defense, message.Replay, message.Monster, message.Lobby, message.Rune, message.Relic);
        worldNotify = Received.part(message.UserEvent, static part => new WorldNotify(part));
    }
}

public sealed class GuildMessage : SharingMessage
{
    public WorldNotify? worldNotify;
    public GuildNotify? guildNotify;

    public GuildMessage(string text) => tell(text);

    public GuildMessage(pb_chat.GuildMessage message)
    {
        take(message.Speaking, message.Defense, message.Replay, message.Monster, message.Lobby, message.Rune, message.Relic);
        worldNotify = Received.part(message.UserEvent, static part => new WorldNotify(part));
        guildNotify = Received.part(message.GuildEvent, static part => new GuildNotify(part));
        time = message.Time;
    }

    /// <summary>
    /// Either one is enough. An entry with only a worldNotify has neither and gives false, so a new
    /// kind of notify stays uncopyable until it is added here.
    /// </summary>
    public bool canCopyToWorld() => speaking != null || guildNotify != null;
}

/// <summary>From one player to another.</summary>
public sealed class WhisperMessage : SharingMessage
{
    public WhisperMessage(string text) => tell(text);

    public WhisperMessage(pb_chat.WhisperMessage message)
    {
        take(message.Speaking, message.Defense, message.Replay, message.Monster, message.Lobby, message.Rune, message.Relic);
        time = message.Time;
    }
}
