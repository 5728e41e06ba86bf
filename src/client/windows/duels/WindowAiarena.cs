using pb_aiarena;
using runtime.aiarena;
using runtime.common;

/// <summary>The garden of the quiet duels, with a gate for each rival. Half of them can be seen at a time.</summary>
public sealed partial class WindowAiarena : ChatWindow
{
    const double seasonTick = 1;

    [Part] Box[] rivalContainers;
    [Part] AreaCurrency currencyArea;
    [Part] TierInfo tierInfo;
    [Part] Node inactiveObj;
    [Part] Text inactiveLabel, phaseLabel, phaseLabel2;
    [Part] Button placementBtn, infoBtn, rewardBtn, helpBtn;

    AiaUserRenderer[]? keeps;
    int seasonTimer;

    static Data data => Runtime.aiarena;

    protected override void onAwake()
    {
        base.onAwake();
        placementBtn.onClick = static () => View.open(WINDOW_ID.AIA_PLACEMENT);
        infoBtn.onClick = static () => View.open(WINDOW_ID.AIA_INFO);
        rewardBtn.onClick = static () => View.open(WINDOW_ID.AIA_REWARD);
        helpBtn.onClick = static () => View.open(WINDOW_ID.HELP, new GameHelpData { title = DBC.text.aiarena_help_title, list = [.. DBC.aiarenaHelps.Values] });
        PrefabUtil.register<AiaUserRenderer>("renderer", "aia_user_renderer");
        bindPanorama();
    }

    protected override void onOpen()
    {
        keeps ??= createKeeps();
        initChat();
        updateUser();
        updateCurrency();
        updatePhase();
        buildKeep();
        checkHint();
        curIsLeft = true;
        onScrollEnd();
        sys.listen(AiarenaEvent.ATTACK, onAttackClick);
        seasonTimer = UIClock.repeat(0, seasonTick, -1, showPhase);
    }

    protected override void onClose() => UIClock.clear(seasonTimer);

    protected override void onStackChanged()
    {
        if (stackIndex == 0) showNewChat();
    }

    AiaUserRenderer[] createKeeps()
    {
        List<AiaUserRenderer> cards = [];
        foreach (var place in rivalContainers.Take(DBC.aiarenaConstants.rivalCount))
        {
            if (PrefabUtil.inst<AiaUserRenderer>() is not { } card) continue;
            card.node.setParent(place);
            (((Box)card.node).anchored, card.node.localScale) = (default, Vector3.One);
            cards.Add(card);
            card.setNumber(cards.Count);
        }
        return [.. cards];
    }

    public void updateCurrency() => currencyArea.update();

    public void updateUser()
    {
        tierInfo.init(Runtime.user.name);
        tierInfo.update(data.current, null, data.prev);
    }

    public void updateUser(AiarenaRival rival) => Array.Find(keeps!, card => card.isUser(rival))?.setData(rival);

    public void showStart()
    {
        updateUser();
        updateCurrency();
        updatePhase();
        buildKeep();
    }

    public void refreshPlayer() => buildKeep();

    void buildKeep()
    {
        foreach (var (i, card) in keeps!.Index())
            if (data.info?.users.ElementAtOrDefault(i) is { } rival) card.setData(rival);
            else card.clear();
    }

    public void updatePhase()
    {
        showPhase();
        inactiveObj.active = data.info == null;
        inactiveLabel.text = data.phase == GLOBAL_PHASE.GP_WAR ? DBC.text.aiarena_not_in_war : DBC.text.aiarena_waiting;
    }

    void showPhase()
    {
        string remain = timeutil.D_H_M(Math.Max(1, data.phaseRemain.remainSecond));
        phaseLabel.text = phaseLabel2.text = data.phase switch
        {
            GLOBAL_PHASE.GP_WAR => strutil.param(DBC.text.arena_war_remain, remain),
            GLOBAL_PHASE.GP_PREPARE => strutil.param(DBC.text.arena_offseason, remain),
            _ => DBC.text.arena_not_open,
        };
    }

    void onAttackClick(long userId)
    {
        if (data.phase != GLOBAL_PHASE.GP_WAR) View.open(WINDOW_ID.ALERT, new AlertData { content = DBC.text.cannot_attack_during_nonbattle });
        else if (data.info?.getUser(userId) is { } rival) View.open(WINDOW_ID.PREAIA, rival);
    }

    /// <summary>Rewards are claimed in their order, so only the next one counts.</summary>
    public void checkHint()
    {
        if (data.rewards.Find(static reward => !reward.isClaimed && reward.number == data.rewardData.number) is { } next) rewardBtn.hint = next.completed ? 1 : 0;
    }
}
