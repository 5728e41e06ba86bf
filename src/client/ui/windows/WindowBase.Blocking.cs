/// <summary>A window waits: for an answer, or until the player has seen what came of it.</summary>
public abstract partial class WindowBase
{
    /// <summary>No show takes longer. Whoever has not let go by then never will.</summary>
    const double longestShow = 12;

    /// <summary>Lies over the whole window while it waits. A template may say itself what stays within reach.</summary>
    [Part] protected Box? innerBlocker;

    /// <summary>Whoever holds the window, and the timer that ends it in any case.</summary>
    readonly Dictionary<object, int> holders = [];

    int glideId;

    /// <summary>It waits and must not close.</summary>
    public bool isBlocking => holders.Count > 0;

    /// <summary>Holds the window open, and input off, until the same one lets go.</summary>
    /// <param name="holder">The window itself if nobody else is named.</param>
    public void block(bool value, object? holder = null)
    {
        holder ??= this;
        if (holders.Remove(holder, out int timer)) clear(timer);
        if (value) holders[holder] = invoke(longestShow, release, holder);
        showBlocker();
        UIClock.callLater(refreshGuide);
    }

    /// <summary>An answer may take as long as the line needs.</summary>
    void release(object holder) => block(View.isWaitingOpcode, holder);

    /// <summary>Takes a row of things to another place, and no touch until it is there.</summary>
    protected void glide(ScrollView scroller, float to, double seconds)
    {
        Tween.kill(glideId);
        block(true, nameof(glide));
        glideId = Tween.run(scroller.position.X, to, seconds, Ease.easeOutCubic, at => scroller.position = scroller.position with { X = at }, () => block(false, nameof(glide)));
    }

    protected void unblockAll()
    {
        foreach (int timer in holders.Values) clear(timer);
        holders.Clear();
        showBlocker();
    }

    void showBlocker()
    {
        if (innerBlocker == null)
        {
            if (!isBlocking) return;
            innerBlocker = new("innerBlocker", node);
            innerBlocker.cover();
            TouchArea.cover(innerBlocker);
        }
        innerBlocker.active = isBlocking;
    }

    void refreshGuide()
    {
        if (!isBlocking) GuideManager.refresh();
    }
}
