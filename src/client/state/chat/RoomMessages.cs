using pb_chat;

namespace runtime.chat;

/// <summary>Among the players of a camp.</summary>
public sealed class SiegeMessage : ChatMessage
{
    public int campId;
    public SiegeNotify? notify;

    public SiegeMessage(string text) => tell(text);

    /// <summary>The client itself sees that something has become of a keep.</summary>
    public SiegeMessage(SIEGE_EVENT eventId, siege.Keep keep)
    {
        campId = keep.campId;
        notify = new(eventId, keep);
        time = Runtime.time.utc;
    }

    public SiegeMessage(pb_chat.SiegeMessage message)
    {
        (campId, time) = (message.CampId, message.Time);
        speaking = Received.part(message.Speaking, static part => new Speaking(part));
        notify = Received.part(message.SiegeEvent, static part => new SiegeNotify(part));
    }
}

/// <summary>Among those who watch a match. They come from all servers.</summary>
public sealed class LiveMessage : ChatMessage
{
    public LiveMessage(string text) => tell(text);

    /// <summary>Words of the player that nobody else gets to read.</summary>
    public LiveMessage(long userId, string userName, string content) =>
        (speaking, time) = (new(userId, userName, content) { isCrossServer = true }, Runtime.time.utc);

    public LiveMessage(pb_chat.LiveMessage message) => (speaking, time) = (new(message.Speaking) { isCrossServer = true }, message.Time);
}

/// <summary>In a lobby of the real-time arena. Its guests come from all servers.</summary>
public sealed class LobbyMessage : ChatMessage
{
    public LobbyNotify? notify;

    public LobbyMessage(string text) => tell(text);

    /// <summary>Words of the player that nobody else gets to read.</summary>
    public LobbyMessage(long userId, string userName, string content) =>
        (speaking, time) = (new(userId, userName, content) { isCrossServer = true }, Runtime.time.utc);

    public LobbyMessage(pb_chat.LobbyMessage message)
    {
        time = message.Time;
        speaking = Received.part(message.Speaking, static part => new Speaking(part) { isCrossServer = true });
        if (speaking == null) notify = Received.part(message.LobbyEvent, static part => new LobbyNotify(part));
    }
}
