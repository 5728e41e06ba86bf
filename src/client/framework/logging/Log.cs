using runtime.console;

/// <summary>What the client reports goes to the engine's log and to the console inside the game. Any thread may log.</summary>
public static class Log
{
    /// <summary>How long a line of the console gets, and how many one message may fill.</summary>
    public const int SPLIT_COUNT = 1000, MAX_SPLIT = 5;

    /// <summary>The console switches these traces on and off.</summary>
    public static bool startProtoLog, startBattleLog;

    static readonly Color white = new(1, 1, 1, 1), red = new(1, 0, 0, 1), yellow = new(1, 0.92156863f, 0.015686275f, 1), cyan = new(0, 1, 1, 1);

    public static void print(string? text)
    {
        var now = WallClock.utc;
        string line = $"[{now.Hour}:{now.Minute}:{now.Second}.{now.Millisecond}]{text}";
        engine.Log.info(line);
        if (Runtime.console == null) return;
        int pieces = Math.Min(MAX_SPLIT, (line.Length + SPLIT_COUNT - 1) / SPLIT_COUNT);
        for (int i = 0; i < pieces; i++)
        {
            string piece = line.Substring(i * SPLIT_COUNT, Math.Min(SPLIT_COUNT, line.Length - i * SPLIT_COUNT));
            record($"{(i > 0 ? "..." : "")}{piece}{(i < pieces - 1 ? "..." : "")}", white);
        }
    }

    public static void print(string? text, Color color) => print(strutil.warp(text, color));

    /// <summary>The trace of messages to and from the server.</summary>
    public static void printProto(string text)
    {
        if (startProtoLog) print(text);
    }

    public static void printBattle(string text)
    {
        if (startBattleLog) print(text, cyan);
    }

    /// <summary>The player sees errors in a window of their own, so keep warnings for what can be lived with.</summary>
    public static void printError(string text)
    {
        engine.Log.error(text);
        record(text, red);
    }

    public static void printWarning(string text)
    {
        engine.Log.warning(text);
        record(text, yellow);
    }

    /// <summary>Reports something to the makers of the game, without a word to the player.</summary>
    public static void send(string text)
    {
        engine.Log.info(text);
        LogReceiver.sendMsg = text;
    }

    static void record(string text, Color color) => Runtime.console?.addLog(new LogRecord(text, color));
}
