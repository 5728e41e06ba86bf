/*
 * Reads the local file list into found.oldFiles, then asks the chosen server for its list and puts
 * that into found.newFiles for StartupProc_CompareFlist. If the local list cannot be read, another
 * step restores the folder or its list and then comes back here. With skipAssetsCheck set, neither
 * list is read and the tables are loaded at once.
 */
using System.Text.Json;
using runtime.startup;

/// <summary>Asks the server which files the game should have.</summary>
public sealed class StartupProc_RetrieveFlist : StartupProc
{
    public override void start()
    {
        if (Config.bases.skipAssetsCheck)
        {
            setComplete(new StartupProc_LoadDBC());
            return;
        }
        screen.setText(DBC.getBootText("checking_latest_assets"));
        if (!loadLocalFileList())
        {
            // Something has spoilt the folder. Files that are left may be newer than those that came with the program.
            setComplete(GameFiles.isEmpty ? new StartupProc_CopyStreamingFiles() : new StartupProc_CopyFilelist());
            return;
        }
        // The address loses its closing slash because the path brings its own.
        new Inquiry<FileListData<FilelistItem>>(GameFiles.read, onFileListLoaded, onError).ask([Config.server.assets_url.TrimEnd('/')], "/" + GameFiles.list);
    }

    /// <summary>
    /// False for a list that is missing, locked or malformed, which start can mend; other
    /// exceptions pass through. On false, found.oldFiles keeps its earlier value.
    /// </summary>
    static bool loadLocalFileList()
    {
        try
        {
            found.oldFiles = GameFiles.read(File.ReadAllText(Path.Combine(GameFiles.folder, GameFiles.list))).data;
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or InvalidDataException or JsonException)
        {
            Log.printWarning($"The list of the local files cannot be read: {e.Message}");
            return false;
        }
    }

    void onFileListLoaded(string address, FileListData<FilelistItem> files)
    {
        Log.print("remote filelist loaded :" + files.data.Count);
        found.newFiles = files.data;
        setComplete(new StartupProc_CompareFlist());
    }

    void onError(string reason) => ask("get_filelist_failed", reason, onRetry);

    void onRetry() => setComplete(new StartupProc_RetrieveFlist());
}
