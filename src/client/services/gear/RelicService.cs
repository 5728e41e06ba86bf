/*
 * Keeps the player's relics and the sold ones that can be bought back, and sends the requests to
 * wear, sell and mark them. S_INIT makes empty collections, S_BATCH_INIT_RELIC messages fill them,
 * and S_ADD, S_REMOVE and S_UPDATE then change them. Relics held by the player are in both all and
 * bag of Runtime.relic, and sold ones are in backpack. The answers to requests change no relic; at
 * most they send a notification.
 */
using op;
using pb_relic;
using Relic = runtime.relic.Relic;

namespace module.service;

/// <summary>The player's relics. As with runes, the answers tell how it went, and what has changed comes by itself.</summary>
public sealed class RelicService : ServiceBase
{
    public override void start()
    {
        recv<S_INIT>(initHandler);
        recv<S_BATCH_INIT_RELIC>(initBatchHandler);
        recv<S_ADD>(addHandler);
        recv<S_REMOVE>(removeHandler);
        recv<S_UPDATE>(updateHandler);
        recv<S_SOLD_ADD>(soldAddHandler);
        recv<S_SOLD_REMOVE>(soldRemoveHandler);
        recv<S_EQUIP>(equipHandler);
        recv<S_UNEQUIP>(unequipHandler);
        recv<S_BATCH_EQUIP>(batchEquipHandler);
        recv<S_SELL>(sellHandler);
        recv<S_BATCH_SELL>(batchSellHandler);
        recv<S_BUYBACK>(buybackHandler);
        recv<S_MARK>(markHandler);
    }

    /// <summary>
    /// The requests change nothing on the client. Collections move only when the server sends its
    /// own messages about them, so a refused request leaves nothing to undo.
    /// </summary>
    public void equip(int relicId, int monsterId) => send(OPCODE.RELIC_C_EQUIP, C_EQUIP.CreateBuilder().SetMonsterId(monsterId).SetRelicId(relicId).Build());
    public void unequip(int relicId) => send(OPCODE.RELIC_C_UNEQUIP, C_UNEQUIP.CreateBuilder().SetRelicId(relicId).Build());
    public void sell(int relicId) => send(OPCODE.RELIC_C_SELL, C_SELL.CreateBuilder().SetRelicId(relicId).Build());
    public void sellAll(int[] relicIds) => send(OPCODE.RELIC_C_BATCH_SELL, C_BATCH_SELL.CreateBuilder().AddRangeRelicId(relicIds).Build());
    public void buyback(int relicId) => send(OPCODE.RELIC_C_BUYBACK, C_BUYBACK.CreateBuilder().SetRelicId(relicId).Build());
    public void mark(int relicId, int mark) => send(OPCODE.RELIC_C_MARK, C_MARK.CreateBuilder().SetRelicId(relicId).SetMark(mark).Build());

    /// <param name="relicIds">All that the monster is to wear.</param>
    public void batchEquip(int monsterId, int[] relicIds) =>
        send(OPCODE.RELIC_C_BATCH_EQUIP, C_BATCH_EQUIP.CreateBuilder().SetMonsterId(monsterId).AddRangeDestRelics(relicIds).Build());

    void initHandler(S_INIT message)
    {
        // Both collections start empty, as the relics follow in batches, whose number is kept in
        // batchCount. Only the sold relics come with this message.
        Runtime.relic = new() { all = new(), bag = new(), batchCount = message.BatchCount };
        Runtime.relic.backpack.AddRange(Received.read(message.SoldRelicList, Relic.fromProto));
    }

    void initBatchHandler(S_BATCH_INIT_RELIC message)
    {
        // A batch that comes before S_INIT has nowhere to go and is dropped. The handlers below
        // have no such check and rely on the data being there.
        if (Runtime.relic == null) return;
        foreach (var relic in Received.read(message.RelicList, Relic.fromProto)) hold(relic);
    }

    /// <summary>
    /// Puts the relic in both collections, as removeHandler takes it out of both; a change to one
    /// of the two must be made in the other.
    /// </summary>
    static void hold(Relic relic)
    {
        Runtime.relic.all.add(relic);
        Runtime.relic.bag.add(relic);
    }

    void addHandler(S_ADD message)
    {
        // The one relic is wrapped in a list, so that it goes through the same reading as the
        // batches.
        foreach (var relic in Received.read([message.Relic], Relic.fromProto))
        {
            // Set before the relic is held and announced, so listeners see the mark. Batches do
            // not set it, since their relics were there before.
            relic.isNew = true;
            hold(relic);
            // Both notifications follow hold, so listeners can already look the relic up by its
            // id; UPDATE comes before ADD.
            sys.dispatch(RelicNotification.UPDATE, relic);
            sys.dispatch(RelicNotification.ADD, relic);
        }
    }

    void removeHandler(S_REMOVE message)
    {
        foreach (int id in message.RelicIdList)
        {
            Runtime.relic.all.remove(id);
            Runtime.relic.bag.remove(id);
            // Carries the id and not the relic, which can no longer be looked up by now. REFRESH
            // follows once for the whole message, even if its list is empty.
            sys.dispatch(RelicNotification.REMOVE, id);
        }
        sys.dispatch(RelicNotification.REFRESH);
    }

    void updateHandler(S_UPDATE message)
    {
        // An update for a relic that is not held is ignored.
        if (Runtime.relic.all.get(message.Relic.Id) is not { } relic) return;
        // The lambda changes the held relic and returns that same object, so both collections and
        // whoever else refers to it see the new values. Putting a new object in its place would
        // leave them with the old one.
        Received.read([message.Relic], sent =>
        {
            relic.update(sent);
            return relic;
        });
        if (Runtime.monster?.get(relic.equipMonster) is { } wearer)
        {
            // Marked before the notification, so whoever reacts to it finds the monster dirty.
            // Without monster data or a wearer this step is left out, and the relic's own
            // notification still goes out.
            wearer.extraDirty = true;
            sys.dispatch(MonsterNotification.UPDATE, wearer);
        }
        sys.dispatch(RelicNotification.UPDATE, relic);
    }

    void soldAddHandler(S_SOLD_ADD message)
    {
        Runtime.relic.backpack.AddRange(Received.read(message.RelicList, Relic.fromProto));
        sys.dispatch(RelicNotification.BACKPACK_REFRESH);
    }

    void soldRemoveHandler(S_SOLD_REMOVE message)
    {
        // RemoveAll gives the number removed, so the refresh is sent only if a relic was really in
        // the backpack; unknown ids do no harm.
        if (Runtime.relic.backpack.RemoveAll(relic => message.RelicIdList.Contains(relic.id)) > 0) sys.dispatch(RelicNotification.BACKPACK_REFRESH);
    }

    /// <summary>
    /// The result is checked first and the notification goes out only on success, so a refusal
    /// never looks like a relic that was put on.
    /// </summary>
    void equipHandler(S_EQUIP message) => tell(succeeded(message, message.Result), RelicNotification.EQUIPED);
    void unequipHandler(S_UNEQUIP message) => tell(succeeded(message, message.Result), RelicNotification.UNEQUIPED);
    void batchEquipHandler(S_BATCH_EQUIP message) => tell(succeeded(message, message.Result), RelicNotification.MANAGE_COMPLETE);
    void sellHandler(S_SELL message) => tell(succeeded(message, message.Result), RelicNotification.SOLD);
    void markHandler(S_MARK message) => tell(succeeded(message, message.Result), RelicNotification.MARKED);
    /// <summary>
    /// Neither this nor buyback sends a notification of its own, so the value of succeeded goes
    /// unused.
    /// </summary>
    void batchSellHandler(S_BATCH_SELL message) => succeeded(message, message.Result);
    void buybackHandler(S_BUYBACK message) => succeeded(message, message.Result);

    static void tell(bool done, string notification)
    {
        if (done) sys.dispatch(notification);
    }
}
