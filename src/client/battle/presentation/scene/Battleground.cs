using System.Globalization;
using commdef;
using runtime.battle;

/// <summary>The place where the battle is fought, its camera, and the grounds that carry the camps along.</summary>
public sealed class Battleground(SceneBattle scene) : BattlePart(scene)
{
    /// <summary>So many on each side are seen well from nearby.</summary>
    const int near = 4;
    /// <summary>The floors of a chapter, as they are written on the place.</summary>
    const string scenarioAlphabets = " ABCDEFG", scenarioNumbers = " 1234567";

    readonly List<BattleSceneVariant> battleScenes = [];
    CampGround? allyGround, enemyGround;
    CameraVibrator? vibrator;
    Area windowRect = new(0, 0, 1, 1);

    public TerrainConfig? terrain { get; private set; }

    public void initBattleScenes()
    {
        foreach (string name in LevelManager.getBattleLevels().Select(static level => level.name))
        {
            if (Scenes.get(name) is not { } level) continue;
            var roots = level.roots;
            battleScenes.Add(new(name, roots.SelectMany(static root => root.below<TerrainList>(hidden: true)).FirstOrDefault(),
                roots.FirstOrDefault(root => root.name == name)));
        }
    }

    public void initTerrain(int sceneId, int stageIndex)
    {
        int[] numbers = DBC.scenes.GetValueOrDefault(sceneId)?.terrains ?? [];
        int number = numbers.Length > 0 ? numbers[Math.Min(stageIndex, numbers.Length - 1)] : 1;
        TerrainConfig? found = null;
        foreach (var variant in battleScenes)
        {
            if (variant.setNumber(number) is not { } terrain) continue;
            found = terrain;
            if (Scenes.get(variant.name) is { } level) Scenes.active = level;
        }
        if (found != null) setTerrain(found);
        else Log.printError($"No scene of the battle has a terrain {number}");
    }

    void setTerrain(TerrainConfig value)
    {
        terrain = value;
        var ground = value.battleground;
        node.turn = ground.turn;
        node.position = ground.position;
        node.localScale = ground.treeScale;
        vibrator = value.vibrator;
        BattleHelper.camera = value.mainCamera.cam;
        BattleHelper.initTerrain(value);
        allyGround = follow(value.allyMover, "ally_ground");
        enemyGround = follow(value.enemyMover, "enemy_ground");
        value.disableSpawnMarks();
        value.mainCamera.cam.viewport = windowRect;
        value.mainCamera.isFar = false;
        FloatingUI.calcBorder();
        if (LevelManager.terrainSchool != SCHOOL.SCH_ALONE) value.setSchoolColor(LevelManager.terrainSchool);
        if (LevelManager.terrainMusic != "") value.setMusic(LevelManager.terrainMusic);
        showProgress();
    }

    CampGround? follow(Node? mover, string name)
    {
        if (mover == null) return null;
        var ground = new Node(name, node).add<CampGround>();
        ground.anchor = mover;
        ground.update();
        return ground;
    }

    public void removeTerrain()
    {
        BubblePlayer.dispose();
        BattleHelper.camera = null;
        terrain?.dispose();
        terrain = null;
    }

    /// <summary>What fighters of this side stand on.</summary>
    public Node groundOf(BATTLE_CAMP camp) => (camp == BATTLE_CAMP.ALLY ? allyGround : enemyGround)?.node ?? node;

    public void showProgress()
    {
        var info = battle.info;
        if (info.battleType == BATTLE_TYPE.BTL_SCENARIO && DBC.scenarioFloors.TryGetValue(info.scenarioFloorId, out var floor))
        {
            string names = Config.bases.publishType == PUBLISH_TYPE.SHENHE ? scenarioNumbers : scenarioAlphabets;
            terrain?.setCustomText($"{names.ElementAtOrDefault(floor.floor)}-{battle.stageNum}");
        }
        else if (info.battleType == BATTLE_TYPE.BTL_TOWER) terrain?.setCustomText(info.floor.ToString("00", CultureInfo.InvariantCulture));
    }

    /// <summary>The camera steps back from many, and from great ones.</summary>
    public void makeRoom(Stage stage)
    {
        if (isWide(stage.camps.ally) || isWide(stage.camps.enemy)) terrain?.mainCamera.isFar = true;
    }

    static bool isWide(Camp camp) => camp.units.Count > near || camp.units.Exists(static unit => unit.type == UNIT_TYPE.UNIT_BOSS);

    /// <summary>The live room shows the battle in a window of its own.</summary>
    public void updateWindowMode()
    {
        windowRect = battle.windowMode ? new(SpectateRect.left, 1 - SpectateRect.top - SpectateRect.scale, SpectateRect.scale, SpectateRect.scale) : new(0, 0, 1, 1);
        if (terrain != null) terrain.mainCamera.cam.viewport = windowRect;
        FloatingUI.calcBorder();
    }

    public void setSpeed(int speed)
    {
        terrain?.setSpeed(speed);
        vibrator?.setSpeed(speed);
    }

    public void vibrate(int level) => vibrator?.addVibration(level);
}
