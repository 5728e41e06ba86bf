/// <summary>A game of chance. Its window takes no input until the result has been seen and what was won is in the player's hands.</summary>
public abstract class ChancePanel : PanelBase
{
    bool isShowing;

    /// <summary>Shows what the last draw has changed.</summary>
    protected abstract void refreshResult();

    /// <summary>A draw is known. If the player is looking elsewhere by now, he only learns what he has won.</summary>
    protected void reveal(Callback show)
    {
        isShowing = true;
        if (visible && added) show();
        else checkAfter();
    }

    /// <summary>The result is shown from now on for so many seconds.</summary>
    protected void settle(double seconds) => invoke(seconds, checkAfter);

    /// <summary>Nobody sees the rest of the show. Windows open only when this one has gone.</summary>
    protected override void onClose()
    {
        if (isShowing) delayCall(checkAfter);
    }

    void checkAfter()
    {
        if (!isShowing) return;
        isShowing = false;
        var loot = Runtime.loopevent.pendingLoot;
        Runtime.loopevent.pendingLoot = null;
        if (loot != null && View.isOpen(WINDOW_ID.LOOPEVENT)) View.open(WINDOW_ID.LOOT, loot);
        refreshResult();
        sys.dispatch(LoopeventEvent.REMOVE_BLOCK);
    }
}
