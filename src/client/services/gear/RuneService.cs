/*
 * Builds the player's runes and stones in Runtime from the server's messages and keeps them up to
 * date. S_INIT has to come first, since it makes the empty containers that the batch messages then
 * fill; batches that come earlier are ignored. A rune that the player holds is in both all and
 * bag, while sold ones wait in backpack. Later messages change these containers first and notify
 * the windows afterwards.
 */
using pb_rune;
using runtime.stone;
using Rune = runtime.rune.Rune;

namespace module.service;

/// <summary>
/// The player's runes, and the stones that change them. There is one object for each rune from login to login: changes go
/// into it, so windows may hold it.
/// </summary>
public sealed partial class RuneService : ServiceBase
{
    public override void start()
    {
        recv<S_INIT>(initHandler);
        recv<S_BATCH_INIT_RUNE>(initRuneHandler);
        recv<S_BATCH_INIT_STONE>(initStoneHandler);
        recv<S_ADD>(addHandler);
        recv<S_REMOVE>(removeHandler);
        recv<S_UPDATE>(updateHandler);
        recv<S_STONE_UPDATE>(gemUpdateHandler);
        recv<S_SOLD_ADD>(runeSoldAddHandler);
        recv<S_SOLD_REMOVE>(runeSoldRemoveHandler);
        listenToOperations();
        listenToStones();
    }

    void initHandler(S_INIT message)
    {
        // Replaces the whole record, so a second S_INIT drops the runes held until then. A reforge
        // that was still open is restored here, and reforgeConfirm can settle it.
        Runtime.rune = new()
        {
            all = new(),
            bag = new(),
            runeBatchCount = message.RuneBatchCount,
            stoneBatchCount = message.StoneBatchCount,
            pendingReforge = message.HasReforge ? new(message.Reforge) : null
        };
        Runtime.stone = new();
        Runtime.rune.backpack.AddRange(Received.read(message.SoldRuneList, Rune.fromProto));
    }

    void initRuneHandler(S_BATCH_INIT_RUNE message)
    {
        if (Runtime.rune == null) return;
        foreach (var rune in Received.read(message.RuneList, Rune.fromProto)) hold(rune);
    }

    /// <summary>
    /// Both containers must hold the same rune object, and removeHandler takes it out of both.
    /// </summary>
    static void hold(Rune rune)
    {
        Runtime.rune.all.add(rune);
        Runtime.rune.bag.add(rune);
    }

    void initStoneHandler(S_BATCH_INIT_STONE message)
    {
        if (Runtime.stone == null) return;
        foreach (var stone in Received.read(message.StoneList, static stone => new Stone(stone)))
            if (stone.isValid()) Runtime.stone.addStone(stone);
    }

    void addHandler(S_ADD message)
    {
        foreach (var rune in Received.read([message.RuneData], Rune.fromProto))
        {
            // Set before the notifications, so listeners already see the mark; initRuneHandler
            // does not set it.
            rune.isNew = true;
            hold(rune);
            sys.dispatch(RuneNotification.UPDATE, rune);
            sys.dispatch(RuneNotification.ADD, rune);
        }
        recheckMissions();
    }

    void removeHandler(S_REMOVE message)
    {
        // REMOVE goes out for each id, REFRESH once at the end: three ids give three REMOVE and
        // one REFRESH.
        foreach (int id in message.RuneIdList)
        {
            Runtime.rune.all.remove(id);
            Runtime.rune.bag.remove(id);
            sys.dispatch(RuneNotification.REMOVE, id);
        }
        sys.dispatch(RuneNotification.REFRESH);
        recheckMissions();
    }

    void updateHandler(S_UPDATE message)
    {
        if (Runtime.rune.all.get(message.RuneData.Id) is not { } rune) return;
        Received.read([message.RuneData], sent =>
        {
            // Changes the held object in place, so windows that keep it need no new one.
            rune.update(sent);
            return rune;
        });
        // Looked up after the update, so the id is the one the rune has now. No monsters, or no
        // match, skips this step.
        if (Runtime.monster?.get(rune.equipMonster) is { } wearer)
        {
            wearer.extraDirty = true;
            sys.dispatch(MonsterNotification.UPDATE, wearer);
        }
        sys.dispatch(RuneNotification.UPDATE, rune);
        recheckMissions();
    }

    static void recheckMissions() => sys.dispatch(QuestNotification.RECHECK_MISSION_BY_CATEGORY, MISSION_CATEGORY.RUNE);

    void runeSoldAddHandler(S_SOLD_ADD message)
    {
        Runtime.rune.backpack.AddRange(Received.read(message.RuneDataList, Rune.fromProto));
        sys.dispatch(RuneNotification.BACKPACK_REFRESH);
    }

    void runeSoldRemoveHandler(S_SOLD_REMOVE message)
    {
        // Ids that match nothing in the backpack cause no refresh.
        if (Runtime.rune.backpack.RemoveAll(rune => message.RuneIdList.Contains(rune.id)) > 0) sys.dispatch(RuneNotification.BACKPACK_REFRESH);
    }
}
