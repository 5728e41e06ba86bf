namespace desktop;

/// <summary>Writes the log to a file, which holds the last run, and warnings to the terminal too.</summary>
static class Journal
{
    public static void open()
    {
        StreamWriter? file = null;
        try
        {
            Directory.CreateDirectory(Device.dataFolder);
            file = new(new FileStream(Path.Combine(Device.dataFolder, "log.txt"), FileMode.Create, FileAccess.Write, FileShare.ReadWrite)) { AutoFlush = true };
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Console.Error.WriteLine($"There will be no log file: {e.Message}");
        }
        engine.Log.written += (level, text) =>
        {
            string line = $"{DateTime.Now:HH:mm:ss.fff} {level} {text}";
            lock (Console.Error)
            {
                file?.WriteLine(line);
                if (level >= LogLevel.warning) Console.Error.WriteLine(text);
            }
        };
        AppDomain.CurrentDomain.UnhandledException += (_, e) => engine.Log.error($"The program ends: {e.ExceptionObject}");
    }
}
