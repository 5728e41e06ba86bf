using commdef;
using runtime.battle;

/// <summary>
/// The battle in space. It decides nothing: the players of frames say what happens, it shows it, and it turns the player's
/// taps into requests.
/// </summary>
[Templated]
public sealed partial class SceneBattle : SceneBase, ISceneBattle, IBattleScene
{
    const int normalSpeed = 100;

    static SceneBattle? _instance;

    readonly List<BattleSceneVariant> battleScenes = [];
    int curStageIndex = -1;
    // When a scene goes, the next battle may have begun records of its own.
    readonly runtime.recount.Data? recount = Runtime.recount;
    readonly PreloadItem[] loaded = battle.preloadItems ?? [];

    public TerrainConfig? terrain { get; private set; }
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

    public override void start()
    {
        initAuras();
        listen();
        updateSpeed(battle.speedScale);
        foreach (int stageId in battle.frameQueues.Keys) addStagePlayer(stageId);
        initBattleScenes();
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

    void initBattleScenes()
    {
        foreach (string name in LevelManager.getBattleLevels().Select(static level => level.name))
        {
            if (Scenes.get(name) is not { } level) continue;
            var roots = level.roots;
            battleScenes.Add(new(name, roots.SelectMany(static root => root.below<TerrainList>(hidden: true)).FirstOrDefault(),
                roots.FirstOrDefault(root => root.name == name)));
        }
        isReady = true;
    }

    void onBossSkillCamera(string trigger) => terrain?.cameraTrigger(trigger);

    /// <param name="spd">In percent. Moments of slow motion count on top.</param>
    public void updateSpeed(int spd)
    {
        int speed = spd * TimeFreezer.scale / 100;
        terrain?.setSpeed(speed);
        BubblePlayer.setSpeed(speed);
        BattleClock.setScale(speed);
        GlobalAttackInterval.setScale(speed);
        EffectConfig.speed = ProjectileConfig.speed = ChainConfig.speed = speed;
        vibrator?.setSpeed(speed);
        foreach (var role in _units.Values) role.setSpeed(speed);
        SkillIndicator.setSpeed(speed);
        foreach (var shot in projectiles) shot.setSpeed(speed);
    }

    /// <summary>A held battle stands still, whatever is chosen for later.</summary>
    void changeSpeed(int percent) => updateSpeed(battle.isPause ? 0 : percent);
    public void scaleSpeed() => updateSpeed(battle.isPause ? 0 : battle.speedScale);

    /// <summary>The live room shows the battle in a window of its own.</summary>
    public void updateWindowMode()
    {
        windowRect = battle.windowMode ? new(SpectateRect.left, 1 - SpectateRect.top - SpectateRect.scale, SpectateRect.scale, SpectateRect.scale) : new(0, 0, 1, 1);
        if (terrain != null) terrain.mainCamera.cam.viewport = windowRect;
        FloatingUI.calcBorder();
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
        removeTerrain();
        BattleHelper.clear();
        curStageIndex = -1;
        if (_instance == this) _instance = null;
        recount?.clear();
        sys.dispatch(BattleEvent.UNLOAD_PREFAB, loaded);
    }
}
