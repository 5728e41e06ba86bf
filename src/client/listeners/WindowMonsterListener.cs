using runtime.monster;

namespace module.listener;

public sealed class WindowMonsterListener : ListenerBase
{
    [Inject] readonly WindowMonster view = null!;

    public override void start()
    {
        sys.listen(UserNotification.UPDATE, view.updateCurrency);
        sys.listen(MonsterNotification.REFRESH, view.refreshGrid);
        sys.listen(MonsterNotification.TAKED, view.refreshGrid);
        sys.listen(MonsterNotification.PUTED, view.refreshGrid);
        sys.listen(MonsterNotification.UPDATE, view.updateMonster);
        sys.listen(MonsterNotification.BAG_EXTEND, onBagExtended);
        sys.listen(RuneNotification.UNEQUIPED, view.refreshCurrentMonster);
        sys.listen(RuneNotification.EQUIPED, view.refreshCurrentMonster);
        sys.listen(RelicNotification.EQUIPED, view.refreshCurrentMonster);
        sys.listen(RelicNotification.UNEQUIPED, view.refreshCurrentMonster);
        sys.listen(NewbieNotification.CONTENT_OPEN, view.openContent);
    }

    void onBagExtended()
    {
        view.refreshGrid();
        view.updateCurrency();
    }
}
