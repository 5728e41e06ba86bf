/*
 * Copies each file of the shipped list into the content folder in a coroutine, then writes the
 * list and the preferences and goes on to StartupProc_RetrieveFlist. Each file is first copied to
 * one temporary path and then handed to GameFiles.install. When an attempt fails the coroutine
 * ends, and a retry begins again with the first file.
 */
using System.Collections;
using System.Diagnostics;
using System.Globalization;
using runtime.startup;

/// <summary>Fills the content folder with the files that came with the program, as many in a frame as nobody notices.</summary>
public sealed class StartupProc_CopyStreamingFiles : StartupProc
{
    const int milliseconds = 10;

    public override void start()
    {
        screen.show(LOADING_SCREEN_TYPE.ONLY_TEXT, true);
        screen.setText(DBC.getBootText("copying_assets"));
        startCoroutine(copyFiles());
    }

    IEnumerator copyFiles()
    {
        FileListData<FilelistItem>? files = null;
        if (!attempt(() => files = GameFiles.readShipped(), onRetry)) yield break;
        Log.print($"file list loaded : {files!.data.Count} files");
        var clock = Stopwatch.StartNew();
        for (int i = 0; i < files.data.Count; i++)
        {
            screen.setText(strutil.param(DBC.getBootText("copying_assets_progress"), i, files.data.Count));
            var file = files.data[i];
            if (!attempt(() => copyToAssetsFolder(file), onRetry)) yield break;
            // The clock counts the work since the last yield: three files of 4 ms each share a
            // frame, and the yield follows the third, at 12 ms.
            if (clock.ElapsedMilliseconds < milliseconds) continue;
            yield return null;
            clock.Restart();
        }
        if (attempt(() => save(files), onRetry)) setComplete(new StartupProc_RetrieveFlist());
    }

    static void copyToAssetsFolder(FilelistItem file)
    {
        Directory.CreateDirectory(GameFiles.downloads);
        string copy = Path.Combine(GameFiles.downloads, "copy");
        File.Copy(ContentPath.inside(GameFiles.shipped, file.name) ?? throw new InvalidDataException(file.name), copy, overwrite: true);
        GameFiles.install(file, copy);
    }

    static void save(FileListData<FilelistItem> files)
    {
        // The preferences come last: if a first filling breaks off, inited is still missing, and
        // the next start empties the folder and copies again.
        GameFiles.write(files);
        Prefs.set(StartupProc_InitAssetsFolder.inited, 1);
        Prefs.set(StartupProc_InitAssetsFolder.version, files.timestamp.ToString(CultureInfo.InvariantCulture));
        Prefs.save();
    }

    void onRetry() => setComplete(new StartupProc_CopyStreamingFiles());
}
