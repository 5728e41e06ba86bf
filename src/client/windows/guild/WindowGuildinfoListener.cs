namespace module.listener;

public sealed class WindowGuildinfoListener : ListenerBase
{
    [Inject] readonly WindowGuildinfo view = null!;

    public override void start()
    {
        sys.listen(GuildNotification.INIT, onInitGuild);
        sys.listen(GuildNotification.REFRESH_REQUESTING_GUILD, view.recheckJoin);
    }

    static void onInitGuild() => View.close(WINDOW_ID.GUILDINFO);
}
