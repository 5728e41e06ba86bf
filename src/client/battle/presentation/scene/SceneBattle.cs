using commdef;
using runtime.battle;

/// <summary>
/// The battle in space. It decides nothing: the players of frames say what happens, it shows it, and it turns the player's
/// taps into requests. Each of its parts keeps what it needs for its own business.
/// </summary>
[Templated]
public sealed partial class SceneBattle : SceneBase, ISceneBattle, IBattleScene
{
    const int normalSpeed = 100;

    static SceneBattle? _instance;

    // When a scene goes, the next battle may have begun records of its own.
    readonly runtime.recount.Data? recount = Runtime.recount;
    readonly PreloadItem[] loaded = battle.preloadItems ?? [];
    int curStageIndex = -1;

    internal readonly Battleground ground;
    internal readonly Fighters fighters;
    internal readonly Marks marks;
    readonly Arrivals arrivals;
    readonly Fates fates;
    readonly Casts casts;
    readonly BattleEffects effects;
    readonly Targets targets;
    readonly BattlePart[] parts;

    public SceneBattle()
    {
        ground = new(this);
        fighters = new(this);
        marks = new(this);
        arrivals = new(this);
        fates = new(this);
        casts = new(this);
        effects = new(this);
        targets = new(this);
        parts = [ground, fighters, marks, arrivals, fates, casts, effects, targets];
    }

    public TerrainConfig? terrain => ground.terrain;
    public bool isReady { get; private set; }

    static Data battle => Runtime.battle;

    protected override void onAwake()
    {
        _instance = this;
        BattleClock.startup();
        TimeFreezer.startup();
        if (battle.info.battleType == BATTLE_TYPE.BTL_TRAIN) IntroWatcher.startup();
        else if (battle.info.battleType == BATTLE_TYPE.BTL_RAID) GlobalAttackInterval.startup();
        BubblePlayer.init(this);
    }

    protected override void onEnable()
    {
        base.onEnable();
        Input.touched += targets.onTouched;
    }

    protected override void onDisable()
    {
        Input.touched -= targets.onTouched;
        base.onDisable();
    }

    public override void start()
    {
        marks.initAuras();
        listen();
        updateSpeed(battle.speedScale);
        foreach (int stageId in battle.frameQueues.Keys) addStagePlayer(stageId);
        ground.initBattleScenes();
        isReady = true;
        updateWindowMode();
        FramePlayer.scene = this;
    }

    void listen()
    {
        sys.listen(BattleEvent.SKILL_COMPLETE, onUnitSkillComplete);
        sys.listen(BattleEvent.AUTO_MODE_CHANGE, onAutoChanged);
        sys.listen(BattleEvent.SELECT_SKILL, onSkillSelected);
        sys.listen(BattleEvent.SELECT_SWAP, onSwapSelected);
        sys.listen(BattleEvent.ROLE_COLLIDER_TRIGGER, onColliderTrigger);
        sys.listen(BattleEvent.KILL_DROP, onKillDrop);
        sys.listen(BattleEvent.PROC_BOMB, onProcBomb);
        sys.listen(BattleEvent.SPEED_CHANGE, changeSpeed);
        sys.listen(BattleEvent.SPEED_SCALED, scaleSpeed);
        sys.listen(BattleEvent.DYING_LIVING_COMPLETE, onUnitDyingLivingComplete);
        sys.listen(BattleEvent.STANCE_COMPLETE, onUnitStanceComplete);
        sys.listen(BattleNotification.ALLY_FOCUS_UPDATE, onAllySupportChanged);
        sys.listen(BattleEvent.SKILL_CAMERA, onBossSkillCamera);
        sys.listen(BattleEvent.RESIZE, updateWindowMode);
    }

    public void addStagePlayer(int stageId) => StagePlayer.create(battle.frameQueues[stageId], node);

    /// <param name="spd">In percent. Moments of slow motion count on top.</param>
    public void updateSpeed(int spd)
    {
        int speed = spd * TimeFreezer.scale / 100;
        ground.setSpeed(speed);
        BubblePlayer.setSpeed(speed);
        BattleClock.setScale(speed);
        GlobalAttackInterval.setScale(speed);
        foreach (var role in fighters.all) role.setSpeed(speed);
        SkillIndicator.setSpeed(speed);
        effects.setSpeed(speed);
    }

    /// <summary>A held battle stands still, whatever is chosen for later.</summary>
    void changeSpeed(int percent) => updateSpeed(battle.isPause ? 0 : percent);
    public void scaleSpeed() => updateSpeed(battle.isPause ? 0 : battle.speedScale);

    public void initTerrain(int sceneId, int stageIndex)
    {
        if (stageIndex == curStageIndex) return;
        curStageIndex = stageIndex;
        ground.removeTerrain();
        foreach (var part in parts) part.forget();
        ground.initTerrain(sceneId, stageIndex);
        updateSpeed(battle.speedScale);
    }

    public void initUnits(int stageId, bool isRecover)
    {
        if (battle.getStage(stageId) is not { } stage) return;
        fates.begin(stageId);
        ground.makeRoom(stage);
        arrivals.addCamp(stage.camps.ally);
        arrivals.addCamp(stage.camps.enemy);
        terrain?.enter(isRecover);
    }

    public void recoverAlly(int stageId)
    {
        foreach (var role in fighters.of(battle.getStage(stageId)?.camps.ally).Where(static role => !role.unit.isDied))
            role.playEffect(Config.battle.hotEffect, ROLE_ANCHOR.FOOT, true, false);
    }

    public void showVictoryMotion(int stageId, bool isWin)
    {
        if (battle.getStage(stageId) is not { } stage || !isWin && !BattleHelper.isPvPBattle()) return;
        foreach (var role in fighters.of(isWin ? stage.camps.ally : stage.camps.enemy).Where(static role => !role.unit.isDied))
        {
            role.removeBuffEffects();
            if (role.unit.stance == 0) role.victory();
        }
        if (isWin) terrain?.playAnimation("victory");
    }

    public float playStageOver(int stageId)
    {
        unselectUnit();
        hideIndicators();
        terrain?.playAnimation("end");
        if (terrain is { selfRunExit: true }) arrivals.runOff(stageId);
        return Config.battle.stagePassSecond;
    }

    public void clearUnits()
    {
        foreach (int stageId in battle.stages.Keys.ToArray()) clearStage(stageId);
    }

    /// <summary>Who dies or returns holds up the next frame, and so do casts that are still playing.</summary>
    public bool isStageBlocking(int stageId, int unitId) => fates.isBusy(stageId, unitId) ?? casts.isPlaying(stageId);

    public void removeBlock(int stageId)
    {
        fates.removeBlock(stageId);
        casts.removeBlock(stageId);
    }

    /// <summary>It fights for the other side now.</summary>
    public void switchUnit(int unitId)
    {
        if (getRole(unitId) is not { } role) return;
        switchStage(unitId);
        Fighters.changeBar(role);
        focusUnit(0, false);
        supportUnit(0);
    }

    public override void dispose()
    {
        if (FramePlayer.scene == this) FramePlayer.scene = null;
        BattleClock.shutdown();
        IntroWatcher.shutdown();
        GlobalAttackInterval.shutdown();
        TimeFreezer.shutdown();
        StagePlayer.disposeAll();
        AudioManager.setBattleMusic(Guid.Empty);
        AudioManager.skillUnmute();
        updateSpeed(normalSpeed);
        ground.removeTerrain();
        BattleHelper.clear();
        curStageIndex = -1;
        if (_instance == this) _instance = null;
        recount?.clear();
        sys.dispatch(BattleEvent.UNLOAD_PREFAB, loaded);
    }
}
