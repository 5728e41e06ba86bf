using runtime.common;

/// <summary>
/// What waits for the player opens by itself, the most urgent first. Each window takes away what it has shown, so that the next
/// turn finds the next one.
/// </summary>
public partial class CanvasHall
{
    const double scheduleDelay = 0.5, recoverSeconds = 1;

    /// <summary>The opening that is planned; 0 for none.</summary>
    int scheduleTimer;
    readonly HashSet<WINDOW_ID> shut = [];

    public void checkSchedule()
    {
        blocker.active = false;
        if (isBeginner) return;
        stopSchedule();
        if (!View.empty || !inHall || !node.shown) return;
        var (window, param) = HallSchedule.next(isFirstEnter, Handler.make(recoverBattle), shut);
        if (window == WINDOW_ID.NONE)
        {
            // Now a link that the player has followed into the game may have its turn.
            sys.dispatch(GameEvent.URL_SCHEME);
            GuideManager.refresh();
            return;
        }
        blocker.active = true;
        scheduleTimer = UIClock.invoke(scheduleDelay, delayOpenWindow, window, param);
    }

    void stopSchedule()
    {
        if (scheduleTimer != 0) UIClock.clear(scheduleTimer);
        scheduleTimer = 0;
    }

    void delayOpenWindow(WINDOW_ID window, object? param)
    {
        scheduleTimer = 0;
        blocker.active = false;
        View.open(window, param);
        if (!View.isOpen(window) && shut.Add(window)) checkSchedule();
        else GuideManager.refresh();
    }

    void recoverBattle()
    {
        View.masker?.ending((float)recoverSeconds);
        UIClock.invoke(recoverSeconds, startRecovery);
    }

    static void startRecovery() => sys.dispatch(BattleEvent.RECOVER);
}
