/*
 * Ends the result by choosing which buttons and duel panels appear. showExit clears the stage, has
 * findExit decide by battle type, and keeps that decision with its outcome in workedOut, so that a
 * playback shows the same ways. showDuelExit fills the panel of a battle between players, or hands
 * tests and friendly battles to showTestExit. These paths set the buttons through apply, where
 * null keeps a button's earlier state. _result is shared: findExit may replace it, and isWon
 * follows it.
 */
using commdef;
using dbc;

/// <summary>The buttons that lead on, by the kind of battle.</summary>
public sealed partial class WindowResult
{
    /// <summary>
    /// These are compared with the floor just fought: new progress on dungeon floor 9 leads on to
    /// 10, on floor 10 it doesn't.
    /// </summary>
    const int lastStage = 7, lastDungeonFloor = 10, lastTowerFloor = 100;
    const double duelDelay = 2;

    /// <summary>Which buttons are shown; null leaves one as it is.</summary>
    readonly record struct Exit(bool? replay, bool? share, bool? next, bool? rerun);

    /// <summary>Where this battle leads, and how it went. It is the same when the player has watched it again.</summary>
    (Exit ways, BATTLE_RESULT result)? workedOut;

    [Part] Box exitGroup, commonGroup;
    [Part] Text exitLabel;
    [Part] HorizontalGroup btnGroup, replayGroup;
    [Part] Button rerunBtn, nextBtn, backBtn, townBtn, replayBtn, shareBtn;
    [Part] ResultInfoArena arenaInfo;
    [Part] ResultInfoRTA rtaInfo;
    [Part] ResultInfoGwar gwarInfo;
    [Part] ResultInfoSiege siegeInfo;
    [Part] ResultInfoAia aiaInfo;

    /// <summary>
    /// Read from _result each time, so it changes when findExit or showExit sets another outcome. A
    /// draw isn't a win.
    /// </summary>
    bool isWon => _result == BATTLE_RESULT.BR_WIN;

    void wireExits()
    {
        nextBtn.onClick = onNextClicked;
        nextBtn.onDisableClick = onNextDisableClicked;
        rerunBtn.onClick = onRerunClicked;
        backBtn.onClick = onBackClicked;
        townBtn.onClick = onTownClicked;
        replayBtn.onClick = onReplayClicked;
        shareBtn.onClick = onShareClicked;
    }

    void hideExits()
    {
        // Replay and share need hiding by themselves: scenario, training and festival exits pass
        // null for them and would keep what was shown before.
        foreach (var part in (Node[])[replayBtn.node, shareBtn.node, exitGroup, commonGroup, arenaInfo.node, rtaInfo.node, gwarInfo.node, siegeInfo.node,
            aiaInfo.node]) part.active = false;
    }

    /// <summary>Nothing is left to be shown.</summary>
    void showExit()
    {
        clearStage();
        if (info.battleType == BATTLE_TYPE.BTL_ARENA_NPC)
        {
            backToMap();
            return;
        }
        // findExit must run before _result is stored, since a tower battle may change it. A type
        // without exits stores null, so the ways of an older battle can't return.
        if (!battle.isPlayback) workedOut = findExit() is { } found ? (found, _result) : null;
        if (workedOut is not var (exit, result)) return;
        // In a playback this restores the first outcome, which isWon needs below for the advice
        // and the dialog.
        _result = result;
        apply(exit);
        townBtn.node.active = true;
        // The first lesson leads home, and the player has seen no map yet.
        backBtn.node.active = info.trainId != DBC.clientConstants.beginnerTrain;
        exitLabel.text = ResultAdvice.find(isWon);
        openExits();
        refreshChat();
        GuideManager.delayRefresh();
        if (isWon) showDialog();
    }

    void clearStage()
    {
        // openChest looks at this flag, so a further tap doesn't begin showExit again.
        showingExit = true;
        timeObj.active = resultGroup.active = chestGroup.active = false;
        chestPanel.hide();
        lootPanel.hide();
    }

    void apply(Exit exit)
    {
        set(replayBtn, exit.replay);
        set(shareBtn, exit.share);
        set(nextBtn, exit.next);
        set(rerunBtn, exit.rerun);
    }

    static void set(Button button, bool? shown) => button.node.active = shown ?? button.node.active;

    void openExits()
    {
        exitGroup.active = commonGroup.active = true;
        replayGroup.layout();
        btnGroup.layout();
    }

    /// <summary>
    /// This does more than answer: the tower case replaces _result, and the scenario case sets
    /// scenarioNextTrain through isStoryOpen. On null, showExit opens no buttons.
    /// </summary>
    Exit? findExit()
    {
        // Next and rerun exclude each other, and share follows replay: further(true) gives true,
        // true, true, false, while a null replay leaves both as they are.
        static Exit further(bool goesOn, bool? replay = true) => new(replay, replay, goesOn, !goesOn);
        bool below(bool isNew) => isNew && info.floor < lastDungeonFloor;
        switch (info.battleType)
        {
            case BATTLE_TYPE.BTL_SCENARIO: return further(isStoryOpen(DBC.scenarioFloors[info.scenarioFloorId]), replay: null);
            case BATTLE_TYPE.BTL_DUNGEON: return further(below(Runtime.dungeon.isProgressUpdated()));
            case BATTLE_TYPE.BTL_ATTRGEON: return further(below(Runtime.attrgeon.isProgressUpdated()));
            case BATTLE_TYPE.BTL_RELIGEON: return further(below(Runtime.religeon.isProgressUpdated()));
            case BATTLE_TYPE.BTL_TOWER:
                // After several floors the last one decides.
                if (battle.results is [.., var last]) _result = last.result;
                // isWon already follows the last floor here. A win on floor 99 offers the next, a
                // loss offers a rerun, and a win on floor 100 offers neither.
                return new(true, false, isWon && info.floor < lastTowerFloor, !isWon);
            // A missing row counts as visible, since null isn't true. A won lesson that is
            // invisible in the map offers neither next nor rerun.
            case BATTLE_TYPE.BTL_TRAIN: return new(null, null, isWon && DBC.trains.GetValueOrDefault(info.trainId)?.invisibleInMap != true, !isWon);
            case BATTLE_TYPE.BTL_RIFT or BATTLE_TYPE.BTL_RAID: return new(true, true, false, true);
            case BATTLE_TYPE.BTL_GUILDBOSS: return new(false, false, false, true);
            case BATTLE_TYPE.BTL_FESTIVAL:
                // A battle without a row, or of another type, gives null and leaves rerun as it
                // stands.
                return new(null, null, false, DBC.festivalBattles.GetValueOrDefault(info.festivalBattleId)?.type switch
                {
                    FESTIVAL_BATTLE_TYPE.FBT_SURVIVAL => true,
                    FESTIVAL_BATTLE_TYPE.FBT_LINEAR => !isWon,
                    _ => null,
                });
            default: return null;
        }
    }

    /// <summary>The next stage has just opened. A lesson may stand before it.</summary>
    bool isStoryOpen(ScenarioFloor stage)
    {
        // Set for onNextClicked, even when the next stage turns out closed. After floor 3 on
        // normal difficulty, an uncleared lesson of the same chapter with insertFloor 4 makes it
        // true.
        scenarioNextTrain = stage.difficulty == DIFFICULTY.DIFF_NORMAL && DBC.trains.Values.Any(training =>
            !Runtime.train.clearedIds.Contains(training.id) && training.scenarioId == stage.chapterId && training.insertFloor == stage.floor + 1);
        // Progress must be new and the following stage not yet complete, so winning an old stage
        // again offers a rerun instead.
        return Runtime.scenario.isProgressUpdated() && !Runtime.scenario.isComplete(stage.chapterId, stage.difficulty, stage.floor + 1) && isWon
            && stage.floor != lastStage;
    }

    /// <summary>Battles between players show their exits at once, with what was won and lost.</summary>
    void showDuelExit()
    {
        if (battle.resultTest != null || battle.resultTestGwar != null || battle.friendlyResult != null) showTestExit();
        else
            switch (info.battleType)
            {
                // A case needs its result as well as its type. Without it the default leaves
                // before the chat is refreshed, as it does for types not listed.
                case BATTLE_TYPE.BTL_ARENA_NPC or BATTLE_TYPE.BTL_ARENA_CHALLENGE when battle.arenaResult is { } result:
                    showDuel(arenaInfo.node, true, info.battleType != BATTLE_TYPE.BTL_ARENA_NPC);
                    arenaInfo.setResult(result);
                    break;
                case BATTLE_TYPE.BTL_GUILDWAR or BATTLE_TYPE.BTL_GUILDWAR_NPC when battle.gwarResult is { } result:
                    showDuel(gwarInfo.node, true, info.battleType == BATTLE_TYPE.BTL_GUILDWAR);
                    gwarInfo.setResult(result);
                    break;
                case BATTLE_TYPE.BTL_SIEGE when battle.siegeResult is { } result:
                    showDuel(siegeInfo.node, true, true);
                    siegeInfo.setResult(result);
                    break;
                case BATTLE_TYPE.BTL_RTA_LADDER when battle.rtaResult is { } result:
                    showDuel(rtaInfo.node, null, null);
                    rtaInfo.setResult(result);
                    break;
                case BATTLE_TYPE.BTL_AIARENA when battle.aiaResult is { } result:
                    showDuel(aiaInfo.node, true, true);
                    aiaInfo.setResult(result);
                    break;
                default: return;
            }
        refreshChat();
    }

    void showTestExit()
    {
        clearStage();
        pveBg.active = true;
        bool isShared = info.battleType is BATTLE_TYPE.BTL_ARENA_CHALLENGE or BATTLE_TYPE.BTL_GUILDWAR or BATTLE_TYPE.BTL_SIEGE or BATTLE_TYPE.BTL_AIARENA;
        // A demo can be rerun but not shared, the four shared types can do both, and others get
        // the replay alone.
        apply(new(true, isShared, false, isShared || info.battleType == BATTLE_TYPE.BTL_DEMO));
        townBtn.node.active = false;
        backBtn.node.active = true;
        // The word for it has gone with the stage.
        exitLabel.text = _result switch { BATTLE_RESULT.BR_WIN => DBC.text.victory, BATTLE_RESULT.BR_LOSE => DBC.text.defeated, _ => DBC.text.draw };
        openExits();
    }

    void showDuel(Node block, bool? replay, bool? share)
    {
        pvpBg.active = exitGroup.active = block.active = true;
        apply(new(replay, share, null, null));
        replayGroup.layout();
        // touchExit is decided when the callback runs, not now: with an item still queued taps go
        // on to the chest, with none they lead back to the map.
        invoke(duelDelay, () => (chestCanAppear, touchExit) = (true, _battleLoots.Count == 0));
    }

    /// <summary>After a victory the story may go on.</summary>
    void showDialog()
    {
        // The first match in table order wins, and completed dialogs are passed over. A rift needs
        // no parameter, while a dungeon must match both type and floor.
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
}
