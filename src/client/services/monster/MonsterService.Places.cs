/*
 * Sends the player's requests about the place, mark and representative of monsters, and applies
 * the answers. The requests change nothing in Runtime.monster; that waits for an answer that
 * succeeded accepts. Main part and reserve differ only by a flag on a monster that stays in
 * Runtime.monster. The bank is different: storing removes the monsters and leaves counts by key,
 * and restoring builds new ones from the answer through receive.
 */
using op;
using pb_monster;
using runtime.monster;
using Monster = runtime.monster.Monster;

namespace module.service;

/// <summary>Where monsters are: in the main part of the bag, its reserve or the bank; and which one stands for the player.</summary>
public sealed partial class MonsterService
{
    void listenToPlaces()
    {
        recv<S_BUY_BAG_CAPACITY>(buyBagHandler);
        recv<S_SET_REP_MONSTER>(setRepHandler);
        recv<S_MARK>(markHandler);
        recv<S_TO_RESERVE>(toReserveHandler);
        recv<S_TO_MAIN>(toMainHandler);
        recv<S_STORAGE_PUT>(storeHandler);
        recv<S_STORAGE_TAKE>(restoreHandler);
    }

    public void buyBag() => send(OPCODE.MONSTER_C_BUY_BAG_CAPACITY, C_BUY_BAG_CAPACITY.CreateBuilder().SetUseGold(true).Build());
    public void setRep(int monsterId) => send(OPCODE.MONSTER_C_SET_REP_MONSTER, C_SET_REP_MONSTER.CreateBuilder().SetMonsterId(monsterId).Build());
    public void mark(int monsterId, int mark) => send(OPCODE.MONSTER_C_MARK, C_MARK.CreateBuilder().SetMonsterId(monsterId).SetMark(mark).Build());
    public void moveToReserve(IEnumerable<int> monsterIds) => send(OPCODE.MONSTER_C_TO_RESERVE, C_TO_RESERVE.CreateBuilder().AddRangeMonsterId(monsterIds).Build());
    public void moveToMain(IEnumerable<int> monsterIds) => send(OPCODE.MONSTER_C_TO_MAIN, C_TO_MAIN.CreateBuilder().AddRangeMonsterId(monsterIds).Build());
    public void store(IEnumerable<int> monsterIds) => send(OPCODE.MONSTER_C_STORAGE_PUT, C_STORAGE_PUT.CreateBuilder().AddRangeMonsterId(monsterIds).Build());

    /// <summary>
    /// Stored monsters are named by key and not by monster id. The one flag sends them all to the
    /// same part of the bag.
    /// </summary>
    public void restore(IEnumerable<StoredMonster> monsters, bool toReserve) =>
        send(OPCODE.MONSTER_C_STORAGE_TAKE, C_STORAGE_TAKE.CreateBuilder().SetToReserve(toReserve)
            .AddRangeMonster(monsters.Select(static stored => stored.toKey())).Build());

    void buyBagHandler(S_BUY_BAG_CAPACITY message)
    {
        // Only tells the player. The capacity itself grows in updateHandler, when the new purchase
        // count arrives.
        if (succeeded(message, message.Result)) View.open(WINDOW_ID.ALERT, DBC.text.monster_slot_expanded);
    }

    void setRepHandler(S_SET_REP_MONSTER message)
    {
        if (!succeeded(message, message.Result)) return;
        updateRepMonster();
        Runtime.monster.setListDirty();
        sys.dispatch(MonsterNotification.REP_CHANGED);
    }

    /// <summary>The player's record knows the new one already.</summary>
    static void updateRepMonster()
    {
        // The old one must lose its flag before the next line overwrites rep, which is the only
        // reference to it here.
        represent(Runtime.monster.rep, false);
        // The assignment is also the argument. If the id is not among the monsters, rep becomes
        // null and represent does nothing with it.
        represent(Runtime.monster.rep = Runtime.monster.get(Runtime.user.repMonsterId), true);
        sys.dispatch(QuestNotification.RECHECK_MISSION_BY_CATEGORY, MISSION_CATEGORY.GUILD);
    }

    /// <summary>
    /// Accepts null, because there may be no representative before the change or after it.
    /// </summary>
    static void represent(Monster? monster, bool isRep)
    {
        if (monster == null) return;
        monster.isRep = isRep;
        sys.dispatch(MonsterNotification.UPDATE, monster);
    }

    // The mark comes as a change of the monster, and one that was refused is simply not there.
    void markHandler(S_MARK message) { }

    void toReserveHandler(S_TO_RESERVE message)
    {
        if (succeeded(message, message.Result)) move(message.MonsterIdList, true, MonsterNotification.PUTED);
    }

    void toMainHandler(S_TO_MAIN message)
    {
        if (succeeded(message, message.Result)) move(message.MonsterIdList, false, MonsterNotification.TAKED);
    }

    static void move(IReadOnlyList<int> monsterIds, bool isReserve, string notification)
    {
        // Ids that are not held are skipped. The list is marked dirty and the notification sent
        // once for the whole move, after the last flag is set, so moving 10 monsters refreshes a
        // window once and not 10 times.
        foreach (int id in monsterIds)
            if (Runtime.monster.get(id) is { } monster) monster.isReserve = isReserve;
        Runtime.monster.setListDirty();
        sys.dispatch(notification);
    }

    void storeHandler(S_STORAGE_PUT message)
    {
        if (!succeeded(message, message.Result)) return;
        // The monsters leave the bag first, with their own notifications; STORAGE_REFRESH comes
        // last, when the new counts are in.
        remove(message.RemoveMonsterList);
        changeStorage(message.StorageMonsterList);
    }

    void restoreHandler(S_STORAGE_TAKE message)
    {
        if (!succeeded(message, message.Result)) return;
        Runtime.monster.setListDirty();
        // receive returns a finished list, so all the monsters are in the bag before the first
        // ADD. Unlike addHandler, this marks none as new and leaves the collection alone. For 3
        // monsters received, listeners get 3 ADD, then one REFRESH and one STORAGE_REFRESH.
        foreach (var monster in receive(message.AddMonsterList)) sys.dispatch(MonsterNotification.ADD, monster);
        tellBagChanged();
        changeStorage(message.StorageMonsterList);
    }

    /// <summary>
    /// The counts go in before the notification, since it carries no data and listeners have to
    /// read them from Runtime.monster.
    /// </summary>
    static void changeStorage(IReadOnlyList<StorageMonster> counts)
    {
        updateStorage(counts);
        sys.dispatch(MonsterNotification.STORAGE_REFRESH);
    }
}
