/// <summary>Rules of the battle that hold before it begins.</summary>
public static partial class BattleHelper
{
    /// <summary>How many monsters a side may bring; 0 for a scene without a limit of its own.</summary>
    public static int getMonsterMax(BATTLE_SCENE scene) => scene switch
    {
        BATTLE_SCENE.SCENARIO => DBC.scenarioConstants.battleMonsterMax,
        BATTLE_SCENE.DUNGEON => DBC.dungeonConstants.battleMonsterMax,
        BATTLE_SCENE.RIFT => DBC.riftConstants.battleMonsterMax,
        BATTLE_SCENE.RAID => DBC.raidConstants.battleMonsterMax,
        BATTLE_SCENE.ARENA or BATTLE_SCENE.AIARENA => DBC.arenaConstants.battleMonsterMax,
        BATTLE_SCENE.GWAR => DBC.gwarConstants.battleMonsterMax,
        BATTLE_SCENE.SIEGE => DBC.siegeConstants.battleMonsterMax,
        BATTLE_SCENE.TOWER => DBC.towerConstants.battleMonsterMax,
        BATTLE_SCENE.GUILDBOSS => DBC.guildbossConstants.battleMonsterMax,
        BATTLE_SCENE.ATTRGEON => DBC.attrgeonConstants.battleMonsterMax,
        BATTLE_SCENE.RELIGEON => DBC.religeonConstants.battleMonsterMax,
        _ => 0,
    };
}
