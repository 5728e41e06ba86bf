/*
 * Moves monsters between the player's bag, where each is a record with its own id, and the bank,
 * where only a count is kept for each kind of body. The checks in put make sure that a monster has
 * nothing which such a key can't hold, and take builds a new one from the key. Both change the
 * player's tables silently and list the changes in their answer instead.
 */
using pb_monster;
using server.game;
using static pb_monster.S_STORAGE_PUT.Types.ERROR_CODE;

namespace server.modules.monsters;

/// <summary>Monsters as they were born can wait in the bank, where they take no room.</summary>
sealed class BankModule : IServerModule
{
    public void register(Router router)
    {
        // A row that is gone has no after, so its key comes from before and its count is told as
        // 0.
        router.tell<StorageMonster>(static (_, before, after) => S_STORAGE_UPDATE.CreateBuilder().SetKey((after ?? before)!.Key).SetCount(after?.Count ?? 0).Build());
        router.on<C_STORAGE_PUT>(put);
        router.on<C_STORAGE_TAKE>(take);
    }

    static S_STORAGE_PUT put(Player player, C_STORAGE_PUT request)
    {
        var answer = S_STORAGE_PUT.CreateBuilder();
        foreach (int id in request.MonsterIdList)
        {
            // An id listed twice is refused here the second time, as the first pass has removed
            // it.
            var monster = player.all<RawMonster>().find(id) ?? throw new Refused(MONSTER_NOT_EXISTS);
            if (monster.Level > 1) throw new Refused(MONSTER_DIRTY_LEVEL);
            if (monster.Exp > 0) throw new Refused(MONSTER_DIRTY_EXP);
            // An evolved monster starts again at a low level without experience, so only its star
            // gives it away.
            if (monster.Star != DBC.monsters[monster.Base.Template].defaultStar) throw new Refused(MONSTER_DIRTY_STAR);
            if (monster.SpellList.Any(static spell => spell.Level > 1)) throw new Refused(MONSTER_DIRTY_SPELL_LEVEL);
            if (monster.SoulLevel > 0) throw new Refused(MONSTER_DIRTY_SOUL_LEVEL);
            if (monster.RuneCount + monster.RelicCount > 0) throw new Refused(MONSTER_DIRTY_RUNE);
            if (monster.TalentStar > 0) throw new Refused(MONSTER_DIRTY_TALENT_STAR);
            if (DBC.monsters[monster.Base.Template].familyId == DBC.monsterConstants.rainbowmonFamily) throw new Refused(MATERIAL_ERROR);
            if (Duties.of(player, monster) is not commdef.MATERIAL_ERROR.ME_NONE and var duty) throw new Refused(MATERIAL_ERROR, duty);
            player.all<RawMonster>().remove(id, silent: true);
            // Only the body goes into the bank; the id is given up.
            answer.AddRemoveMonster(id).AddStorageMonster(player.putIntoBank(monster.Base, silent: true));
        }
        return answer.Build();
    }

    static S_STORAGE_TAKE take(Player player, C_STORAGE_TAKE request)
    {
        if (!player.hasRoomForMonsters(request.MonsterCount)) throw new Refused(S_STORAGE_TAKE.Types.ERROR_CODE.BAG_IS_FULL);
        var answer = S_STORAGE_TAKE.CreateBuilder();
        foreach (var key in request.MonsterList)
        {
            // Each mention takes one, so a key listed twice needs two in the bank.
            if (!player.takeFromBank(key, silent: true)) throw new Refused(S_STORAGE_TAKE.Types.ERROR_CODE.MONSTER_NOT_EXISTS);
            var body = MonsterRecords.body(key.TemplateId, key.PhsiqueHp, key.PhsiqueDef, key.PhsiqueAtk);
            var monster = MonsterRecords.create(player.newId(), body, DBC.monsters[key.TemplateId].defaultStar).ToBuilder().SetReserve(request.ToReserve).Build();
            player.all<RawMonster>().put(monster.Id, monster, silent: true);
            answer.AddAddMonster(monster);
        }
        // Counted after the loop and once for each key: of five alike, two taken give a single row
        // with 3.
        foreach (var key in request.MonsterList.Distinct()) answer.AddStorageMonster(StorageMonster.CreateBuilder().SetKey(key).SetCount(player.inBank(key)));
        return answer.Build();
    }
}
