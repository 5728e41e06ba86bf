/*
 * Keeps the maintenance plan in Runtime.maintain and times the notices before it. Each message
 * from the server goes through apply, which stores the plan and sets the timer anew; alertMaintain
 * then keeps renewing it.
 */
using pb_maintain;

namespace module.service;

/// <summary>Reminds the player, again and again, before the server goes to rest.</summary>
public sealed class MaintainService : ServiceBase
{
    int noticeTimer;

    public override void start()
    {
        recv<S_INIT>(initHandler);
        recv<S_UPDATE>(updateHandler);
    }

    void initHandler(S_INIT message)
    {
        Runtime.maintain = new();
        apply(message.HasMaintain ? message.Maintain : null);
    }

    void updateHandler(S_UPDATE message)
    {
        Runtime.maintain ??= new();
        apply(message.HasMaintain ? message.Maintain : null);
        sys.dispatch(GameEvent.MAINTAIN_UPDATE);
    }

    void apply(Maintain? plan)
    {
        Runtime.maintain.update(plan);
        checkAlertSchedule();
    }

    void checkAlertSchedule()
    {
        // The old timer goes first, so a moved or cancelled plan leaves no notice behind.
        UIClock.clear(noticeTimer);
        noticeTimer = 0;
        if (!Runtime.maintain.hasPlan) return;
        // With a start at 1000 and notices from 600 before, time 300 gives a wait of 100; from 400
        // on the notice comes at once.
        long delay = untilStart - DBC.clientConstants.maintainNoticeStartSecond;
        if (delay < 1) alertMaintain();
        else noticeTimer = UIClock.invoke(delay, alertMaintain);
    }

    static long untilStart => Runtime.maintain.startTime - Runtime.time.utc;

    void alertMaintain()
    {
        noticeTimer = 0;
        sys.dispatch(GameEvent.MAINTAIN_NOTICE);
        int interval = DBC.clientConstants.maintainNoticeIntervalSecond;
        // With 300 left and an interval of 120, notices come at 300, 180 and 60, then stop. An
        // interval of 0 gives one notice.
        if (interval > 0 && interval < untilStart) noticeTimer = UIClock.invoke(interval, alertMaintain);
    }
}
