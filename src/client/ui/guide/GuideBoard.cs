/// <summary>The board on which the tutorial writes.</summary>
public static partial class GuideBoard
{
    /// <summary>Reminds the player to follow it.</summary>
    public static void shake() { }
}
