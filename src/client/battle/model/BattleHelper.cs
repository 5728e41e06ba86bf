using runtime.battle;

/// <summary>What everybody in a battle needs to find: the scene, its camera and its layer for labels.</summary>
public static partial class BattleHelper
{
    public static Camera? camera;
    public static TerrainConfig? terrain;
    public static ISceneBattle? scene;
    public static Canvas? canvas;
    public static Box? floatingLayer;

    public static void clear()
    {
        camera = null;
        terrain = null;
        scene = null;
        floatingLayer = null;
        spawnAreas = null;
    }

    public static void initTerrain(TerrainConfig terrain)
    {
        BattleHelper.terrain = terrain;
        spawnAreas = [.. terrain.selfAreas.Select((area, i) =>
            new Rival<SpawnArea>(makeArea(area, true), makeArea(terrain.enemyAreas[Math.Min(i, terrain.enemyAreas.Length - 1)], false)))];
    }

    /// <summary>The scale of a mark is the size of its area.</summary>
    static SpawnArea makeArea(Node mark, bool isAlly)
    {
        var scale = mark.treeScale;
        return new()
        {
            isAlly = isAlly,
            size = new(scale.X / 2, 0, scale.Z / 2),
            position = mark.localPosition,
            worldPosition = mark.position,
            direction = mark.angles.Y,
            directionRad = mark.angles.Y * MathF.PI / 180,
            scale = new(mark.localScale.X, mark.localScale.Z),
            presets = [.. mark.children.Select(static child => child.get<FormationPreset>()).OfType<FormationPreset>()],
        };
    }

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
