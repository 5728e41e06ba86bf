/*
 * Routes the tower's progress, refresh and currency notifications straight to the injected view,
 * which must be set before start runs.
 */
namespace module.listener;

public sealed class WindowTowerListener : ListenerBase
{
    [Inject] readonly WindowTower view = null!;

    public override void start()
    {
        sys.listen(TowerNotification.PROGRESS_UPDATE, view.onProgressUpdate);
        sys.listen(TowerNotification.REFRESH, view.onReset);
        sys.listen(UserNotification.UPDATE, view.updateCurrency);
    }
}
