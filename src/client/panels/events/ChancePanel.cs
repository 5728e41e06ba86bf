/// <summary>A game of chance. Its window takes no input until the result has been seen and what was won is in the player's hands.</summary>
public abstract class ChancePanel : PanelBase
{
    /// <summary>Shows what the last draw has changed.</summary>
    protected abstract void refreshResult();

    /// <summary>The result is shown from now on for so many seconds.</summary>
    protected void settle(double seconds) => invoke(seconds, checkAfter);

    void checkAfter()
    {
        if (Runtime.loopevent.pendingLoot is { } loot)
        {
            Runtime.loopevent.pendingLoot = null;
            View.open(WINDOW_ID.LOOT, loot);
        }
        refreshResult();
        sys.dispatch(LoopeventEvent.REMOVE_BLOCK);
    }
}
