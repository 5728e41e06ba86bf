/*
 * Joins the battle settings window to ContinuousService: a request to change the switch goes to
 * the service, and update notifications lead to updateBackground.
 */
using module.service;

namespace module.listener;

public sealed class WindowBattlesettingListener : ListenerBase
{
    [Inject] readonly ContinuousService service = null!;
    [Inject] readonly WindowBattlesetting view = null!;

    public override void start()
    {
        sys.listen(BackgroundEvent.SET_STOP_AFTER_FAILED, onSetStop);
        sys.listen(BackgroundNotification.UPDATE, view.updateBackground);
    }

    void onSetStop(bool value) => service.set(value);
}
