/*
 * Shows the blocked entries that a subclass reads, with their count against the limit, and
 * unblocks one after a confirmation.
 */
using runtime.user;

/// <summary>A list of what the player has blocked. A touch takes it back.</summary>
public abstract class BlockWindow : WindowBase
{
    [Part] DataListVirtual list;
    [Part] Node emptyLabel;
    [Part] Text countLabel;

    protected abstract List<BlockedUser> read();
    protected abstract void unblock(long key);

    protected override void onAwake()
    {
        base.onAwake();
        list.onItemClick = onItemClick;
    }

    protected override void onOpen() => refresh();

    void refresh()
    {
        var rows = read();
        list.fill(rows);
        emptyLabel.active = rows.Count == 0;
        countLabel.text = $"{rows.Count}/{DBC.clientConstants.maxBlockCount}";
    }

    void onItemClick(object? row)
    {
        if (row is BlockedUser blocked)
            View.confirm(strutil.param(DBC.text.blacklist_remove_confirm, blocked.name), Handler.make(() => onRemove(blocked)));
    }

    void onRemove(BlockedUser blocked)
    {
        unblock(blocked.id);
        // The list is read again at once, so unblock must have changed what read returns before it
        // comes back.
        refresh();
    }
}
