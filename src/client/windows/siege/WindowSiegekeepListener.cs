/*
 * Passes siege notifications on to the keep window. Presets and keeps go to its update methods,
 * which ignore those it does not show; attack and register changes just redraw what it holds.
 */
using runtime.siege;

namespace module.listener;

public sealed class WindowSiegekeepListener : ListenerBase
{
    [Inject] readonly WindowSiegekeep view = null!;

    public override void start()
    {
        sys.listen(SiegeNotification.PRESET_UPDATE, onPresetUpdate);
        sys.listen(SiegeNotification.KEEP_UPDATE, keepUpdateHandler);
        sys.listen(SiegeNotification.KEEP_STATUS_UPDATE, keepUpdateHandler);
        sys.listen(SiegeNotification.UPDATE, view.onWarUpdate);
        sys.listen(SiegeNotification.ATTACKING_UPDATE, view.refresh);
        sys.listen(SiegeNotification.REGISTER_UPDATE, view.refresh);
        sys.listen(SiegeNotification.MEMBER_UPDATE, view.updateMember);
    }

    /// <summary>
    /// The parameter type picks the overload of update.
    /// </summary>
    void onPresetUpdate(PresetKeep keep) => view.update(keep);

    void keepUpdateHandler(Keep keep) => view.update(keep);
}
