/*
 * Joins the walkthrough window to the service: a raid query becomes one of three service calls,
 * and the retrieved list goes back to the view as records.
 */
using commdef;
using module.service;
using module.support;
using runtime.walkthrough;
using static WALKTHROUGH_TYPE;

namespace module.listener;

public sealed class WindowWalkthroughListener : ListenerBase
{
    [Inject] readonly WindowWalkthrough view = null!;
    [Inject] readonly WalkthroughService service = null!;

    public override void start()
    {
        sys.listen(WalkthroughEvent.QUERY_RAID, onQueryRaid);
        sys.listen(WalkthroughNotification.RETRIEVED_RAID, retrievedHandler);
        sys.listen(PrepareEvent.WALKTHROUGH_COPY, onWalkthroughCopy);
    }

    void onQueryRaid(SCHOOL school, DIFFICULTY difficulty, WALKTHROUGH_TYPE sort)
    {
        // Each kind of walkthrough has its own request; a kind that matches none of the three
        // sends nothing.
        if (sort == PASS) service.queryRaidPass(school, difficulty);
        else if (sort == FAST) service.queryRaidFast(school, difficulty);
        else if (sort == MF) service.queryRaidMf(school, difficulty);
    }

    /// <summary>
    /// The teams are not used here; the copy event just closes the window.
    /// </summary>
    void onWalkthroughCopy(TeamBuilder team1, TeamBuilder? team2) => view.Close();
    void retrievedHandler(WalkthroughList list) => view.showList(Runtime.walkthrough.getRecords(list));
}
