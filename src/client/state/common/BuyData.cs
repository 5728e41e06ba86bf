namespace runtime.common;

/// <summary>Asks before something is bought. The first price that is set names the money, whose icon stands for {icon} in the text.</summary>
public sealed class BuyData : ConfirmData
{
    public int guildpoint, diamond, token, gold, glory, rtapts;
    /// <summary>The id of the essence, and that of the event whose points are spent.</summary>
    public int essence, flashpoint;
    public int expbottle;
}
