/*
 * Refreshes the placement window's list on demand and hands it monster updates.
 */
namespace module.listener;

public sealed class WindowSiegeplacementListener : ListenerBase
{
    [Inject] readonly WindowSiegeplacement view = null!;

    public override void start()
    {
        sys.listen(PrepareEvent.REFRESH_LIST, view.refreshList);
        sys.listen(MonsterNotification.UPDATE, view.updateMonster);
    }
}
