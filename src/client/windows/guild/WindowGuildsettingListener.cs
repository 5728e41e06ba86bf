namespace module.listener;

public sealed class WindowGuildsettingListener : ListenerBase
{
    [Inject] readonly WindowGuildsetting view = null!;

    public override void start()
    {
        sys.listen(GuildNotification.UPDATE_PROFILE, view.updateInfo);
        sys.listen(GuildNotification.QUIT, view.close);
    }
}
