using dbc;
using runtime.battle;

/// <summary>
/// Ends every battle: how it went, what it brought, and where to go from here. The key frames of its motions and the player's
/// taps lead from the outcome to the experience, to the loot, and to the ways on.
/// </summary>
public sealed partial class WindowResult : LootWindow, IGuideAnswers
{
    [Part] Box bodyRect, alphaGroup, touch, resultGroup, pveBg, pvpBg, lootGroup, normalLootGroup, riftLootGroup, raidLootGroup, gbossLootGroup;
    [Part] Button chatBtn;
    [Part] WidgetChat chatWidget;
    [Part] DataListVirtual buffList;
    [Part] ResultInfoRift riftInfo;
    [Part] ResultInfoRaid raidInfo;
    [Part] ResultInfoGboss gbossInfo;

    /// <summary>Taps lead away from here, or bring the chest.</summary>
    bool touchExit, chestCanAppear;
    /// <summary>The ways on are shown; nothing else comes any more.</summary>
    bool showingExit;

    static Data battle => Runtime.battle;
    static BattleInfo info => Runtime.battle.info;

    protected override void onAwake()
    {
        base.onAwake();
        EventTriggerListener.Get(touch).setDown(_ => onTouch());
        chatWidget.button = chatBtn;
        createPanels(bodyRect);
        createRows();
        wireExits();
    }

    protected override void onOpen()
    {
        beginLoot();
        touchExit = showingExit = chestCanAppear = false;
        expCurCompleteCount = expMaxCompleteCount = 0;
        foreach (var part in (Box[])[timeObj, curTimeObj, bestTimeObj, totalTimeObj, avgTimeObj, fastestTimeObj, chestGroup, victoryGroup, defeatedGroup,
            repeatedGroup, multiGroup,
            pveBg, pvpBg, lootGroup, normalLootGroup, riftLootGroup, raidLootGroup, gbossLootGroup]) part.active = false;
        resultGroup.active = true;
        hideExits();
        monsterList.fill([]);
        collectLoot();
        nameLabel.text = ResultPlace.name();
        updateBuffs();
        vitoryLabel.text = DBC.text.victory;
        showOutcome();
        // Its own music waits already: else that of the town would be heard for a moment.
        AudioManager.setBattleMusic(Guid.Empty);
        sys.dispatch(RTALobbyEvent.RESULT_SHOWN);
        sys.listen(BattleResultEvent.EXP_TWEEN_END, onExpComplete);
        sys.listen(BattleEvent.RESIZE, resize);
        sys.listen(RTALobbyEvent.CLOSE_RESULT, onTouch);
        resize();
    }

    protected override void onClose()
    {
        Tween.kill(goldTweenId);
        goldTweenId = 0;
        hideRows();
        AudioManager.revertMusic();
    }

    protected override void onKeyFrame(string key)
    {
        switch (key)
        {
            case KEY_FRAME.showBattleResult:
                // The best damage so far is shown before a better one takes its place.
                showRewards();
                showTimes();
                showDuelExit();
                break;
            case KEY_FRAME.resultShowEnd:
                chestCanAppear = true;
                monsterList.triggerAll(Trigger.Play);
                break;
            default:
                base.onKeyFrame(key);
                break;
        }
    }

    /// <summary>Each tap ends what still runs, or leads to the next thing.</summary>
    void onTouch()
    {
        if (blockTouch) return;
        if (touchExit) backToMap();
        else if (expCurCompleteCount < expMaxCompleteCount) monsterList.triggerAll(Trigger.Complete);
        else if (riftInfo.isTweening()) riftInfo.completeTween();
        else if (chestCanAppear) openChest();
    }

    /// <summary>The live room shows the battle in a window of its own, and its result there too.</summary>
    void resize()
    {
        if (!battle.windowMode)
        {
            bodyRect.localScale = Vector3.One;
            bodyRect.offsetMin = bodyRect.offsetMax = default;
            return;
        }
        const float rest = 0.5f - SpectateRect.scale / 2;
        var room = ((Box)node).size;
        bodyRect.localScale = new(SpectateRect.scale);
        bodyRect.offsetMin = bodyRect.offsetMax = new(-(rest - SpectateRect.left) * room.X, (rest - SpectateRect.top) * room.Y);
    }

    public void updateBuffs()
    {
        buffList.fill(Runtime.user.buffCenter.getAvailableBuffs(info));
    }

    /// <summary>Somebody speaks; the result waits unseen.</summary>
    public void blockByDialog(bool isBlock) => (alphaGroup.get<Fader>() ?? alphaGroup.add<Fader>()).alpha = isBlock ? 0 : 1;

    void refreshChat()
    {
        showNewChat();
        showImportantChat();
    }

    public void showNewChat()
    {
        if (visiblity && chatWidget.node.shown) chatWidget.playLast();
    }

    public void showImportantChat() => chatWidget.countImportant();

    public bool isShowExit => exitGroup.active;

    public override Box? getGuideRect(GuideStep guide) => guide.element switch
    {
        GUIDE_ELEMENT.BTN_OK => chestPanel.runeGetBtn.node as Box,
        GUIDE_ELEMENT.BTN_HOME => townBtn.node as Box,
        GUIDE_ELEMENT.BTN_BACK => backBtn.node as Box,
        GUIDE_ELEMENT.ITEM_PANEL => chestPanel.getItemPanelRect(),
        GUIDE_ELEMENT.BTN_NEXT => nextBtn.node as Box,
        _ => null,
    };
}
