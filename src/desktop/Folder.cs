namespace desktop;

/// <summary>The folder in which the game keeps everything that lasts.</summary>
static class Folder
{
    static string? forNow;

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
        }
    }

    public static void clean()
    {
        if (forNow != null) Directory.Delete(forNow, recursive: true);
        forNow = null;
    }
}
