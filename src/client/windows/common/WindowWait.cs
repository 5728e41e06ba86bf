/*
 * Shows the remaining time from WaitData and closes itself when that has expired. A timer calls
 * updateTime from opening until onClose cancels it.
 */
using runtime.common;

/// <summary>Waits for somebody else until the time is over.</summary>
public sealed class WindowWait : WindowBase
{
    const double interval = 0.2;

    [Part] Text contentLabel, timeLabel;
    [Part] Button cancelBtn;

    WaitData? data;

    protected override void onOpen()
    {
        data = initParam as WaitData;
        contentLabel.text = strutil.format(data?.content ?? "");
        timeLabel.text = "";
        cancelBtn.node.active = data?.onCancel != null;
        cancelBtn.onClick = onCancel;
        // Drops a timer left from an earlier opening, so two never run side by side.
        cancel(updateTime);
        every(interval, interval, updateTime);
        // Fills the label without waiting for the first interval.
        updateTime();
    }

    protected override void onClose() => cancel(updateTime);

    void updateTime()
    {
        // Without a time limit the label stays empty and the window does not close by itself.
        if (data?.remain == null) return;
        timeLabel.text = timeutil.H_M_S(data.remain.remainSecond);
        if (data.remain.expired) close();
    }

    /// <summary>
    /// Empties data before calling the handler, so a second click, or a tick in the meantime, finds
    /// nothing to do.
    /// </summary>
    void onCancel()
    {
        (var waiting, data) = (data, null);
        waiting?.onCancel?.invoke();
        close();
    }
}
