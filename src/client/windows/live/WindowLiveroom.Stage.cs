/*
 * Runs the stage: what plays, which buttons show, and whether it fills the window or the screen.
 * curReplayId and curSpectating hold what plays, and roomIdle is derived from them and the scene.
 * A replay comes in through onReplayMatch; a live duel is asked for by updateRoomStatus and
 * arrives through showMatchInfo or BP_Spectate. However it ends, the state is cleared first and
 * updateRoomStatus is called after, which may at once ask for the owner's next duel.
 */
using runtime.rta;
using runtime.rtawatch;

/// <summary>What plays on the stage, and how large it is.</summary>
public sealed partial class WindowLiveroom
{
    /// <summary>The replay that plays, and whether somebody is watched live. They outlive the window.</summary>
    static long curReplayId;
    static bool curSpectating;

    [Part] Box windowRect;
    [Part] Node backgroundImage, menuObj;
    [Part] Button continueBtn, touchBtn, resizeBtn, stopBtn, speedBtn;
    [Part] ToggleButton pauseBtn;
    [Part] Text speedLabel;

    /// <summary>The owner's rival in the duel that was shown last. Who has stopped it is not taken back to it, but to the next one.</summary>
    string? followed;

    static runtime.battle.Data battle => Runtime.battle;
    static bool inBattle => LevelManager.curScene == SCENE.BATTLE;
    /// <summary>
    /// A battle scene counts as busy even when neither a replay nor a live duel is noted.
    /// </summary>
    static bool roomIdle => curReplayId == 0 && !curSpectating && !inBattle;
    /// <summary>
    /// True while a loading screen is shown but not complete, or while a battle is still being
    /// unloaded. Starting, stopping and closing are refused in that time.
    /// </summary>
    static bool isSceneSwitching => View.loadingScreen is { isShown: true } screen && !screen.isComplete() || !LevelManager.unloadComplete();

    void bindStage()
    {
        (touchBtn.onClick, continueBtn.onClick) = (togglePause, static () => sys.dispatch(RTALobbyEvent.CLOSE_RESULT));
        resizeBtn.onClick = onResizeBPPanel;
        stopBtn.onClick = quitReplay;
        speedBtn.onClick = onSpeedClick;
        pauseBtn.onClick = onPauseClick;
    }

    void listenToStage()
    {
        // Called at the end of onOpen, so the handlers find the room or lobby already set.
        sys.listen(BanpickEvent.RESIZE_PANEL, onResizeBPPanel);
        sys.listen(RTAEvent.SPECTATE_END, onSpectateEnd);
        sys.listen(RTAEvent.REPLAY_END, onReplayEnd);
        sys.listen(RTANotification.LIVEROOM_LOAD_COMPLETE, onBattleLoaded);
        sys.listen(RTAWatchEvent.REPLAY_MATCH, onReplayMatch);
        sys.listen(RTAWatchEvent.STOP_PLAYING, stopCurrentPlaying);
        sys.listen(RTALobbyEvent.RESULT_SHOWN, onResultShown);
        sys.listen(BattleEvent.RESUMED, onBattleResumed);
    }

    void resetMenu()
    {
        speedBtn.disabled = false;
        pauseBtn.selected = false;
        menuObj.active = false;
        touchBtn.node.active = false;
    }

    public void updateRoomStatus()
    {
        updateBattleUI();
        if (_lobby != null) banpickPanel.setStatus(_lobby.isClosed, _lobby.status, roomIdle);
        if (_room == null) return;
        banpickPanel.setStatus(_room.isClosed, _room.status, roomIdle);
        // Once the rival is gone his name is forgotten, so that a second duel against the same one
        // counts as new.
        if (_room.rival is not { } rival) followed = null;
        else if (followed != rival.name && roomIdle && visiblity && Runtime.rta.match == null)
        {
            // Noted before the request is sent, because status updates repeat: for rival "A" the
            // first one asks to spectate, later ones with "A" do not, and "B" asks again.
            followed = rival.name;
            sys.dispatch(RTAEvent.SPECTATE, _room.id);
        }
    }

    /// <summary>
    /// Sets the buttons by what plays and by the scene. With nothing playing and no battle, only
    /// the resize button shows of the two; in a battle that is watched, stop shows as well.
    /// </summary>
    public void updateBattleUI()
    {
        // The battle shows through the stage.
        backgroundImage.active = !inBattle;
        continueBtn.node.active = battle.windowMode && View.isOpen(WINDOW_ID.RESULT);
        // An open result overrules the rest, so the method returns before the buttons are set by
        // what plays.
        if (View.isOpen(WINDOW_ID.RESULT))
        {
            hideBattleUI();
            return;
        }
        // While players choose, their panel has both buttons itself.
        bool playing = curReplayId != 0 || curSpectating;
        (stopBtn.node.active, resizeBtn.node.active) = (playing && inBattle, !playing || inBattle);
        // Only a replay can be paused or sped up; a live duel has neither button.
        pauseBtn.node.active = speedBtn.node.active = curReplayId != 0 && inBattle;
        showSpeed();
    }

    /// <summary>
    /// An index outside the list gives the default element instead of an exception.
    /// </summary>
    void showSpeed() => speedLabel.text = $"x{strutil.SPEED_INDEXES.ElementAtOrDefault(battle.speedIndexReplay)}";

    void onResultShown()
    {
        hideBattleUI();
        continueBtn.node.active = battle.windowMode;
    }

    void hideBattleUI() => stopBtn.node.active = speedBtn.node.active = false;

    /// <summary>A duel is about to be shown; the players may still get ready.</summary>
    public void showMatchInfo()
    {
        if (!beginSpectate()) return;
        banpickPanel.useImageLoader(false);
        banpickPanel.showEnter(Runtime.rta.match!);
        banpickPanel.updatePhase();
    }

    public void BP_Spectate()
    {
        if (!beginSpectate()) return;
        banpickPanel.setSpectate(Runtime.rta.match!);
        banpickPanel.updatePhase();
    }

    bool beginSpectate()
    {
        // Both callers use the match right after this, so false tells them to leave it.
        if (Runtime.rta.match == null) return false;
        // Must be set before updateRoomStatus, so that the room no longer counts as idle there.
        curSpectating = true;
        updateRoomStatus();
        LevelManager.unloadBattle();
        banpickPanel.visible = true;
        return true;
    }

    public void BP_UpdatePhase() => banpickPanel.updatePhase();
    public void BP_SlotAdd(long userId, int slot) => banpickPanel.slotAdd(userId, slot);
    public void BP_SlotRemove(long userId, int slot) => banpickPanel.slotRemove(userId, slot);
    public void BP_SlotBan(long userId, int slot) => banpickPanel.slotBan(userId, slot);
    public void BP_SlotLeader(long userId, int slot) => banpickPanel.slotLeader(userId, slot);
    public void BP_SlotReserve(long userId, int slot) => banpickPanel.slotReserve(userId, slot);

    public void onBPAbandon()
    {
        banpickPanel.showEmpty();
        curSpectating = false;
        // Only the buttons are renewed at once. The full status has to wait, because it looks for
        // a next duel only when Runtime.rta.match is null.
        updateBattleUI();
        // The match is there until everybody has heard of its end.
        soon(updateRoomStatus);
    }

    /// <summary>The result is gone, perhaps because the owner's next duel begins.</summary>
    void onSpectateEnd()
    {
        // Cleared first, so that updateRoomStatus finds the room idle. The name in followed is
        // kept, and the duel that has just ended is not asked for again.
        curSpectating = false;
        LevelManager.unloadBattle();
        banpickPanel.showEmpty();
        updateRoomStatus();
    }

    void onReplayEnd()
    {
        curReplayId = 0;
        // Unlike after a live duel the name is dropped, so the owner's present duel can be
        // followed even if its rival was seen before.
        followed = null;
        LevelManager.unloadBattle();
        banpickPanel.showEmpty();
        updateRoomStatus();
    }

    void onBattleLoaded()
    {
        // Selected stands for full screen, the opposite of windowMode.
        resizeBtn.selected = !battle.windowMode;
        sys.dispatch(BattleEvent.RESIZE);
    }

    /// <summary>The player's own duel begins. After it he is taken back to what he has watched.</summary>
    public void stopReplayBanpick()
    {
        // Unlike stopCurrentPlaying, this does not hold back while scenes switch, and it sends no
        // ABANDON.
        curReplayId = 0;
        followed = null;
        if (curSpectating) sys.dispatch(RTAEvent.SPECTATE_QUIT);
        curSpectating = false;
        windowMode();
        banpickPanel.reset();
        banpickPanel.showEmpty();
        updateRoomStatus();
    }

    /// <summary>Something else is about to begin. The server knows, and ends a replay by itself.</summary>
    public void unloadBattle()
    {
        if (curSpectating || curReplayId > 0) forgetPlaying();
        LevelManager.forceUnloadBattle();
    }

    void onReplayMatch(RTAReplay replay)
    {
        // A second wish during a switch is dropped, not kept for later.
        if (isSceneSwitching) return;
        if (roomIdle) doStartReplay(replay);
        else View.confirm(DBC.text.quit_cur_watch, Handler.make(doStartReplay, replay));
    }

    void doStartReplay(RTAReplay replay)
    {
        // Choosing the replay that already plays does not start it over.
        if (replay.replayId == curReplayId) return;
        // Must come before the new id and match are set, because forgetPlaying sets the id to 0
        // and may clear the match.
        stopCurrentPlaying();
        LevelManager.unloadBattle();
        curReplayId = replay.replayId;
        var match = Runtime.rta.match = new RTAMatch(replay);
        // The closed state comes from the room, else from the lobby, else it is false. The status
        // is given as BATTLE whatever the owner is doing, since a replay is on.
        banpickPanel.setStatus(_room?.isClosed ?? _lobby?.isClosed ?? false, LIVE_STATUS.BATTLE, false);
        banpickPanel.setReplay(match);
        banpickPanel.useImageLoader(false);
        banpickPanel.play();
        updateBattleUI();
    }

    void stopCurrentPlaying()
    {
        if (isSceneSwitching) return;
        // When its result is there, it has ended for the server too.
        if (curReplayId != 0 && inBattle && battle.rtaResult == null) sys.dispatch(BattleEvent.ABANDON);
        // Comes after the check above, which still needs curReplayId.
        forgetPlaying();
    }

    void forgetPlaying()
    {
        curReplayId = 0;
        if (curSpectating)
        {
            // Cleared before the event goes out, so that whoever reacts to it already finds nobody
            // watched.
            curSpectating = false;
            sys.dispatch(RTAEvent.SPECTATE_QUIT);
        }
        // While the battle scene is up, match and panel are left alone; only the notes of what
        // plays are cleared.
        if (!inBattle)
        {
            // The player's own match is not what plays here.
            if (!Runtime.rta.isInDuel) Runtime.rta.match = null;
            banpickPanel.reset();
            banpickPanel.showEmpty();
        }
        // The result has to go before updateRoomStatus, since updateBattleUI cuts itself short
        // while it is open.
        View.close(WINDOW_ID.RESULT);
        updateRoomStatus();
        resetMenu();
    }

    void quitReplay()
    {
        // There is nothing to quit unless a replay or a live duel is on.
        if (isSceneSwitching || curReplayId == 0 && !curSpectating) return;
        View.confirm(DBC.text.abandon_replay_confirm, Handler.make(stopCurrentPlaying));
    }

    void togglePause()
    {
        // onPauseClick reads the button as the new state, so a touch on the stage has to flip it
        // first.
        pauseBtn.selected = !pauseBtn.selected;
        onPauseClick();
    }

    void onPauseClick()
    {
        bool isPaused = pauseBtn.selected;
        // While paused, the menu and touchBtn show and the speed cannot be changed.
        speedBtn.disabled = menuObj.active = touchBtn.node.active = isPaused;
        sys.dispatch(isPaused ? BattleEvent.PAUSE : BattleEvent.RESUME);
    }

    void onBattleResumed() => (pauseBtn.selected, menuObj.active) = (false, false);

    void onSpeedClick()
    {
        if (!battle.isReplay) return;
        var setting = Setting.battle;
        // Goes round: with 3 speeds, index 2 leads to (2 + 1) % 3 = 0.
        setting.speedIndexReplay = (setting.speedIndexReplay + 1) % DBC.constants.battleSpeeds.Length;
        setting.save();
        // The choice is saved in the settings and copied to the running battle, which is what
        // showSpeed reads.
        battle.speedIndexReplay = setting.speedIndexReplay;
        showSpeed();
        sys.dispatch(BattleEvent.SPEED_CHANGE, battle.speedScale);
    }

    /// <summary>The stage stands in the house.</summary>
    void windowMode() => show(true);
    void fullscreenMode() => show(false);

    void show(bool inWindow)
    {
        (battle.windowMode, View.loadingScreen) = (inWindow, banpickPanel);
        // In full screen the whole body is hidden, which also keeps showNewChat from doing
        // anything.
        body.active = inWindow;
        continueBtn.node.active = inWindow && View.isOpen(WINDOW_ID.RESULT);
        SpectateRect.fit(windowRect, inWindow);
        // Sent last, when mode and rectangle are both settled.
        sys.dispatch(BattleEvent.RESIZE);
    }

    void onResizeBPPanel()
    {
        // Set from the mode that is about to end: in the window it becomes selected, and then the
        // stage goes to full screen.
        resizeBtn.selected = battle.windowMode;
        if (battle.windowMode) fullscreenMode();
        else windowMode();
    }
}
