/*
 * Moves monsters between the main list and the reserve. The base class handles the checks and
 * buttons; a put or take here only dispatches SET_RESERVE with the ids and a direction. The lists
 * do not change at that point: whoever hears the result calls refreshBag, refreshStorage and the
 * uncheck methods.
 */
using runtime.monster;

/// <summary>Sends monsters to the reserve and calls them back.</summary>
public sealed class WindowArrange : MovingWindow
{
    [Part] Node emptyLabel;

    protected override DataListVirtual takeList => storageList;

    protected override void onAwake()
    {
        base.onAwake();
        storageList.onKeep = onPeekReserve;
    }

    protected override void onOpen()
    {
        refreshBag();
        refreshStorage();
        updateButtons();
        updateCurrency();
    }

    protected override void onClose()
    {
        selectBtn.selected = false;
        uncheckBag();
        uncheckStorage();
    }

    public void refreshBag() => showBag(Runtime.monster.getMainList());

    public void refreshStorage()
    {
        storageList.fill([.. Runtime.monster.getReserveList()]);
        // The pattern fails for null as well as for an empty list, so the label shows in both
        // cases.
        emptyLabel.active = storageList.datas is not [_, ..];
    }

    public void updateMonster(Monster monster)
    {
        bagList.update(monster);
        storageList.update(monster);
    }

    void onPeekReserve(int row) => View.open(WINDOW_ID.MONSTER_DETAIL, storageList.datas![row]);

    protected override void onPut(List<int> ids)
    {
        if (leavesSomebody(ids.Count)) move(ids, toReserve: true);
    }

    protected override void onTake() => move(storageList.selectDatas.OfType<Monster>().Select(static monster => monster.id), toReserve: false);

    static void move(IEnumerable<int> ids, bool toReserve) => sys.dispatch(MonsterEvent.SET_RESERVE, ids.ToArray(), toReserve);
}
