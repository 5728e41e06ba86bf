/*
 * Keeps the home base window up to date. Changes of members, planned keeps, real keeps and the
 * siege as a whole lead to onMemberUpdate, since they bear on which formations are unplaced.
 */
namespace module.listener;

public sealed class WindowSiegebaseListener : ListenerBase
{
    [Inject] readonly WindowSiegebase view = null!;

    public override void start()
    {
        sys.listen(SiegeNotification.MEMBER_UPDATE, memberUpdateHandler);
        sys.listen(SiegeNotification.PRESET_UPDATE, presetUpdateHandler);
        sys.listen(SiegeNotification.KEEP_UPDATE, keepUpdateHandler);
        sys.listen(SiegeNotification.UPDATE, view.onMemberUpdate);
        sys.listen(SiegeNotification.ATTACKING_UPDATE, view.onAttackUpdate);
        sys.listen(SiegeNotification.BASE_FORMATION_RESULT, view.enemyBaseResult);
    }

    /// <summary>
    /// The payload is dropped here and in the two handlers below, as the view rebuilds its list
    /// from Runtime.
    /// </summary>
    void memberUpdateHandler(runtime.siege.SiegeMember member) => view.onMemberUpdate();
    void presetUpdateHandler(runtime.siege.PresetKeep preset) => view.onMemberUpdate();
    void keepUpdateHandler(runtime.siege.Keep keep) => view.onMemberUpdate();
}
