/*
 * Redraws the rift list when a background is cleared and the currencies when the user changes.
 */
namespace module.listener;

public sealed class WindowAbyssListener : ListenerBase
{
    [Inject] readonly WindowAbyss view = null!;

    public override void start()
    {
        sys.listen(BackgroundNotification.CLEARED, view.refreshList);
        sys.listen(UserNotification.UPDATE, view.updateCurrency);
    }
}
