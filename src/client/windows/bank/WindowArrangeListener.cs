/*
 * Redraws the arrange window when monsters have moved, changed or got more room. After a move both
 * lists are refilled first, and then only the side the monsters left is unchecked, so checks on
 * the other side are not cleared here.
 */
namespace module.listener;

public sealed class WindowArrangeListener : ListenerBase
{
    [Inject] readonly WindowArrange view = null!;

    public override void start()
    {
        sys.listen(MonsterNotification.TAKED, onTaken);
        sys.listen(MonsterNotification.PUTED, onPut);
        sys.listen(MonsterNotification.UPDATE, view.updateMonster);
        sys.listen(MonsterNotification.BAG_EXTEND, onExtended);
    }

    void onTaken()
    {
        refresh();
        view.uncheckStorage();
    }

    void onPut()
    {
        refresh();
        view.uncheckBag();
    }

    void refresh()
    {
        view.refreshBag();
        view.refreshStorage();
    }

    void onExtended()
    {
        view.refreshBag();
        view.updateCurrency();
    }
}
