using runtime.rtalobby;
using runtime.rtawatch;

/// <summary>
/// A theatre. On its stage others duel, live or in a replay; around it is the room of one player, or a lobby in which members practise
/// against each other. What plays there stays the same while windows open and close.
/// </summary>
public sealed partial class WindowLiveroom : ChatWindow
{
    [Part] Text titleLabel, peopleCountLabel;
    [Part] Node body, replayObj, playerObj;
    [Part] RadioButton replayBtn, playerBtn;
    [Part] DataListVirtual replayList, playerList;
    [Part] Box banpickAnchor;

    RTALive? _room;
    LobbyDetail? _lobby;
    PanelBanpick banpickPanel = null!;

    protected override void onAwake()
    {
        base.onAwake();
        (replayBtn.onClick, playerBtn.onClick) = (refreshTab, refreshTab);
        replayList.onClick = row => View.open(WINDOW_ID.REPLAY, replayList.datas![row]);
        bindStage();
        bindRoom();
        PrefabUtil.register<PanelBanpick>(PREFAB_TYPE.PANEL, "panel_banpick");
        banpickPanel = PrefabUtil.get<PanelBanpick>()!;
        banpickPanel.setParent(banpickAnchor);
        banpickPanel.fullfill(0);
        banpickPanel.isInRoom = true;
    }

    protected override void onOpen()
    {
        playerBtn.selected = true;
        _room = initParam as RTALive;
        _lobby = initParam as LobbyDetail;
        followed = null;
        // The game may have begun anew while something was on its way to the stage.
        (curReplayId, curSpectating) = (0, false);
        refreshTab();
        windowMode();
        banpickPanel.visible = true;
        banpickPanel.showEmpty();
        initChat();
        resetMenu();
        if (_room != null) initRoom(_room);
        else if (_lobby != null) initLobby();
        updateRoomStatus();
        listenToStage();
    }

    void refreshTab()
    {
        (replayObj.active, playerObj.active) = (replayBtn.selected, playerBtn.selected);
        replayList.scrollTo(0);
        playerList.scrollTo(0);
    }

    public override void Close()
    {
        if (isSceneSwitching) return;
        // Whoever only watches may go at any time.
        if (inBattle && !battle.isWatch) View.open(WINDOW_ID.ALERT, DBC.text.cannot_during_battle);
        else base.Close();
    }

    protected override void onClose()
    {
        stopCurrentPlaying();
        LevelManager.unloadBattle();
        // He may have entered the next one already.
        if (_room != null && _room == Runtime.rtawatch.room) sys.dispatch(RTAEvent.LEAVE_LIVE);
        if (_lobby != null && _lobby == Runtime.rtalobby.curLobby)
        {
            if (!_lobby.isClosed) sys.dispatch(RTALobbyEvent.LEAVE);
            Runtime.rtalobby.curLobby = null;
        }
        _room = null;
        _lobby = null;
        onSaved();
    }

    /// <summary>The player's own duel begins, and takes the whole screen.</summary>
    public override void onSaved() => (Runtime.battle.windowMode, View.loadingScreen) = (false, View.FULLSCREEN_LOADER);
    public override void onReleased()
    {
        windowMode();
        followed = null;
        updateRoomStatus();
    }

    /// <summary>A duel that has begun behind other windows is followed from here on.</summary>
    protected override void onVisibleChanged()
    {
        base.onVisibleChanged();
        if (visiblity && added && !saved) updateRoomStatus();
    }

    protected override void onStackChanged() => showNewChat();

    public override void showNewChat()
    {
        if (body.active) base.showNewChat();
    }
}
