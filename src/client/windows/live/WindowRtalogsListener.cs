namespace module.listener;

public sealed class WindowRtalogsListener : ListenerBase
{
    [Inject] readonly WindowRtalogs view = null!;

    public override void start() => sys.listen(RTANotification.REPLAY_RETRIEVE, view.updateReplays);
}
