using runtime.guildboss;

/// <summary>What each member has done to a boss this week, the most first.</summary>
public sealed class WindowGbossdetail : WindowBase
{
    [Part] DataListVirtual summaryList;
    [Part] Box emptyLabel;

    GbossSummaryList? data;

    protected override void onOpen()
    {
        data = initParam as GbossSummaryList ?? data;
        List<GbossBattleSummary> sorted = [.. data?.data ?? []];
        sorted.Sort(GbossBattleSummary.compare);
        summaryList.fill(sorted);
        emptyLabel.active = sorted.Count == 0;
    }
}
