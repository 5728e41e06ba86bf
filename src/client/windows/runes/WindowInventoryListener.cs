/*
 * Connects notifications about runes, relics, stones, items, summoning and chat to the inventory
 * window. start registers the handlers. Where one refresh is enough, a notification goes straight
 * to a method of the view; where several parts of the window depend on it, it goes through a small
 * method here that calls them in turn. fuse goes beyond the view and passes a request on to the
 * summon service.
 */
using module.service;
using runtime.relic;
using runtime.rune;

namespace module.listener;

public sealed class WindowInventoryListener : ListenerBase
{
    [Inject] readonly WindowInventory view = null!;
    [Inject] readonly SummonService summonService = null!;

    public override void start()
    {
        sys.listen(RuneNotification.REMOVE, view.onRuneRemove);
        sys.listen(RuneNotification.REFRESH, onRunes);
        sys.listen(RuneNotification.UPDATE, view.updateRune);
        sys.listen(RuneNotification.ADD, onRuneAdded);
        sys.listen(RelicNotification.REMOVE, view.onRelicRemove);
        sys.listen(RelicNotification.REFRESH, onRelics);
        sys.listen(RelicNotification.UPDATE, view.updateRelic);
        sys.listen(RelicNotification.ADD, onRelicAdded);
        sys.listen(RuneNotification.GEM_UPDATE, onStoneCounts);
        sys.listen(RuneNotification.GEM_REFRESH, onStones);
        sys.listen(UserNotification.ITEM_UPDATE, view.refreshItems);
        sys.listen(UserNotification.UPDATE, view.updateCurrency);
        sys.listen(SummonNotification.SCROLL_UPDATE, onThing);
        sys.listen(SummonNotification.PIECE_UPDATE, onThing);
        sys.listen(ChatNotification.NEW_CHAT, view.showNewChat);
        sys.listen(ChatNotification.IMPORTANT_CHAT, view.showImportantChat);
        sys.listen(SummonEvent.FUSE_PIECE, fuse);
    }

    void onRunes()
    {
        view.updateCurrency();
        view.refreshRunes();
    }

    void onRelics()
    {
        view.updateCurrency();
        view.refreshRelics();
    }

    void onStoneCounts()
    {
        view.updateCurrency();
        view.refreshCount();
        view.updateStone();
    }

    /// <summary>
    /// Differs from onStoneCounts in calling refreshStone instead of updateStone, and in running
    /// onStoneRemove last.
    /// </summary>
    void onStones()
    {
        view.updateCurrency();
        view.refreshCount();
        view.refreshStone();
        view.onStoneRemove();
    }

    /// <summary>
    /// The added rune itself is not passed on. The whole refresh runs, and the parameter is there
    /// to match the notification.
    /// </summary>
    void onRuneAdded(Rune rune) => onRunes();
    void onRelicAdded(Relic relic) => onRelics();

    /// <summary>The window for summoning, which may lie above, does it for itself.</summary>
    void fuse(int piece)
    {
        // Without this test one event could ask for the same fusion twice.
        if (view.isFront()) summonService.fusePiece(piece);
    }

    void onThing(int id) => view.refreshItems();
}
