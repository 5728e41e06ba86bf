namespace runtime.console;

/// <summary>The lines of the console inside the game, and how the connection is doing.</summary>
public sealed class Data
{
    const int mostBefore = 100;

    /// <summary>The last round trip in milliseconds; -1 after a lost pong or a broken line.</summary>
    public int ping;
    public bool isLag;

    /// <summary>The oldest first. Network threads log too: hold <see cref="gate"/> while reading.</summary>
    public readonly List<LogRecord> logs = [];
    public readonly Lock gate = new();

    public void addLog(LogRecord log)
    {
        lock (gate)
        {
            if (logs.Count > mostBefore) logs.RemoveAt(0);
            logs.Add(log);
        }
    }
}

public sealed record LogRecord(string content, Color color);
