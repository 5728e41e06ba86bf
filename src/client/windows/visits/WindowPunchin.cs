/// <summary>The calendar of visits. The reward of the day has come already; here the player sees it.</summary>
public sealed class WindowPunchin : WindowBase
{
    const double stampDelay = 1;

    [Part] DataListVirtual list;

    protected override void onAwake()
    {
        base.onAwake();
        list.onClick = list.onKeep = explain;
    }

    void explain(int row) => View.open(WINDOW_ID.ITEMHELP, list.datas![row]);

    protected override void onOpen()
    {
        var now = timeutil.serverDate(Runtime.time.utc);
        int days = DateTime.DaysInMonth(now.Year, now.Month);
        list.fill([.. Enumerable.Range(1, days).Select(static day => DBC.punchins.GetValueOrDefault(day)).Where(static row => row != null)]);
        if (Runtime.reward?.punchin is not { firstLogin: true } visits) return;
        // However it is closed, it greets only once.
        visits.firstLogin = false;
        block(true);
        later(stampDelay, stamp);
    }

    void stamp()
    {
        block(false);
        if (DBC.punchins.TryGetValue(Runtime.reward.punchin!.date, out var today)) list.trigger(today, Trigger.Play);
    }

    protected override void onClose() => cancel(stamp);
}
