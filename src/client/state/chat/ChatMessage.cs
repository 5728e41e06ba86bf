namespace runtime.chat;

/// <summary>A line in a room of the chat: what somebody says or shares, or a notice.</summary>
public abstract class ChatMessage
{
    public Speaking? speaking;
    /// <summary>A notice that only this client knows.</summary>
    public SystemNotify? clientMsg;
    /// <summary>From before the player came.</summary>
    public bool isHistory;
    /// <summary>The server's second.</summary>
    public long time;

    /// <summary>What the player can answer to: words come before what is shared with them.</summary>
    protected virtual Said? said => speaking;

    /// <summary>0 for a notice.</summary>
    public long getUserId() => said?.userId ?? 0;
    public string? getContent() => said?.content;

    /// <summary>Old emojis become text, or they would play all at once.</summary>
    public void setHistory()
    {
        isHistory = true;
        if (speaking?.emoji is not { } emoji) return;
        (speaking.content, speaking.emoji) = (emoji.name, null);
    }

    protected void tell(string text) => (clientMsg, time) = (new(text), Runtime.time.utc);
}

/// <summary>A line in a room where players share things.</summary>
public abstract class SharingMessage : ChatMessage
{
    public SharedDefense? sharedDefense;
    public SharedReplay? sharedReplay;
    public SharedMonster? sharedMonster;
    public SharedLobby? sharedLobby;
    public SharedRune? sharedRune;
    public SharedRelic? sharedRelic;

    protected override Said? said =>
        speaking ?? (Said?)sharedDefense ?? sharedReplay ?? (Said?)sharedMonster ?? sharedLobby ?? (Said?)sharedRune ?? sharedRelic;

    /// <summary>What is shown to the others, if no words come first.</summary>
    public Shared? shared => said as Shared;

    protected void take(pb_chat.Speaking words, pb_chat.DefenseShare defense, pb_chat.ReplayShare replay, pb_chat.MonsterShare monster,
        pb_chat.LobbyShare lobby, pb_chat.RuneShare rune, pb_chat.RelicShare relic)
    {
        speaking = Received.part(words, static part => new Speaking(part));
        sharedDefense = Received.part(defense, static part => new SharedDefense(part));
        sharedReplay = Received.part(replay, static part => new SharedReplay(part));
        sharedMonster = Received.part(monster, static part => new SharedMonster(part));
        sharedLobby = Received.part(lobby, static part => new SharedLobby(part));
        sharedRune = Received.part(rune, static part => new SharedRune(part));
        sharedRelic = Received.part(relic, static part => new SharedRelic(part));
    }
}
