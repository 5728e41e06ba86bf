/*
 * Shows the arena records on four tabs, where attack and defence share one list and one scroller.
 * Choosing a tab runs onTabChange, which first switches the scrollers and then fills the list of
 * that tab from Runtime or DBC. WindowArenainfoListener calls refreshLog and refreshRank again
 * when new data arrives, whichever tab is open.
 */
using runtime.common;

/// <summary>The player's last duels, the best of all, and what each tier is worth.</summary>
public sealed class WindowArenainfo : WindowBase
{
    const int attackTab = 0, defenseTab = 1, rankTab = 2, tierTab = 3;

    [Part] AreaTab tabArea;
    [Part] Text tallyLabel;
    [Part] DataListVirtual revengeList, rankList, tierList;
    [Part] ScrollView revengeScroller, rankScroller, tierScroller;
    [Part] Node revengeEmptyObj;
    [Part] Button defenseBtn;

    protected override void onAwake()
    {
        base.onAwake();
        tabArea.onChange = onTabChange;
        defenseBtn.onClick = static () => View.open(WINDOW_ID.ARENAPLACEMENT);
    }

    protected override void onOpen()
    {
        tallyLabel.text = strutil.param(DBC.text.arena_tally_time_tip, DBC.arenaConstants.tallyStartClock);
        tabArea.selectIndex = attackTab;
    }

    protected override void onStackChanged() => tabArea.visible = stackIndex == 0;

    void onTabChange(int tab)
    {
        // The scrollers are switched before the refresh, because refreshLog and refreshRank read
        // their active state to decide on the empty hint.
        revengeScroller.node.active = tab is attackTab or defenseTab;
        rankScroller.node.active = tab == rankTab;
        tierScroller.node.active = tab == tierTab;
        switch (tab)
        {
            case attackTab: refreshAttack(); break;
            case defenseTab: refreshDefense(); break;
            case rankTab: refreshRank(); break;
            case tierTab: refreshTier(); break;
        }
    }

    void refreshAttack() => show(Runtime.arena.attackLogs);
    void refreshDefense() => show(Runtime.arena.defenseLogs);

    void show(IReadOnlyList<DuelLog> logs)
    {
        revengeList.datas = logs;
        refreshLog();
    }

    public void refreshLog()
    {
        revengeList.refresh();
        revengeScroller.position = Vector2.One;
        revengeEmptyObj.active = revengeList.length == 0 && revengeScroller.node.active;
    }

    public void refreshRank()
    {
        rankList.fill(Runtime.arena.rankUsers);
        rankScroller.position = Vector2.One;
        // A ranking can arrive while the logs are open. With no logs the hint must then stay, so
        // it is hidden only when the ranking itself is on view.
        if (rankScroller.node.active) revengeEmptyObj.active = false;
    }

    void refreshTier()
    {
        // ToList copies the rows, so sorting leaves the table as it is.
        var tiers = DBC.arenaTiers.Values.ToList();
        tiers.Sort(dbc.ArenaTier.comparer);
        tierList.fill(tiers);
        tierScroller.position = Vector2.One;
        revengeEmptyObj.active = false;
    }
}
