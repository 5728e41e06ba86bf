namespace runtime.reward;

/// <summary>
/// Some things are shown once: the present of the day, a new trophy, how a season ended, which letters are new. The server tells them at
/// each login until the client has shown them. The protocol has no word for that, so it is said as a setting, with the name of the window
/// as its value.
/// </summary>
public static class Seen
{
    public const string setting = "seen";

    public static bool matters(WINDOW_ID window) => window is WINDOW_ID.PUNCHIN or WINDOW_ID.NEWTROPHY or WINDOW_ID.TALLYARENA
        or WINDOW_ID.TALLYGWAR or WINDOW_ID.TALLYSIEGE or WINDOW_ID.TALLYGUILDBOSS or WINDOW_ID.TALLYRTA;
}
