using pb_common;
using pb_monster;
using server.modules;
using server.modules.monsters;
using Rune = pb_common.Rune;

namespace server.game;

/// <summary>What comes into the player's bags.</summary>
sealed partial class Player
{
    public RawMonster obtain(MonsterBase born, int star, int level = 1)
    {
        var monster = MonsterRecords.create(newId(), born, star, level);
        all<RawMonster>().put(monster.Id, monster);
        var bag = get<S_INIT>();
        if (!bag.CollectedMonsterList.Contains(born.Template)) set(bag.ToBuilder().AddCollectedMonster(born.Template).Build());
        return monster;
    }

    /// <summary>Monsters that are all alike. Those without a free bed come with the mail, just as they are.</summary>
    public void house(MonsterBase born, int star, int level = 1, int count = 1)
    {
        int room = Math.Clamp(roomForMonsters, 0, count);
        for (int i = 0; i < room; i++) obtain(born, star, level);
        if (room < count) MailModule.send(this, born, star, level, count - room);
    }

    public bool hasRoomForMonsters(int more) => more <= roomForMonsters;

    /// <summary>Below 0 if there are too many already.</summary>
    public int roomForMonsters => DBC.monsterConstants.bagInitSize + get<S_INIT>().BagBuyCount * DBC.monsterConstants.bagBuySlots - all<RawMonster>().count;

    public Rune obtain(RuneData data)
    {
        var rune = Rune.CreateBuilder().SetId(newId()).SetData(data).Build();
        all<Rune>().put(rune.Id, rune);
        return rune;
    }

    public Relic obtain(RelicData data)
    {
        var relic = Relic.CreateBuilder().SetId(newId()).SetMark(0).SetData(data).Build();
        all<Relic>().put(relic.Id, relic);
        return relic;
    }

    public void obtainScrolls(int id, int count) => all<ScrollInfo>().put(id, ScrollInfo.CreateBuilder().SetId(id).SetCount(scrolls(id) + count).Build());
    public int scrolls(int id) => all<ScrollInfo>().find(id)?.Count ?? 0;

    public void obtainPieces(int id, int count) => all<ScrollPiece>().put(id, ScrollPiece.CreateBuilder().SetId(id).SetCount(pieces(id) + count).Build());
    public int pieces(int id) => all<ScrollPiece>().find(id)?.Count ?? 0;

    /// <summary>Stones alike are counted, and so have no number of their own.</summary>
    public void obtain(Stone stones) => put(stones, count(stones) + stones.Count);

    public bool spend(Stone stones)
    {
        int left = count(stones) - stones.Count;
        if (left < 0) return false;
        put(stones, left);
        return true;
    }

    /// <summary>A kind of rune that does not exist may lead to the number of another stone.</summary>
    int count(Stone stone) => all<Stone>().find(idOf(stone)) is { } held && held.RuneType == stone.RuneType ? held.Count : 0;

    void put(Stone stone, int count)
    {
        if (count == 0) all<Stone>().remove(idOf(stone));
        else all<Stone>().put(idOf(stone), stone.ToBuilder().SetCount(count).Build());
    }

    static int idOf(Stone stone) => runtime.stone.Stone.getID(stone.Type, stone.RuneType, stone.Quality, stone.Attr, stone.Position);

    /// <summary>The bank keeps no monsters but how many there are of each kind, and of the same body.</summary>
    public StorageMonster putIntoBank(MonsterBase body, int count = 1, bool silent = false)
    {
        var key = StorageKey.CreateBuilder().SetTemplateId(body.Template).SetPhsiqueHp(body.PhysiqueHp).SetPhsiqueAtk(body.PhysiqueAttack)
            .SetPhsiqueDef(body.PhysiqueDefense).Build();
        var (id, stored) = find(key);
        var changed = StorageMonster.CreateBuilder().SetKey(key).SetCount((stored?.Count ?? 0) + count).Build();
        all<StorageMonster>().put(stored == null ? newId() : id, changed, silent);
        return changed;
    }

    /// <summary>False if there is none of this kind.</summary>
    public bool takeFromBank(StorageKey key, bool silent = false)
    {
        var (id, stored) = find(key);
        if (stored == null) return false;
        if (stored.Count > 1) all<StorageMonster>().put(id, stored.ToBuilder().SetCount(stored.Count - 1).Build(), silent);
        else all<StorageMonster>().remove(id, silent);
        return true;
    }

    public int inBank(StorageKey key) => find(key).Value?.Count ?? 0;

    KeyValuePair<int, StorageMonster> find(StorageKey key) => all<StorageMonster>().FirstOrDefault(stored => stored.Value.Key.Equals(key));
}
