using runtime.siege;

namespace module.listener;

public sealed class WindowSiegemodifyListener : ListenerBase
{
    [Inject] readonly WindowSiegemodify view = null!;

    public override void start()
    {
        sys.listen(SiegeNotification.PRESET_UPDATE, (PresetKeep keep) => view.update(keep));
        sys.listen(SiegeNotification.KEEP_UPDATE, onKeepUpdate);
        sys.listen(SiegeNotification.KEEP_STATUS_UPDATE, onKeepUpdate);
        sys.listen(SiegeNotification.UPDATE, view.checkPhase);
    }

    void onKeepUpdate(Keep keep) => view.update(keep);
}
