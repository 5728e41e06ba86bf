/*
 * Puts gear on monsters and takes it off, by rules that each kind of gear completes with its
 * slots, prices and storage. Who wears a piece stands only in the monster's list of ids; the piece
 * stays in the player's collection, and the bag is whatever no monster lists. putOn, takeOff and
 * wearSet make their checks first, then pay, and change monsters last through wear, so a refusal
 * leaves every monster as it was.
 */
using commdef;
using pb_monster;
using protocol;
using server.game;

namespace server.modules.gear;

/// <summary>
/// What monsters wear, one thing in each slot. Runes and relics follow the same rules; their answers name the refusals
/// differently but give them the same numbers, which stand here.
/// </summary>
abstract class Gear<T> where T : Message, new()
{
    /// <summary>
    /// The numbers go out as refusals and follow from the order of the names: noGear is 1,
    /// noMonster 2, worn 3.
    /// </summary>
    enum EquipFault { noGear = 1, noMonster, worn, notEnoughGold }
    enum UnequipFault { noGear = 1, notWorn, notEnoughGold, bagIsFull }
    enum SetFault { noMonster = 1, wrongCount, sameSlot, noGear, notEnoughGold, bagIsFull }

    protected abstract int slots { get; }
    protected abstract int capacity { get; }
    protected abstract int idOf(T piece);
    protected abstract int slotOf(T piece);
    protected abstract int takeOffPrice(T piece);
    protected abstract IReadOnlyList<int> wornBy(RawMonster monster);
    /// <summary>
    /// The builder still holds the old ids, so they must be cleared before the new ones are added.
    /// </summary>
    protected abstract RawMonster.Builder dress(RawMonster.Builder naked, IEnumerable<int> ids);

    /// <summary>Refuses what the monster cannot wear.</summary>
    protected virtual void check(RawMonster monster, T piece, bool inSet) { }

    /// <summary>Null for what lies in the bag.</summary>
    public RawMonster? wearer(Player player, int id) => player.all<RawMonster>().Select(static m => m.Value).FirstOrDefault(monster => wornBy(monster).Contains(id));

    public T putOn(Player player, int monsterId, int id)
    {
        var piece = player.all<T>().find(id) ?? throw new Refused(EquipFault.noGear);
        var monster = player.all<RawMonster>().find(monsterId) ?? throw new Refused(EquipFault.noMonster);
        if (wearer(player, id) != null) throw new Refused(EquipFault.worn);
        check(monster, piece, inSet: false);
        // What is in the same slot comes off and is paid for. No room is asked for, because the
        // new piece leaves the bag as the old one enters it.
        var replaced = wornBy(monster).Select(player.all<T>().find).OfType<T>().Where(worn => slotOf(worn) == slotOf(piece)).ToList();
        if (!payFor(player, replaced)) throw new Refused(EquipFault.notEnoughGold);
        wear(player, monster, wornBy(monster).Except(replaced.Select(idOf)).Append(id));
        return piece;
    }

    public void takeOff(Player player, int id)
    {
        var piece = player.all<T>().find(id) ?? throw new Refused(UnequipFault.noGear);
        var monster = wearer(player, id) ?? throw new Refused(UnequipFault.notWorn);
        if (!hasRoom(player, 1)) throw new Refused(UnequipFault.bagIsFull);
        if (!payFor(player, [piece])) throw new Refused(UnequipFault.notEnoughGold);
        wear(player, monster, wornBy(monster).Where(worn => worn != id));
    }

    /// <summary>Afterwards the monster wears these and nothing else, whoever had them.</summary>
    public void wearSet(Player player, int monsterId, IReadOnlyList<int> ids)
    {
        var monster = player.all<RawMonster>().find(monsterId) ?? throw new Refused(SetFault.noMonster);
        // Fewer pieces than slots are fine, and an empty list undresses the monster.
        if (ids.Count > slots) throw new Refused(SetFault.wrongCount);
        var set = ids.Select(id => player.all<T>().find(id) ?? throw new Refused(SetFault.noGear)).ToList();
        // This also catches an id given twice, since a piece shares its slot with itself.
        if (set.DistinctBy(slotOf).Count() < set.Count) throw new Refused(SetFault.sameSlot);
        foreach (var piece in set) check(monster, piece, inSet: true);
        var off = wornBy(monster).Except(ids).Select(player.all<T>().find).OfType<T>().ToList();
        // Pieces worn by other monsters cost their price for taking off too.
        var others = set.Where(piece => wearer(player, idOf(piece)) is { } other && other.Id != monster.Id).ToList();
        int fromBag = set.Count(piece => wearer(player, idOf(piece)) == null);
        // The bag gains what comes off and loses what is put on from it: 3 off and 2 from the bag
        // need room for 1. Pieces that come from other monsters do not count.
        if (!hasRoom(player, off.Count - fromBag)) throw new Refused(SetFault.bagIsFull);
        if (!payFor(player, off.Concat(others))) throw new Refused(SetFault.notEnoughGold);
        foreach (int id in others.Select(idOf))
        {
            // Looked up anew each time: if one monster gives up two pieces, an older copy of it
            // would bring the first one back.
            var other = wearer(player, id)!;
            wear(player, other, wornBy(other).Where(worn => worn != id));
        }
        wear(player, monster, ids);
    }

    bool payFor(Player player, IEnumerable<T> takenOff) => player.pay(gold: player.bonus(USERBUFF_TYPE.UBT_FREE_UNEQUIP) > 0 ? 0 : takenOff.Sum(takeOffPrice));

    /// <summary>
    /// The bag is counted as all pieces less the worn ones: 50 owned, 12 worn and 2 more make 40. A
    /// negative number means that the bag gets emptier.
    /// </summary>
    public bool hasRoom(Player player, int more) => player.all<T>().count - player.all<RawMonster>().Sum(monster => wornBy(monster.Value).Count) + more <= capacity;

    void wear(Player player, RawMonster monster, IEnumerable<int> ids) => player.all<RawMonster>().put(monster.Id, dress(monster.ToBuilder(), ids).Build());
}
