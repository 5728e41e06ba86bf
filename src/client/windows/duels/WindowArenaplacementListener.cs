/*
 * Sends the finished defence to ArenaService and closes the window only when DEFENSE_SET_COMPLETE
 * comes back, not when the request leaves; it also passes list and monster updates to the view.
 */
using module.service;

namespace module.listener;

public sealed class WindowArenaplacementListener : ListenerBase
{
    [Inject] readonly ArenaService service = null!;
    [Inject] readonly WindowArenaplacement view = null!;

    public override void start()
    {
        sys.listen(ArenaEvent.SET_FORMATION, onSetFormation);
        sys.listen(ArenaNotification.DEFENSE_SET_COMPLETE, setComplateHandler);
        sys.listen(PrepareEvent.REFRESH_LIST, view.refreshList);
        sys.listen(MonsterNotification.UPDATE, view.updateMonster);
    }

    void onSetFormation(int[] monsters) => service.setDefense(monsters);
    void setComplateHandler() => view.Close();
}
