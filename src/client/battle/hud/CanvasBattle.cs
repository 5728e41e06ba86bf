using commdef;
using runtime.battle;

/// <summary>The controls around a battle. They never speak to the server: what the player wants becomes an event.</summary>
public sealed partial class CanvasBattle : CanvasBase, IBattleControls
{
    static CanvasBattle? _instance;

    [Part] IntroMasker introMasker;
    [Part] Node uiLayer, btnGroup, pauseIcon, progressObj, chatGroup, rtaGroup;
    [Part] PauseButton settingBtn;
    [Part] Button speedBtn, autoBtn, pauseMask, backgroundBtn, attrBtn, chatBtn;
    [Part] Image pauseShade;
    [Part] Text speedLabel, progressLabel;
    [Part] GuideBoard trainBoard;
    [Part] Box topGroup, stanceAnchor, skadaAnchor, bossBarGroup, floatingLayer, btnLayer, startLayer;
    [Part] WidgetSkillList skillList;
    [Part] WidgetBattleMenu menu;
    [Part] WidgetBossSkill bossSkillObj;
    [Part] WidgetInstruction Instruction;
    [Part] WidgetSpectator spectator;
    [Part] WidgetReserver allyReserver, enemyReserver;
    [Part] WidgetChat chat;
    [Part] WidgetMasker masker;
    [Part] RTADaynightClock rtaClock;
    [Part] RTAAlert rtaAlert;
    [Part] WidgetRound round;
    [Part] WidgetWave wave;

    WidgetSkada? skada;
    bool hasAutoBtn, hasSpdBtn, progressVisible, isInDialog, isUIVisible;

    static Data battle => Runtime.battle;
    static BATTLE_TYPE type => battle.info.battleType;
    static bool repeats => Runtime.continuous is { isForegroundRunning: true };
    static bool inLiveRoom => View.isOpen(WINDOW_ID.LIVEROOM);

    protected override void onAwake()
    {
        base.onAwake();
        _instance = this;
        PrefabUtil.register<UnitBarBoss>(PREFAB_TYPE.BATTLE, "unit_bar_boss");
        PrefabUtil.register<UnitBarRift>(PREFAB_TYPE.BATTLE, "unit_bar_rift");
        PrefabUtil.register<UnitBarRaid>(PREFAB_TYPE.BATTLE, "unit_bar_raid");
        PrefabUtil.register<UnitBarPosture>(PREFAB_TYPE.BATTLE, "unit_bar_posture");
        PrefabUtil.register<WidgetSkada>(PREFAB_TYPE.COMPONENT, "skada");
        BattleHelper.canvas = surface;
        BattleHelper.floatingLayer = floatingLayer;
        introMasker.reset();
        introMasker.onRead = showNextIntro;
        attrBtn.tooltip = new() { position = TOOLTIP_POSITION.TOP, text = DBC.text.attr_advantage_tooltip };
        pauseMask.onClick = settingBtn.onClick = onSettingClick;
        chat.button = chatBtn;
        speedBtn.onClick = onSpeedClick;
        speedBtn.onDisableClick = onSpeedDisableClick;
        backgroundBtn.onClick = onPushBackground;
        autoBtn.onClick = onAutoClick;
    }

    public override void start()
    {
        spectator.init();
        listen();
        GuideManager.canvasBattle = this;
        FramePlayer.canvas = this;
        hideUI();
    }

    void listen()
    {
        sys.listen(BattleEvent.CAST_SPELL, onCast);
        sys.listen(BattleEvent.CAST_SWAP, onSwap);
        sys.listen(BattleEvent.AUTO_MODE_CHANGE, onAutoChanged);
        sys.listen(BattleEvent.SHOW_ROUND_RESULT, showRoundResult);
        sys.listen(BattleEvent.RECOUNT_DAMAGE_UPDATE, refreshSkada);
        sys.listen(BattleEvent.TURN_UPDATE, showTurn);
        sys.listen(BattleEvent.ADD_FLOATING, addFloating);
        sys.listen(BattleEvent.ADD_STATUS_BAR, addBar);
        sys.listen(BattleEvent.REMOVE_STATUS_BAR, removeBar);
        sys.listen(GameEvent.ESC, onSettingClick);
        sys.listen(IntroEvent.DISPLAY, onDisplayIntro);
        sys.listen(BattleEvent.CONDITION_UPDATE, updateCondition);
        sys.listen(BattleEvent.STOP_REPEAT, onRepeatStopped);
        sys.listen(BattleEvent.RESIZE, resizeWindow);
    }

    void showRoundResult(int wave, bool isWin) => round.showResult(wave, isWin);
    void onCast(int number, int targetId) => hideSkillList();
    void onSwap(int unitId) => hideSkillList();

    void onAutoChanged()
    {
        if (battle.isAuto) hideSkillList();
        // Whoever has thought better of it in the menu is asked again when the battle goes on.
        else if (battle.isPause) battle.operatingUnit = null;
    }

    /// <summary>The speed and automatic play belong to the battle, not to this canvas, which serves many.</summary>
    public void init()
    {
        node.active = true;
        lessons.Clear();
        hasAutoBtn = !battle.noAutoMode && !battle.isForceAuto;
        hasSpdBtn = !battle.isRealtime || battle.isReplay || battle.isPlayback;
        speedBtn.disabled = !battle.isRealtime && battle.isSpectate;
        showSpeed();
        autoBtn.selected = battle.isAuto;
        settingBtn.selected = false;
        menu.init();
        initSkada();
        progressVisible = type is BATTLE_TYPE.BTL_TOWER or BATTLE_TYPE.BTL_GUILDBOSS || isSurvival || BattleHelper.isContinuousBattle() && repeats;
        checkRTAUI();
        resizeWindow();
        disableUI();
    }

    void initSkada()
    {
        bool wanted = type is BATTLE_TYPE.BTL_GUILDBOSS or BATTLE_TYPE.BTL_RIFT;
        if (wanted) skada ??= PrefabUtil.get<WidgetSkada>();
        if (skada == null) return;
        skada.node.setParent(skadaAnchor);
        ((Box)skada.node).anchored = default;
        skada.node.active = wanted;
    }

    public void resetSkada() => skada?.reset();

    void refreshSkada()
    {
        if (skada is { running: true }) skada.refresh();
    }

    void disableUI()
    {
        foreach (var part in (Node[])[btnGroup, backgroundBtn.node, chatGroup, settingBtn.node, speedBtn.node, autoBtn.node, progressObj, attrBtn.node,
            trainBoard.node, rtaGroup])
            part.active = false;
        menu.close();
        skada?.reset();
        if (skada != null) skada.node.active = false;
        hideSkillList();
        bossSkillObj.hideBossSkill();
    }

    public void initUI()
    {
        resizeWindow();
        speedBtn.node.active = hasSpdBtn;
        autoBtn.node.active = hasAutoBtn;
        progressObj.active = progressVisible;
        backgroundBtn.node.active = BattleHelper.isContinuousBattle() && repeats;
        if (skada != null)
        {
            skada.node.active = true;
            skada.refresh();
        }
        addBars();
        showReserves();
        showNewChat();
        showImportantChat();
        checkRTAUI();
        // The live room has controls of its own.
        btnGroup.active = settingBtn.node.active = !inLiveRoom;
        Render.debut();
    }

    void checkRTAUI()
    {
        rtaAlert.hide();
        rtaGroup.active = BattleHelper.isRTABattle() && Runtime.rta != null;
        rtaClock.node.active = Runtime.rta?.theme == RTA_SEASON_THEME.RST_DAYNIGHT_SWITCH;
    }

    public void showUI()
    {
        floatingLayer.active = btnLayer.active = true;
        showNewChat();
        showImportantChat();
    }

    public void hideUI()
    {
        if (battle.isPause) resume();
        floatingLayer.active = btnLayer.active = false;
        startLayer.active = true;
    }

    public void setUIVisible(bool visible)
    {
        isUIVisible = visible;
        uiLayer.active = isUIVisible && !isInDialog;
    }

    public void setInDialog(bool value)
    {
        isInDialog = value;
        setUIVisible(isUIVisible);
    }

    public void maskFadeIn(float seconds) => masker.opening(seconds);
    public void maskFadeOut(float seconds) => masker.ending(seconds);

    public override void dispose()
    {
        if (FramePlayer.canvas == this) FramePlayer.canvas = null;
        if (skada != null) PrefabUtil.release(skada);
        skada = null;
        if (_instance == this) _instance = null;
    }
}
