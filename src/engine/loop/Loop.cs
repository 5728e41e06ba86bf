using System.Collections.Concurrent;

namespace engine;

/// <summary>
/// Runs the frames of the program. The order of phases is a contract with everything above: posted work, settle,
/// fixed steps, input, frame, animation, late, end.
/// </summary>
public sealed class Loop
{
    const int mostSteps = 5, mostWelcomes = 4;
    const double longestLook = 0.1;
    static readonly ConcurrentQueue<Action> posted = new();
    internal static readonly Phase steps = new("step", static c => c.runStep());
    internal static readonly Phase frames = new("frame", static c => c.runFrame());
    internal static readonly Phase animations = new("animation", static c => c.runAnimate());
    internal static readonly Phase lates = new("late", static c => c.runLate());

    /// <summary>Counts how often everything has begun anew.</summary>
    internal static int run { get; private set; }

    readonly IHost host;
    double owed;

    public Loop(IHost host)
    {
        this.host = host;
        Screen.host = host;
    }

    /// <summary>Hands work to the main thread. It runs at the start of the next frame. May be called from every thread.</summary>
    public static void post(Action work) => posted.Enqueue(work);

    /// <summary>Runs one frame that comes this long after the one before.</summary>
    public void frame(double seconds)
    {
        Time.frame++;
        Time.real += seconds;
        if (!Painter.repeats) Time.seen += Math.Min(seconds, longestLook);
        Time.realDelta = (float)seconds;
        Time.now += seconds * Time.scale;
        Time.delta = (float)(seconds * Time.scale);

        Screen.follow();
        runPosted();
        Life.settle();
        runSteps(seconds);
        while (host.next(out var happened)) Input.take(happened);
        frames.run();
        Calls.run();
        Routine.runAll();
        animations.run();
        lates.run();
        Sounds.advance(host.audio, seconds);
        welcome();
        Arranger.settle();
        if (host.renderer is { } renderer) Painter.paint(renderer);
    }

    /// <summary>
    /// Whoever has come in this frame begins, and has a frame of his own, before it is painted: otherwise he would be seen for a moment as
    /// nobody has meant him. Those who bring others along again and again go on in the next frame.
    /// </summary>
    static void welcome()
    {
        for (int i = 0; i < mostWelcomes; i++)
        {
            Life.settle();
            if (!frames.hasFresh && !animations.hasFresh && !lates.hasFresh) return;
            frames.runFresh();
            animations.runFresh();
            lates.runFresh();
        }
    }

    void runPosted()
    {
        for (int left = posted.Count; left > 0 && posted.TryDequeue(out var work); left--)
        {
            try
            {
                work();
            }
            catch (Exception e)
            {
                Log.error("Posted work failed", e);
            }
        }
    }

    /// <summary>After a stall at most five steps run; the step clock then jumps to the real time.</summary>
    void runSteps(double seconds)
    {
        owed += seconds;
        // Sixty frames of a sixtieth second must give fifty steps, whatever the rounding of their sum.
        for (int i = 0; i < mostSteps && owed >= Time.step - 1e-9; i++)
        {
            owed -= Time.step;
            Time.stepNow = Time.real - Math.Max(0, owed);
            steps.run();
        }
        if (owed >= Time.step) owed = 0;
    }

    /// <summary>Forgets all nodes, calls and clocks, so that the program or a test can begin anew.</summary>
    public static void reset()
    {
        run++;
        posted.Clear();
        Scenes.reset();
        Calls.reset();
        Routine.reset();
        Life.reset();
        foreach (var phase in new[] { steps, frames, animations, lates }) phase.clear();
        Time.reset();
        Input.reset();
        Sounds.reset();
        Stage.reset();
        Painter.reset();
        Arranger.reset();
        Screen.reset();
    }
}
