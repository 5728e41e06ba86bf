namespace module.listener;

public sealed class WindowBuybackListener : ListenerBase
{
    [Inject] readonly WindowBuyback view = null!;

    public override void start()
    {
        sys.listen(RuneNotification.BACKPACK_REFRESH, view.refreshRuneList);
        sys.listen(RelicNotification.BACKPACK_REFRESH, view.refreshRelicList);
    }
}
