using runtime.startup;

/// <summary>Fetches a single file into the content folder, for whoever needs just that one. The start has many, and <see cref="AssetsManager"/> for them.</summary>
sealed class FileDownloader : Component
{
    const double timeOut = 600;

    public bool isWorking { get; private set; }
    /// <summary>The file is there, as the list promises it.</summary>
    public bool isDone { get; private set; }

    public void load(DownloadTask task)
    {
        (isWorking, isDone) = (false, GameFiles.has(task.file));
        if (isDone || WebAddress.read(task.fromURL) is not { } address) return;
        isWorking = true;
        var asking = Web.get(address, timeOut);
        asking.ended += () => take(task.file, asking.result!);
    }

    void take(FilelistItem file, WebAnswer answer)
    {
        isWorking = false;
        try
        {
            if (!answer.good) throw new IOException(answer.error);
            Directory.CreateDirectory(GameFiles.downloads);
            string part = Path.Combine(GameFiles.downloads, "single");
            File.WriteAllBytes(part, answer.body);
            GameFiles.install(file, part);
            isDone = true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or InvalidDataException)
        {
            Log.printError($"{file.name} was not loaded: {e.Message}");
        }
    }
}
