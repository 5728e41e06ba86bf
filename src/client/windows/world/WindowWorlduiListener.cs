namespace module.listener;

public sealed class WindowWorlduiListener : ListenerBase
{
    [Inject] readonly WindowWorldui view = null!;

    public override void start()
    {
        sys.listen(UserNotification.UPDATE, view.updateEnergy);
        sys.listen(UserNotification.BUFF_UPDATE, view.updateBuffs);
        sys.listen(ChatNotification.NEW_CHAT, view.showNewChat);
        sys.listen(ChatNotification.IMPORTANT_CHAT, view.showImportantChat);
        sys.listen(BackgroundNotification.CLEARED, view.refreshChapterList);
    }
}
