using runtime.relic;
using runtime.rune;

namespace module.listener;

public sealed class WindowManageListener : ListenerBase
{
    [Inject] readonly WindowManage view = null!;

    public override void start()
    {
        sys.listen(UserNotification.UPDATE, onUser);
        // Taking off may be free no more.
        sys.listen(UserNotification.BUFF_UPDATE, view.refreshRemovalCost);
        sys.listen(MonsterNotification.UPDATE, view.updateMonster);
        sys.listen(RuneNotification.ADD, onRuneAdded);
        sys.listen(RuneNotification.REMOVE, view.onRuneRemove);
        sys.listen(RuneNotification.REFRESH, view.refreshRunes);
        sys.listen(RuneNotification.UPDATE, view.updateRune);
        sys.listen(RuneNotification.MANAGE_COMPLETE, view.onApplyRuneComplete);
        sys.listen(RuneNotification.UNEQUIPED, view.onRuneEquiped);
        sys.listen(RuneNotification.EQUIPED, view.onRuneEquiped);
        sys.listen(RelicNotification.ADD, onRelicAdded);
        sys.listen(RelicNotification.REMOVE, view.onRelicRemove);
        sys.listen(RelicNotification.REFRESH, view.refreshRelics);
        sys.listen(RelicNotification.UPDATE, view.updateRelic);
        sys.listen(RelicNotification.MANAGE_COMPLETE, view.onApplyRelicComplete);
        sys.listen(RelicNotification.UNEQUIPED, view.onRelicEquiped);
        sys.listen(RelicNotification.EQUIPED, view.onRelicEquiped);
        sys.listen(ChatNotification.NEW_CHAT, view.showNewChat);
        sys.listen(ChatNotification.IMPORTANT_CHAT, view.showImportantChat);
    }

    void onUser()
    {
        view.updateCurrency();
        view.refreshRemovalCost();
    }

    void onRuneAdded(Rune rune) => view.refreshRunes();
    void onRelicAdded(Relic relic) => view.refreshRelics();
}
