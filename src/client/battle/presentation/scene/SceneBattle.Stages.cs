using System.Globalization;
using commdef;
using runtime.battle;

/// <summary>Places and stages: they are set up, entered, won or lost, and left.</summary>
public sealed partial class SceneBattle
{
    const float defaultPause = 0.3f;
    /// <summary>So many on each side are seen well from nearby.</summary>
    const int near = 4;
    /// <summary>The floors of a chapter, as they are written on the place.</summary>
    const string scenarioAlphabets = " ABCDEFG", scenarioNumbers = " 1234567";

    CampGround? allyGround, enemyGround;
    CameraVibrator? vibrator;
    Area windowRect = new(0, 0, 1, 1);

    public void initTerrain(int sceneId, int stageIndex)
    {
        if (stageIndex == curStageIndex) return;
        curStageIndex = stageIndex;
        removeTerrain();
        _units = [];
        stageCastBatches = [];
        stageCastGroups = [];
        dieLiveUnits = [];
        hangingStanceUnits = [];
        int[] numbers = DBC.scenes.GetValueOrDefault(sceneId)?.terrains ?? [];
        int number = numbers.Length > 0 ? numbers[Math.Min(stageIndex, numbers.Length - 1)] : 1;
        TerrainConfig? found = null;
        foreach (var variant in battleScenes)
        {
            if (variant.setNumber(number) is not { } terrain) continue;
            found = terrain;
            if (Scenes.get(variant.name) is { } scene) Scenes.active = scene;
        }
        if (found != null) setTerrain(found);
        else Log.printError($"No scene of the battle has a terrain {number}");
        updateSpeed(battle.speedScale);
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
        hideAllAura();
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

    void removeTerrain()
    {
        BubblePlayer.dispose();
        BattleHelper.camera = null;
        terrain?.dispose();
        terrain = null;
    }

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

    public void initUnits(int stageId, bool isRecover)
    {
        if (battle.getStage(stageId) is not { } stage) return;
        dieLiveUnits[stageId] = [];
        if (isWide(stage.camps.ally) || isWide(stage.camps.enemy)) terrain?.mainCamera.isFar = true;
        addCamp(stage.camps.ally);
        addCamp(stage.camps.enemy);
        terrain?.enter(isRecover);
    }

    static bool isWide(Camp camp) => camp.units.Count > near || camp.units.Exists(static unit => unit.type == UNIT_TYPE.UNIT_BOSS);

    public void initEnvironment(RTA_ENV environment) => terrain?.switchEnv(environment, true);
    public void changeEnvironment(RTA_ENV environment) => terrain?.switchEnv(environment, false);

    public float playStageEnter(int stageId, bool noAnimation)
    {
        if (battle.getStage(stageId) is not { } stage || terrain == null) return 0;
        float time = spawnAlly(stage.camps.ally, terrain, noAnimation);
        if (noAnimation || !terrain.enemySpawnLater) spawnEnemy(stage.camps.enemy, noAnimation);
        return noAnimation ? 0 : time;
    }

    float spawnAlly(Camp camp, TerrainConfig terrain, bool noAnimation)
    {
        bool runs = !noAnimation && terrain.selfRunEnter;
        foreach (var unit in camp.units)
        {
            if (getRole(unit.id) is not { } role)
            {
                Log.printWarning("cant find unit");
                continue;
            }
            role.procedureVisible = true;
            if (runs && !unit.isDied) runIn(role);
            else role.resetPosition();
        }
        return (runs ? Config.battle.stagePassSecond : 0) + terrain.startDelay;
    }

    /// <summary>From behind its place.</summary>
    void runIn(BattleRole role)
    {
        var home = role.originWorldPosition;
        role.node.position = home - role.node.forward * Config.battle.stagePassDistance;
        role.moveTo(home, Config.battle.stagePassSecond);
    }

    void spawnEnemy(Camp camp, bool noAnimation)
    {
        var units = camp.units.FindAll(static unit => !unit.isReserve);
        var extra = terrain?.extra;
        for (int i = 0; i < units.Count; i++)
        {
            if (getRole(units[i].id) is not { } role) continue;
            if (noAnimation || terrain is not { enemySpawnLater: true }) role.procedureVisible = true;
            else if (extra?.timeOf(i, units.Count) is > 0 and var time) BattleClock.invoke(false, time, role.born);
            else role.born();
        }
    }

    public float delaySpawnEnemy(int stageId, bool noAnimation)
    {
        if (noAnimation || terrain is not { enemySpawnLater: true } place) return 0;
        if (battle.getStage(stageId) is not { } stage)
        {
            Log.printError($"Cannot find battle stage, id{stageId}");
            return 0;
        }
        BattleClock.invoke(false, place.enemySpawnDelay, () => spawnEnemy(stage.camps.enemy, false));
        return place.enemySpawnDelay + (place.extra?.battleStartDelay ?? defaultPause);
    }

    IEnumerable<BattleRole> rolesOf(Camp? camp) => (camp?.units ?? []).Select(unit => getRole(unit.id)).OfType<BattleRole>();

    public void recoverAlly(int stageId)
    {
        foreach (var role in rolesOf(battle.getStage(stageId)?.camps.ally).Where(static role => !role.unit.isDied))
            role.playEffect(Config.battle.hotEffect, ROLE_ANCHOR.FOOT, true, false);
    }

    public void showVictoryMotion(int stageId, bool isWin)
    {
        if (battle.getStage(stageId) is not { } stage || !isWin && !BattleHelper.isPvPBattle()) return;
        foreach (var role in rolesOf(isWin ? stage.camps.ally : stage.camps.enemy).Where(static role => role.unit is { stance: 0, isDied: false })) role.victory();
        if (isWin) terrain?.playAnimation("victory");
    }

    public float playStageOver(int stageId)
    {
        unselectUnit();
        hideIndicators();
        terrain?.playAnimation("end");
        if (terrain is { selfRunExit: true })
            foreach (var role in rolesOf(battle.getStage(stageId)?.camps.ally).Where(static role => !role.unit.isDied))
            {
                role.removeControlEffect();
                role.resetPower();
                role.moveTo(role.node.position + role.node.forward * Config.battle.stagePassDistance, Config.battle.stagePassSecond);
            }
        return Config.battle.stagePassSecond;
    }

    public void clearStage(int stageId)
    {
        foreach (int unitId in _units.Where(pair => pair.Value.unit.stageId == stageId).Select(static pair => pair.Key).ToArray()) destroyUnit(unitId);
        battle.stages.Remove(stageId);
    }

    public void clearUnits()
    {
        foreach (int stageId in battle.stages.Keys.ToArray()) clearStage(stageId);
    }

    /// <summary>Who dies or returns holds up the next frame, and so do casts that are still playing.</summary>
    public bool isStageBlocking(int stageId, int unitId) => dieLiveUnits.TryGetValue(stageId, out var busy) && busy.Count > 0
        ? unitId == 0 || busy.Contains(unitId)
        : stageCastGroups.ContainsKey(stageId);

    public void removeBlock(int stageId)
    {
        if (dieLiveUnits.TryGetValue(stageId, out var busy)) busy.Clear();
        if (stageCastBatches.TryGetValue(stageId, out var batch)) batch.forceComplete();
    }

    public bool isUnitStancing(int stageId) => hangingStanceUnits.TryGetValue(stageId, out var units) && units.Count > 0;
}
