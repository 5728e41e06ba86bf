namespace module.listener;

public sealed class WindowWorldmapListener : ListenerBase
{
    [Inject] readonly WindowWorldmap view = null!;

    public override void start()
    {
        sys.listen(NewbieNotification.CONTENT_OPEN, view.openContent);
        sys.listen(FestivalNotification.CHANGE, view.activeFestival);
    }
}
