using commdef;
using pb_guildwar;
using runtime.common;
using runtime.gwar;

/// <summary>The lake on which guilds fight: the rival's ships, the own ones below them, and between wars those that would defend.</summary>
public sealed partial class WindowGuildwar : ChatWindow
{
    const double phaseTick = 0.5;

    [Part] AreaCurrency currencyArea;
    [Part] TierInfo tierInfo;
    [Part] Text phaseLabel, phaseLabel2, promptLabel, npcLabel;
    [Part] Box situationObj;
    [Part] GwarHPBoard boardEnemy, boardAlly;
    [Part] Button enrollBtn, quitBtn, infoBtn, placementBtn, shopBtn, helpBtn;
    [Part] VerticalGroup vgroup;

    int phaseTimer;

    static Data? data => Runtime.gwar;
    static GUILD_OFFICIAL official => Runtime.guild?.getMember(Runtime.user.id)?.official ?? GUILD_OFFICIAL.GO_NONE;

    protected override void onAwake()
    {
        base.onAwake();
        enrollBtn.onClick = onEnroll;
        quitBtn.onClick = onQuitEnroll;
        infoBtn.onClick = onInfo;
        placementBtn.onClick = static () => View.open(WINDOW_ID.GWARPLACEMENT);
        shopBtn.onClick = static () => View.open(WINDOW_ID.SHOP, WindowShop.TAB_INDEX.GUILD_SHOP);
        helpBtn.onClick = static () => View.open(WINDOW_ID.HELP, new GameHelpData { title = DBC.text.gwar_help_title, list = [.. DBC.gwarHelps.Values] });
        PrefabUtil.register<KeepRenderer>("renderer", "keep_renderer");
        bindMap();
    }

    protected override void onOpen()
    {
        block(false);
        initChat();
        if (Runtime.guild?.inGuild != true)
        {
            View.open(WINDOW_ID.ALERT, new AlertData { content = DBC.text.battle_not_in_guild, onOK = Handler.make(Close) });
            return;
        }
        tierInfo.init(Runtime.guild.profile!.name);
        updateCurrency();
        update();
        updatePhase();
        phaseTimer = UIClock.repeat(0, phaseTick, -1, updatePhase);
        Screen.resized += onResized;
        showTallyResult();
    }

    protected override void onClose()
    {
        releaseKeeps();
        UIClock.clear(phaseTimer);
        Screen.resized -= onResized;
    }

    protected override void onShow() => mapScroller.node.active = true;
    protected override void onHide() => mapScroller.node.active = false;
    protected override void onStackChanged() => showNewChat();

    public void updateCurrency() => currencyArea.update();

    public override void onReleased() => showTallyResult();

    /// <summary>Never over a battle: then it waits until that is over.</summary>
    public void showTallyResult()
    {
        if (!saved && Runtime.reward is { gwar: not null }) delayCall(static () => View.open(WINDOW_ID.TALLYGWAR));
    }

    /// <summary>Everything for the phase that the war is in.</summary>
    public void update()
    {
        if (data == null) return;
        // The view may be on its way to the other lane.
        Tween.complete(switchTweenId);
        tierInfo.update(data.current, data.best, data.prev);
        if (data.phase != GLOBAL_PHASE.GP_NONE)
        {
            bool isWar = data.phase == GLOBAL_PHASE.GP_WAR, isReal = isWar && data.situation != null, isNpc = isWar && !isReal && data.npcSituation != null;
            bool canEnroll = data.phase == GLOBAL_PHASE.GP_ENROLL && official != GUILD_OFFICIAL.GO_NONE;
            viewBtn.node.active = isReal;
            situationObj.active = isReal;
            tierInfo.node.active = !isReal;
            npcLabel.node.active = isNpc;
            currencyArea.node.active = isReal || isNpc;
            (enrollBtn.node.active, quitBtn.node.active) = (canEnroll && !data.isEnroll, canEnroll && data.isEnroll);
            scrollAnimator.speed = isReal || isNpc ? 1 : 0;
            if (isReal) showWar(data.situation!);
            else if (isNpc) showNpcs(data.npcSituation!);
            else showPresets(data.members.Values);
        }
        updatePhase();
        vgroup.layout();
        resetView();
    }

    void updatePhase()
    {
        if (data == null) return;
        var text = DBC.text;
        string remain(string phase, Countdown until) => strutil.param(phase, timeutil.D_H_M(Math.Max(1, until.remainSecond)));
        (string, string)? lines = data.phase switch
        {
            GLOBAL_PHASE.GP_ENROLL => (remain(data.isEnroll ? text.gwar_enroll_prompt_complete : text.gwar_enroll_prompt, data.phaseEnd), isTooFew ? defenders : ""),
            GLOBAL_PHASE.GP_WAR when data.situation != null => (remain(text.gwar_in_war, data.warEnd), ""),
            GLOBAL_PHASE.GP_WAR when data.npcSituation != null => (remain(text.gwar_in_war, data.warEnd), text.gwar_npc_prompt),
            GLOBAL_PHASE.GP_WAR => (remain(text.gwar_next_enroll_prompt, data.phaseEnd), data.isEnroll ? text.gwar_war_prompt : text.not_enroll),
            GLOBAL_PHASE.GP_WEEK_TALLY => (remain(text.gwar_tally_prompt, data.phaseEnd), text.gwar_tallying),
            _ => null,
        };
        if (lines is var (phase, prompt)) (phaseLabel.text, promptLabel.text) = (phase, prompt);
        phaseLabel2.text = phaseLabel.text;
    }

    static bool isTooFew => data!.defenseCount < DBC.gwarConstants.needPlayerCount;
    static string defenders => strutil.param(DBC.text.join_defense_limit, data!.defenseCount, DBC.gwarConstants.needPlayerCount);

    void onEnroll()
    {
        if (official == GUILD_OFFICIAL.GO_NONE || data == null) return;
        if (isTooFew) View.open(WINDOW_ID.ALERT, defenders);
        else sys.dispatch(GwarEvent.ENROLL);
    }

    void onQuitEnroll()
    {
        if (official != GUILD_OFFICIAL.GO_NONE) sys.dispatch(GwarEvent.QUIT_ENROLL);
    }

    static void onInfo()
    {
        if (data?.phase == GLOBAL_PHASE.GP_WEEK_TALLY) View.prompt(DBC.text.gwar_tallying);
        else View.open(WINDOW_ID.GWARINFO);
    }
}
