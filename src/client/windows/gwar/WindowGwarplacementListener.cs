/*
 * Forwards list refreshes and monster updates to the window where the guild war defence is set.
 */
namespace module.listener;

public sealed class WindowGwarplacementListener : ListenerBase
{
    [Inject] readonly WindowGwarplacement view = null!;

    public override void start()
    {
        sys.listen(PrepareEvent.REFRESH_LIST, view.refreshList);
        sys.listen(MonsterNotification.UPDATE, view.updateMonster);
    }
}
