using commdef;
using dbc;
using runtime.battle;
using LootItem = runtime.loot.LootItem;

/// <summary>
/// Ends every battle: how it went, what it brought, and where to go from here. The key frames of its motions and the player's
/// taps lead from the outcome to the experience, to the loot, and to the ways on.
/// </summary>
public sealed class WindowResult : LootWindow, IGuideAnswers
{
    const double duelDelay = 2;

    /// <summary>How the chest moves when there is a chest in it.</summary>
    public Motion animatorChest;

    [Part] Box bodyRect, alphaGroup, touch, pveBg, pvpBg;
    [Part] Text nameLabel;
    [Part] Button chatBtn;
    [Part] WidgetChat chatWidget;
    [Part] DataListVirtual buffList;
    [Part] ResultOutcome resultGroup;
    [Part] ResultTimes timeObj;
    [Part] ResultRewards lootGroup;
    [Part] ResultDuels duelGroup;
    [Part] ResultExits exitGroup;

    readonly Queue<LootItem> _battleLoots = new();
    /// <summary>Of several battles.</summary>
    List<LootItem>? _LootItems;

    /// <summary>Taps lead away from here, or bring the chest.</summary>
    bool touchExit, chestCanAppear;
    /// <summary>The ways on are shown; nothing else comes any more.</summary>
    bool showingExit;

    static Data battle => Runtime.battle;
    static BattleInfo info => Runtime.battle.info;

    protected override void onAwake()
    {
        base.onAwake();
        EventTriggerListener.Get(touch).setTouch(onTouch);
        chatWidget.button = chatBtn;
        createPanels(bodyRect);
        foreach (var part in (ResultPart[])[resultGroup, timeObj, lootGroup, duelGroup, exitGroup]) part.join(this);
    }

    protected override void onOpen()
    {
        beginLoot();
        touchExit = showingExit = chestCanAppear = false;
        pveBg.active = pvpBg.active = chestGroup.active = false;
        timeObj.hide();
        lootGroup.hide();
        duelGroup.hide();
        collectLoot();
        nameLabel.text = ResultPlace.name();
        updateBuffs();
        exitGroup.hide(resultGroup.show());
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
        lootGroup.stop();
        resultGroup.hideRows();
        AudioManager.revertMusic();
    }

    protected override void onKeyFrame(string key)
    {
        switch (key)
        {
            case KEY_FRAME.showBattleResult:
                // The best damage so far is shown before a better one takes its place.
                showRewards();
                timeObj.show(resultGroup);
                showDuelExit();
                break;
            case KEY_FRAME.resultShowEnd:
                chestCanAppear = true;
                lootGroup.playExperience();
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
        if (touchExit) exitGroup.backToMap();
        else if (!lootGroup.hurry() && chestCanAppear) openChest();
    }

    void onExpComplete() => lootGroup.countExperience();

    /// <summary>For parts whose plans end with the window.</summary>
    public void after(double delay, Callback then) => invoke(delay, then);

    /// <summary>Behind what battles against the game have brought.</summary>
    public void showGround() => pveBg.active = true;

    void showRewards()
    {
        lootGroup.show();
        if (!Runtime.user.levelUped) return;
        Runtime.user.levelUped = false;
        View.open(WINDOW_ID.LEVELUP);
    }

    /// <summary>Nothing is left to be shown.</summary>
    void showExit()
    {
        clearStage();
        if (info.battleType == BATTLE_TYPE.BTL_ARENA_NPC)
        {
            exitGroup.backToMap();
            return;
        }
        if (!exitGroup.show()) return;
        refreshChat();
        GuideManager.delayRefresh();
        if (exitGroup.isWon) showDialog();
    }

    void clearStage()
    {
        showingExit = true;
        timeObj.node.active = resultGroup.node.active = chestGroup.active = false;
        chestPanel.hide();
        lootPanel.hide();
    }

    /// <summary>Battles between players show their exits at once, with what was won and lost.</summary>
    void showDuelExit()
    {
        if (battle.resultTest != null || battle.resultTestGwar != null || battle.friendlyResult != null)
        {
            clearStage();
            showGround();
            exitGroup.showTest();
        }
        else if (duelGroup.show() is var (replay, share))
        {
            pvpBg.active = true;
            exitGroup.showReplay(replay, share);
            invoke(duelDelay, endDuel);
        }
        else return;
        refreshChat();
    }

    void endDuel()
    {
        chestCanAppear = true;
        touchExit = _battleLoots.Count == 0;
    }

    /// <summary>After a victory the story may go on.</summary>
    void showDialog()
    {
        var found = DBC.dialogs.Values.FirstOrDefault(dialog => !Runtime.newbie.isDialogComplete(dialog) && dialog.condition switch
        {
            DIALOG_TRIGGER_TYPE.DTT_SCENARIO_END => info.battleType == BATTLE_TYPE.BTL_SCENARIO && dialog.param1 == info.scenarioFloorId,
            DIALOG_TRIGGER_TYPE.DTT_TRAIN_END => info.battleType == BATTLE_TYPE.BTL_TRAIN && dialog.param1 == info.trainId,
            DIALOG_TRIGGER_TYPE.DTT_ANY_RIFT_END => info.battleType == BATTLE_TYPE.BTL_RIFT,
            DIALOG_TRIGGER_TYPE.DTT_DUNGEON_END => info.battleType == BATTLE_TYPE.BTL_DUNGEON && dialog.param1 == (int)info.dungeonType && dialog.param2 == info.floor,
            _ => false,
        });
        if (found != null) View.open(WINDOW_ID.DIALOG, found);
    }

    void collectLoot()
    {
        _battleLoots.Clear();
        int lucky = 0;
        foreach (var result in battle.results ?? [])
        {
            if (!result.hasLoot) continue;
            result.hasLoot = false;
            lucky++;
            foreach (var loot in result.loots) _battleLoots.Enqueue(loot);
        }
        if (battle.results == null)
            foreach (var loot in battle.arenaResult?.battleLoots ?? []) _battleLoots.Enqueue(new(loot));
        bool several = lucky > 1;
        chest.motion = several ? animatorLarge : _battleLoots.Any(static loot => loot.chest != null) ? animatorChest : animatorSmall;
        _LootItems = several ? [.. _battleLoots] : null;
        if (several) _battleLoots.Clear();
    }

    /// <summary>The chest comes in, opens for each thing, and makes room for the ways on when it is empty.</summary>
    protected override void openChest()
    {
        if (_LootItems == null && _battleLoots.Count == 0)
        {
            if (_unclaimedLoot.Count > 0) openNextLootBox();
            else if (!showingExit && !lootPanel.visible) showExit();
            return;
        }
        playChest();
    }

    protected override void openNextLootBox()
    {
        if (_LootItems is { } loots)
        {
            _LootItems = null;
            showList(loots, getHistory(loots));
        }
        else if (_battleLoots.TryDequeue(out var loot)) showChest().showLoot(loot);
        else openUnclaimed();
    }

    /// <summary>Boxes from earlier battles that still wait.</summary>
    static List<LootItem>? getHistory(List<LootItem> loots) => Runtime.loot.getBoxCount() == 0 ? null
        : [.. Runtime.loot.boxes.Where(box => !loots.Exists(loot => loot.picking?.id == box.id)).Select(static box => new LootItem(box))];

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

    /// <summary>A battle is shared once.</summary>
    public void onShareComplete() => exitGroup.onShareComplete();

    public void exitRTAWatch()
    {
        close();
        ResultExits.endWatching();
    }

    public bool isShowExit => exitGroup.node.active;

    public override Box? getGuideRect(GuideStep guide) => guide.element switch
    {
        GUIDE_ELEMENT.BTN_OK => chestPanel.runeGetBtn.node as Box,
        GUIDE_ELEMENT.BTN_HOME => exitGroup.townBtn.node as Box,
        GUIDE_ELEMENT.BTN_BACK => exitGroup.backBtn.node as Box,
        GUIDE_ELEMENT.ITEM_PANEL => chestPanel.getItemPanelRect(),
        GUIDE_ELEMENT.BTN_NEXT => exitGroup.nextBtn.node as Box,
        _ => null,
    };
}
