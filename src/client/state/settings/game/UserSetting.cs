namespace setting.game;

/// <summary>What the player has switched on or off, on every device.</summary>
public sealed class UserSetting : RoamingData
{
    /// <summary>Replays tell the winner before they begin.</summary>
    public bool previewResult = true;
    public bool quickPowerup;
    public RUNE_KEY_LEVEL quickLevel = RUNE_KEY_LEVEL.LEVEL_3;
    public bool arenaAuto, isHideSupportMode;
    /// <summary>The chat hides notices about runes whose best roll is lower.</summary>
    public int CRNLevel;
    /// <summary>The player has seen the heroic floors.</summary>
    public bool HMChecked;
    /// <summary>The event whose boost for summons is on; 0 for none.</summary>
    public int boostFEId;
    /// <summary>Sales and purchases ask no questions.</summary>
    public bool silentPopup;
    public bool stylishAttr = true;
}
