using commdef;

/// <summary>
/// The surface of the hall: who the player is, the ways to every part of the game with the number of things that wait there, and
/// the windows that open by themselves, one after the other.
/// </summary>
public sealed partial class CanvasHall : CanvasBase
{
    const double beginnerDelay = 1, settingDelay = 0.5;
    /// <summary>Pixels of a drag that turn the camera by one whole step.</summary>
    const float dragLength = 800;

    static CanvasHall? _instance;

    [Part] Animator content;
    [Part] Text nameLabel, levelLabel;
    [Part] Image portrait;
    [Part] Button expBtn;
    [Part] Progresser[] expBars;
    [Part] AreaCurrency currency;
    [Part] Button dragBtn;
    [Part]
    Button monsterBtn, summonBtn, mapBtn, strengthenBtn, mailBtn, eventBtn, welfareBtn, paymentBtn, chatBtn, settingBtn, shopBtn, collectionBtn,
        challengeBtn, questBtn, missionBtn, socialBtn, guildBtn, itemBtn, storageBtn, craftBtn;
    [Part] HorizontalGroup bottomRow;
    [Part] Box dock, tray;
    [Part] Node blocker;
    [Part] DataListVirtual buffList;
    [Part] WidgetChat widgetChat;

    /// <summary>This canvas is new: nothing was shown on it, and its first entry has not ended.</summary>
    bool firstShow = true, isFirstEnter = true;

    /// <summary>Before the first training the story leads the player.</summary>
    static bool isBeginner => Runtime.train?.isBeginner() ?? false;
    static bool inHall => LevelManager.curScene == SCENE.UI;

    protected override void onAwake()
    {
        base.onAwake();
        _instance = this;
        GuideManager.canvasHall = this;
        bindButtons();
        (dragBtn.useMoveLimit, dragBtn.useTimeLimit) = (true, true);
        dragBtn.soundEvt = Guid.Empty;
        dragBtn.addDrag(onCameraDrag);
        dragBtn.setEndDrag(onCameraDropped);
        dragBtn.onClick = onCameraClick;
        applyResolution(View.REFER_WIDTH, View.REFER_HEIGHT);
    }

    public override void start()
    {
        blocker.active = true;
        currency.setStyle(CURRENCY_TYPE.ENERGY, CURRENCY_TYPE.INVITATION, CURRENCY_TYPE.GOLD, CURRENCY_TYPE.DIAMOND);
        showUI();
        updateUser();
        updateBuffs();
        checkFunction();
        checkAllHints();
        checkNewLoot();
        firstShow = false;
        // A finger that has just come back from the settings must not open them again.
        settingBtn.disabled = true;
        later(settingDelay, enableSetting);
        sys.listen(AnimEvent.KEYFRAME, onKeyFrame);
        sys.listen(GameEvent.ESC, onEsc);
    }

    void enableSetting() => settingBtn.disabled = false;

    public override void dispose()
    {
        stopSchedule();
        blocker.active = false;
    }

    protected override void onRemoved()
    {
        base.onRemoved();
        AudioManager.revertMusic();
        // The next hall may be there already.
        if (_instance == this) _instance = null;
        if (GuideManager.canvasHall == this) GuideManager.canvasHall = null;
    }

    public void hideUI() => content.node.active = false;

    /// <summary>Beginners see nothing of it before the story has greeted them.</summary>
    public void showUI()
    {
        content.node.active = !(isFirstEnter && isBeginner);
        if (!isFirstEnter)
        {
            content.trigger(Trigger.Show);
            onUIDisplayed();
        }
        else if (isBeginner) later(beginnerDelay, checkDialog);
        else content.trigger(Trigger.Enter);
    }

    void onKeyFrame(string key)
    {
        if (key != KEY_FRAME.canvas_show) return;
        if (isBeginner) checkDialog();
        else onUIDisplayed();
        isFirstEnter = false;
    }

    void onUIDisplayed()
    {
        checkSchedule();
        showNewChat();
        showImportantChat();
        GuideManager.refresh();
    }

    void checkDialog()
    {
        if (!inHall) return;
        if (View.isCovered)
        {
            later(scheduleDelay, checkDialog);
            return;
        }
        if (HallDialogs.find(isFirstEnter) is { } dialog) delayOpenWindow(WINDOW_ID.DIALOG, dialog);
        // The story has greeted him, but his first lesson was refused: he finds the way himself.
        else if (!content.node.active)
        {
            content.node.active = true;
            onUIDisplayed();
        }
    }

    public void updateUser()
    {
        var user = Runtime.user;
        (nameLabel.text, levelLabel.text) = (user.name, strutil.param(DBC.text.lv_n, user.level));
        if (Runtime.monster?.rep is { } rep) portrait.sprite = Atlas.chara?.get(rep.display) ?? portrait.sprite;
        int needed = user.level >= DBC.userMaxLevel ? 0 : DBC.userLevels[user.level].exp2Next;
        float part = needed == 0 ? expBars.Length : user.exp / (float)needed * expBars.Length;
        for (int i = 0; i < expBars.Length; i++) expBars[i].set(Math.Clamp(part - i, 0, 1));
        expBtn.tooltip = needed == 0 ? null : new() { position = TOOLTIP_POSITION.BOTTOM, text = strutil.param(DBC.text.user_exp_tooltip, needed - user.exp) };
        currency.update();
    }

    public void updateBuffs()
    {
        buffList.fill(Runtime.user.buffCenter.buffs);
    }

    /// <summary>Some ways open later, and that to the first missions closes for good.</summary>
    public void checkFunction()
    {
        missionBtn.node.active = Runtime.quest?.mission.isAllComplete() == false;
        strengthenBtn.node.active = Runtime.user.isGm || Runtime.newbie?.isContentOpen(DIALOG_OPEN_FUNCTION.DOF_MONSTER_POWERUP) == true;
        craftBtn.node.active = Runtime.quest?.getTrophy(DBC.clientConstants.craftUnlockTrophy) != null;
        bottomRow.layout();
    }

    /// <summary>The clearer the sides of the screen, the smaller the row of ways.</summary>
    public override void updateCutout()
    {
        base.updateCutout();
        tray.localScale = new(Math.Min(1, (dock.size.X - ((Box)mapBtn.node).size.X) / tray.size.X));
    }

    public void openContent(DIALOG_OPEN_FUNCTION content) => checkFunction();

    void checkNewLoot()
    {
        int waiting = Runtime.loot?.getBoxCount() ?? 0;
        if (firstShow && waiting > 0) sys.dispatch(ChatNotification.REWARD_NOTIFY, strutil.param(DBC.text.pending_loot_notify, waiting));
    }

    void onEsc()
    {
        if (inHall) View.confirm(DBC.text.quit_confirm, Handler.make(Device.quit));
    }

    void onCameraDrag(Touch touch) => sys.dispatch(HallEvent.ROTATE_CAMERA, (touch.position.X - touch.start.X) / dragLength);
    void onCameraDropped(Touch touch) => sys.dispatch(HallEvent.RESET_CAMERA);
    void onCameraClick() => sys.dispatch(HallEvent.TAP_NPC);

    public void block(bool value) => blocker.active = value;

    public override bool visiblity { get => !blocker.active && node.shown && base.visiblity; set => base.visiblity = value; }

    public static void updateCanvasCutout() => _instance?.updateCutout();

    public override Box? getGuideRect(dbc.GuideStep step) => blocker.active ? null : (Box?)(step.element switch
    {
        GUIDE_ELEMENT.BTN_BATTLE => mapBtn.node.find("center"),
        GUIDE_ELEMENT.BTN_POWER_UP => strengthenBtn.node,
        GUIDE_ELEMENT.BTN_MONSTER => monsterBtn.node,
        GUIDE_ELEMENT.BTN_MAIL => mailBtn.node,
        GUIDE_ELEMENT.BTN_SUMMON => summonBtn.node,
        GUIDE_ELEMENT.BTN_MISSION => missionBtn.node,
        _ => null,
    });
}
