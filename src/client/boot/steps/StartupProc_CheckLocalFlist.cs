/// <summary>Whether the folder holds the files that came with the program. Without a version they are copied once more.</summary>
public sealed class StartupProc_CheckLocalFlist : StartupProc
{
    public override void start() =>
        setComplete(Prefs.has(StartupProc_InitAssetsFolder.version) ? new StartupProc_RetrieveFlist() : new StartupProc_CopyStreamingFiles());
}
