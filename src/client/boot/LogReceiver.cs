/// <summary>
/// Shows errors to the player, or sends them to the makers of the game as long as there is no window to show them in.
/// </summary>
public sealed class LogReceiver : Component
{
    const double timeOut = 30;

    /// <summary>The player may forbid reports for the rest of the run.</summary>
    public static bool reportError = true;

    /// <summary>Waits for the next frame to be sent.</summary>
    internal static string? sendMsg;

    /// <summary>Shows an error. The window manager takes this over when it is ready.</summary>
    public static Action<string>? window;

    string? errorMsg;
    int mainThread;

    protected override void onEnable()
    {
        mainThread = Environment.CurrentManagedThreadId;
        engine.Log.written += onWritten;
    }

    protected override void onDisable() => engine.Log.written -= onWritten;

    void onWritten(LogLevel level, string text)
    {
        if (reportError && level == LogLevel.error && Environment.CurrentManagedThreadId == mainThread)
            errorMsg = $"{text}\n{Environment.StackTrace}\n\n";
    }

    protected override void onFrame()
    {
        if (View.mainCanvas is { alive: true } && Storage.takeTrouble() is { } reason) View.alert(strutil.param(DBC.getBootText("cannot_store"), reason));
        if (!reportError) return;
        if (errorMsg is { } error)
        {
            errorMsg = null;
            if (window != null) window(error);
            else report(error);
        }
        if (sendMsg is { } message)
        {
            sendMsg = null;
            report(message);
        }
    }

    /// <summary>Nobody waits for the answer, and a lost report is lost.</summary>
    internal static void report(string message)
    {
        if (!Uri.TryCreate(Runtime.startup?.configURL + "/error_report.php", UriKind.Absolute, out var address) || !address.Scheme.StartsWith("http")) return;
        var form = new Dictionary<string, string> { ["version"] = Device.version, ["platform"] = "android", ["message"] = message };
        Web.post(address, new FormUrlEncodedContent(form), timeOut);
    }
}
