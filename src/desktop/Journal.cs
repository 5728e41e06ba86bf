namespace desktop;

/// <summary>Writes the log to a file, beside which the one before stays, and warnings to the terminal too.</summary>
static class Journal
{
    /// <summary>Then a new file begins, so that nothing that goes wrong all the time can fill the disk.</summary>
    const int longest = 10 << 20;

    static string path = "";
    static StreamWriter? file;
    static int length;

    public static void open(string folder)
    {
        path = Path.Combine(folder, "log.txt");
        begin();
        engine.Log.written += write;
        AppDomain.CurrentDomain.UnhandledException += (_, e) => engine.Log.error($"The program ends: {e.ExceptionObject}");
    }

    static void begin()
    {
        (file, length) = (null, 0);
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            keepLast();
            file = new(new FileStream(path, FileMode.Create, FileAccess.Write, FileShare.ReadWrite | FileShare.Delete)) { AutoFlush = true };
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Console.Error.WriteLine($"There will be no log file: {e.Message}");
        }
    }

    static void keepLast()
    {
        try
        {
            if (File.Exists(path)) File.Move(path, Path.ChangeExtension(path, "old.txt"), overwrite: true);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // Somebody reads it. A new log is worth more.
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
                if ((length += text.Length) < longest) return;
                file?.Dispose();
                begin();
            }
            catch (IOException e)
            {
                // The disk is full. What fits again later is written then.
                Storage.failed(e.Message);
            }
        }
    }
}
