/*
 * Redraws the raid rows when BackgroundNotification.CLEARED comes, and the currencies on
 * UserNotification.UPDATE.
 */
namespace module.listener;

public sealed class WindowRaidListener : ListenerBase
{
    [Inject] readonly WindowRaid view = null!;

    public override void start()
    {
        sys.listen(BackgroundNotification.CLEARED, view.refreshList);
        sys.listen(UserNotification.UPDATE, view.updateCurrency);
    }
}
