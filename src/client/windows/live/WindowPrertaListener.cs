namespace module.listener;

public sealed class WindowPrertaListener : ListenerBase
{
    [Inject] readonly WindowPrerta view = null!;

    public override void start()
    {
        sys.listen(PrepareEvent.REFRESH_LIST, view.refreshList);
        sys.listen(RTABPNotification.ABANDON_NOTIFY, view.showAutoWin);
        sys.listen(RTABPNotification.BP_INIT, view.setData);
        sys.listen(RTABPNotification.PHASE_UPDATE, view.updatePhase);
        sys.listen(RTABPNotification.SLOT_ADD, view.slotAdd);
        sys.listen(RTABPNotification.SLOT_REMOVE, view.slotRemove);
        sys.listen(RTABPNotification.SLOT_BAN, view.slotBan);
        sys.listen(RTABPNotification.SLOT_SET_LEADER, view.slotLeader);
        sys.listen(RTABPNotification.SLOT_SET_RESERVE, view.slotReserve);
    }
}
