/// <summary>
/// Fetches one file on a thread of the pool. The file replaces the one in the content folder only when it has arrived whole
/// and right.
/// </summary>
sealed class AssetsDownloader(DownloadTask task)
{
    const int chunk = 8192;
    static readonly TimeSpan answerLimit = TimeSpan.FromSeconds(5);
    static readonly HttpClient client = new() { Timeout = Timeout.InfiniteTimeSpan };
    static int loaderIndex;

    readonly CancellationTokenSource stopping = new();
    long loaded, updated = Environment.TickCount64;
    volatile bool stopped, done;

    public int loaderId { get; } = ++loaderIndex;
    public DownloadTask curTask => task;
    public long bytesLoaded => Volatile.Read(ref loaded);
    public float progress => task.file.size == 0 ? 1 : (float)bytesLoaded / task.file.size;

    /// <summary>In milliseconds of the system's clock.</summary>
    public long lastUpdatedTime => Volatile.Read(ref updated);

    /// <summary>It has ended, and, in the second case, the file is there.</summary>
    public bool isStopped => stopped;
    public bool isDone => done;

    public void load() => _ = Task.Run(run);

    public void stop() => stopping.Cancel();

    async Task run()
    {
        string part = Path.Combine(GameFiles.downloads, $"{loaderId}");
        try
        {
            // An earlier start may have ended between this file and the new list.
            if (!GameFiles.has(task.file))
            {
                Directory.CreateDirectory(GameFiles.downloads);
                using (var file = new FileStream(part, FileMode.Create, FileAccess.Write)) await receive(file).ConfigureAwait(false);
                GameFiles.install(task.file, part);
            }
            Volatile.Write(ref loaded, task.file.size);
            done = true;
        }
        catch (Exception e)
        {
            // Whatever it was: the file is not there, and the manager decides how to go on.
            Log.printWarning($"{task.file.name} was not loaded: {e.Message}");
            attemptDelete(part);
        }
        stopped = true;
    }

    async Task receive(Stream to)
    {
        var address = WebAddress.read(task.fromURL) ?? throw new InvalidDataException("Its address is not safe.");
        using var limit = CancellationTokenSource.CreateLinkedTokenSource(stopping.Token);
        limit.CancelAfter(answerLimit);
        using var answer = await client.GetAsync(address, HttpCompletionOption.ResponseHeadersRead, limit.Token).ConfigureAwait(false);
        answer.EnsureSuccessStatusCode();
        using var body = await answer.Content.ReadAsStreamAsync(stopping.Token).ConfigureAwait(false);
        byte[] buffer = new byte[chunk];
        while (await body.ReadAsync(buffer, stopping.Token).ConfigureAwait(false) is > 0 and var got)
        {
            if (loaded + got > task.file.size) throw new InvalidDataException("It is longer than the list says.");
            await to.WriteAsync(buffer.AsMemory(0, got), stopping.Token).ConfigureAwait(false);
            Volatile.Write(ref loaded, loaded + got);
            Volatile.Write(ref updated, Environment.TickCount64);
        }
    }

    static void attemptDelete(string part)
    {
        try
        {
            File.Delete(part);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.printWarning(e.Message);
        }
    }
}
