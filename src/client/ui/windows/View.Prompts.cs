using runtime.common;

/// <summary>What everybody may tell the player. The main canvas shows it.</summary>
public sealed partial class View
{
    /// <summary>An element of the interface stands above all windows.</summary>
    public static bool isPoping { get; private set; }

    /// <summary>A short message that goes by itself.</summary>
    public static void prompt(object? content) => sys.dispatch(GameEvent.PROMPT, content?.ToString() ?? "null");

    /// <summary>The same for an error of the server, by its name.</summary>
    public static void error(object? msg) => sys.dispatch(GameEvent.PROMPT, DBC.getErrorMsg(msg?.ToString() ?? "null"));

    /// <summary>A message that has to be confirmed.</summary>
    /// <param name="autoClose">False for what the player can only follow, such as the way to a new version.</param>
    public static void alert(object? content, Handler? callback = null, bool autoClose = true)
    {
        if (holdBack(() => alert(content, callback, autoClose))) return;
        lastChange = Time.seen;
        sys.dispatch(GameEvent.ALERT, content?.ToString() ?? "null", callback, autoClose);
    }

    /// <summary>Asks whether the player really wants it.</summary>
    public static void confirm(string content, Handler onYes) => open(WINDOW_ID.CONFIRM, new ConfirmData { content = content, onYes = onYes });

    /// <summary>Something was won.</summary>
    /// <param name="param">A number of stars, a kind of scroll and the like.</param>
    public static void currencyPop(POPITEM_TYPE type, int value, int param = 0) => sys.dispatch(GameEvent.POP_CURR, type, value, param);

    public static void popui(Node ui)
    {
        isPoping = true;
        sys.dispatch(GameEvent.POPUP_UI, ui);
    }

    public static void hidePopui()
    {
        isPoping = false;
        sys.dispatch(GameEvent.HIDE_POPUP_UI);
    }
}
