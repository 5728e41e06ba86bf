namespace module.listener;

public sealed class WindowAiainfoListener : ListenerBase
{
    [Inject] readonly WindowAiainfo view = null!;

    public override void start() => sys.listen(AiarenaNotification.RECORD_UPDATE, view.refreshLog);
}
