namespace desktop;

/// <summary>Writes the log to a file, which holds the last run, and warnings to the terminal too.</summary>
static class Journal
{
    static StreamWriter? file;

    public static void open()
    {
        engine.Log.written += write;
        AppDomain.CurrentDomain.UnhandledException += (_, e) => engine.Log.error($"The program ends: {e.ExceptionObject}");
        try
        {
            Directory.CreateDirectory(Device.dataFolder);
            file = new(new FileStream(Path.Combine(Device.dataFolder, "log.txt"), FileMode.Create, FileAccess.Write, FileShare.ReadWrite)) { AutoFlush = true };
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            engine.Log.warning($"There will be no log file: {e.Message}");
        }
    }

    static void write(LogLevel level, string text)
    {
        lock (Console.Error)
        {
            if (level >= LogLevel.warning) Console.Error.WriteLine(text);
            try
            {
                file?.WriteLine($"{DateTime.Now:HH:mm:ss.fff} {level} {text}");
            }
            catch (IOException e)
            {
                // The disk is full. What fits again later is written then.
                Storage.failed(e.Message);
            }
        }
    }
}
