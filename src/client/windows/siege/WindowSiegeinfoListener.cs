/*
 * Joins the siege results window to the service. Each query event goes through the inherited ask
 * with its own flag, a service call and a refresh of the view; each result notification calls that
 * same refresh directly.
 */
using module.service;

namespace module.listener;

public sealed class WindowSiegeinfoListener : ResultsListener
{
    [Inject] readonly WindowSiegeinfo view = null!;
    [Inject] readonly SiegeService service = null!;

    public override void start()
    {
        sys.listen(SiegeEvent.QUERY_CONTRIBUTION, onQueryContribution);
        sys.listen(SiegeEvent.QUERY_RANK, onQueryRank);
        sys.listen(SiegeEvent.QUERY_SUMMARY, onQuerySummary);
        sys.listen(SiegeNotification.CONTRI_RESULT, view.refreshContris);
        sys.listen(SiegeNotification.RANK_RESULT, view.refreshRank);
        sys.listen(SiegeNotification.SUMMARY_RESULT, view.refreshSummary);
    }

    /// <summary>
    /// The flag goes by ref, so ask can change the field itself.
    /// </summary>
    void onQueryContribution() => ask(ref contriQueried, service.queryContribution, view.refreshContris);
    void onQueryRank() => ask(ref rankQueried, service.queryRank, view.refreshRank);
    void onQuerySummary() => ask(ref summaryQueried, service.querySummary, view.refreshSummary);
}
