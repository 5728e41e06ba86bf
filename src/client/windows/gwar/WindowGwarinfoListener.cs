using module.service;

namespace module.listener;

public sealed class WindowGwarinfoListener : ListenerBase
{
    [Inject] readonly WindowGwarinfo view = null!;
    [Inject] readonly GwarService service = null!;

    bool rankQueried, contriQueried, summaryQueried;

    public override void start()
    {
        sys.listen(GwarEvent.QUERY_CONTRIBUTION, onQueryContribution);
        sys.listen(GwarEvent.QUERY_RANK, onQueryRank);
        sys.listen(GwarEvent.QUERY_SUMMARY, onQuerySummary);
        sys.listen(GwarNotification.CONTRI_RESULT, view.refreshContris);
        sys.listen(GwarNotification.RANK_RESULT, view.refreshRank);
        sys.listen(GwarNotification.SUMMARY_RESULT, view.refreshSummary);
        rankQueried = contriQueried = summaryQueried = false;
    }

    void onQueryContribution() => ask(ref contriQueried, service.queryContribution, view.refreshContris);
    void onQueryRank() => ask(ref rankQueried, service.queryRank, view.refreshRank);
    void onQuerySummary() => ask(ref summaryQueried, service.queryWarSummary, view.refreshSummary);

    /// <summary>The server is asked once for each opening of the window.</summary>
    static void ask(ref bool queried, Action query, Action refresh)
    {
        if (queried) refresh();
        else query();
        queried = true;
    }
}
