using runtime.common;

/// <summary>How the quiet duels of this round went, and what each tier is worth.</summary>
public sealed class WindowAiainfo : WindowBase
{
    const int attackTab = 0, defenseTab = 1, tierTab = 2;

    [Part] AreaTab tabArea;
    [Part] Text infoLabel;
    [Part] DataListVirtual recordList, tierList;
    [Part] ScrollView recordScroller, tierScroller;
    [Part] Node recordEmptyObj, tierHead;
    [Part] Button defenseBtn;

    int curTab;

    protected override void onAwake()
    {
        base.onAwake();
        tabArea.onChange = onTabChange;
        defenseBtn.onClick = static () => View.open(WINDOW_ID.AIA_PLACEMENT);
    }

    protected override void onOpen() => tabArea.selectIndex = attackTab;

    protected override void onStackChanged() => tabArea.visible = stackIndex == 0;

    void onTabChange(int tab)
    {
        curTab = tab;
        recordScroller.node.active = tab != tierTab;
        tierScroller.node.active = tab == tierTab;
        tierHead.active = tab == tierTab;
        infoLabel.node.active = tab != tierTab;
        if (tab == tierTab) refreshTier();
        else refreshLog();
    }

    public void refreshLog()
    {
        if (curTab == attackTab) refreshAttack();
        else if (curTab == defenseTab) refreshDefense();
    }

    void refreshAttack() => show(Runtime.aiarena.info?.attackLogs, DBC.text.attack_this_round, true);
    void refreshDefense() => show(Runtime.aiarena.info?.defenseLogs, DBC.text.defense_this_round, false);

    void show(IReadOnlyList<DuelLog>? logs, string title, bool isAttack)
    {
        int won = logs?.Count(log => log.attackSuccess == isAttack) ?? 0;
        infoLabel.text = logs == null ? "" : strutil.param(DBC.text.labelled, title, strutil.param(DBC.text.n_win_n_lose, won, logs.Count - won));
        recordList.fill(logs);
        recordScroller.position = Vector2.One;
        recordEmptyObj.active = recordList.length == 0;
    }

    void refreshTier()
    {
        tierList.fill([.. DBC.aiaTiers.Values]);
        tierScroller.position = Vector2.One;
        recordEmptyObj.active = false;
    }
}
