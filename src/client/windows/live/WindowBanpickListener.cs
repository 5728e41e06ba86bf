/*
 * Ties the events of a duel to WindowBanpick. Once start has run, news of phases and slots goes to
 * the view, while the view's wish to stop watching goes the other way, to RTAService.
 */
using module.service;

namespace module.listener;

public sealed class WindowBanpickListener : ListenerBase
{
    [Inject] readonly RTAService service = null!;
    [Inject] readonly WindowBanpick view = null!;

    public override void start()
    {
        // Either of these two may bring the match; BP_Spectate checks by itself whether there is
        // one to show.
        sys.listen(RTANotification.SPECTATE_MATCH_PREPARE, view.BP_Spectate);
        sys.listen(RTABPNotification.BP_SPECTATE_INIT, view.BP_Spectate);
        sys.listen(RTABPNotification.PHASE_UPDATE, view.BP_UpdatePhase);
        sys.listen(RTABPNotification.SLOT_ADD, view.BP_SlotAdd);
        sys.listen(RTABPNotification.SLOT_REMOVE, view.BP_SlotRemove);
        sys.listen(RTABPNotification.SLOT_BAN, view.BP_SlotBan);
        sys.listen(RTABPNotification.SLOT_SET_LEADER, view.BP_SlotLeader);
        sys.listen(RTABPNotification.SLOT_SET_RESERVE, view.BP_SlotReserve);
        sys.listen(RTABPNotification.ABANDON_NOTIFY, onAbandon);
        sys.listen(BanpickEvent.SPECTATE_QUIT, onQuit);
        sys.listen(ViewEvent.SCENE_ACTIVE, onSceneReady);
        // A replay that fails leaves by the same way as the player, so its match is cleared too.
        sys.listen(ReplayNotification.ENTER_FAILED, view.Close);
    }

    /// <summary>
    /// These two take the argument that the event carries and drop it, as the view has no use for
    /// it.
    /// </summary>
    void onAbandon(long winnerId) => view.onAbandon();
    void onSceneReady(SCENE scene) => view.onLoadComplete();
    void onQuit() => service.spectateQuit();
}
