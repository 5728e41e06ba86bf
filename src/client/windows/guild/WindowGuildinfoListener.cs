namespace module.listener;

public sealed class WindowGuildinfoListener : ListenerBase
{
    [Inject] readonly WindowGuildinfo view = null!;

    public override void start()
    {
        sys.listen(GuildNotification.INIT, view.close);
        sys.listen(GuildNotification.REFRESH_REQUESTING_GUILD, view.recheckJoin);
    }
}
