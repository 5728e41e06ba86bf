/*
 * Shows the teams recorded for one tower floor: opening clears the list and dispatches a query,
 * and showList fills in the records once they are handed over.
 */
using dbc;
using runtime.monster;
using runtime.walkthrough;

/// <summary>The teams that have passed a floor of the tower.</summary>
public sealed class WindowTowerrecord : WindowBase
{
    [Part] Text floorLabel;
    [Part] DataListVirtual recordList;
    [Part] Node nodataObj;

    protected override void onOpen()
    {
        var floor = (TowerFloor)initParam!;
        // The old rows and the no-data node go before the query is sent, so neither is mistaken
        // for this floor's answer.
        recordList.fill([]);
        nodataObj.active = false;
        floorLabel.text = strutil.param(DBC.text.floor_n_of_diff, floor.floor, DBC.getDefname(DEFNAMES.TOWER_DIFFICULTY, floor.difficulty));
        sys.listen(PrepareEvent.CHECK_USER_MONSTER, onShowUserMonster);
        sys.dispatch(TowerEvent.QUERY_RECORD, floor.difficulty, floor.floor);
    }

    void onShowUserMonster(Monster monster) => View.open(WINDOW_ID.MONSTER_DETAIL, new PlacedMonster(monster, MONPLACE.REPLAY));

    public void showList(List<WalkthroughRecord> records)
    {
        nodataObj.active = records.Count == 0;
        recordList.fill(records);
    }
}
