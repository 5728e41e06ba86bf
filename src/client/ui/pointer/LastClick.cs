/// <summary>
/// The second half of a double click is meant for what took the first. Whatever has come under the finger since, be it a window, a question
/// or the next row of a list, must not take it: the player has not seen it yet.
/// </summary>
static class LastClick
{
    /// <summary>Nobody reads and answers in less.</summary>
    public const double glance = 0.3;
    /// <summary>In pixels of a screen 1080 high. Buttons that stand side by side are farther apart.</summary>
    const float samePlace = 40;

    static EventTriggerListener? button;
    /// <summary>What the click was about, and the list of which it chose a row.</summary>
    static object? subject, list;
    static double time;
    static Vector2 place;

    static object? subjectOf(EventTriggerListener pressed) => pressed.subject ?? pressed.node.above<ListItem>()?.data;
    static object? listOf(EventTriggerListener pressed) => pressed.node.above<ListItem>()?.listThatChooses(pressed);

    public static void remember(EventTriggerListener pressed, Vector2 at) =>
        (button, subject, list, time, place) = (pressed, subjectOf(pressed), listOf(pressed), Time.seen, at);

    /// <summary>False if the press is meant for what was there before.</summary>
    public static bool allows(EventTriggerListener pressed, Vector2 at)
    {
        // Until a view has its art the player sees what was there before, and clicks on that.
        if (pressed.shownAt == Time.seen)
        {
            (time, place) = (Time.seen, at);
            return false;
        }
        if (button == null || Vector2.Distance(at, place) > samePlace * Screen.size.Y / 1080) return true;
        if (Time.seen - Math.Max(time, pressed.shownAt) >= glance) return true;
        // Players leave one window after the other, but what has only just come up would be closed unread.
        if (button.isWayOut && pressed.isWayOut) return pressed.shownAt < time;
        bool sameSubject = Equals(subjectOf(pressed), subject);
        // They choose one row after the other, which may move up under the finger, but give none back by a double click.
        if (list != null && list == listOf(pressed)) return !sameSubject;
        // The same button does the same again.
        return pressed == button && sameSubject;
    }
}
