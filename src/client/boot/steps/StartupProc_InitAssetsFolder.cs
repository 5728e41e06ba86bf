/// <summary>Makes the content folder, unless an earlier start has filled it.</summary>
public sealed class StartupProc_InitAssetsFolder : StartupProc
{
    /// <summary>Preferences that stand once the folder has been filled; the second one names the version of that filling.</summary>
    internal const string inited = "assets_folder_inited", version = "flist_version_key";

    public override void start()
    {
        screen.setText(DBC.getBootText("checking_assets_folder"));
        if (Prefs.has(inited))
        {
            Log.print("assets folder skipped");
            setComplete(new StartupProc_CheckLocalFlist());
            return;
        }
        if (Directory.Exists(GameFiles.folder)) FileUtility.EmptyDirectory(GameFiles.folder);
        else Directory.CreateDirectory(GameFiles.folder);
        Log.print("assets folder created");
        setComplete(new StartupProc_CopyStreamingFiles());
    }

    /// <summary>The next start fills the folder again, as the first one did.</summary>
    internal static void forget()
    {
        Prefs.remove(inited);
        Prefs.remove(version);
        Prefs.save();
    }
}
