using System.Collections.Concurrent;

namespace engine;

/// <summary>Threads for work that no frame may wait for. One processor is left to the frames.</summary>
static class Workers
{
    static readonly BlockingCollection<Action> waiting = [];

    static Workers()
    {
        for (int left = Math.Max(1, Environment.ProcessorCount - 1); left > 0; left--)
            new Thread(work) { IsBackground = true, Name = "worker" }.Start();
    }

    /// <summary>This thread is one of them.</summary>
    [field: ThreadStatic]
    public static bool here { get; private set; }

    /// <summary>In the order in which it comes. It must not throw.</summary>
    public static void run(Action task) => waiting.Add(task);

    static void work()
    {
        here = true;
        foreach (var task in waiting.GetConsumingEnumerable()) task();
    }
}
