using System.Collections;
using System.Text.Json;

/// <summary>
/// One step of the start. It ends by naming the next one, so a step decides itself whether to go on, to go another way or to
/// try once more; a second try is always a new object.
/// </summary>
public abstract class StartupProc
{
    public StartupRunner runner;

    public bool isComplete { get; private set; }

    /// <summary>None ends the start.</summary>
    public StartupProc? next { get; private set; }

    protected static ILoadingView screen => View.loadingScreen;
    protected static runtime.startup.Data found => Runtime.startup;

    public virtual void start() { }

    /// <summary>Each frame after the one of <see cref="start"/>, until the step is complete.</summary>
    public virtual void update() { }

    /// <summary>Takes effect with the next frame. Whatever an old step names later changes nothing.</summary>
    public void setComplete(StartupProc? next) => (this.next, isComplete) = (next, true);

    protected void startCoroutine(IEnumerator steps) => runner.startCoroutine(steps);

    /// <summary>Moves files of the game. If the disk refuses, the player decides whether to try again.</summary>
    protected static bool attempt(Action work, Callback again)
    {
        try
        {
            work();
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or InvalidDataException or JsonException)
        {
            ask("copying_assets_failed", e.Message, again);
            return false;
        }
    }

    /// <summary>The player decides whether to try again.</summary>
    /// <param name="question">The name of a text.</param>
    protected static void ask(string question, string reason, Callback again)
    {
        Log.print(reason);
        View.alert(DBC.getBootText(question), Handler.make(again));
        screen.setText(reason);
    }
}
