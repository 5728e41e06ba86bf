using pb_rta;
using runtime.common;
using runtime.rta;

/// <summary>The hall of the live duels: how the player stands, and the way to the next rival.</summary>
public sealed class WindowRtaui : ChatWindow
{
    static readonly int play = Animator.id("play");

    [Part] AreaCurrency currencyArea;
    [Part] TierInfo tierInfo;
    [Part] Text phaseLabel, broadcastLabel;
    [Part] Node matchGroup, findingGroup;
    [Part] Animator findAnimator;
    [Part] Button matchBtn, stopMatchBtn, helpBtn, lobbyBtn, monsterBtn, watchBtn, infoBtn, shopBtn;
    [Part] ToggleButton broadcastBtn;

    static Data rta => Runtime.rta;

    protected override void onAwake()
    {
        base.onAwake();
        currencyArea.types = [CURRENCY_TYPE.INVITATION_RTA, CURRENCY_TYPE.GLORY_RTA];
        matchBtn.onClick = onMatch;
        stopMatchBtn.onClick = static () => sys.dispatch(RTAEvent.STOP_MATCHING);
        broadcastBtn.onClick = onBroadcast;
        lobbyBtn.onClick = static () => View.open(WINDOW_ID.RTALOBBY);
        watchBtn.onClick = static () => View.open(WINDOW_ID.SPECTATE);
        infoBtn.onClick = static () => View.open(WINDOW_ID.RTADATA);
        monsterBtn.onClick = static () => View.open(WINDOW_ID.MONSTER, WINDOW_MONSTER_TYPE.RTA);
        shopBtn.onClick = static () => View.open(WINDOW_ID.SHOP, WindowShop.TAB_INDEX.RTA_SHOP);
        helpBtn.onClick = static () => View.open(WINDOW_ID.HELP, new GameHelpData { title = DBC.text.rta_help_title, list = [.. DBC.rtaHelps.Values] });
    }

    protected override void onOpen()
    {
        initChat();
        tierInfo.init(Runtime.user.name);
        if (rta.isFinding) showFinding();
        else showIdle();
        broadcastBtn.selected = Runtime.rtawatch.inBroadcast;
        showBroadcast();
        sys.dispatch(RTAEvent.GET_FAVORATE);
        updateRta();
        every(1, 1, showPhase);
    }

    protected override void onClose()
    {
        cancel(showPhase);
        View.close(WINDOW_ID.RTA);
    }

    protected override void onStackChanged() => showNewChat();

    /// <summary>Somebody may be found at any moment.</summary>
    public override void Close()
    {
        if (findingGroup.active) View.open(WINDOW_ID.ALERT, DBC.text.rta_in_matching_cannot_leave);
        else base.Close();
    }

    public void showFinding()
    {
        (matchGroup.active, findingGroup.active) = (false, true);
        findAnimator.setBool(play, true);
    }

    public void showIdle() => (matchGroup.active, findingGroup.active) = (true, false);
    public void showSuccess() => showIdle();

    public void updateRta()
    {
        currencyArea.update();
        tierInfo.update(rta.current, rta.best, rta.prev);
        showPhase();
    }

    void showPhase() => phaseLabel.text = rta.season?.phase switch
    {
        PHASE.MATCHING => strutil.param(DBC.text.arena_war_remain, timeutil.D_H_M(rta.season.endTime.remainSecond)),
        PHASE.TALLY => DBC.text.arena_tallying,
        PHASE.OFF_SEASON => strutil.param(DBC.text.arena_offseason, timeutil.D_H_M(rta.season.endTime.remainSecond)),
        _ => DBC.text.arena_not_open,
    };

    public override void onReleased() => showTallyResult();

    /// <summary>Never over a battle: then it waits until that is over.</summary>
    public void showTallyResult()
    {
        if (!saved && Runtime.reward is { rta: not null }) delayCall(static () => View.open(WINDOW_ID.TALLYRTA));
    }


    void onMatch()
    {
        if (!LiveTeam.isLargeEnough()) LiveTeam.explain();
        else if (rta.season == null) View.prompt(DBC.text.rta_no_season_data);
        else if (rta.season.phase != PHASE.MATCHING) View.prompt(DBC.text.rta_not_match_phase);
        else sys.dispatch(RTAEvent.FIND);
    }

    void onBroadcast()
    {
        showBroadcast();
        sys.dispatch(RTAEvent.SET_BROADCAST, broadcastBtn.selected);
    }

    void showBroadcast() => broadcastLabel.text = broadcastBtn.selected ? DBC.text.spectate_on : DBC.text.spectate_off;
}
