using System.Runtime.InteropServices;

namespace desktop;

/// <summary>The folder in which the game keeps everything that lasts.</summary>
static class Folder
{
    static string? forNow;
    static PosixSignalRegistration? interrupted;

    /// <summary>Where the player's own folder is closed, one for this run has to do. He is told so as soon as there is a screen.</summary>
    public static void prepare()
    {
        try
        {
            Directory.CreateDirectory(Device.dataFolder);
            File.Create(Path.Combine(Device.dataFolder, "writable"), 1, FileOptions.DeleteOnClose).Dispose();
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Storage.failed(e.Message);
            Device.dataFolder = forNow = Directory.CreateTempSubdirectory("glimmerfold").FullName;
            interrupted = PosixSignalRegistration.Create(PosixSignal.SIGINT, static _ => clean());
        }
    }

    public static void clean()
    {
        interrupted?.Dispose();
        if (Interlocked.Exchange(ref forNow, null) is { } folder) Directory.Delete(folder, recursive: true);
    }
}
