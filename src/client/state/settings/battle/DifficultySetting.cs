using commdef;

namespace setting.battle;

/// <summary>The difficulties chosen last.</summary>
public sealed class DifficultySetting : RoamingData
{
    public TOWER_DIFFICULTY tower;
    public DifficultyDict raid = new();

    public DIFFICULTY getRaid(SCHOOL school) => raid[(int)school];
}
