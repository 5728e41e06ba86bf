namespace engine;

/// <summary>Delayed and repeated calls of components, on scaled time, in order of their time.</summary>
static class Calls
{
    internal sealed class Call(Component owner, Action work, double interval)
    {
        /// <summary>A cancelled call waits on until its time, but holds nobody in memory.</summary>
        public (Component owner, Action work)? todo { get; private set; } = (owner, work);
        public readonly double interval = interval;
        public double due;

        public void cancel() => todo = null;
    }

    static readonly PriorityQueue<Call, (double due, long order)> waiting = new();
    static long order;

    /// <summary>An interval of 0 or less means once.</summary>
    public static Call add(Component owner, double after, double interval, Action work)
    {
        var call = new Call(owner, work, interval) { due = Time.now + Math.Max(0, after) };
        waiting.Enqueue(call, (call.due, order++));
        return call;
    }

    public static void run()
    {
        // A call that asks for a new one without delay gets it in the next frame, so that a frame always ends.
        long last = order;
        while (waiting.TryPeek(out var call, out var place) && place.due <= Time.now && place.order < last)
        {
            waiting.Dequeue();
            if (call.todo is not var (owner, work)) continue;
            if (call.interval > 0)
            {
                // After a stall the missed calls are left out instead of coming all at once.
                call.due = Math.Max(call.due + call.interval, Time.now);
                waiting.Enqueue(call, (call.due, order++));
            }
            else
            {
                owner.forget(call);
            }
            Guard.run(owner, "delayed call", work);
        }
    }

    internal static void reset() => waiting.Clear();
}
