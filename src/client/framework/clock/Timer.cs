/// <summary>
/// Later calls, by seconds or by ticks. It has no clock: its owner tells the time with each <see cref="tick"/>. What is
/// set or cleared takes effect at the next tick, so callbacks may do both. A tick with nothing due costs no memory.
/// </summary>
public sealed class Timer(int baseSeed)
{
    sealed class TimeWarpper
    {
        public int timerId, remainCount;
        public double targetTime, interval;
        /// <summary>Null once the entry has ended, so that nothing keeps its target alive.</summary>
        public Callback? listener;
    }

    sealed class FrameWarpper
    {
        public int timerId, tick, delay, remainCount;
        public Callback? listener;
    }

    readonly record struct WarpperRemover(int timerId, bool invoke);

    readonly Dictionary<int, TimeWarpper> timeListeners = [];
    readonly List<FrameWarpper> frameListeners = [];
    /// <summary>By due time, then in the order in which they joined. Cleared entries stay until their time comes.</summary>
    readonly PriorityQueue<TimeWarpper, (double targetTime, long order)> delayCallbacks = new();

    readonly List<TimeWarpper> waittingAddTWs = [];
    readonly List<FrameWarpper> waittingAddFWs = [];
    List<WarpperRemover> waittingRemoveTWs = [], waittingRemoveFWs = [];

    int timerSeed = baseSeed, frameSeed = baseSeed;
    long joined;
    double curTime;

    /// <summary>Calls first after a delay and then at intervals, so many times in all; a negative count never ends.</summary>
    /// <returns>The id to clear it with; 0 if the count is 0.</returns>
    public int setTimeout(double delay, double interval, int count, Callback listener)
    {
        if (count == 0) return 0;
        waittingAddTWs.Add(new() { timerId = ++timerSeed, targetTime = curTime + delay, interval = interval, remainCount = count, listener = listener });
        return timerSeed;
    }

    /// <param name="invokeCallback">Call it once more before it goes, if it has not ended yet.</param>
    public void clearTimeout(int timerId, bool invokeCallback = false) => waittingRemoveTWs.Add(new(timerId, invokeCallback));

    /// <summary>All but those set since the last tick.</summary>
    public void clearAllTimeout(bool invokeCallback = false)
    {
        foreach (int id in timeListeners.Keys) clearTimeout(id, invokeCallback);
    }

    /// <summary>Counts in ticks: with a delay of 1 the call comes with the next one. These ids have a count of their own.</summary>
    public int setFrameout(int delay, int count, Callback listener)
    {
        waittingAddFWs.Add(new() { timerId = ++frameSeed, tick = delay, delay = delay, remainCount = count, listener = listener });
        return frameSeed;
    }

    public void clearFrameout(int timerId, bool invokeCallback = false) => waittingRemoveFWs.Add(new(timerId, invokeCallback));

    public void tick(double now)
    {
        foreach (var entry in waittingAddTWs) doSetTimeout(entry);
        waittingAddTWs.Clear();
        foreach (var entry in waittingAddFWs) doSetFrameout(entry);
        waittingAddFWs.Clear();
        if (waittingRemoveTWs.Count > 0) removeTimeouts();
        if (waittingRemoveFWs.Count > 0) removeFrameouts();
        curTime = now;
        if (delayCallbacks.TryPeek(out var next, out _) && next.targetTime <= now) callTimeouts();
        if (frameListeners.Count > 0) callFrameouts();
    }

    void doSetTimeout(TimeWarpper entry)
    {
        timeListeners.Add(entry.timerId, entry);
        schedule(entry);
    }

    void doSetFrameout(FrameWarpper entry) => frameListeners.Add(entry);

    /// <summary>A callback called here may clear others, which then wait for the next tick.</summary>
    void removeTimeouts()
    {
        (var removing, waittingRemoveTWs) = (waittingRemoveTWs, []);
        foreach (var (id, invoke) in removing) doClearTimeout(id, invoke);
    }

    void removeFrameouts()
    {
        (var removing, waittingRemoveFWs) = (waittingRemoveFWs, []);
        foreach (var (id, invoke) in removing) doClearFrameout(id, invoke);
    }

    void doClearTimeout(int id, bool invoke)
    {
        if (!timeListeners.Remove(id, out var entry)) return;
        if (invoke) SafeCall.run(entry.listener);
        entry.listener = null;
    }

    void doClearFrameout(int id, bool invoke)
    {
        if (frameListeners.Find(f => f.timerId == id) is not { } entry) return;
        frameListeners.Remove(entry);
        if (invoke) SafeCall.run(entry.listener);
        entry.listener = null;
    }

    /// <summary>Those due at the same time are all counted, then all called, then all set again.</summary>
    void callTimeouts()
    {
        var due = new List<TimeWarpper>();
        while (delayCallbacks.TryPeek(out var next, out _) && next.targetTime <= curTime) due.Add(delayCallbacks.Dequeue());
        for (int first = 0, end; first < due.Count; first = end)
        {
            for (end = first; end < due.Count && due[end].targetTime == due[first].targetTime; end++)
                if (--due[end].remainCount == 0) timeListeners.Remove(due[end].timerId);
            for (int i = first; i < end; i++) SafeCall.run(due[i].listener);
            for (int i = first; i < end; i++)
            {
                if (due[i].listener == null) continue;
                if (due[i].remainCount == 0)
                {
                    due[i].listener = null;
                    continue;
                }
                due[i].targetTime = curTime + due[i].interval;
                schedule(due[i]);
            }
        }
    }

    void callFrameouts()
    {
        List<FrameWarpper>? due = null;
        foreach (var entry in frameListeners)
            if (--entry.tick == 0) (due ??= []).Add(entry);
        if (due == null) return;
        foreach (var entry in due)
        {
            entry.remainCount--;
            entry.tick = entry.delay;
            SafeCall.run(entry.listener);
            if (entry.remainCount == 0) entry.listener = null;
        }
        frameListeners.RemoveAll(static f => f.listener == null);
    }

    void schedule(TimeWarpper entry) => delayCallbacks.Enqueue(entry, (entry.targetTime, joined++));
}
