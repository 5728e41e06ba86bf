/*
 * Passes store and restore requests from the bank window to MonsterService and redraws the window
 * when notifications arrive. No list is changed at the request itself; the bag, the groups and the
 * open kind are refilled on STORAGE_REFRESH.
 */
using module.service;

namespace module.listener;

public sealed class WindowBankListener : ListenerBase
{
    [Inject] readonly WindowBank view = null!;
    [Inject] readonly MonsterService service = null!;

    public override void start()
    {
        sys.listen(MonsterEvent.STORE, onStore);
        sys.listen(MonsterEvent.RESTORE, onRestore);
        sys.listen(MonsterNotification.UPDATE, view.updateMonster);
        sys.listen(MonsterNotification.BAG_EXTEND, onExtended);
        sys.listen(MonsterNotification.STORAGE_REFRESH, onMoved);
    }

    void onStore(List<int> ids) => service.store(ids);
    void onRestore(List<runtime.monster.StoredMonster> chosen, bool toReserve) => service.restore(chosen, toReserve);

    void onExtended()
    {
        view.refreshBag();
        view.updateCurrency();
    }

    void onMoved()
    {
        view.updateCurrency();
        view.refreshBag();
        view.refreshStorage();
        // Leaves the open kind if its last monster has gone.
        view.refreshPhysique();
    }
}
