namespace setting.battle;

public sealed class BattleSetting : RoamingData
{
    /// <summary>Places in the list of battle speeds.</summary>
    public int speedIndex, speedIndexReplay;
    public bool isAuto;
    /// <summary>The player takes over in the last stage of a tower battle.</summary>
    public bool finalManual;
}
