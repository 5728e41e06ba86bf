/*
 * Carries the results window's queries to GwarService and the results back to the view. Each query
 * goes through ask with a flag of its own, the service call and the matching refresh.
 */
using module.service;

namespace module.listener;

public sealed class WindowGwarinfoListener : ResultsListener
{
    [Inject] readonly WindowGwarinfo view = null!;
    [Inject] readonly GwarService service = null!;

    public override void start()
    {
        sys.listen(GwarEvent.QUERY_CONTRIBUTION, onQueryContribution);
        sys.listen(GwarEvent.QUERY_RANK, onQueryRank);
        sys.listen(GwarEvent.QUERY_SUMMARY, onQuerySummary);
        sys.listen(GwarNotification.CONTRI_RESULT, view.refreshContris);
        sys.listen(GwarNotification.RANK_RESULT, view.refreshRank);
        sys.listen(GwarNotification.SUMMARY_RESULT, view.refreshSummary);
    }

    /// <summary>
    /// The flag is passed by ref so that ask can change it; sharing one flag would mix up the
    /// queries.
    /// </summary>
    void onQueryContribution() => ask(ref contriQueried, service.queryContribution, view.refreshContris);
    void onQueryRank() => ask(ref rankQueried, service.queryRank, view.refreshRank);
    void onQuerySummary() => ask(ref summaryQueried, service.queryWarSummary, view.refreshSummary);
}
