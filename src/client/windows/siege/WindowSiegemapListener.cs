/*
 * Ties siege notifications to the map: a general update rebuilds all of it through init, while
 * camp, preset and keep updates touch one base or card.
 */
namespace module.listener;

public sealed class WindowSiegemapListener : ListenerBase
{
    [Inject] readonly WindowSiegemap view = null!;

    public override void start()
    {
        sys.listen(SiegeNotification.UPDATE, view.init);
        sys.listen(SiegeNotification.CAMP_UPDATE, view.updateCamp);
        sys.listen(SiegeNotification.PRESET_UPDATE, view.updatePreset);
        sys.listen(SiegeNotification.KEEP_UPDATE, view.updateKeep);
        sys.listen(SiegeNotification.KEEP_STATUS_UPDATE, view.updateKeep);
    }
}
