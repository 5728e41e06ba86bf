using module.service;

namespace module.listener;

public sealed class WindowAiaplacementListener : ListenerBase
{
    [Inject] readonly AiarenaService service = null!;
    [Inject] readonly WindowAiaplacement view = null!;

    public override void start()
    {
        sys.listen(AiarenaEvent.SET_FORMATION, onSetFormation);
        sys.listen(AiarenaNotification.DEFENSE_SET_COMPLETE, setComplateHandler);
        sys.listen(PrepareEvent.REFRESH_LIST, view.refreshList);
        sys.listen(MonsterNotification.UPDATE, view.updateMonster);
    }

    void onSetFormation(int[] monsters) => service.setDefense(monsters);
    void setComplateHandler() => view.Close();
}
