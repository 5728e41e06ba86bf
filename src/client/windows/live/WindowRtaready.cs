/// <summary>Counts the seconds until two players choose their monsters.</summary>
public sealed class WindowRtaready : WindowBase
{
    [Part] Text countdownLabel;

    Countdown? counter;
    int shown;

    protected override void onOpen()
    {
        counter = new(initParam as float? ?? 0);
        shown = -1;
    }

    protected override void onClose() => counter = null;

    protected override void onFrame()
    {
        if (counter == null) return;
        if (counter.remainSecond != shown) countdownLabel.text = strutil.param(DBC.text.rta_prepare_countdown_n_second, shown = counter.remainSecond);
        if (counter.expired) close();
    }
}
