namespace module.listener;

public sealed class WindowUnfollowListener : ListenerBase
{
    [Inject] readonly WindowUnfollow view = null!;

    public override void start()
    {
        sys.listen(RTAWatchNotification.FAV_RETRIVE, view.refresh);
        sys.listen(RTAWatchNotification.FAV_ADD, view.update);
        sys.listen(RTAWatchNotification.FAV_REMOVE, view.update);
    }
}
