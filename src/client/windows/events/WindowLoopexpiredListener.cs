/*
 * Links the window of the expired event to the same service the running event uses. Notifications
 * redraw the game or its rune bench, a changed event goes through initContent, and four wishes are
 * passed on: one choice between attributes and three collections.
 */
using module.service;

namespace module.listener;

/// <summary>Only what was made can be chosen and taken: no other wish reaches the server from here.</summary>
public sealed class WindowLoopexpiredListener : ListenerBase
{
    [Inject] readonly WindowLoopexpired view = null!;
    [Inject] readonly LoopeventService service = null!;

    public override void start()
    {
        sys.listen(LoopeventNotification.UPDATE, view.updateDetail);
        // May close the window, as initContent does so when no expired event is left.
        sys.listen(LoopeventNotification.EVENT_CHANGED, view.initContent);
        sys.listen(LoopeventNotification.RC_UPDATE, view.updateDetail);
        sys.listen(LoopeventNotification.RC_CONFIRM_SUBATTR, view.RC_Update);
        sys.listen(LoopeventNotification.RP_UPDATE, view.updateDetail);
        sys.listen(LoopeventNotification.MC_UPDATE, view.updateDetail);
        sys.listen(LoopeventNotification.REMOVE_BLOCK, removeBlockHandler);
        sys.listen(LoopeventEvent.RC_CHOOSE_SUBATTR, onRCChooseSubAttr);
        sys.listen(LoopeventEvent.RC_GET, onRCGet);
        sys.listen(LoopeventEvent.RP_GET, onRPGet);
        sys.listen(LoopeventEvent.MC_GET, onMCGet);
    }

    void removeBlockHandler() => view.block(false);
    void onRCChooseSubAttr(bool useNew) => service.RC_ConfirmSubAttr(useNew);
    void onRCGet() => service.RC_Get();
    void onRPGet() => service.RP_Get();
    void onMCGet(int id) => service.MC_Get(id);
}
