/*
 * Fixes the end time when data is set, then rewrites the time label from onFrame only when the
 * whole second changes.
 */
using runtime.common;

/// <summary>A text, and under it the time that is left if there is an end.</summary>
public sealed class DescTooltip : BaseTooltip
{
    [Part] TextField descLabel, timeLabel;

    /// <summary>0: nothing ends.</summary>
    double endTime;
    int shownSecond;

    public override void setData(TooltipData data)
    {
        descLabel.text = strutil.format(data.text);
        endTime = data.second < 1 ? 0 : Time.now + data.second;
        // The first remaining time is not negative, so -1 forces the label to be written.
        shownSecond = -1;
        timeLabel.node.active = endTime != 0;
        countDown();
        base.setData(data);
    }

    protected override void onFrame() => countDown();

    void countDown()
    {
        if (endTime == 0) return;
        int remaining = (int)(endTime - Time.now);
        if (remaining == shownSecond) return;
        shownSecond = remaining;
        timeLabel.text = timeutil.H_M_S(Math.Max(0, remaining));
        // The cast cuts toward zero, so this turns negative a full second after the end; until
        // then zero is shown.
        if (remaining >= 0) return;
        timeLabel.node.active = false;
        endTime = 0;
    }
}
