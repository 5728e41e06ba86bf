namespace runtime.battle;

/// <summary>From where a test battle was started, so that its result leads back there. Only one of them is set.</summary>
public sealed class TestInfo
{
    public int[]? tempMonsters;
    public arena.UserFormation? shareFormation;
    public gwar.SelfFormation? gwarSelfFormation;
    public gwar.WarDefenser? gwarAllyFormation;
    public siege.PresetSlot? siegePreset;
    public siege.SiegeFormation? siegeFormation;
    public siege.SelfFormation? siegeSelfFormation;

    public void clear()
    {
        tempMonsters = null;
        shareFormation = null;
        gwarSelfFormation = null;
        gwarAllyFormation = null;
        siegePreset = null;
        siegeFormation = null;
        siegeSelfFormation = null;
    }
}
