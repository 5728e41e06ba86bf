/*
 * Lists the emoji packages and, in a grid, the emojis of the selected one; picking an emoji
 * dispatches its id and closes the panel.
 */
using dbc;

/// <summary>The emojis that the player owns, by their packages. One that is picked is sent at once.</summary>
public sealed class PanelEmoji : PanelBase
{
    [Part] DataListVirtual packList, grid;

    protected override void onAwake()
    {
        base.onAwake();
        packList.onSelect = onPackageSelect;
        grid.onItemClick = onEmojiSelect;
    }

    protected override void onOpen()
    {
        packList.fill([.. Runtime.chat.emojiPacks.Cast<object>()]);
        if (packList.selectedIndex < 0 && packList.length > 0) packList.selectedIndex = 0;
        // Called by hand so that the grid is filled even if the selection did not change. Without
        // packages the range check returns and the grid stays as it was.
        onPackageSelect(packList.selectedIndex);
    }

    void onPackageSelect(int index)
    {
        if (index < 0 || index >= Runtime.chat.emojiPacks.Count) return;
        int package = Runtime.chat.emojiPacks[index];
        grid.fill([.. DBC.emojis.Values.Where(emoji => emoji.packageId == package)]);
    }

    void onEmojiSelect(object? chosen)
    {
        if (chosen is not EmojiTemplate emoji) return;
        sys.dispatch(ChatEvent.SEND_EMOJI, emoji.id);
        hide();
    }
}
