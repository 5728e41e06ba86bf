using System.Collections;

/// <summary>Runs the steps of the start, one after another, until the login window is open. Begins anew with each restart.</summary>
public sealed class StartupRunner : Component
{
    public static StartupRunner curRunner { get; private set; }

    StartupProc? curProc, nextProc;

    protected override void onAwake() => curRunner = this;

    public static void run() => curRunner.begin();

    void begin() => (curProc, nextProc) = (null, new StartupProc_Boot());

    public void startCoroutine(IEnumerator steps) => routine(steps);

    protected override void onFrame()
    {
        try
        {
            step();
        }
        catch (Exception e)
        {
            // Nothing would ever move again.
            engine.Log.error($"{curProc!.GetType().Name} failed", e);
            curProc = null;
            fail(e.Message);
        }
    }

    void step()
    {
        if (curProc is { isComplete: true })
        {
            (nextProc, curProc) = (curProc.next, null);
        }
        else if (curProc != null)
        {
            curProc.update();
        }
        else if (nextProc != null)
        {
            (curProc, nextProc) = (nextProc, null);
            Log.print("cur proc:" + curProc.GetType().Name);
            curProc.runner = this;
            curProc.start();
        }
    }

    static void fail(string reason)
    {
        View.alert(DBC.getBootText("start_failed"), Handler.make(restart));
        View.loadingScreen?.setText(reason);
    }

    static void restart() => sys.dispatch(GameEvent.RESTART);
}
