using module.service;

namespace module.listener;

public sealed class WindowGuildquestrankListener : ListenerBase
{
    [Inject] readonly WindowGuildquestrank view = null!;
    [Inject] readonly GuildquestService service = null!;

    public override void start()
    {
        sys.listen(GuildQuestEvent.GET_CONTRIBUTION, onQueryGuildQuestContribution);
        sys.listen(GuildQuestNotification.CONTRIBUTION, view.showQuestContribution);
        sys.listen(GuildNotification.QUIT, view.close);
    }

    void onQueryGuildQuestContribution() => service.queryContribution();
}
