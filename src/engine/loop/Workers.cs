using System.Collections.Concurrent;

namespace engine;

/// <summary>Threads for work that no frame may wait for. They leave one processor to the frames.</summary>
static class Workers
{
    /// <summary>So many can wait for something while the others go on.</summary>
    const int idle = 32;

    static readonly int busy = Math.Max(1, Environment.ProcessorCount - 1);
    static readonly SemaphoreSlim processors = new(busy);
    static readonly BlockingCollection<Action> waiting = [];

    static Workers()
    {
        for (int left = busy + idle; left > 0; left--) new Thread(work) { IsBackground = true, Name = "worker" }.Start();
    }

    /// <summary>This thread is one of them.</summary>
    [field: ThreadStatic]
    public static bool here { get; private set; }

    /// <summary>In the order in which it comes. It must not throw.</summary>
    public static void run(Action task) => waiting.Add(task);

    /// <summary>Waits for a result and lets another one work meanwhile.</summary>
    public static T wait<T>(Task<T> on)
    {
        processors.Release();
        try
        {
            return on.GetAwaiter().GetResult();
        }
        finally
        {
            processors.Wait();
        }
    }

    static void work()
    {
        here = true;
        foreach (var task in waiting.GetConsumingEnumerable())
        {
            processors.Wait();
            task();
            processors.Release();
        }
    }
}
