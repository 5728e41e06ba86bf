using runtime.startup;

/// <summary>
/// Finds out which files are new or have changed. The old ones stay until the new ones have arrived, so that a start that is
/// broken off leaves a game that works.
/// </summary>
public sealed class StartupProc_CompareFlist : StartupProc
{
    public override void start()
    {
        screen.setText(DBC.getBootText("deleting_expired_assets"));
        var old = new Dictionary<string, FilelistItem>();
        foreach (var file in found.oldFiles) old[file.name] = file;
        found.expiredFiles = found.newFiles.FindAll(file => isExpired(file, old.GetValueOrDefault(file.name)));
        setComplete(new StartupProc_DownloadFiles());
    }

    /// <summary>The local list may be older than the files: a start that was broken off has brought some of them already.</summary>
    static bool isExpired(FilelistItem file, FilelistItem? known) => known?.md5 == file.md5 ? !GameFiles.has(known) : !GameFiles.has(file);
}
