using commdef;

namespace runtime.battle;

/// <summary>What is being fought. The service of the mode fills in what belongs to it.</summary>
public sealed class BattleInfo
{
    public BATTLE_TYPE battleType;
    public int floor;
    public DUNGEON_TYPE dungeonType;
    public TOWER_DIFFICULTY towerDifficulty;
    public DIFFICULTY raidDifficulty;
    public int scenarioFloorId, riftBossId, guildBossId, festivalBattleId, religeonId;
    public SCHOOL raidSchool, attrgeonSchool;
    public int trainId, demoId;
    /// <summary>Templates of those who wait there, as far as the tables know them.</summary>
    public int[] enemies = [];

    /// <summary>Fought in two rounds.</summary>
    public bool isDivideBattleType() => battleType is BATTLE_TYPE.BTL_GUILDWAR or BATTLE_TYPE.BTL_GUILDWAR_NPC;
}
