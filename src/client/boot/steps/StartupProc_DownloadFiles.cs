/*
 * Adds up the sizes of found.expiredFiles, compares the sum with the free storage and starts the
 * download once the player confirms. AssetsManager does the loading and calls onLoadComplete,
 * while update shows the progress. Without failures StartupProc_RewriteFlist follows; otherwise
 * the player is asked, and a retry goes back to StartupProc_RetrieveFlist.
 */
using System.Globalization;

/// <summary>Fetches the new files, if the player agrees.</summary>
public sealed class StartupProc_DownloadFiles : StartupProc
{
    bool downloadStarted;
    long totalSize, lastCheckSize;
    double lastCheckTime;
    string loadSpeed = "";

    public override void start()
    {
        if (found.expiredFiles.Count == 0)
        {
            // With nothing to fetch, the step leaves the same way as after a finished download,
            // and the player is not asked.
            onLoadComplete(0);
            return;
        }
        totalSize = found.expiredFiles.Sum(static file => file.size);
        screen.setText(DBC.getBootText("downloading_assets"));
        checkDirveSpace();
    }

    void checkDirveSpace()
    {
        long free = Native.getAvailableStorageSpace();
        Log.print($"available space:{megabytes(free, "0.#")}");
        // With too little room, the answer to the alert runs this check again, so the player can
        // free space first. The download is offered once free is at least totalSize.
        var (question, answer) = free < totalSize ? ("dirve_not_enough_space", (Callback)checkDirveSpace) : ("download_alert", startDownload);
        View.alert(strutil.param(DBC.getBootText(question), megabytes(totalSize, "0.#")), Handler.make(answer));
    }

    void startDownload()
    {
        (downloadStarted, lastCheckTime) = (true, Time.stepNow);
        screen.show(LOADING_SCREEN_TYPE.TEXT_AND_BAR, true);
        AssetsManager.reset();
        // Set before the first task is added, so that no completion can come without a receiver.
        AssetsManager.callback = onLoadComplete;
        foreach (var file in found.expiredFiles) AssetsManager.addTask(Config.server.assets_url, file);
    }

    public override void update()
    {
        if (!downloadStarted) return;
        long loaded = AssetsManager.bytesLoaded;
        screen.setText(strutil.param(DBC.getBootText("downloading_assets_progress"), megabytes(loaded, "0.00"), megabytes(totalSize, "0.00")));
        // A list of empty files would give 0 / 0, so the bar is shown full instead.
        screen.setProgress(totalSize == 0 ? 1 : (float)loaded / totalSize);
        if (Config.server.debug) showDetails(loaded);
    }

    void showDetails(long loaded)
    {
        double passed = Time.stepNow - lastCheckTime;
        if (passed > 1)
        {
            // Bytes since the last check, per second: 3,072,000 bytes in 1.5 s give 2000.00KB/s.
            // The lower limit of 0 covers a byte count that has gone down.
            double speed = Math.Max(0, (loaded - lastCheckSize) / 1024.0 / passed);
            loadSpeed = string.Create(CultureInfo.InvariantCulture, $"{speed:0.00}KB/s").PadRight(15);
            (lastCheckTime, lastCheckSize) = (Time.stepNow, loaded);
        }
        screen.setAdditionalText($"{loadSpeed}  {AssetsManager.loadDetail}");
    }

    void onLoadComplete(int failed)
    {
        downloadStarted = false;
        screen.show(LOADING_SCREEN_TYPE.ONLY_TEXT, true);
        if (failed > 0)
        {
            ask("downloading_assets_failed", "", onRetry);
            return;
        }
        // The tables are read from the new file.
        AssetBundleLoader.release("dbc");
        setComplete(new StartupProc_RewriteFlist());
    }

    /// <summary>The server may have changed its files meanwhile, so the list is fetched again too.</summary>
    void onRetry() => setComplete(new StartupProc_RetrieveFlist());

    static string megabytes(long bytes, string format) => (bytes / 1024f / 1024f).ToString(format, CultureInfo.InvariantCulture) + "MB";
}
