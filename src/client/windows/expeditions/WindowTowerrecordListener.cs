/*
 * Turns the window's record query into a service call for that difficulty and floor, and passes
 * the retrieved tower list, resolved to records by Runtime.walkthrough, to the view's showList.
 */
using commdef;
using module.service;
using runtime.walkthrough;

namespace module.listener;

public sealed class WindowTowerrecordListener : ListenerBase
{
    [Inject] readonly WindowTowerrecord view = null!;
    [Inject] readonly WalkthroughService service = null!;

    public override void start()
    {
        sys.listen(TowerEvent.QUERY_RECORD, onQueryRecord);
        sys.listen(WalkthroughNotification.RETRIEVED_TOWER, towerRetrievedHandler);
    }

    void onQueryRecord(TOWER_DIFFICULTY difficulty, int floor) => service.queryTowerPass(difficulty, floor);
    void towerRetrievedHandler(WalkthroughList list) => view.showList(Runtime.walkthrough.getRecords(list));
}
