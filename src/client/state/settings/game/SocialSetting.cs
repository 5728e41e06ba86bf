namespace setting.game;

/// <summary>Whom and what the player does not want to read in the chat.</summary>
public sealed class SocialSetting : LocalData
{
    /// <summary>By the id of the player: the name, a "|" and the second of the block.</summary>
    public BlockDict blockDict = new();
    /// <summary>By the second in which the word was added.</summary>
    public BlockDict blockWords = new();
    /// <summary>The first words are given once, so that the player may delete them.</summary>
    public bool inited;
}
