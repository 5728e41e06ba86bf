using commdef;
using dbc;
using runtime.chat;

/// <summary>The ways on: which buttons there are after which battle, and where they lead.</summary>
public sealed class ResultExits : ResultPart
{
    const int lastStage = 7, lastDungeonFloor = 10, lastTowerFloor = 100;

    /// <summary>Which buttons are shown; null leaves one as it is.</summary>
    public readonly record struct Exit(bool? replay, bool? share, bool? next, bool? rerun);

    [Part] Box commonGroup;
    [Part] Text exitLabel;
    [Part] HorizontalGroup btnGroup, replayGroup;
    [Part] public Button backBtn, townBtn, nextBtn;
    [Part] Button rerunBtn, replayBtn, shareBtn;

    BATTLE_RESULT _result;
    /// <summary>Where this battle leads, and how it went. It is the same when the player has watched it again.</summary>
    (Exit ways, BATTLE_RESULT result)? workedOut;
    /// <summary>A lesson stands before the next stage.</summary>
    bool scenarioNextTrain;

    public bool isWon => _result == BATTLE_RESULT.BR_WIN;

    protected override void bind()
    {
        nextBtn.onClick = onNextClicked;
        nextBtn.onDisableClick = onNextDisableClicked;
        rerunBtn.onClick = onRerunClicked;
        backBtn.onClick = onBackClicked;
        townBtn.onClick = onTownClicked;
        replayBtn.onClick = onReplayClicked;
        shareBtn.onClick = onShareClicked;
    }

    public void hide(BATTLE_RESULT result)
    {
        _result = result;
        node.active = commonGroup.active = replayBtn.node.active = shareBtn.node.active = false;
    }

    /// <summary>False if nothing leads on from here.</summary>
    public bool show()
    {
        if (!battle.isPlayback) workedOut = findExit() is { } found ? (found, _result) : null;
        if (workedOut is not var (exit, result)) return false;
        _result = result;
        apply(exit);
        townBtn.node.active = true;
        // The first lesson leads home, and the player has seen no map yet.
        backBtn.node.active = info.trainId != DBC.clientConstants.beginnerTrain;
        exitLabel.text = battle.isReplay ? DBC.text.replay_battle_result : ResultAdvice.find(isWon);
        open();
        return true;
    }

    /// <summary>After a team was only tried out.</summary>
    public void showTest()
    {
        bool isShared = info.battleType is BATTLE_TYPE.BTL_ARENA_CHALLENGE or BATTLE_TYPE.BTL_GUILDWAR or BATTLE_TYPE.BTL_SIEGE or BATTLE_TYPE.BTL_AIARENA;
        apply(new(true, isShared, false, isShared || info.battleType == BATTLE_TYPE.BTL_DEMO));
        townBtn.node.active = false;
        backBtn.node.active = true;
        // The word for it has gone with the stage.
        exitLabel.text = _result switch { BATTLE_RESULT.BR_WIN => DBC.text.victory, BATTLE_RESULT.BR_LOSE => DBC.text.defeated, _ => DBC.text.draw };
        open();
    }

    /// <summary>After a duel a tap leads back; there is only something to watch and to share.</summary>
    public void showReplay(bool? replay, bool? share)
    {
        node.active = true;
        apply(new(replay, share, null, null));
        replayGroup.layout();
    }

    void apply(Exit exit)
    {
        set(replayBtn, exit.replay == true ? battle.isSavedWhole : exit.replay);
        set(shareBtn, exit.share);
        set(nextBtn, exit.next);
        set(rerunBtn, exit.rerun);
    }

    static void set(Button button, bool? shown) => button.node.active = shown ?? button.node.active;

    void open()
    {
        node.active = commonGroup.active = true;
        replayGroup.layout();
        btnGroup.layout();
    }

    Exit? findExit()
    {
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
                return new(true, false, isWon && info.floor < lastTowerFloor, !isWon);
            case BATTLE_TYPE.BTL_TRAIN: return new(null, null, isWon && DBC.trains.GetValueOrDefault(info.trainId)?.invisibleInMap != true, !isWon);
            case BATTLE_TYPE.BTL_RIFT or BATTLE_TYPE.BTL_RAID: return new(true, true, false, true);
            case BATTLE_TYPE.BTL_GUILDBOSS: return new(false, false, false, !battle.isReplay);
            case BATTLE_TYPE.BTL_FESTIVAL:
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
        scenarioNextTrain = stage.difficulty == DIFFICULTY.DIFF_NORMAL && DBC.trains.Values.Any(training =>
            !Runtime.train.clearedIds.Contains(training.id) && training.scenarioId == stage.chapterId && training.insertFloor == stage.floor + 1);
        return Runtime.scenario.isProgressUpdated() && !Runtime.scenario.isComplete(stage.chapterId, stage.difficulty, stage.floor + 1) && isWon
            && stage.floor != lastStage;
    }

    void onNextDisableClicked() => View.prompt(DBC.text.no_next_stage);

    void onNextClicked()
    {
        if (scenarioNextTrain && info.battleType == BATTLE_TYPE.BTL_SCENARIO) backToMap();
        else if (ResultWays.findNext() is { } next)
        {
            backToMap();
            View.open(info.battleType == BATTLE_TYPE.BTL_TOWER ? WINDOW_ID.PRETOWER : WINDOW_ID.PREPARE, next);
        }
    }

    void onRerunClicked()
    {
        if (info.battleType == BATTLE_TYPE.BTL_DEMO) rerunDemo();
        else if (ResultWays.findRerun() is var (window, param))
        {
            backToMap();
            if (param != null) View.open(window, param);
        }
        battle.test.clear();
    }

    void rerunDemo()
    {
        leave();
        View.open(WINDOW_ID.COLLECTION);
        UIClock.callLater(static () => sys.dispatch(PrepareEvent.ENTER_DEMO, info.demoId));
    }

    void onBackClicked()
    {
        if (info.trainId == DBC.clientConstants.beginnerTrain)
        {
            leave();
            return;
        }
        backToMap();
        battle.test.clear();
    }

    void onTownClicked() => leave();

    void leave()
    {
        window.close();
        LevelManager.unloadBattle();
    }

    /// <summary>To the place that the battle was begun from.</summary>
    public void backToMap()
    {
        leave();
        if (info.battleType == BATTLE_TYPE.BTL_RTA_LADDER && View.isOpen(WINDOW_ID.LIVEROOM)) endWatching();
        else if (ResultWays.isDuel && View.hasStack()) View.releaseStack();
        else
            foreach (var (window, param) in ResultWays.findWayBack()) View.open(window, param);
    }

    void onReplayClicked()
    {
        window.close();
        sys.dispatch(BattleEvent.PLAYBACK_START);
    }

    static void onShareClicked() =>
        View.open(WINDOW_ID.SHARE, new ChatShareData { type = SHARE_TYPE.LAST_BATTLE, title = DBC.text.share_replay, description = DBC.text.watch_this_replay });

    /// <summary>A battle is shared once.</summary>
    public void onShareComplete() => shareBtn.node.active = false;

    public static void endWatching()
    {
        if (battle.isSpectate) sys.dispatch(RTAEvent.SPECTATE_END);
        else if (battle.isReplay) sys.dispatch(RTAEvent.REPLAY_END);
    }
}
