/*
 * Redraws the reservation queue whenever registrations change.
 */
namespace module.listener;

public sealed class WindowSiegereserveListener : ListenerBase
{
    [Inject] readonly WindowSiegereserve view = null!;

    public override void start() => sys.listen(SiegeNotification.REGISTER_UPDATE, view.refreshList);
}
