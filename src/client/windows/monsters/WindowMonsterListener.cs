/*
 * Binds notifications about the user, monsters, runes, relics and newly opened content to the
 * public methods of the monster window. start does all the binding; the window then decides what
 * to redraw.
 */
namespace module.listener;

public sealed class WindowMonsterListener : ListenerBase
{
    [Inject] readonly WindowMonster view = null!;

    public override void start()
    {
        sys.listen(UserNotification.UPDATE, view.updateCurrency);
        // These four change which monsters are listed or how, so both lists are filled again
        // instead of updating one cell.
        sys.listen(MonsterNotification.REFRESH, view.refreshGrid);
        sys.listen(MonsterNotification.TAKED, view.refreshGrid);
        sys.listen(MonsterNotification.PUTED, view.refreshGrid);
        sys.listen(MonsterNotification.REP_CHANGED, view.refreshGrid);
        sys.listen(MonsterNotification.UPDATE, view.updateMonster);
        sys.listen(MonsterNotification.BAG_EXTEND, onBagExtended);
        sys.listen(RuneNotification.UPDATE, view.updateRune);
        sys.listen(RuneNotification.REMOVE, view.removeRune);
        sys.listen(RuneNotification.UNEQUIPED, view.runeUnequiped);
        sys.listen(RuneNotification.EQUIPED, view.runeEquiped);
        sys.listen(RelicNotification.EQUIPED, view.relicEquiped);
        sys.listen(RelicNotification.UPDATE, view.updateRelic);
        sys.listen(RelicNotification.REMOVE, view.removeRelic);
        sys.listen(RelicNotification.UNEQUIPED, view.relicUnequiped);
        sys.listen(NewbieNotification.CONTENT_OPEN, view.openContent);
    }

    /// <summary>
    /// A larger bag has more free places, which refreshGrid shows as empty entries in the default
    /// mode.
    /// </summary>
    void onBagExtended()
    {
        view.refreshGrid();
        view.updateCurrency();
    }
}
