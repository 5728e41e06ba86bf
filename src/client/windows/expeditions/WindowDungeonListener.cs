namespace module.listener;

public sealed class WindowDungeonListener : ListenerBase
{
    [Inject] readonly WindowDungeon view = null!;

    public override void start()
    {
        sys.listen(UserNotification.UPDATE, view.updateCurrency);
        sys.listen(BackgroundNotification.CLEARED, view.refreshList);
        // A grotto opens or closes before the player's eyes.
        sys.listen(DungeonNotification.PROGRESS_UPDATE, view.refreshList);
    }
}
