/// <summary>
/// What waits for the player opens by itself, the most urgent first. Each window takes away what it has shown, so that the next
/// turn finds the next one.
/// </summary>
public partial class CanvasHall
{
    const double scheduleDelay = 0.5;
    const float recoverSeconds = 1;

    /// <summary>The opening that is planned; 0 for none.</summary>
    int scheduleTimer;
    /// <summary>What it will open.</summary>
    (WINDOW_ID window, object? param) due;
    readonly HashSet<WINDOW_ID> shut = [];

    public void checkSchedule()
    {
        blocker.active = false;
        if (isBeginner) return;
        stopSchedule();
        if (!View.empty || !inHall || !node.shown) return;
        if (View.isCovered)
        {
            scheduleTimer = UIClock.invoke(scheduleDelay, checkSchedule);
            return;
        }
        if (due.window == WINDOW_ID.NONE) due = HallSchedule.next(isFirstEnter, Handler.make(recoverBattle), shut);
        if (due.window == WINDOW_ID.NONE)
        {
            // Now a link that the player has followed into the game may have its turn.
            sys.dispatch(GameEvent.URL_SCHEME);
            GuideManager.refresh();
            return;
        }
        blocker.active = true;
        scheduleTimer = UIClock.invoke(scheduleDelay, openDue);
    }

    void stopSchedule()
    {
        if (scheduleTimer != 0) UIClock.clear(scheduleTimer);
        scheduleTimer = 0;
    }

    /// <summary>The server may have had something to tell meanwhile. As soon as that is closed, its turn comes again.</summary>
    void openDue()
    {
        (scheduleTimer, blocker.active) = (0, false);
        if (!View.empty) return;
        var (window, param) = due;
        due = default;
        delayOpenWindow(window, param);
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
        View.masker.cover(recoverSeconds, startRecovery);
    }

    static void startRecovery() => sys.dispatch(BattleEvent.RECOVER);
}
