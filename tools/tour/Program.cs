namespace tour;

static class Program
{
    /// <summary>In seconds. It also ends if a frame never does.</summary>
    const int limit = 600;

    /// <summary>Draws only what goes wrong, which is much faster.</summary>
    const string faultsOnly = "--faults";

    /// <param name="arguments">A folder for the pictures, a language, and the places to visit; all of them if none is named.</param>
    static int Main(string[] arguments)
    {
        Heap.keepLittle();
        bool drawsAll = !arguments.Contains(faultsOnly);
        if (arguments.Except([faultsOnly]).ToArray() is not [var folder, var language, .. var places])
        {
            Console.Error.WriteLine("Usage: tour [--faults] FOLDER LANGUAGE [PLACE ...]");
            return 2;
        }
        using var alarm = new System.Threading.Timer(static _ => Environment.Exit(3), null, TimeSpan.FromSeconds(limit), Timeout.InfiniteTimeSpan);
        Directory.CreateDirectory(folder);
        Device.dataFolder = Directory.CreateTempSubdirectory("glimmerfold").FullName;
        Device.language = language;
        try
        {
            var faults = Tour.run(folder, drawsAll, places);
            Console.WriteLine(faults.Count == 0 ? $"{language}: all is well" : $"{language}: {faults.Count} faults, with pictures in {folder}\n  {string.Join("\n  ", faults)}");
            return faults.Count == 0 ? 0 : 1;
        }
        finally
        {
            Directory.Delete(Device.dataFolder, recursive: true);
        }
    }
}
