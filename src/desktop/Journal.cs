namespace desktop;

/// <summary>
/// Writes the log to a file, beside which the one before stays, and warnings to the terminal too. Where another game writes its own,
/// the file has a number.
/// </summary>
static class Journal
{
    /// <summary>Then a new file begins, so that nothing that goes wrong all the time can fill the disk.</summary>
    const int longest = 10 << 20, most = 9;

    static string path = "";
    /// <summary>Held as long as the program runs, for logs can be read and moved meanwhile.</summary>
    static FileStream? mine;
    static StreamWriter? file;
    static int length;

    public static void open(string folder)
    {
        for (int number = 1; mine == null && number <= most; number++) take(Path.Combine(folder, number == 1 ? "log.txt" : $"log{number}.txt"));
        begin();
        engine.Log.written += write;
        AppDomain.CurrentDomain.UnhandledException += (_, e) => engine.Log.error($"The program ends: {e.ExceptionObject}");
    }

    public static void close() => mine?.Dispose();

    static void take(string wanted)
    {
        path = wanted;
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            mine = new(Path.ChangeExtension(path, "lock"), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None, 1, FileOptions.DeleteOnClose);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // Somebody else writes there, or nobody can.
        }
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
