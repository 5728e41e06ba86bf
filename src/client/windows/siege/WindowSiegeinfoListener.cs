using module.service;

namespace module.listener;

public sealed class WindowSiegeinfoListener : ListenerBase
{
    [Inject] readonly WindowSiegeinfo view = null!;
    [Inject] readonly SiegeService service = null!;

    /// <summary>The server is asked once for each opening of the window.</summary>
    bool rankQueried, contriQueried, summaryQueried;

    public override void start()
    {
        sys.listen(SiegeEvent.QUERY_CONTRIBUTION, onQueryContribution);
        sys.listen(SiegeEvent.QUERY_RANK, onQueryRank);
        sys.listen(SiegeEvent.QUERY_SUMMARY, onQuerySummary);
        sys.listen(SiegeNotification.CONTRI_RESULT, view.refreshContris);
        sys.listen(SiegeNotification.RANK_RESULT, view.refreshRank);
        sys.listen(SiegeNotification.SUMMARY_RESULT, view.refreshSummary);
        rankQueried = contriQueried = summaryQueried = false;
    }

    void onQueryContribution()
    {
        if (contriQueried) view.refreshContris();
        else service.queryContribution();
        contriQueried = true;
    }

    void onQueryRank()
    {
        if (rankQueried) view.refreshRank();
        else service.queryRank();
        rankQueried = true;
    }

    void onQuerySummary()
    {
        if (summaryQueried) view.refreshSummary();
        else service.querySummary();
        summaryQueried = true;
    }
}
