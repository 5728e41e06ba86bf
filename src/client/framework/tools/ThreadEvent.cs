/// <summary>Calls that any thread may ask for and one thread runs.</summary>
public static class ThreadEvent
{
    static readonly Lock gate = new();
    static List<Callback> waiting = [];

    public static void AddEvent(Callback handler)
    {
        lock (gate) waiting.Add(handler);
    }

    /// <summary>What is asked for meanwhile waits for the next time.</summary>
    public static void DispatchAll()
    {
        List<Callback> taken;
        lock (gate) (taken, waiting) = (waiting, []);
        foreach (var call in taken) call();
    }

    public static void Clear()
    {
        lock (gate) waiting = [];
    }
}
