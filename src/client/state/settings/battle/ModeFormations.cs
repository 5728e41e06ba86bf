using commdef;

namespace setting.battle;

// The last team of each mode, by what the player chooses in it.

public sealed class DungeonSetting : RoamingData
{
    public DungeonFormations formations = new();
    public Formation getFormation(DUNGEON_TYPE dungeonType) => formations.getOrAdd(dungeonType, DBC.dungeonConstants.battleMonsterMax);
}

public sealed class ReligeonSetting : RoamingData
{
    public Formations formations = new();
    public Formation getFormation(int id) => formations.getOrAdd(id, DBC.religeonConstants.battleMonsterMax);
}

public sealed class AttrgeonSetting : RoamingData
{
    public Formations formations = new();
    public Formation getFormation(SCHOOL school) => formations.getOrAdd((int)school, DBC.attrgeonConstants.battleMonsterMax);
}

public sealed class RiftSetting : RoamingData
{
    public Formations forms = new();
    public Formation getFormation(int riftBossTemplateId) => forms.getOrAdd(riftBossTemplateId, DBC.riftConstants.lineMonsterMax * 2);
}

public sealed class GbossSetting : RoamingData
{
    public Formations formations = new();
    public Formation getFormation(int bossId) => formations.getOrAdd(bossId, DBC.guildbossConstants.battleMonsterMax);
}

public sealed class GwarSetting : RoamingData
{
    public Formations formations = new();
    public Formation getFormation(int round) => formations.getOrAdd(round, DBC.gwarConstants.battleMonsterMax);
}

public sealed class RaidSetting : RoamingData
{
    public Formations fire_formations = new(), water_formations = new(), wood_formations = new(), dark_formations = new(), light_formations = new();

    /// <summary>Raids have the five schools; any other has no team.</summary>
    public Formation? getFormation(SCHOOL school, int teamNumber)
    {
        var formations = school switch
        {
            SCHOOL.SCH_WATER => water_formations,
            SCHOOL.SCH_FIRE => fire_formations,
            SCHOOL.SCH_WOOD => wood_formations,
            SCHOOL.SCH_LIGHT => light_formations,
            SCHOOL.SCH_DARK => dark_formations,
            _ => null,
        };
        return formations?.getOrAdd(teamNumber, DBC.raidConstants.lineMonsterMax * 2);
    }
}
