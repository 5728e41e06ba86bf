/*
 * Keeps what a player owns: monsters, runes, relics, scrolls, pieces, stones and the monster bank.
 * Monsters, runes and relics get a record and a new id apiece, while the rest are stacks whose
 * record holds a count. Gains of a stack read the old count, add to it and write the record back,
 * so a missing record counts as 0. The records live in the player's own collections and nothing is
 * held here.
 */
using pb_common;
using pb_monster;
using server.game;
using server.modules.monsters;
using Rune = pb_common.Rune;

namespace server.modules;

/// <summary>What comes into the player's bags.</summary>
static class Bag
{
    extension(Player player)
    {
        public RawMonster obtain(MonsterBase born, int star, int level = 1)
        {
            var monster = MonsterRecords.create(player.newId(), born, star, level);
            player.all<RawMonster>().put(monster.Id, monster);
            // The list of collected kinds has each template once, and it is written again only for
            // a kind that is new to the player.
            var bag = player.get<S_INIT>();
            if (!bag.CollectedMonsterList.Contains(born.Template)) player.set(bag.ToBuilder().AddCollectedMonster(born.Template).Build());
            return monster;
        }

        /// <summary>Monsters that are all alike. Those without a free bed come with the mail, just as they are.</summary>
        public void house(MonsterBase born, int star, int level = 1, int count = 1)
        {
            // The clamp turns a negative room into 0 and caps it at what is asked for. With 3 free
            // beds and a count of 5, three go to the bag and two to the mail; with room at -2, all
            // five are mailed. A negative count makes Math.Clamp throw.
            int room = Math.Clamp(player.roomForMonsters, 0, count);
            for (int i = 0; i < room; i++) player.obtain(born, star, level);
            if (room < count) MailModule.send(player, born, star, level, count - room);
        }

        public bool hasRoomForMonsters(int more) => more <= player.roomForMonsters;

        /// <summary>Below 0 if there are too many already.</summary>
        public int roomForMonsters => DBC.monsterConstants.bagInitSize + player.get<S_INIT>().BagBuyCount * DBC.monsterConstants.bagBuySlots - player.all<RawMonster>().count;

        public Rune obtain(RuneData data)
        {
            var rune = Rune.CreateBuilder().SetId(player.newId()).SetData(data).Build();
            player.all<Rune>().put(rune.Id, rune);
            return rune;
        }

        public Relic obtain(RelicData data)
        {
            var relic = Relic.CreateBuilder().SetId(player.newId()).SetMark(0).SetData(data).Build();
            player.all<Relic>().put(relic.Id, relic);
            return relic;
        }

        // Puts a whole new record in place of the old one: with 4 scrolls held, 3 more are stored
        // as 7.
        public void obtainScrolls(int id, int count) => player.all<ScrollInfo>().put(id, ScrollInfo.CreateBuilder().SetId(id).SetCount(player.scrolls(id) + count).Build());
        public int scrolls(int id) => player.all<ScrollInfo>().find(id)?.Count ?? 0;

        public void obtainPieces(int id, int count) => player.all<ScrollPiece>().put(id, ScrollPiece.CreateBuilder().SetId(id).SetCount(player.pieces(id) + count).Build());
        public int pieces(int id) => player.all<ScrollPiece>().find(id)?.Count ?? 0;

        /// <summary>Stones alike are counted, and so have no number of their own.</summary>
        public void obtain(Stone stones) => player.put(stones, player.count(stones) + stones.Count);

        // Takes all of the stones or none. With 3 held, asking for 4 leaves -1 and returns false
        // before anything is written; asking for 3 leaves 0, and put then removes the record.
        public bool spend(Stone stones)
        {
            int left = player.count(stones) - stones.Count;
            if (left < 0) return false;
            player.put(stones, left);
            return true;
        }

        /// <summary>A kind of rune that does not exist may lead to the number of another stone.</summary>
        int count(Stone stone) => player.all<Stone>().find(idOf(stone)) is { } held && held.RuneType == stone.RuneType ? held.Count : 0;

        // The count given here is the new total, not a difference. A stack of 0 is removed, so
        // none stays behind empty.
        void put(Stone stone, int count)
        {
            if (count == 0) player.all<Stone>().remove(idOf(stone));
            else player.all<Stone>().put(idOf(stone), stone.ToBuilder().SetCount(count).Build());
        }

        /// <summary>The bank keeps no monsters but how many there are of each kind, and of the same body.</summary>
        public StorageMonster putIntoBank(MonsterBase body, int count = 1, bool silent = false)
        {
            // Template and the three physique values make up the key, so two monsters of one
            // template but of different bodies are stored as separate stacks. Star and level are
            // not part of it.
            var key = StorageKey.CreateBuilder().SetTemplateId(body.Template).SetPhsiqueHp(body.PhysiqueHp).SetPhsiqueAtk(body.PhysiqueAttack)
                .SetPhsiqueDef(body.PhysiqueDefense).Build();
            var (id, stored) = player.find(key);
            var changed = StorageMonster.CreateBuilder().SetKey(key).SetCount((stored?.Count ?? 0) + count).Build();
            // A key that was not found comes back from find with id 0 and a null value, so the
            // null value, not the id, tells that a new id is needed.
            player.all<StorageMonster>().put(stored == null ? player.newId() : id, changed, silent);
            return changed;
        }

        /// <summary>False if there is none of this kind.</summary>
        public bool takeFromBank(StorageKey key, bool silent = false)
        {
            var (id, stored) = player.find(key);
            if (stored == null) return false;
            if (stored.Count > 1) player.all<StorageMonster>().put(id, stored.ToBuilder().SetCount(stored.Count - 1).Build(), silent);
            else player.all<StorageMonster>().remove(id, silent);
            return true;
        }

        public int inBank(StorageKey key) => player.find(key).Value?.Count ?? 0;

        // Goes through the stored stacks and compares keys by value, since the records are filed
        // under ids. With no match the result is the default pair, whose Value is null; callers
        // test for that.
        KeyValuePair<int, StorageMonster> find(StorageKey key) => player.all<StorageMonster>().FirstOrDefault(stored => stored.Value.Key.Equals(key));
    }

    static int idOf(Stone stone) => runtime.stone.Stone.getID(stone.Type, stone.RuneType, stone.Quality, stone.Attr, stone.Position);
}
