using runtime.rta;

/// <summary>
/// Shows those who watch how two players choose against each other, now or in a replay. Then it covers the stage until the battle has
/// been loaded.
/// </summary>
public sealed partial class PanelBanpick : PanelBase
{
    public enum DISPLAY_TYPE { EMPTY, BP, BATTLE }

    /// <summary>So long before the first call everybody is on the stage.</summary>
    const float entering = 1;
    static readonly int starting = Animator.id("start"), entry = Animator.id("enter");

    [Part] Node phaseObj, bpElementObj, bpObj, idleObj, statusObj, roomObj;
    [Part] Text phaseLabel, userLeft, userRight, statusLabel;
    [Part] Progresser phaseBar;
    [Part] BanpickBoard boardLeft, boardRight;
    [Part] TierStar starLeft, starRight;
    [Part] Button touchObj, resizeBtn, stopBtn;
    [Part] Animator panelAnimator;

    RTAMatch? _data;
    /// <summary>Those of who picks first, and of the other.</summary>
    BanpickBoard board_P1 = null!, board_P2 = null!;
    Countdown? curCountdown;
    DISPLAY_TYPE curDisplayType;
    LIVE_STATUS curStatus;
    bool roomIdle;

    protected override void onAwake()
    {
        board_P1 = boardLeft;
        board_P2 = boardRight;
        boardRight.isRival = true;
        touchObj.onClick = directComplete;
        resizeBtn.onClick = onResize;
        stopBtn.onClick = onStop;
        reset();
    }

    protected override void onClose()
    {
        curCountdown = null;
        reset();
    }

    protected override void onFrame() => phaseBar.percentage = curCountdown is { totalSecondF: > 0 } time ? time.remainSecondF / time.totalSecondF : 0;

    public void reset()
    {
        clearTimer();
        _isPlaying = false;
        loadObj.active = loadImageObj.active = false;
        _data = null;
        boardLeft.reset();
        boardRight.reset();
    }

    /// <summary>Only in a room there is something to make larger, and something to go on with afterwards.</summary>
    public bool isInRoom { get => roomObj.active; set => roomObj.active = value; }

    static void onResize() => sys.dispatch(BanpickEvent.RESIZE_PANEL);
    static void onStop() => sys.dispatch(RTAWatchEvent.STOP_PLAYING);

    public void showEmpty() => display(DISPLAY_TYPE.EMPTY);
    public void showBattle() => display(DISPLAY_TYPE.BATTLE);

    void display(DISPLAY_TYPE type)
    {
        curDisplayType = type;
        updateStatus();
    }

    public void setStatus(bool closed, LIVE_STATUS status, bool idle)
    {
        (curStatus, roomIdle) = (status, idle);
        if (closed) statusLabel.text = DBC.text.liveroom_status_closed;
        else if (status != LIVE_STATUS.NONE)
            statusLabel.text = status switch { LIVE_STATUS.BATTLE => DBC.text.liveroom_status_battle, LIVE_STATUS.MATCHING => DBC.text.liveroom_status_matching, _ => DBC.text.liveroom_status_idle };
        updateStatus();
    }

    void updateStatus()
    {
        (bpObj.active, idleObj.active) = (curDisplayType == DISPLAY_TYPE.BP, curDisplayType == DISPLAY_TYPE.EMPTY);
        // The result of a battle lies under the stage, and takes touches itself.
        touchObj.node.active = curDisplayType != DISPLAY_TYPE.BATTLE;
        statusObj.active = curStatus == LIVE_STATUS.BATTLE ? curDisplayType == DISPLAY_TYPE.EMPTY : roomIdle;
    }

    public void setData(RTAMatch match)
    {
        _data = match;
        boardLeft.reset();
        boardRight.reset();
        var (left, right) = match.viewerId == match.player1.userId ? (match.player1, match.player2) : (match.player2, match.player1);
        (userLeft.text, userRight.text) = (left.name, right.name);
        starLeft.setTier(left.tier);
        starRight.setTier(right.tier);
        (board_P1, board_P2) = match.firstPickId == match.viewerId ? (boardLeft, boardRight) : (boardRight, boardLeft);
        board_P1.setFirstPick(true);
        board_P2.setFirstPick(false);
        bpElementObj.active = match.phase != BP_PHASE.NONE;
    }

    /// <summary>All that has been chosen so far.</summary>
    public void applyFormation()
    {
        if (_data == null) return;
        show(board_P1, _data.formationFirst);
        show(board_P2, _data.formationAfter);
    }

    static void show(BanpickBoard board, RTAFormation formation)
    {
        foreach (var (slot, monster) in formation.monsters) board.setPick(slot, monster);
        if (formation.banSlot > 0) board.setIsBanned(formation.banSlot);
        if (formation.reserveSlot > 0) board.setReserve(formation.reserveSlot);
        if (formation.leaderSlot > 0) board.setLeader(formation.leaderSlot);
    }

    public void showEnter(RTAMatch match)
    {
        display(DISPLAY_TYPE.BP);
        phaseObj.active = true;
        float left = match.remainTime.remainSecondF;
        bool isEarly = match.phase == BP_PHASE.PREPARE && left > entering;
        if (isEarly || match.phase == BP_PHASE.NONE) panelAnimator.trigger(starting);
        if (isEarly) invoke(left - entering, playEnter);
        setData(match);
        applyFormation();
    }

    void playEnter() => panelAnimator.trigger(entry);

    public void setSpectate(RTAMatch match)
    {
        display(DISPLAY_TYPE.BP);
        playEnter();
        phaseObj.active = true;
        setData(match);
        applyFormation();
    }

    public void updatePhase()
    {
        if (_data == null) return;
        board_P1.disableBink();
        board_P2.disableBink();
        bpElementObj.active = _data.phase != BP_PHASE.NONE;
        curCountdown = _data.remainTime;
        phaseLabel.text = _data.phase switch
        {
            BP_PHASE.NONE => "",
            BP_PHASE.PREPARE => DBC.text.prepare_prompt_spectate,
            BP_PHASE.PICK => strutil.directed(strutil.format(DBC.text.pick_prompt, _data.getPlayer(_data.operatingUserId).name)),
            BP_PHASE.BAN => DBC.text.ban_prompt_spectate,
            BP_PHASE.SET_RESERVE => DBC.text.set_reserve_prompt_spectate,
            BP_PHASE.SET_LEADER => DBC.text.set_leader_prompt_spectate,
            BP_PHASE.END => DBC.text.countdown_prompt,
            _ => phaseLabel.text,
        };
        if (_data.phase == BP_PHASE.PICK) foreach (int slot in _data.pickingSlots) boardOf(_data.operatingUserId).setBlink(slot);
    }

    BanpickBoard boardOf(long userId) => _data!.isFirstPick(userId) ? board_P1 : board_P2;

    public void slotAdd(long userId, int slot) => redraw(userId, slot);
    public void slotRemove(long userId, int slot) => redraw(userId, slot);

    void redraw(long userId, int slot)
    {
        if (_data == null) return;
        boardOf(userId).setPick(slot, _data.getFormation(userId).monsters.GetValueOrDefault(slot));
        if (_data.isPicking(userId, slot)) boardOf(userId).setBlink(slot);
    }

    public void slotBan(long userId, int slot)
    {
        if (_data != null) boardOf(userId).setBan(slot);
    }

    public void slotLeader(long userId, int slot)
    {
        if (_data != null) boardOf(userId).setLeader(slot);
    }

    public void slotReserve(long userId, int slot)
    {
        if (_data != null) boardOf(userId).setReserve(slot);
    }

    public void P1_QuickBan(int slot) => board_P1.setIsBanned(slot);
    public void P2_QuickBan(int slot) => board_P2.setIsBanned(slot);
}
