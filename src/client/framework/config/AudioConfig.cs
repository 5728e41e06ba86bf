/// <summary>The sounds that code asks for by name. An empty number is silence.</summary>
public sealed class AudioConfig
{
    public Guid runeClick, scrollClick, quitClick, popup;
    /// <summary>Music of the town, of a result, and of a battle that was left.</summary>
    public Guid city, victory, defeated, draw;
    /// <summary>Fades the music of the town.</summary>
    public Guid mainbgmFadeSnapshot;
    public string seVolumn = "", bgmVolumn = "";
    /// <summary>The global number that is 1 while the player skips the animation of a summon.</summary>
    public string summonSkip = "";
}
