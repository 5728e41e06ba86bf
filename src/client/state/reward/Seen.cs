using runtime.quest;

namespace runtime.reward;

/// <summary>
/// Some things are shown once: the present of the day, a new level, what has come, how a duel or a season ended, which letters are new. The
/// server tells them at each login until the client has shown them. The protocol has no word for that, so it is said as a setting, with the
/// name of the window as its value, and the number of a trophy or pack behind it.
/// </summary>
public static class Seen
{
    public const string setting = "seen";

    /// <summary>What to say of a window that has come up; null if nobody waits for it, or it has more to show and says so itself.</summary>
    /// <param name="param">What it shows.</param>
    public static string? find(WINDOW_ID window, object? param) => window switch
    {
        WINDOW_ID.PUNCHIN or WINDOW_ID.LEVELUP or WINDOW_ID.TALLYARENA or WINDOW_ID.TALLYGWAR or WINDOW_ID.TALLYSIEGE or WINDOW_ID.TALLYGUILDBOSS
            or WINDOW_ID.TALLYRTA => $"{window}",
        WINDOW_ID.NEWTROPHY when param is TrophyVO trophy => $"{window} {trophy.id}",
        _ => null,
    };
}
