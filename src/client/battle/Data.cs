namespace runtime.battle;

/// <summary>The battle that is being fought or watched. There is one record for the whole run.</summary>
public sealed partial class Data
{
    public bool isSpectate, isReplay;
    /// <summary>The player is not offered to let the battle play by itself.</summary>
    public bool noAutoMode;
    /// <summary>Whose side is shown as the own one.</summary>
    public long myUserId;
    /// <summary>Places in the list of battle speeds.</summary>
    public int speedIndex, speedIndexReplay;
    public BattleInfo info = new();
}
