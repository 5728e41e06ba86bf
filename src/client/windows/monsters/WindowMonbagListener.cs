namespace module.listener;

public sealed class WindowMonbagListener : ListenerBase
{
    [Inject] readonly WindowMonbag view = null!;

    public override void start()
    {
        sys.listen(MonsterNotification.UPDATE, view.updateMonster);
        sys.listen(PrepareEvent.REFRESH_LIST, view.refreshList);
    }
}
