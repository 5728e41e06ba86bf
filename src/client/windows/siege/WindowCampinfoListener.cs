namespace module.listener;

public sealed class WindowCampinfoListener : ListenerBase
{
    [Inject] readonly WindowCampinfo view = null!;

    public override void start() => sys.listen(SiegeNotification.CAMP_UPDATE, view.update);
}
