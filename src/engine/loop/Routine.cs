using System.Collections;

namespace engine;

/// <summary>
/// Steps that go on once a frame. They yield nothing (next frame), a number (seconds of scaled time),
/// an <see cref="Op"/> (until it has ended) or further steps.
/// </summary>
public sealed class Routine
{
    static readonly List<Routine> running = [];

    readonly Component owner;
    readonly Stack<IEnumerator> steps = new();
    double waitUntil;
    Op? waitFor;

    public bool done { get; private set; }

    Routine(Component owner, IEnumerator first)
    {
        this.owner = owner;
        steps.Push(first);
    }

    internal static Routine start(Component owner, IEnumerator steps)
    {
        var routine = new Routine(owner, steps);
        // The first part runs at once, like a method call.
        routine.advance();
        if (!routine.done) running.Add(routine);
        return routine;
    }

    public void stop() => done = true;

    internal static void runAll()
    {
        int count = running.Count;
        for (int i = 0; i < count; i++)
            if (!running[i].done) running[i].advance();
        running.RemoveAll(static r => r.done);
    }

    internal static void stopAll(Component of)
    {
        foreach (var routine in running)
            if (routine.owner == of) routine.done = true;
    }

    void advance()
    {
        if (waitUntil > Time.now || waitFor is { done: false }) return;
        (waitUntil, waitFor) = (0, null);
        try
        {
            while (steps.TryPeek(out var current) && !done)
            {
                if (!current.MoveNext())
                {
                    steps.Pop();
                    continue;
                }
                if (current.Current is IEnumerator inner)
                {
                    steps.Push(inner);
                    continue;
                }
                wait(current.Current);
                return;
            }
        }
        catch (Exception e)
        {
            Log.error($"{owner.node.path}: routine stopped", e);
        }
        done = true;
    }

    void wait(object? on)
    {
        switch (on)
        {
            case null: break;
            case Op op: waitFor = op; break;
            case IConvertible seconds: waitUntil = Time.now + seconds.ToDouble(null); break;
            default: throw new InvalidOperationException($"A routine cannot wait for {on.GetType().Name}.");
        }
    }

    internal static void reset() => running.Clear();
}
