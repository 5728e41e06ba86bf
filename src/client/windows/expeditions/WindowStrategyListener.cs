/*
 * Stands between the strategy window and the walkthrough service. The window dispatches a query
 * event with its place and sort, and a handler here turns that pair into one call of the service.
 * The RETRIEVED notifications for all six kinds of place come back to a single handler, which has
 * the records made from the list and shows them in the window. Copying a walkthrough's team closes
 * the window.
 */
using commdef;
using module.service;
using module.support;
using pb_walkthr;
using runtime.walkthrough;
using static WALKTHROUGH_TYPE;

namespace module.listener;

public sealed class WindowStrategyListener : ListenerBase
{
    [Inject] readonly WindowStrategy view = null!;
    [Inject] readonly WalkthroughService service = null!;

    public override void start()
    {
        sys.listen(WalkthroughEvent.QUERY_DUNGEON, onQueryDungeon);
        sys.listen(WalkthroughEvent.QUERY_RIFT, onQueryRift);
        sys.listen(WalkthroughEvent.QUERY_ATTRGEON, onQueryAttrgeon);
        sys.listen(WalkthroughEvent.QUERY_FESTIVAL, onQueryFestival);
        sys.listen(WalkthroughEvent.QUERY_TOWER, onQueryTower);
        sys.listen(WalkthroughEvent.QUERY_RELIGEON, onQueryReligeon);
        sys.listen(PrepareEvent.WALKTHROUGH_COPY, onWalkthroughCopy);
        // The answers share one handler because each brings a WalkthroughList, whatever was asked.
        foreach (string answer in (string[])[WalkthroughNotification.RETRIEVED_DUNGEON, WalkthroughNotification.RETRIEVED_RIFT,
            WalkthroughNotification.RETRIEVED_ATTRGEON,
            WalkthroughNotification.RETRIEVED_TOWER, WalkthroughNotification.RETRIEVED_FESTIVAL, WalkthroughNotification.RETRIEVED_RELIGEON])
            sys.listen(answer, resultRetrievedHandler);
    }

    void onQueryDungeon(DUNGEON_TYPE type, WALKTHROUGH_TYPE sort, DUNGEON_MODE mode, int option)
    {
        // The sorts match what initDungeon offers; another one would send nothing, and the list
        // would stay empty.
        if (sort == PASS) service.queryDungeonPass(type, mode, option);
        else if (sort == FAST) service.queryDungeonFast(type, mode, option);
        else if (sort == MF) service.queryDungeonMf(type, mode, option);
    }

    void onQueryRift(int bossId, WALKTHROUGH_TYPE sort)
    {
        // Rifts are ranked by damage where dungeons are ranked by speed.
        if (sort == PASS) service.queryRiftPass(bossId);
        else if (sort == MF) service.queryRiftMf(bossId);
        else if (sort == DAMAGE) service.queryRiftDamage(bossId);
    }

    void onQueryAttrgeon(SCHOOL school, WALKTHROUGH_TYPE sort)
    {
        // Grottoes have ENERGY in place of MF, as initAttrgeon offers it.
        if (sort == PASS) service.queryAttrgeonPass(school);
        else if (sort == FAST) service.queryAttrgeonFast(school);
        else if (sort == ENERGY) service.queryAttrgeonEnergy(school);
    }

    void onQueryFestival(int battleId, WALKTHROUGH_TYPE sort)
    {
        // Festivals keep the default types, so PASS is the one sort that arrives.
        if (sort == PASS) service.queryFestivalPass(battleId);
    }

    /// <summary>
    /// Takes no sort, since the window sends none for a tower.
    /// </summary>
    void onQueryTower(TOWER_DIFFICULTY difficulty, int floor) => service.queryTowerPass(difficulty, floor);

    void onQueryReligeon(int id, WALKTHROUGH_TYPE sort)
    {
        if (sort == PASS) service.queryReligeonPass(id);
        else if (sort == FAST) service.queryReligeonFast(id);
        else if (sort == MF) service.queryReligeonMf(id);
    }

    /// <summary>
    /// The teams are not needed here; that a copy was made is reason enough to close.
    /// </summary>
    void onWalkthroughCopy(TeamBuilder team1, TeamBuilder? team2) => view.Close();
    void resultRetrievedHandler(WalkthroughList list) => view.showList(Runtime.walkthrough.getRecords(list));
}
