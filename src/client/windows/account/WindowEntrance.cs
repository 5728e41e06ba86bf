/// <summary>Tells a player who waits at the entrance how many are before him.</summary>
public sealed class WindowEntrance : WindowBase
{
    [Part] Text label;

    int lastIndex;

    protected override void onOpen() => lastIndex = int.MaxValue;

    protected override void onFrame()
    {
        if (Runtime.login is not { } login) return;
        if (login.serverInfo != null)
        {
            close();
            return;
        }
        if (login.queueIndex == lastIndex) return;
        lastIndex = login.queueIndex;
        label.text = lastIndex == -1 ? DBC.text.entrance_getinfo_dialog : strutil.param(DBC.text.entrance_queue_dialog, lastIndex);
    }
}
