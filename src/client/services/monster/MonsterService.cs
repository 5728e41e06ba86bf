/*
 * Builds Runtime.monster at the login and fills it from the batches that follow. S_INIT has to
 * come before them, since it replaces the whole store, bag and collection included. start binds
 * these handlers and then those of each other area of the service. receive and updateStorage are
 * the common way in, for the batches as well as for later additions and storage changes.
 */
using pb_monster;
using Monster = runtime.monster.Monster;

namespace module.service;

/// <summary>The player's monsters: what the server tells at the login, and in batches after it.</summary>
public sealed partial class MonsterService : ServiceBase
{
    public override void start()
    {
        recv<S_INIT>(initHandler);
        recv<S_INIT_BATCH_MONSTER>(initMonsterHandler);
        recv<S_INIT_BATCH_STORAGE>(initStorageHandler);
        listenToChanges();
        listenToAids();
        listenToUpgrades();
        listenToPlaces();
        listenToTalents();
    }

    void initHandler(S_INIT message)
    {
        Runtime.monster = new()
        {
            initBatchCount = message.MonsterBatchCount,
            bagBuyCount = Received.count(message.BagBuyCount),
            pendingPhysique = message.HasResetPhysique ? new(message.ResetPhysique) : null
        };
        // Can't be part of the initializer above: capacity reads bagBuyCount through
        // Runtime.monster, which must already be the new object.
        Runtime.monster.bag = new(capacity);
        Runtime.monster.collection.UnionWith(message.CollectedMonsterList);
        Runtime.aid = new(message.AidResetUtc);
    }

    static int capacity => DBC.monsterConstants.bagInitSize + Runtime.monster.bagBuyCount * DBC.monsterConstants.bagBuySlots;

    void initMonsterHandler(S_INIT_BATCH_MONSTER message)
    {
        // Without S_INIT there is no bag to fill, so the batch is ignored.
        if (Runtime.monster == null) return;
        foreach (var monster in receive(message.MonsterList))
        {
            // The representative may be in any batch, so each one is searched for the id from the
            // player's record.
            if (monster.id != Runtime.user.repMonsterId) continue;
            monster.isRep = true;
            Runtime.monster.rep = monster;
        }
    }

    /// <summary>Brings monsters into the bag, with what they wear.</summary>
    static List<Monster> receive(IReadOnlyList<RawMonster> sent)
    {
        var received = Received.read(sent, static raw =>
        {
            var monster = new Monster(raw) { userId = Runtime.user.id };
            // Fails here, and not in a window, for a star or level that no monster can have.
            monster.refreshBaseAttr();
            return (raw, monster);
        });
        // A second pass, which starts when all the monsters are built. Each gets its gear before
        // it is registered for sorting and enters the bag, so nothing finds it there undressed.
        foreach (var (raw, monster) in received)
        {
            updateRuneDict(monster, raw.RuneList);
            updateRelicDict(monster, raw.RelicList);
            Runtime.monster.registerSort(monster);
            Runtime.monster.bag.add(monster);
        }
        return received.ConvertAll(static pair => pair.monster);
    }

    void initStorageHandler(S_INIT_BATCH_STORAGE message) => updateStorage(message.MonsterList);

    /// <summary>
    /// Each entry carries the key and its count. The delegate returns the entry only because read
    /// expects a value; the list is not used.
    /// </summary>
    static void updateStorage(IReadOnlyList<StorageMonster> counts) => Received.read(counts, static stored =>
    {
        Runtime.monster.updateStorage(stored.Key, stored.Count);
        return stored;
    });
}
