/*
 * Tells the client about the monsters a player owns: all of them at the start, in batches, and
 * afterwards each change. The router hands over the value before and after a change, and from
 * these the module chooses between adding, removing and updating. Updates name only what differs.
 */
using pb_monster;
using protocol;
using server.game;

namespace server.modules;

/// <summary>The player's bag of monsters.</summary>
sealed class MonsterModule : IServerModule
{
    /// <summary>
    /// With 120 monsters there are three frames, of 50, 50 and 20.
    /// </summary>
    const int inFrame = 50;

    public void register(Router router)
    {
        router.tell<RawMonster>(static (id, before, after) =>
            before == null ? S_MONSTER_ADD.CreateBuilder().SetMonster(after!).Build()
            : after == null ? S_MONSTER_REMOVE.CreateBuilder().AddMonsterId(id).Build()
            : update(before, after));
        // Other changes of this value stay silent. Without an earlier value the count is sent,
        // since null equals no number.
        router.tell<S_INIT>(static (_, before, after) => after!.BagBuyCount == before?.BagBuyCount ? null : S_UPDATE.CreateBuilder().SetBagBuyCount(after.BagBuyCount).Build());
    }

    static S_MONSTER_UPDATE update(RawMonster before, RawMonster after)
    {
        var update = Difference.fill(S_MONSTER_UPDATE.CreateBuilder().SetMonsterId(after.Id), before, after);
        // Compares the whole Base, so any change in it sends all three physique values, even if
        // they stayed the same.
        if (!after.Base.Equals(before.Base))
            update.SetPhysique(pb_common.MonsterPhysique.CreateBuilder().SetHp(after.Base.PhysiqueHp).SetDefense(after.Base.PhysiqueDefense).SetAttack(after.Base.PhysiqueAttack));
        // This list and those below go out whole as soon as an element or the order differs. A
        // list that became empty is sent as an empty update, which is not the same as none.
        if (!after.SpellList.SequenceEqual(before.SpellList)) update.SetSpell(SpellUpdate.CreateBuilder().AddRangeSpell(after.SpellList));
        if (!after.RuneList.SequenceEqual(before.RuneList)) update.SetRune(MonsterRuneUpdate.CreateBuilder().AddRangeRune(after.RuneList));
        if (!after.RelicList.SequenceEqual(before.RelicList)) update.SetRelic(MonsterRelicUpdate.CreateBuilder().AddRangeRelic(after.RelicList));
        if (!after.TalentLevelList.SequenceEqual(before.TalentLevelList))
            update.AddRangeTalentLevel(after.TalentLevelList.Select(static t => S_MONSTER_UPDATE.Types.TalentLevelEntry.CreateBuilder().SetKey(t.Key).SetValue(t.Value).Build()));
        return update.Build();
    }

    public IEnumerable<Message> initial(Player player)
    {
        // Made into a list because the number of batches is announced before the first of them.
        // Batches from storage are not part of that number.
        var batches = player.all<RawMonster>().Select(static m => m.Value).Chunk(inFrame).ToList();
        yield return player.get<S_INIT>().ToBuilder().SetMonsterBatchCount(batches.Count).Build();
        foreach (var batch in batches) yield return S_INIT_BATCH_MONSTER.CreateBuilder().AddRangeMonster(batch).Build();
        foreach (var batch in player.all<StorageMonster>().Select(static m => m.Value).Chunk(inFrame)) yield return S_INIT_BATCH_STORAGE.CreateBuilder().AddRangeMonster(batch).Build();
    }
}
