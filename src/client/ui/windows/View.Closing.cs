/// <summary>How windows close, and how they wait for the end of a battle.</summary>
public sealed partial class View
{
    /// <summary>The one that was opened first, also if it is parked.</summary>
    public static void close(WINDOW_ID id)
    {
        foreach (var (index, window) in openedWindows)
        {
            if (window.windowId != id) continue;
            closeAt(index);
            return;
        }
    }

    /// <summary>With all that was opened since.</summary>
    public static void closeFrom(WINDOW_ID id)
    {
        if (first(id) is not { } window) return;
        foreach (var (index, later) in openedWindows.ToArray())
            if (index >= window.windowIndex && !later.saved) closeAt(index);
    }

    public static void closeAt(int index)
    {
        if (!openedWindows.TryGetValue(index, out var window)) return;
        forget(window);
        end(window);
        rebuildStack();
        checkEmpty();
        checkOverlap();
        checkBackground();
    }

    /// <summary>All but the parked ones. Nobody needs to know what lies in front meanwhile.</summary>
    public static void closeAll()
    {
        var closing = openedWindows.Values.Where(static window => !window.saved).ToList();
        closing.ForEach(forget);
        closing.ForEach(end);
        rebuildStack();
        checkEmpty();
    }

    static void forget(WindowBase window)
    {
        openedWindows.Remove(window.windowIndex);
        upperWindows.Remove(window);
        lowerWindows.Remove(window);
    }

    /// <summary>Windows of which there is one wait for their next opening, the others go.</summary>
    static void end(WindowBase window)
    {
        if (!window.alive) return;
        bool waits = rowOf(window.windowId) is { isSingleton: true };
        // It tidies up at once: whoever hears that nothing is open any more relies on that.
        window.saved = false;
        window.node.active = false;
        if (waits) window.visiblity = true;
        else window.node.destroy();
    }

    /// <summary>Parks everything that is open, so that it is there again after a battle.</summary>
    public static void saveStack()
    {
        foreach (var window in stackedWindows.ToArray())
        {
            window.saved = true;
            window.visiblity = false;
            window.interactive = false;
            window.onSaved();
        }
    }

    public static void releaseStack()
    {
        foreach (var window in stackedWindows.ToArray())
            if (window.alive) unstack(window);
        checkOverlap();
        checkBackground();
    }

    public static bool hasStack() => stackedWindows.Exists(static window => window.saved);

    static void unstack(WindowBase window)
    {
        if (!window.saved) return;
        window.interactive = true;
        window.visiblity = true;
        window.saved = false;
        window.onReleased();
    }
}
