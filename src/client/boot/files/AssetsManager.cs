using System.Globalization;
using runtime.startup;

/// <summary>
/// Brings files into the content folder, several at a time. What fails is tried again after the others; a server that stalls is
/// asked for less at a time.
/// </summary>
public sealed class AssetsManager : Component
{
    /// <summary>Milliseconds without a byte.</summary>
    const int RELOAD_TIMEOUT = 60000;
    const int MAX_FAILED_COUNT = 5;
    static int MAX_THREAD_COUNT = 3;

    static readonly List<AssetsDownloader> loaders = [];
    static readonly Queue<DownloadTask> queue = [];
    static int failedTaskCount;
    static long completeSize;
    static bool working;

    /// <summary>Called once when all has ended, with the number of files that could not be had.</summary>
    public static Callback<int>? callback;

    public static long bytesLoaded => completeSize + loaders.Sum(static l => l.bytesLoaded);

    /// <summary>What is on its way, and how far it has come.</summary>
    public static string loadDetail => string.Concat(loaders.Select(static l =>
        string.Create(CultureInfo.InvariantCulture, $"{l.curTask.shortname}({l.progress * 100:0.0}%)").PadRight(20)));

    public static void reset()
    {
        Log.print("AssetsManager Reset");
        foreach (var loader in loaders) loader.stop();
        loaders.Clear();
        queue.Clear();
        failedTaskCount = 0;
        completeSize = 0;
        working = false;
    }

    public static void addTask(string url, FilelistItem file)
    {
        queue.Enqueue(new(url, file));
        working = true;
    }

    protected override void onFrame()
    {
        if (!working) return;
        for (int i = loaders.Count - 1; i >= 0; i--) check(loaders[i]);
        if (loaders.Count < MAX_THREAD_COUNT && queue.TryDequeue(out var next)) startLoad(next);
        if (loaders.Count > 0 || queue.Count > 0) return;
        int failed = failedTaskCount;
        reset();
        callback?.Invoke(failed);
    }

    static void startLoad(DownloadTask task)
    {
        var loader = new AssetsDownloader(task);
        loaders.Add(loader);
        Log.print($"start load:{task.file.name}. Id:{loader.loaderId}");
        loader.load();
    }

    static void check(AssetsDownloader loader)
    {
        if (loader.isStopped)
        {
            loaders.Remove(loader);
            collect(loader);
            return;
        }
        double still = (Environment.TickCount64 - loader.lastUpdatedTime) / 1000.0;
        if (still <= RELOAD_TIMEOUT / 1000.0) return;
        Log.print(string.Create(CultureInfo.InvariantCulture, $"Loader #{loader.loaderId} is dropped because timeout for {still}s"));
        MAX_THREAD_COUNT = Math.Max(1, MAX_THREAD_COUNT - 1);
        loaders.Remove(loader);
        loader.stop();
        tryAgain(loader.curTask);
    }

    static void collect(AssetsDownloader loader)
    {
        Log.print($"Loader #{loader.loaderId} is {(loader.isDone ? "completed" : "canceled")}");
        if (loader.isDone) completeSize += loader.curTask.file.size;
        else tryAgain(loader.curTask);
    }

    static void tryAgain(DownloadTask task)
    {
        if (++task.failedCount < MAX_FAILED_COUNT) queue.Enqueue(task);
        else failedTaskCount++;
    }

    protected override void onRemoved() => reset();
}
