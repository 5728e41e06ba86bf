/*
 * Sends the requests that use or sell stones, handles their answers, and keeps the stones in
 * Runtime.stone in step with the server. Using or selling a stone lowers no count here; that waits
 * for gemUpdateHandler, which start registers apart from listenToStones. A reforge takes two
 * steps: its answer leaves an offer in Runtime.rune.pendingReforge, and the answer to
 * reforgeConfirm empties that field again.
 */
using commdef;
using op;
using pb_rune;
using runtime.loot;
using runtime.rune;
using runtime.stone;

namespace module.service;

/// <summary>Stones: how many there are, what they do to a rune, and selling them.</summary>
public sealed partial class RuneService
{
    void listenToStones()
    {
        recv<S_AMPLIFY>(amplifyHandler);
        recv<S_CONVERT>(convertHandler);
        recv<S_REFORGE>(reforgeHandler);
        recv<S_REFORGE_CONFIRM>(reforgeConfirmHandler);
        recv<S_RESET>(resetHandler);
        recv<S_SELL_STONE>(sellStoneHandler);
        recv<S_BATCH_SELL_STONE>(batchSellStoneHandler);
    }

    /// <summary>
    /// The request holds no stone id: attribute, quality and rune type describe the stone to be
    /// used.
    /// </summary>
    public void amplify(int runeId, RUNE_ATTR attr, RUNE_QUALITY quality, int runeType) =>
        send(OPCODE.RUNE_C_AMPLIFY, C_AMPLIFY.CreateBuilder().SetRuneId(runeId).SetAttr(attr).SetQuality(quality).SetRuneType(runeType).Build());

    public void convert(int runeId, RUNE_ATTR source, RUNE_ATTR target, RUNE_QUALITY quality, int runeType) =>
        send(OPCODE.RUNE_C_CONVERT, C_CONVERT.CreateBuilder().SetRuneId(runeId).SetSrcAttr(source).SetDstAttr(target).SetQuality(quality).SetRuneType(runeType).Build());

    public void reforge(int runeId, RUNE_QUALITY quality, int runeType, RUNE_SLOT slot) =>
        send(OPCODE.RUNE_C_REFORGE, C_REFORGE.CreateBuilder().SetRuneId(runeId).SetStoneQuality(quality).SetRuneType(runeType).SetSlot(slot).Build());

    /// <summary>Takes the new attributes or keeps the old ones.</summary>
    public void reforgeConfirm(bool accept) => send(OPCODE.RUNE_C_REFORGE_CONFIRM, C_REFORGE_CONFIRM.CreateBuilder().SetAccept(accept).Build());

    public void reset(int runeId, RUNE_QUALITY quality, int runeType, RUNE_SLOT slot) =>
        send(OPCODE.RUNE_C_RESET, C_RESET.CreateBuilder().SetRuneId(runeId).SetStoneQuality(quality).SetRuneType(runeType).SetSlot(slot).Build());

    public void sellGem(Stone stone, int count) => send(OPCODE.RUNE_C_SELL_STONE, C_SELL_STONE.CreateBuilder().SetStone(stone.toProto(count)).Build());

    /// <param name="index">Comes back with the answer, so that a list knows which of its entries was sold.</param>
    public void sellGem(Stone stone, int count, int index) =>
        send(OPCODE.RUNE_C_SELL_STONE, C_SELL_STONE.CreateBuilder().SetStone(stone.toProto(count)).SetIndex(index).Build());

    public void sellLootStoneBatch(LootItem[] loots)
    {
        // Filtered once, because both ranges below must run side by side: the stone at a position
        // belongs to the number at the same position. If loots 0, 1 and 2 come in and 1 has no
        // stone, the stones of 0 and 2 go out with the indexes [0, 2].
        var withStone = loots.Where(static loot => loot.stone != null).ToList();
        send(OPCODE.RUNE_C_BATCH_SELL_STONE, C_BATCH_SELL_STONE.CreateBuilder()
            .AddRangeStone(withStone.Select(static loot => loot.stone!.toProto(loot.stone.count))).AddRangeIndex(withStone.Select(static loot => loot.number)).Build());
    }

    public void sellStoneBatch(List<Stone> stones) =>
        send(OPCODE.RUNE_C_BATCH_SELL_STONE, C_BATCH_SELL_STONE.CreateBuilder().AddRangeStone(stones.Select(static stone => stone.toProto(stone.count))).Build());

    /// <summary>Numbers that change are less work for lists than stones that come or go.</summary>
    void gemUpdateHandler(S_STONE_UPDATE message)
    {
        // initHandler makes this record; updates that come before it are dropped.
        if (Runtime.stone == null) return;
        bool isNewList = false, isNewCount = false;
        Received.read(message.StoneList, sent =>
        {
            var stone = new Stone(sent);
            if (Runtime.stone.getStone(stone.id) is { } held)
            {
                // The sent count replaces the held one and is not added to it: held 5 and sent 3
                // gives 3. Zero or less gives 0, and the stone is removed.
                held.count = Math.Max(0, stone.count);
                if (held.count > 0) isNewCount = true;
                else Runtime.stone.removeStone(held.id);
                // The flag gathers over the whole message, so a later stone that only changes its
                // number does not unset it.
                isNewList |= held.count == 0;
            }
            else if (stone.count > 0)
            {
                // A stone that is neither held nor has a count above zero passes both branches and
                // changes nothing.
                Runtime.stone.addStone(stone);
                isNewList = true;
            }
            return stone;
        });
        // At most one notification goes out for a message. If one stone drops from 5 to 3 and
        // another to 0, both flags are set and GEM_REFRESH alone is sent.
        if (isNewList) sys.dispatch(RuneNotification.GEM_REFRESH);
        else if (isNewCount) sys.dispatch(RuneNotification.GEM_UPDATE);
    }

    void amplifyHandler(S_AMPLIFY message)
    {
        if (operated(message, message.Result)) sys.dispatch(GemNotification.AMPLIFY_RESULT, message);
    }

    void convertHandler(S_CONVERT message)
    {
        if (operated(message, message.Result)) sys.dispatch(GemNotification.CONVERT_RESULT, message);
    }

    void reforgeHandler(S_REFORGE message)
    {
        // A good answer without a rune id holds no offer, and the field keeps what it had.
        if (!operated(message, message.Result) || !message.HasRuneId) return;
        Runtime.rune.pendingReforge = new(message);
        sys.dispatch(GemNotification.REFORGE_RESULT, Runtime.rune.pendingReforge);
    }

    void reforgeConfirmHandler(S_REFORGE_CONFIRM message)
    {
        // The other answer is that there was none.
        Runtime.rune.pendingReforge = null;
        // The offer is gone by now whatever the result, so a listener finds no pending reforge.
        if (succeeded(message, message.Result)) sys.dispatch(GemNotification.REFORGE_CONFIRMED);
    }

    void resetHandler(S_RESET message)
    {
        if (operated(message, message.Result)) sys.dispatch(GemNotification.RESET_RESULT);
    }

    void sellStoneHandler(S_SELL_STONE message)
    {
        if (!succeeded(message, message.Result)) return;
        // Whoever keeps a list hears which entry was sold before the general SOLD goes out.
        if (message.HasIndex) sys.dispatch(GemNotification.INDEX_SOLD, message.Index);
        sys.dispatch(RuneNotification.SOLD);
    }

    void batchSellStoneHandler(S_BATCH_SELL_STONE message)
    {
        if (!succeeded(message, message.Result)) return;
        foreach (int index in message.IndexList) sys.dispatch(GemNotification.INDEX_SOLD, index);
    }
}
