using module.service;

namespace module.listener;

public sealed class WindowCheckinListener : ListenerBase
{
    [Inject] readonly WindowCheckin view = null!;
    [Inject] readonly RewardService server = null!;

    public override void start()
    {
        sys.listen(RewardNotification.CHECKIN_UPDATE, view.update);
        sys.listen(CheckinEvent.COLLECT, collect);
        sys.listen(GetItemNotification.CHECKIN, view.showCollect);
    }

    void collect(int id, int day)
    {
        if (Runtime.reward.getCheckin(id)?.template.requireLevel is not { } required) return;
        if (Runtime.user.level >= required) server.checkin(id, day);
        else View.open(WINDOW_ID.ALERT, strutil.param(DBC.text.checkin_require_level, required));
    }
}
