/// <summary>
/// The second half of a double click is meant for what took the first. Whatever has come under the finger since, be it a window, a question
/// or the next row of a list, must not take it: the player has not seen it yet.
/// </summary>
static class LastClick
{
    /// <summary>Nobody reads and answers in less.</summary>
    const double glance = 0.3;
    /// <summary>In pixels of a screen 1080 high. Buttons that stand side by side are farther apart.</summary>
    const float samePlace = 40;

    /// <summary>What all buttons do that close what they stand on.</summary>
    public static readonly object leaving = new();

    static (object? deed, object? row) last;
    static double time;
    static Vector2 place;

    static (object? deed, object? row) read(EventTriggerListener pressed) => (pressed.deed ?? pressed, pressed.node.above<ListItem>()?.data);

    public static void remember(EventTriggerListener pressed, Vector2 at) => (last, time, place) = (read(pressed), Time.seen, at);

    /// <summary>False if the press is meant for what was there before.</summary>
    public static bool allows(EventTriggerListener pressed, Vector2 at)
    {
        if (last.deed == null || Vector2.Distance(at, place) > samePlace * Screen.size.Y / 1080) return true;
        if (Time.seen - Math.Max(time, pressed.shownAt) >= glance) return true;
        var now = read(pressed);
        if (!Equals(now.deed, last.deed)) return false;
        // A way out of what has only just come up would close it unread.
        if (now.deed == leaving) return pressed.shownAt < time;
        // A button does the same again, unless its row has got other data. Of rows, one after the other is chosen, but none is given back.
        return now.row == null || Equals(now.row, last.row) == (pressed.deed == null);
    }
}
