namespace module.listener;

public sealed class WindowDungeonListener : ListenerBase
{
    [Inject] readonly WindowDungeon view = null!;

    public override void start()
    {
        sys.listen(UserNotification.UPDATE, view.updateCurrency);
        sys.listen(BackgroundNotification.CLEARED, view.refreshList);
    }
}
