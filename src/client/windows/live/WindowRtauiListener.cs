using module.service;

namespace module.listener;

public sealed class WindowRtauiListener : ListenerBase
{
    [Inject] readonly RTAService serivce = null!;
    [Inject] readonly RTAWatchService watchSerivce = null!;
    [Inject] readonly WindowRtaui view = null!;

    public override void start()
    {
        sys.listen(RTAEvent.FIND, onFind);
        sys.listen(RTAEvent.STOP_MATCHING, onStopFind);
        sys.listen(RTAEvent.SET_BROADCAST, onSetBroadcast);
        sys.listen(ChatNotification.NEW_CHAT, view.showNewChat);
        sys.listen(ChatNotification.IMPORTANT_CHAT, view.showImportantChat);
        sys.listen(RTANotification.TALLY_RESULT, view.showTallyResult);
        sys.listen(RTANotification.UPDATE, view.updateRta);
        sys.listen(RTANotification.FINDING_START, view.showFinding);
        sys.listen(RTANotification.FINDING_STOP, view.showIdle);
        sys.listen(RTANotification.FINDING_FAILED, view.showIdle);
        sys.listen(RTANotification.FINDING_SUCCESS, view.showSuccess);
    }

    void onFind() => serivce.find();
    void onStopFind() => serivce.stopFind();

    void onSetBroadcast(bool on)
    {
        if (on) watchSerivce.activeLive();
        else watchSerivce.leaveLive();
    }
}
