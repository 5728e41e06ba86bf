/*
 * Keeps the event list current. Changes to the set of events rebuild it, while user and loop event
 * updates touch only the currencies.
 */
namespace module.listener;

public sealed class WindowEventListener : ListenerBase
{
    [Inject] readonly WindowEvent view = null!;

    public override void start()
    {
        sys.listen(UserNotification.UPDATE, view.refreshCurrency);
        sys.listen(FlasheventNotification.EVENT_UPDATE, eventUpdateHandler);
        sys.listen(FlasheventNotification.EVENT_REFRESH, view.refreshAll);
        sys.listen(LoopeventNotification.EVENT_CHANGED, view.refreshAll);
        sys.listen(LoopeventNotification.UPDATE, view.refreshCurrency);
        sys.listen(FestivalNotification.UPDATE, view.refreshAll);
    }

    /// <summary>
    /// The id is not needed, since all rows are validated together.
    /// </summary>
    void eventUpdateHandler(int id) => view.updateList();
}
