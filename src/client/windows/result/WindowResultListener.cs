namespace module.listener;

public sealed class WindowResultListener : ListenerBase
{
    [Inject] readonly WindowResult view = null!;

    public override void start()
    {
        sys.listen(UserNotification.BUFF_UPDATE, view.updateBuffs);
        sys.listen(LootNotification.LOOTED, view.onSingleLooted);
        sys.listen(LootNotification.LOOT_CLOSED, view.onCloseLoot);
        sys.listen(DialogEvent.SHOW_DIALOG, onDialogShow);
        sys.listen(DialogEvent.DIALOG_COMPLETE, onDialogHide);
        sys.listen(ChatNotification.NEW_CHAT, view.showNewChat);
        sys.listen(ChatNotification.IMPORTANT_CHAT, view.showImportantChat);
        sys.listen(ReplayNotification.LAST_BATTLE_SHARED, view.onShareComplete);
        sys.listen(RTANotification.LIVEROOM_STATUS_UPDATE, liveStatusUpdateHandler);
    }

    void onDialogShow() => view.blockByDialog(true);
    void onDialogHide(int dialogId) => view.blockByDialog(false);

    /// <summary>In the live room the next match begins.</summary>
    void liveStatusUpdateHandler()
    {
        if (Runtime.rtawatch?.room?.status is LIVE_STATUS.MATCHING or LIVE_STATUS.BATTLE) view.exitRTAWatch();
    }
}
