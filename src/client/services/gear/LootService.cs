/*
 * Holds the boxes from which the player picks or sells one thing, and the packs of loot waiting to
 * be shown. Requests change no box; the answers in pickHandler and sellHandler remove it from
 * Runtime.loot and tell the views. waitingPowerup links a pick to its later answer, so that the
 * rune can go straight to the REINFORCE window. Packs are opened at once when the scene allows it
 * and are otherwise kept in Runtime.loot.packs.
 */
using op;
using pb_loot;
using runtime.loot;

namespace module.service;

/// <summary>Boxes from which the player takes one thing, and loot that is only shown.</summary>
public sealed class LootService : ServiceBase
{
    /// <summary>The rune to be picked is to be strengthened at once.</summary>
    int waitingPowerup;

    public override void start()
    {
        recv<S_INIT>(initHandler);
        recv<S_ADD>(addHandler);
        recv<S_PICK>(pickHandler);
        recv<S_SELL>(sellHandler);
        recv<S_PACK>(packReceiveHandler);
    }

    public void pick(int pickId, int itemId) => send(OPCODE.LOOT_C_PICK, C_PICK.CreateBuilder().SetPickId(pickId).SetItemId(itemId).Build());
    public void sell(int pickId, int itemId) => send(OPCODE.LOOT_C_SELL, C_SELL.CreateBuilder().SetPickId(pickId).SetItemId(itemId).Build());

    public void pickAndPowerup(int pickId, int itemId)
    {
        // Set before sending, so that pickHandler finds it when the answer comes. There is room
        // for one box: a later call replaces the id, and the earlier pick is then handled as a
        // plain one.
        waitingPowerup = pickId;
        pick(pickId, itemId);
    }

    void initHandler(S_INIT message)
    {
        Runtime.loot = new();
        Runtime.loot.boxes.AddRange(read(message.PickingList));
        // Packs name boxes, so these must be there.
        Runtime.loot.packs.AddRange(message.LootList.Select(static loot => new LootPack(loot)));
    }

    /// <summary>
    /// Before S_INIT there is no loot data, and the boxes are then skipped without being read. New
    /// boxes are sorted among themselves and put after those already held; the whole list is not
    /// sorted again.
    /// </summary>
    void addHandler(S_ADD message) => Runtime.loot?.boxes.AddRange(read(message.PickingList));

    static List<LootBox> read(IReadOnlyList<pb_common.Picking> sent)
    {
        List<LootBox> boxes = [.. sent.Select(static picking => new LootBox(picking))];
        boxes.Sort(LootBox.comparer);
        return boxes;
    }

    void pickHandler(S_PICK message)
    {
        // Zero means that nothing waits. The ids must match: while 12 waits, the answer for box 7
        // is a plain pick and 12 goes on waiting.
        bool isPowerup = waitingPowerup != 0 && waitingPowerup == message.PickId;
        // Cleared before the result is checked, so a pick that fails does not leave the wish
        // behind for a later one.
        if (isPowerup) waitingPowerup = 0;
        // A box that the server no longer has is gone here too.
        if (message.Result != S_PICK.Types.ErrorCode.NO_PICK && !succeeded(message, message.Result)) return;
        Runtime.loot.removeBox(message.PickId, PICK_STATUS.OPEN);
        GuideManager.refresh();
        // Rune, relic and stone are tried in this order, and the first that is there is announced.
        // Runes and relics are looked up in the bags by id, so they must have been added before
        // this answer arrives.
        if (Runtime.rune.bag.get(message.RuneId) is { } rune)
        {
            sys.dispatch(LootNotification.RUNE_PICKED, rune);
            if (isPowerup)
            {
                // Must be set before the window opens, which is given no rune of its own. This
                // path ends with LOOT_OPENED and does not send LOOTED.
                Runtime.rune.lootedRune = rune;
                View.open(WINDOW_ID.REINFORCE);
                sys.dispatch(LootNotification.LOOT_OPENED, message.PickId);
                return;
            }
        }
        else if (Runtime.relic.bag.get(message.RelicId) is { } relic) sys.dispatch(LootNotification.RELIC_PICKED, relic);
        else if (message.HasStone)
            foreach (var stone in Received.read([message.Stone], static stone => new runtime.stone.Stone(stone))) sys.dispatch(LootNotification.STONE_PICKED, stone);
        // Also reached when the server had no such box or nothing was found in the bags, so views
        // still learn that the box is gone.
        sys.dispatch(LootNotification.LOOTED);
        sys.dispatch(LootNotification.LOOT_OPENED, message.PickId);
    }

    void sellHandler(S_SELL message)
    {
        // NO_PICK counts as done, as in pickHandler, and the box is removed; other failures leave
        // it in place.
        if (message.Result != S_SELL.Types.ErrorCode.NO_PICK && !succeeded(message, message.Result)) return;
        Runtime.loot.removeBox(message.PickId, PICK_STATUS.SOLD);
        Runtime.loot.soldLoots.Add(message.PickId);
        sys.dispatch(LootNotification.LOOTED);
        sys.dispatch(LootNotification.LOOT_SOLD, message.PickId);
    }

    /// <summary>The hall shows what comes while nothing can be shown. A live duel does not wait for whoever looks at a find.</summary>
    void packReceiveHandler(S_PACK message)
    {
        var pack = new LootPack(message.Loot) { id = message.Id };
        // Missing duel data counts as not being in a duel.
        bool canShow = LevelManager.curScene is SCENE.UI or SCENE.BATTLE && Runtime.rta is not { isInDuel: true };
        // A pack that comes while the window is open is kept too, so it does not replace the one
        // being looked at.
        if (canShow && !View.isOpen(WINDOW_ID.LOOT)) View.open(WINDOW_ID.LOOT, pack);
        else Runtime.loot.packs.Add(pack);
    }
}
