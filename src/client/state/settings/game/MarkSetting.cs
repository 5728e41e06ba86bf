namespace setting.game;

public sealed class MarkSetting : RoamingData
{
    /// <summary>The player's own names, by the number of the mark; the others have the names of the game.</summary>
    public IntStrDict markNames = new();
}
