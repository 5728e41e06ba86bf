/*
 * Shows a guild member where the siege stands: the camps' scores during a war, otherwise his
 * guild's tier and the enrolment. A player without a guild gets an alert and nothing else is set
 * up. For others init arranges the window for the current phase, and a timer keeps the countdown
 * running through tickRemainTime. Afterwards WindowSiegeListener calls init for general updates
 * and the narrower methods for a single camp, the planned keeps or the currency. The enrolment
 * rules read defenseCount, which is only as fresh as the last updateEnrollRequire.
 */
using commdef;
using runtime.common;
using runtime.siege;
using GLOBAL_PHASE = pb_siege.GLOBAL_PHASE;

/// <summary>The hall of the siege, over its map: how far each guild is, how long it still takes, and the ways to everything else.</summary>
public sealed class WindowSiege : ChatWindow
{
    [Part] AreaCurrency currencyArea;
    [Part] TierInfo tierInfo;
    [Part] Box bannerObj;
    [Part] SiegeScoreBoard blueBoard, redBoard, yellowBoard;
    [Part] Text promptLabel, promptLabel2, enrollRequireLabel;
    [Part] Button enrollBtn, quitEnrollBtn, infoBtn, placementBtn, shopBtn, helpBtn;
    [Part] VerticalGroup vgroup;

    /// <summary>Defences that stand in a planned keep.</summary>
    int defenseCount;
    /// <summary>
    /// Handle of the countdown started in onOpen; onClose needs it to stop the ticking.
    /// </summary>
    int phaseTimer;

    static Data? siege => Runtime.siege;
    static GUILD_OFFICIAL official => Runtime.guild?.getMember(Runtime.user.id)?.official ?? GUILD_OFFICIAL.GO_NONE;
    /// <summary>
    /// Compares ranks by their enum value, so the order of GUILD_OFFICIAL matters. A player not
    /// found in the guild counts as GO_NONE.
    /// </summary>
    static bool mayEnroll => official >= DBC.siegeConstants.enrollOfficial;
    static bool isPreparing => siege?.serverPhase == GLOBAL_PHASE.GP_PREPARATION;
    bool isTooFew => defenseCount < DBC.siegeConstants.enrollNeedDefenseCount;

    protected override void onAwake()
    {
        base.onAwake();
        (enrollBtn.onClick, quitEnrollBtn.onClick) = (onEnroll, onQuitEnroll);
        infoBtn.onClick = static () => View.open(WINDOW_ID.SIEGEINFO);
        placementBtn.onClick = static () => View.open(WINDOW_ID.SIEGEFORMS);
        shopBtn.onClick = static () => View.open(WINDOW_ID.SHOP, WindowShop.TAB_INDEX.GUILD_SHOP);
        helpBtn.onClick = static () => View.open(WINDOW_ID.HELP, new GameHelpData { title = DBC.text.siege_help_title, list = [.. DBC.siegeHelps.Values] });
    }

    protected override void onOpen()
    {
        initChat();
        if (Runtime.guild?.inGuild != true)
        {
            View.open(WINDOW_ID.ALERT, new AlertData { content = DBC.text.battle_not_in_guild, onOK = Handler.make(Close) });
            return;
        }
        tierInfo.init(Runtime.guild.profile!.name);
        init();
        phaseTimer = UIClock.repeat(0, 1, -1, tickRemainTime);
    }

    /// <summary>The map has no way back of its own.</summary>
    protected override void onClose()
    {
        View.close(WINDOW_ID.SIEGEMAP);
        UIClock.clear(phaseTimer);
    }

    protected override void afterOpen() => checkTally();
    public override void onReleased() => checkTally();
    protected override void onStackChanged() => showNewChat();

    public void updateCurrency() => currencyArea.update();

    public void checkTally()
    {
        // Called on opening, on release and when a result arrives, because a result that comes
        // while the window is not visible is passed over and has to be picked up by a later call.
        if (visiblity && Runtime.reward is { siege: not null }) delayCall(static () => View.open(WINDOW_ID.TALLYSIEGE));
    }

    /// <summary>Everything for the phase that the siege is in.</summary>
    public void init()
    {
        // The buttons appear for ranks above GO_NONE, while mayEnroll decides at the click whether
        // anything happens. isPreparing is false without a siege, so siege! below is reached only
        // when there is one.
        bool isWar = Runtime.siegeInWar, canEnroll = !isWar && isPreparing && official > GUILD_OFFICIAL.GO_NONE;
        bannerObj.active = isWar;
        currencyArea.node.active = isWar;
        tierInfo.node.active = !isWar;
        (enrollBtn.node.active, quitEnrollBtn.node.active) = (canEnroll && !siege!.isEnroll, canEnroll && siege!.isEnroll);
        enrollRequireLabel.node.active = !isWar && isPreparing;
        if (isWar) siege!.warInfo!.camps.ForEach(updateCamp);
        else tierInfo.update(siege?.history, null, null);
        tickRemainTime();
        updateEnrollRequire();
        updateCurrency();
        // Comes last, since the steps above show, hide and fill the nodes that have to be
        // arranged.
        vgroup.layout();
    }

    public void updateCamp(Camp camp)
    {
        // A camp that belongs to none of the three colours has no board, and its update is
        // ignored.
        var board = siege?.warInfo?.getCampType(camp.campId) switch
        {
            SIEGE_CAMP.BLUE => blueBoard,
            SIEGE_CAMP.RED => redBoard,
            SIEGE_CAMP.YELLOW => yellowBoard,
            _ => null
        };
        board?.update(camp);
    }

    void tickRemainTime()
    {
        if (siege == null) return;
        var text = DBC.text;
        // Cases are tried from the top. The enrolled one has to stand before the general
        // preparation one, which would match it too, and a missing warInfo is caught before the
        // phase is looked at.
        string prompt = siege switch
        {
            { serverPhase: GLOBAL_PHASE.GP_PREPARATION, isEnroll: true } => text.siege_phase_enroll_complete,
            { serverPhase: GLOBAL_PHASE.GP_PREPARATION } => text.siege_phase_enroll,
            { warInfo: null } => text.siege_phase_no_war,
            { phase: SIEGE_PHASE.FIRST_HALF } => text.siege_phase_war_firsthalf,
            { phase: SIEGE_PHASE.HALFTIME } => text.siege_phase_war_rest,
            { phase: SIEGE_PHASE.SECOND_HALF } => text.siege_phase_war_secondhalf,
            { phase: SIEGE_PHASE.POSTWAR } => text.siege_phase_war_postwar,
            _ => text.siege_phase_war_end
        };
        // At least one second is shown, so a phase that is overdue, say by 5 seconds, gives 1 and
        // not a negative time.
        promptLabel.text = promptLabel2.text = strutil.param(prompt, timeutil.D_H_M(Math.Max(1, siege.phaseTime.remainSecond)));
    }

    /// <summary>
    /// Counts the filled slots over the planned keeps: two keeps with 3 and 2 formations make 5,
    /// and no siege makes 0. If an enrolled guild drops below the needed number during preparation,
    /// onQuitEnroll asks a player of sufficient rank whether to withdraw.
    /// </summary>
    public void updateEnrollRequire()
    {
        defenseCount = siege?.presets.keeps.Sum(static keep => keep.slots.Count(static slot => slot.formationId != 0)) ?? 0;
        enrollRequireLabel.text = isTooFew ? strutil.param(DBC.text.siege_enroll_defense_count, defenseCount, DBC.siegeConstants.enrollNeedDefenseCount) : "";
        // In the siege itself nobody can step back any more.
        if (isTooFew && isPreparing && siege!.isEnroll) onQuitEnroll();
    }

    /// <summary>
    /// Too low a rank ends silently; too few defences are explained to the player, and no event is
    /// sent.
    /// </summary>
    void onEnroll()
    {
        if (!mayEnroll) return;
        if (isTooFew) View.prompt(DBC.text.siege_enroll_defense_limit);
        else sys.dispatch(SiegeEvent.ENROLL);
    }

    static void onQuitEnroll()
    {
        if (mayEnroll) View.confirm(DBC.text.siege_quit_enroll_alert, Handler.make(static () => sys.dispatch(SiegeEvent.QUIT_ENROLL)));
    }
}
