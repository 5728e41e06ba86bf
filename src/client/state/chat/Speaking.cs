using dbc;

namespace runtime.chat;

/// <summary>What a player says, with or without something that is shared.</summary>
public abstract class Said
{
    public long userId;
    public string userName, content;
}

public sealed class Speaking : Said
{
    public bool isNewbie;
    /// <summary>May be on another server, where the player can't become a friend.</summary>
    public bool isCrossServer;
    public EmojiTemplate? emoji;
    /// <summary>The row in the chat has shown its animation.</summary>
    public bool emojiPlayed;
    /// <summary>When it arrived.</summary>
    public long time = Runtime.time.utc;

    public Speaking(pb_chat.Speaking message)
    {
        // Nobody may speak in the colours of the game, or fill the screen with a word.
        userId = message.UserId;
        userName = strutil.foreign(message.UserName);
        content = strutil.foreign(message.Content);
        isNewbie = message.IsNewbie;
        emoji = DBC.emojis.GetValueOrDefault(message.Emoji);
    }

    public Speaking(long userId, string userName, string content)
    {
        (this.userId, this.userName, this.content) = (userId, userName, content);
        isNewbie = userId == Runtime.user.id && Runtime.user.isNewbie();
    }
}
