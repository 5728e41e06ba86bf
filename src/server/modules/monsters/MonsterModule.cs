using pb_monster;
using protocol;
using server.game;

namespace server.modules.monsters;

/// <summary>The player's bag of monsters: what he marks, puts aside and shows to others.</summary>
sealed class MonsterModule : IServerModule
{
    const int inFrame = 50;

    public void register(Router router)
    {
        router.tell<RawMonster>(static (id, before, after) =>
            before == null ? S_MONSTER_ADD.CreateBuilder().SetMonster(after!).Build()
            : after == null ? S_MONSTER_REMOVE.CreateBuilder().AddMonsterId(id).Build()
            : update(before, after));
        router.tell<S_INIT>(static (_, before, after) => after!.BagBuyCount == before?.BagBuyCount ? null
            : S_UPDATE.CreateBuilder().SetBagBuyCount(after.BagBuyCount).Build());
        router.on<C_SET_REP_MONSTER>(represent);
        router.on<C_MARK>(static (player, request) =>
        {
            var monster = player.all<RawMonster>().find(request.MonsterId) ?? throw new Refused(S_MARK.Types.ERROR_CODE.MONSTER_NOT_EXISTS);
            player.all<RawMonster>().put(monster.Id, monster.ToBuilder().SetMark(request.Mark).Build());
            return S_MARK.DefaultInstance;
        });
        router.on<C_TO_RESERVE>(static (player, request) => S_TO_RESERVE.CreateBuilder().AddRangeMonsterId(move(player, request.MonsterIdList, reserve: true)).Build());
        router.on<C_TO_MAIN>(static (player, request) => S_TO_MAIN.CreateBuilder().AddRangeMonsterId(move(player, request.MonsterIdList, reserve: false)).Build());
        router.on<C_BUY_BAG_CAPACITY>(buyRoom);
    }

    static S_MONSTER_UPDATE update(RawMonster before, RawMonster after)
    {
        var update = Difference.fill(S_MONSTER_UPDATE.CreateBuilder().SetMonsterId(after.Id), before, after, nameof(RawMonster.Id), nameof(RawMonster.Base));
        if (!after.Base.Equals(before.Base)) update.SetPhysique(MonsterRules.physique(after.Base));
        if (!after.SpellList.SequenceEqual(before.SpellList)) update.SetSpell(SpellUpdate.CreateBuilder().AddRangeSpell(after.SpellList));
        if (!after.RuneList.SequenceEqual(before.RuneList)) update.SetRune(MonsterRuneUpdate.CreateBuilder().AddRangeRune(after.RuneList));
        if (!after.RelicList.SequenceEqual(before.RelicList)) update.SetRelic(MonsterRelicUpdate.CreateBuilder().AddRangeRelic(after.RelicList));
        if (!after.TalentLevelList.SequenceEqual(before.TalentLevelList))
            update.AddRangeTalentLevel(after.TalentLevelList.Select(static t => S_MONSTER_UPDATE.Types.TalentLevelEntry.CreateBuilder().SetKey(t.Key)
                .SetValue(t.Value).Build()));
        return update.Build();
    }

    public IEnumerable<Message> initial(Player player)
    {
        var batches = player.all<RawMonster>().Select(static m => m.Value).Chunk(inFrame).ToList();
        yield return player.get<S_INIT>().ToBuilder().SetMonsterBatchCount(batches.Count).Build();
        foreach (var batch in batches) yield return S_INIT_BATCH_MONSTER.CreateBuilder().AddRangeMonster(batch).Build();
        foreach (var batch in player.all<StorageMonster>().Select(static m => m.Value).Chunk(inFrame))
            yield return S_INIT_BATCH_STORAGE.CreateBuilder().AddRangeMonster(batch).Build();
    }

    static S_SET_REP_MONSTER represent(Player player, C_SET_REP_MONSTER request)
    {
        var monster = player.all<RawMonster>().find(request.MonsterId) ?? throw new Refused(S_SET_REP_MONSTER.Types.ERROR_CODE.MONSTER_NOT_EXISTS);
        if (DBC.monsters[monster.Base.Template].familyId == DBC.monsterConstants.rainbowmonFamily)
            throw new Refused(S_SET_REP_MONSTER.Types.ERROR_CODE.IS_MATERIAL_MONSTER);
        player.change(user => user.RepMonster = monster.Id);
        return S_SET_REP_MONSTER.DefaultInstance;
    }

    static IEnumerable<int> move(Player player, IReadOnlyList<int> ids, bool reserve)
    {
        foreach (int id in ids)
        {
            var monster = player.all<RawMonster>().find(id) ?? throw new Refused(S_TO_MAIN.Types.ERROR_CODE.MONSTER_NOT_EXISTS);
            player.all<RawMonster>().put(id, monster.ToBuilder().SetReserve(reserve).Build(), silent: true);
        }
        return ids;
    }

    static S_BUY_BAG_CAPACITY buyRoom(Player player, C_BUY_BAG_CAPACITY request)
    {
        var (bag, constants) = (player.get<S_INIT>(), DBC.monsterConstants);
        if (bag.BagBuyCount >= constants.bagBuyCountMax) throw new Refused(S_BUY_BAG_CAPACITY.Types.ERROR_CODE.REACH_CAPACITY_LIMIT);
        if (request.UseGold && !player.pay(gold: constants.bagBuyCostGold)) throw new Refused(S_BUY_BAG_CAPACITY.Types.ERROR_CODE.NOT_ENOUGH_GOLD);
        if (!request.UseGold && !player.pay(diamond: constants.bagBuyCostDiamond)) throw new Refused(S_BUY_BAG_CAPACITY.Types.ERROR_CODE.NOT_ENOUGH_DIAMOND);
        player.set(bag.ToBuilder().SetBagBuyCount(bag.BagBuyCount + 1).Build());
        return S_BUY_BAG_CAPACITY.DefaultInstance;
    }
}
