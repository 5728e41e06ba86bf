using dbc;
using runtime.gwar;

/// <summary>What members have done in the war, how earlier ones ended, and which guilds are the best.</summary>
public sealed class WindowGwarinfo : WindowBase
{
    const int contriTab = 0, summaryTab = 1, rankTab = 2;

    [Part] AreaTab tabArea;
    [Part] Text memberCountLabel;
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
        var tiers = DBC.gwarTiers.Values.ToList();
        tiers.Sort(GwarTier.comparer);
        tierList.showFromTop(tiers);
        tabArea.selectIndex = contriTab;
        onTabChange(contriTab);
    }

    protected override void onClose() { }
    protected override void onStackChanged() => tabArea.visible = stackIndex == 0;

    void onTabChange(int tab)
    {
        (contriScroll.node.active, logScroll.node.active, rankScroll.node.active) = (tab == contriTab, tab == summaryTab, tab == rankTab);
        logEmpty.active = rankEmpty.active = memberCountLabel.node.active = false;
        switch (tab)
        {
            case contriTab: sys.dispatch(GwarEvent.QUERY_CONTRIBUTION); break;
            case summaryTab: sys.dispatch(GwarEvent.QUERY_SUMMARY); break;
            case rankTab: sys.dispatch(GwarEvent.QUERY_RANK); break;
        }
    }

    public void refreshContris()
    {
        if (Runtime.gwar is not { } data) return;
        var members = data.members.Values.ToList();
        members.Sort(GwarMember.sort);
        contriList.showFromTop(members);
        int needed = DBC.gwarConstants.needPlayerCount;
        memberCountLabel.node.active = contriScroll.node.active && data.defenseCount < needed;
        memberCountLabel.text = strutil.param(DBC.text.join_defense_limit, data.defenseCount, needed);
    }

    public void refreshSummary()
    {
        logList.showFromTop(Runtime.gwar?.logs ?? []);
        logEmpty.active = logScroll.node.active && logList.length == 0;
    }

    public void refreshRank()
    {
        rankList.showFromTop(Runtime.gwar?.ranks ?? []);
        rankEmpty.active = rankScroll.node.active && rankList.length == 0;
    }
}
