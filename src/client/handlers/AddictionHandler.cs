using runtime.common;

namespace module.handler;

/// <summary>Minors may only play in one evening hour, and not on every day. The server enforces it; this tells them.</summary>
public sealed class AddictionHandler : HandlerBase
{
    const int adultAge = 18, playHour = 20;

    public override void start()
    {
        sys.listen(AddictionNotification.CHECK_LOGIN, onChildLogin);
        sys.listen(AddictionNotification.KICKED, alertKick);
    }

    /// <summary>A new login would end at once, so there is none.</summary>
    void alertKick()
    {
        sys.dispatch(SystemEvent.KILL_SESSION);
        View.open(WINDOW_ID.ALERT, new AlertData { content = DBC.text.child_kicked, isUrgent = true, onOK = Handler.make(Device.quit) });
        sys.dispatch(GameEvent.CANCEL_MASK);
    }

    void onChildLogin()
    {
        if (!Config.server.check_addiction) return;
        if (Runtime.addiction?.info is not { } info)
        {
            View.open(WINDOW_ID.REALNAME);
            return;
        }
        if (timeutil.getAge(Runtime.time.utc, info.cardNum) >= adultAge) return;
        var now = timeutil.serverDate(Runtime.time.utc);
        if (now.Hour == playHour && isPlayDay(now))
            View.alert(strutil.param(DBC.text.child_remain_playtime_n_today, (int)(TimeSpan.FromHours(playHour + 1) - now.TimeOfDay).TotalMinutes));
        else View.alert(DBC.text.child_cant_play);
    }

    static bool isPlayDay(DateTimeOffset day) =>
        day.DayOfWeek is DayOfWeek.Friday or DayOfWeek.Saturday or DayOfWeek.Sunday
        || DBC.chinaFesitvals.Any(holiday => (holiday.year, holiday.month, holiday.day) == (day.Year, day.Month, day.Day));
}
