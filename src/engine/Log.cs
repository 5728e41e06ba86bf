namespace engine;

public enum LogLevel { debug, info, warning, error }

/// <summary>Where the engine and the client report what happened. The desktop program and the tests choose the listeners.</summary>
public static class Log
{
    /// <summary>Called on the thread that logs; a listener that needs the main thread posts itself there.</summary>
    public static event Action<LogLevel, string>? written;

    public static void debug(string text) => write(LogLevel.debug, text);
    public static void info(string text) => write(LogLevel.info, text);
    public static void warning(string text) => write(LogLevel.warning, text);
    public static void error(string text) => write(LogLevel.error, text);
    public static void error(string doing, Exception error) => write(LogLevel.error, $"{doing}: {error}");

    /// <summary>Whoever tells of a fault must not get another one from it.</summary>
    static void write(LogLevel level, string text)
    {
        foreach (var listener in Delegate.EnumerateInvocationList(written))
            try
            {
                listener(level, text);
            }
            catch (Exception)
            {
                // There is nowhere left to tell it.
            }
    }
}
