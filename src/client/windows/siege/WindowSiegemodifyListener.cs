/*
 * Brings preset and keep changes to the modify window, where even those of other keeps cause a
 * refresh. A general siege update only makes it check the phase.
 */
using runtime.siege;

namespace module.listener;

public sealed class WindowSiegemodifyListener : ListenerBase
{
    [Inject] readonly WindowSiegemodify view = null!;

    public override void start()
    {
        sys.listen(SiegeNotification.PRESET_UPDATE, onPresetUpdate);
        sys.listen(SiegeNotification.KEEP_UPDATE, onKeepUpdate);
        sys.listen(SiegeNotification.KEEP_STATUS_UPDATE, onKeepUpdate);
        sys.listen(SiegeNotification.UPDATE, view.checkPhase);
    }

    void onPresetUpdate(PresetKeep keep) => view.update(keep);

    void onKeepUpdate(Keep keep) => view.update(keep);
}
