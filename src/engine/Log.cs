namespace engine;

public enum LogLevel { debug, info, warning, error }

/// <summary>Where the engine and the client report what happened. The desktop program and the tests choose the listeners.</summary>
public static class Log
{
    /// <summary>Called on the thread that logs; a listener that needs the main thread posts itself there.</summary>
    public static event Action<LogLevel, string>? written;

    public static void debug(string text) => written?.Invoke(LogLevel.debug, text);
    public static void info(string text) => written?.Invoke(LogLevel.info, text);
    public static void warning(string text) => written?.Invoke(LogLevel.warning, text);
    public static void error(string text) => written?.Invoke(LogLevel.error, text);
    public static void error(string doing, Exception error) => written?.Invoke(LogLevel.error, $"{doing}: {error}");
}
