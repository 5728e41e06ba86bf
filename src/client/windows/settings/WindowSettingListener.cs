namespace module.listener;

public sealed class WindowSettingListener : ListenerBase
{
    [Inject] readonly WindowSetting view = null!;

    public override void start()
    {
        sys.listen(UserNotification.BRIEF_RETRIEVED, view.onPrfileRetrieved);
        sys.listen(UserNotification.ACCOUNT_BINDED, view.applyAccountBind);
    }
}
