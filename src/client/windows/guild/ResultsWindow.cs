/// <summary>
/// What members have done for the guild in one kind of war, how earlier ones ended, and which guilds are the best. Beside it stand all
/// tiers. What is not known yet is asked for when its page opens.
/// </summary>
public abstract class ResultsWindow : WindowBase
{
    const int contriTab = 0, summaryTab = 1, rankTab = 2;

    [Part] AreaTab tabArea;
    [Part] DataListVirtual contriList, logList, rankList, tierList;
    [Part] ScrollView contriScroll, logScroll, rankScroll;
    [Part] Node logEmpty, rankEmpty;

    protected bool showsContris => contriScroll.node.active;

    protected abstract IReadOnlyList<object> tiers { get; }
    protected abstract IReadOnlyList<object> members { get; }
    protected abstract IReadOnlyList<object> logs { get; }
    protected abstract IReadOnlyList<object> ranks { get; }

    protected abstract void askContris();
    protected abstract void askSummary();
    protected abstract void askRank();

    protected override void onAwake()
    {
        base.onAwake();
        tabArea.onChange = onTabChange;
    }

    protected override void onOpen()
    {
        tierList.showFromTop(tiers);
        tabArea.selectIndex = contriTab;
    }

    protected override void onStackChanged() => tabArea.visible = stackIndex == 0;

    protected virtual void onTabChange(int tab)
    {
        contriScroll.node.active = tab == contriTab;
        logScroll.node.active = tab == summaryTab;
        rankScroll.node.active = tab == rankTab;
        logEmpty.active = rankEmpty.active = false;
        if (tab == contriTab) askContris();
        else if (tab == summaryTab) askSummary();
        else if (tab == rankTab) askRank();
    }

    public virtual void refreshContris() => contriList.showFromTop(members);

    public void refreshSummary()
    {
        logList.showFromTop(logs);
        logEmpty.active = logScroll.node.active && logList.length == 0;
    }

    public void refreshRank()
    {
        rankList.showFromTop(ranks);
        rankEmpty.active = rankScroll.node.active && rankList.length == 0;
    }
}
