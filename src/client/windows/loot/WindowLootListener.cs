namespace module.listener;

public sealed class WindowLootListener : ListenerBase
{
    [Inject] readonly WindowLoot view = null!;

    public override void start()
    {
        sys.listen(LootNotification.LOOTED, view.onSingleLooted);
        sys.listen(LootNotification.LOOT_CLOSED, view.onCloseLoot);
    }
}
