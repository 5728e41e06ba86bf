using dbc;
using runtime.arena;

/// <summary>
/// The island of the arena: a tent for each rival, or a wagon for each regular. When all of them are beaten, the next ones come as
/// soon as the player looks.
/// </summary>
public sealed partial class WindowArena : ChatWindow
{
    const double betweenCards = 0.05, arrival = 1, refreshTick = 0.2, seasonTick = 1;
    const int groupSize = 10;

    [Part] Box[] towerContainers;
    [Part] AreaCurrency currencyArea;
    [Part] TierInfo tierInfo;
    [Part] Text refreshLabel, refTimeLabel, phaseLabel, phaseLabel2;
    [Part] ToggleButton switchBtn;
    [Part] Button refreshBtn, placementBtn, infoBtn, shopBtn;

    ArenaUserRenderer?[] keeps = [];
    int refreshTimer, seasonTimer;

    static Data data => Runtime.arena;
    bool isNpcMode => switchBtn.selected;

    protected override void onAwake()
    {
        base.onAwake();
        (refreshBtn.onClick, switchBtn.onClick) = (onRefreshClick, onSwitchClick);
        // The regulars come back by themselves.
        refreshBtn.onDisableClick = static () => View.prompt(DBC.text.arena_refresh_in_cooldown);
        placementBtn.onClick = static () => View.open(WINDOW_ID.ARENAPLACEMENT);
        infoBtn.onClick = static () => View.open(WINDOW_ID.ARENAINFO);
        shopBtn.onClick = static () => View.open(WINDOW_ID.SHOP, WindowShop.TAB_INDEX.GLORY_SHOP);
        keeps = new ArenaUserRenderer?[DBC.arenaConstants.maxPlayerCount];
        PrefabUtil.register<ArenaUserRenderer>("renderer", "arena_user_renderer");
        bindMap();
    }

    protected override void onOpen()
    {
        initChat();
        resizeMap();
        Screen.resized += onResized;
        updateUser();
        updateNpcHint();
        recreateKeep();
        updateCurrency();
        updatePhase();
        showAll();
        updateRefreshLabel();
        refreshTimer = UIClock.repeat(refreshTick, refreshTick, -1, updateRefreshLabel);
        seasonTimer = UIClock.repeat(0, seasonTick, -1, updatePhase);
    }

    protected override void onClose()
    {
        Screen.resized -= onResized;
        releaseKeeps();
        UIClock.clear(refreshTimer);
        UIClock.clear(seasonTimer);
    }

    protected override void afterOpen()
    {
        checkTally();
        checkAllClear();
    }

    public override void onReleased() => checkTally();

    protected override void onStackChanged()
    {
        if (stackIndex != 0) return;
        showNewChat();
        checkAllClear();
    }

    public void updateCurrency() => currencyArea.update();

    public void updateUser()
    {
        tierInfo.init(Runtime.user.name);
        tierInfo.update(data.current, data.best, data.prev);
    }

    public void updatePhase() =>
        phaseLabel.text = phaseLabel2.text = data.tallyRemain.expired ? DBC.text.arena_tallying
            : strutil.param(DBC.text.arena_war_remain, timeutil.D_H_M(data.tallyRemain.remainSecond));

    void updateRefreshLabel()
    {
        int remain = (isNpcMode ? data.npcRemain : data.refreshRemain).remainSecond;
        (refreshLabel.node.active, refTimeLabel.node.active) = (remain < 1, remain >= 1);
        refTimeLabel.text = timeutil.H_M_S(remain);
    }

    void onRefreshClick()
    {
        if (data.refreshRemain.remainSecond > 0) View.prompt(DBC.text.arena_refresh_in_cooldown);
        else sys.dispatch(ArenaEvent.REFRESH_MATCH);
    }

    public void checkTally()
    {
        if (visiblity && Runtime.reward is { arena: not null }) delayCall(static () => View.open(WINDOW_ID.TALLYARENA));
    }

    void onSwitchClick()
    {
        recreateKeep();
        showAll();
    }

    public void refreshPlayer()
    {
        recreateKeep();
        appearAll();
    }

    public void refreshNpc()
    {
        recreateKeep();
        showAll();
    }

    void recreateKeep()
    {
        releaseKeeps();
        refreshBtn.disabled = isNpcMode;
        if (isNpcMode) place(getNpcGroup(), static (card, npc) => card.setNpc(npc));
        else place(data.matcheUsers, static (card, user) => card.setData(user));
    }

    void releaseKeeps()
    {
        foreach (var card in keeps)
            card?.node.destroy();
        Array.Clear(keeps);
    }

    void place<T>(IReadOnlyList<T> rivals, Action<ArenaUserRenderer, T> show)
    {
        for (int i = 0; i < Math.Min(rivals.Count, Math.Min(towerContainers.Length, keeps.Length)); i++)
        {
            if (PrefabUtil.inst<ArenaUserRenderer>() is not { } card) continue;
            card.node.setParent(towerContainers[i]);
            (((Box)card.node).anchored, card.node.localScale) = (default, Vector3.One);
            show(card, rivals[i]);
            keeps[i] = card;
        }
    }

    /// <summary>The first ten of whom somebody is left to beat. Fewer than ten are a group of their own only if there is no other.</summary>
    static NpcUser[] getNpcGroup()
    {
        var groups = data.npcUsers.Values.Chunk(groupSize).ToList();
        if (groups.Count > 1 && groups[^1].Length < groupSize) groups.RemoveAt(groups.Count - 1);
        return groups.Find(static group => Array.Exists(group, static npc => !npc.isDefeated)) ?? groups.LastOrDefault() ?? [];
    }

    void checkAllClear()
    {
        if (!Array.TrueForAll(keeps, static card => card?.isDefeated() == true)) return;
        if (isNpcMode) refreshPlayer();
        else sys.dispatch(ArenaEvent.NEW_MATCH);
    }

    void appearAll()
    {
        if (!Array.TrueForAll(keeps, static card => card?.isDefeated() == false)) return;
        foreach (var (i, card) in keeps.Index())
        {
            card!.hide();
            invoke(i * betweenCards, () =>
            {
                if (keeps[i] == card) card.appear();
            });
        }
        block(true);
        invoke(arrival, () => block(false));
    }

    void showAll()
    {
        foreach (var card in keeps) card?.show();
    }

    public void updateMatch(MatchUser user) => Array.Find(keeps, card => card?.isUser(user) == true)?.setData(user);

    public void updateNpc(NpcUser npc)
    {
        Array.Find(keeps, card => card?.isNpc(npc) == true)?.setNpc(npc);
        updateNpcHint();
    }

    void updateNpcHint() => switchBtn.hint = data.npcUsers.Values.Any(static npc => !npc.isFirstCleared) ? 1 : 0;

    public override Box? getGuideRect(GuideStep step) => (step.element switch
    {
        GUIDE_ELEMENT.DEFENSE_BTN => infoBtn,
        GUIDE_ELEMENT.BTN_SET => placementBtn,
        GUIDE_ELEMENT.BTN_CLOSE => closeBtn,
        _ => null,
    })?.node as Box;
}
