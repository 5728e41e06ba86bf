using dbc;
using runtime.siege;

/// <summary>What members have done in the siege, how earlier ones ended, and which guilds are the best.</summary>
public sealed class WindowSiegeinfo : WindowBase
{
    const int contriTab = 0, summaryTab = 1, rankTab = 2;

    [Part] AreaTab tabArea;
    [Part] DataListVirtual contriList, logList, rankList, tierList;
    [Part] ScrollView contriScroll, logScroll, rankScroll;
    [Part] Node logEmpty, rankEmpty;

    protected override void onAwake()
    {
        base.onAwake();
        tabArea.onChange = onTabChange;
    }

    protected override void onOpen()
    {
        var tiers = DBC.siegeTiers.Values.ToList();
        tiers.Sort(SiegeTier.comparer);
        tierList.showFromTop(tiers);
        tabArea.selectIndex = contriTab;
        onTabChange(contriTab);
    }

    protected override void onClose() { }
    protected override void onStackChanged() => tabArea.visible = stackIndex == 0;

    void onTabChange(int tab)
    {
        (contriScroll.node.active, logScroll.node.active, rankScroll.node.active) = (tab == contriTab, tab == summaryTab, tab == rankTab);
        logEmpty.active = rankEmpty.active = false;
        if (tab == contriTab) sys.dispatch(SiegeEvent.QUERY_CONTRIBUTION);
        else if (tab == summaryTab) sys.dispatch(SiegeEvent.QUERY_SUMMARY);
        else if (tab == rankTab) sys.dispatch(SiegeEvent.QUERY_RANK);
    }

    public void refreshContris()
    {
        var members = Runtime.siege?.members.Values.ToList() ?? [];
        members.Sort(SiegeMember.sort);
        contriList.showFromTop(members);
    }

    public void refreshSummary()
    {
        logList.showFromTop(Runtime.siege?.logs ?? []);
        logEmpty.active = logScroll.node.active && logList.length == 0;
    }

    public void refreshRank()
    {
        rankList.showFromTop(Runtime.siege?.ranks ?? []);
        rankEmpty.active = rankScroll.node.active && rankList.length == 0;
    }
}
