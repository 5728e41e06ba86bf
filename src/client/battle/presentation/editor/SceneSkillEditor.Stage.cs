/*
 * Builds a small battle on a copied stage, with one player and a row of targets made from locally
 * built units. onAwake starts the clock, settings and config; onStart hands scene, camera and
 * layers to BattleHelper, then places the fighters and fills the lists through bind. onRemoved
 * takes it all down again. The order in onStart matters: Runtime.battle must exist before fighter
 * registers units in it, and the terrain before the spawn areas are asked for.
 */
using runtime.battle;
using Unit = runtime.battle.Unit;

/// <summary>Just enough of a battle for one cast.</summary>
public sealed partial class SceneSkillEditor
{
    const int enemyIdStart = 2, stageId = 1;
    /// <summary>How far apart the outermost targets are, and how far every other one stands back.</summary>
    const float row = 14, depth = 1;

    public Template? player, enemy, place;
    /// <summary>Which monsters these are.</summary>
    public int playerId, enemyId;
    public int enemyCount = 3;

    Node stage = null!;
    TerrainConfig terrain = null!;

    protected override void onAwake()
    {
        BattleClock.startup();
        Runtime.recount = new();
        Setting.battle = new();
        Config.loadPresentation();
        // The handler uses terrain, which is null until onStart has copied the stage.
        sys.listen(BattleEvent.SKILL_CAMERA, onSkillCamera);
    }

    void onSkillCamera(string trigger) => terrain.cameraTrigger(trigger);

    protected override void onStart()
    {
        stage = Templates.copy(place!)!;
        terrain = stage.below<TerrainConfig>(hidden: true).First();
        terrain.node.active = true;
        Runtime.battle = new();
        BubblePlayer.init(this);
        BattleHelper.camera = terrain.mainCamera.cam;
        (BattleHelper.floatingLayer, BattleHelper.canvas) = (floatingCanvas, node.get<Canvas>());
        BattleHelper.initTerrain(terrain);
        terrain.disableSpawnMarks();
        terrain.enter(false);

        var areas = BattleHelper.getAreas(stageId)!;
        var (allies, enemies) = (campOf(BATTLE_CAMP.ALLY, areas.ally), campOf(BATTLE_CAMP.ENEMY, areas.enemy));
        units.Add(fighter(player, 0, playerId, allies, "player", 0));
        // Fills the place of id 1, so that a unit's index in the list equals its id: the player at
        // 0 and the targets from 2.
        units.Add(null);
        for (int i = 0; i < enemyCount; i++) units.Add(fighter(enemy, enemyIdStart + i, enemyId, enemies, "target", i));
        Runtime.battle.addStage(new() { stageId = stageId, camps = new(allies, enemies) });
        bind();
    }

    static Camp campOf(BATTLE_CAMP side, SpawnArea area) => new() { stageId = stageId, camp = side, area = area };

    BattleRole? fighter(Template? template, int id, int monster, Camp camp, string spot, int number)
    {
        // A missing template, spot or copy gives null, which the caller still adds, so the ids
        // after it keep their index.
        if (template == null || stage.find(spot) is not { } mark || Templates.copy(template, mark) is not { } copy) return null;
        // The row is centred on the mark. Three targets stand at about -4.67, 0 and 4.67 sideways,
        // the middle one at depth 1 and the others at -1.
        if (camp.camp == BATTLE_CAMP.ENEMY)
            copy.localPosition = new((number - (enemyCount - 1) / 2f) * row / enemyCount, 0, number % 2 == 1 ? depth : -depth);
        // The world position must be read while the copy still hangs below its mark; afterwards it
        // is moved to the stage, and initPosition sets the role at this point.
        var place = copy.position;
        copy.setParent(stage);
        copy.localScale = Vector3.One;
        // One hit point of one is enough for the unit to count as alive.
        var unit = Unit.fromProto(pb_battle.Unit.CreateBuilder().SetUnitId(id).SetMonsterTemplate(monster).SetHp(1).SetMaxHp(1).Build());
        (unit.stageId, unit.camp) = (stageId, camp.camp);
        camp.units.Add(unit);
        Runtime.battle.setUnitStage(id, stageId);
        var role = copy.add<BattleRole>();
        role.init(unit);
        role.onVibrate = vibrate;
        role.initPosition(mark.angles.Y, place);
        return role;
    }

    void bind()
    {
        attackBtn.onClick = onAttackClick;
        healBtn.onClick = onHealClick;
        shakeBtn.onClick = onShakeClick;
        attackList.datas = ["敌方全体", .. Enumerable.Range(1, enemyCount).Select(static number => $"{number}号单位")];
        healList.datas = ["友方全体", "自己", "队友"];
        attackList.refresh();
        healList.refresh();
        // Entry 0 stands for all enemies and entry n for target n. So the second target is chosen
        // at first, the only one if there is one, or entry 0 if there are none.
        attackList.setSelectIndexMute(Math.Min(enemyCount, 2));
    }

    protected override void onRemoved()
    {
        sys.unlistenOf(this);
        BattleHelper.clear();
        BattleClock.shutdown();
        // The stage is still null if the component is removed before onStart has run.
        stage?.destroy();
    }
}
