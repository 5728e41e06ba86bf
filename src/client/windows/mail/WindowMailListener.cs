using module.service;

namespace module.listener;

public sealed class WindowMailListener : ListenerBase
{
    [Inject] readonly MailService service = null!;
    [Inject] readonly WindowMail view = null!;

    public override void start()
    {
        sys.listen(MailEvent.RECEIVE, onReceive);
        sys.listen(MailNotification.REFRESH, view.refreshMails);
        sys.listen(LootNotification.LOOTED, view.refreshMails);
        sys.listen(UserNotification.UPDATE, view.updateCurrency);
    }

    void onReceive(int id) => service.receive(id);
}
