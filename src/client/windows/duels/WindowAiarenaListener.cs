using runtime.aiarena;

namespace module.listener;

public sealed class WindowAiarenaListener : ListenerBase
{
    [Inject] readonly WindowAiarena view = null!;

    public override void start()
    {
        sys.listen(UserNotification.UPDATE, view.updateCurrency);
        sys.listen(AiarenaNotification.UPDATE, infoUpdateHandler);
        sys.listen(AiarenaNotification.PHASE_UPDATE, view.updatePhase);
        sys.listen(AiarenaNotification.START, view.showStart);
        sys.listen(AiarenaNotification.USER_UPDATE, rivalUpdateHandler);
        sys.listen(AiarenaNotification.REFRESH_REWARD, refreshRewardHandler);
        sys.listen(ChatNotification.NEW_CHAT, view.showNewChat);
        sys.listen(ChatNotification.IMPORTANT_CHAT, view.showImportantChat);
    }

    void infoUpdateHandler() => view.updateUser();
    void rivalUpdateHandler(AiarenaRival rival) => view.updateUser(rival);

    void refreshRewardHandler()
    {
        view.updateCurrency();
        view.checkHint();
    }
}
