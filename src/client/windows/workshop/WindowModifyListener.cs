using runtime.monster;

namespace module.listener;

public sealed class WindowModifyListener : ListenerBase
{
    [Inject] readonly WindowModify view = null!;

    public override void start()
    {
        sys.listen(MonsterNotification.POWERUP_BOTTLE_COMPLETE, view.showPowerupBottle);
        sys.listen(MonsterNotification.PHYSIQUE_COMPLETE, view.showResetPhysique);
        sys.listen(MonsterNotification.MODIFY_COMPLETE, view.clearTargetAndMaterial);
        sys.listen(MonsterNotification.REFRESH, view.refreshList);
        sys.listen(MonsterNotification.ADD, onAdded);
        sys.listen(MonsterNotification.UPDATE, onUpdated);
        sys.listen(UserNotification.UPDATE, view.refreshCurrency);
    }

    void onAdded(Monster monster) => view.refreshList();

    void onUpdated(Monster monster)
    {
        view.refreshLock();
        view.refreshList();
        view.updateMonster(monster);
    }
}
