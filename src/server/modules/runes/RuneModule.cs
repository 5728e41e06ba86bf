using commdef;
using pb_monster;
using pb_rune;
using protocol;
using server.game;
using Rune = pb_common.Rune;
using S_INIT = pb_rune.S_INIT;

namespace server.modules.runes;

/// <summary>The player's runes: making them stronger, wearing them and selling them.</summary>
sealed class RuneModule(Random random) : IServerModule
{
    const int inFrame = 100;

    public void register(Router router)
    {
        router.tell<Rune>(static (id, before, after) =>
            before == null ? S_ADD.CreateBuilder().SetRuneData(after!).Build()
            : after == null ? S_REMOVE.CreateBuilder().AddRuneId(id).Build()
            : pb_rune.S_UPDATE.CreateBuilder().SetRuneData(after).Build());
        router.on<pb_rune.C_POWERUP>(powerup);
        router.on<C_POWERUP_QUICK>(powerupQuick);
        router.on<C_EQUIP>(equip);
        router.on<C_UNEQUIP>(unequip);
        router.on<C_BATCH_OPERATE>(wearSet);
        router.on<C_SELL>((player, request) => { sell(player, [request.RuneId]); return S_SELL.DefaultInstance; });
        router.on<C_BATCH_SELL>((player, request) => { sell(player, request.RuneIdList); return S_BATCH_SELL.DefaultInstance; });
        router.on<C_BUYBACK_RUNE>(buyBack);
        router.on<pb_rune.C_MARK>(static (player, request) =>
        {
            var rune = player.all<Rune>().find(request.RuneId) ?? throw new Refused(pb_rune.S_MARK.Types.ERROR_CODE.RUNE_NOT_EXISTS);
            player.all<Rune>().put(rune.Id, rune.ToBuilder().SetData(rune.Data.ToBuilder().SetMark(request.Mark)).Build());
            return pb_rune.S_MARK.DefaultInstance;
        });
    }

    /// <summary>A set to try on, for the first friend.</summary>
    public void welcome(Player player)
    {
        foreach (var gift in DBC.fixedRunes.Values) player.obtain(RuneRules.create(random, gift.type, gift.star, gift.quality, (RUNE_SLOT)gift.slot, gift.mainAttr));
    }

    public IEnumerable<Message> initial(Player player)
    {
        var runes = player.all<Rune>().Select(static r => r.Value).Chunk(inFrame).ToList();
        var stones = player.all<pb_common.Stone>().Select(static s => s.Value).Chunk(inFrame).ToList();
        yield return player.get<S_INIT>().ToBuilder().SetRuneBatchCount(runes.Count).SetStoneBatchCount(stones.Count).Build();
        foreach (var batch in runes) yield return S_BATCH_INIT_RUNE.CreateBuilder().AddRangeRune(batch).Build();
        foreach (var batch in stones) yield return S_BATCH_INIT_STONE.CreateBuilder().AddRangeStone(batch).Build();
    }

    static int maxLevel(Rune rune) => DBC.runeStars[rune.Data.Star].maxLevel;

    pb_rune.S_POWERUP powerup(Player player, pb_rune.C_POWERUP request)
    {
        var rune = player.all<Rune>().find(request.RuneId) ?? throw new Refused(pb_rune.S_POWERUP.Types.ERROR_CODE.NO_RUNE);
        if (rune.Data.Level >= maxLevel(rune)) throw new Refused(pb_rune.S_POWERUP.Types.ERROR_CODE.MAX_LEVEL_ALREADY);
        if (!player.pay(gold: DBC.runePowerups[rune.Data.Level].costGold)) throw new Refused(pb_rune.S_POWERUP.Types.ERROR_CODE.NOT_ENOUGH_GOLD);
        var answer = pb_rune.S_POWERUP.CreateBuilder().SetSuccess(random.Next(100) < RuneRules.chance(rune.Data.Level));
        if (!answer.Success) return answer.Build();
        var data = rune.Data;
        if (RuneRules.raise(random, ref data) is { } place) answer.SetAffectedAttrIndex(place);
        player.all<Rune>().put(rune.Id, rune.ToBuilder().SetData(data).Build());
        return answer.Build();
    }

    /// <summary>Tries again and again until the rune has the level or the gold is gone.</summary>
    S_POWERUP_QUICK powerupQuick(Player player, C_POWERUP_QUICK request)
    {
        var rune = player.all<Rune>().find(request.RuneId) ?? throw new Refused(S_POWERUP_QUICK.Types.ERROR_CODE.NO_RUNE);
        if (request.Level <= rune.Data.Level || request.Level > maxLevel(rune)) throw new Refused(S_POWERUP_QUICK.Types.ERROR_CODE.INVALID_LEVEL);
        if (player.user.Gold < DBC.runePowerups[rune.Data.Level].costGold) throw new Refused(S_POWERUP_QUICK.Types.ERROR_CODE.NOT_ENOUGH_GOLD);
        var (data, affected) = (rune.Data, new SortedSet<int>());
        int price = 0;
        while (data.Level < request.Level && price + DBC.runePowerups[data.Level].costGold <= player.user.Gold)
        {
            price += DBC.runePowerups[data.Level].costGold;
            if (random.Next(100) < RuneRules.chance(data.Level) && RuneRules.raise(random, ref data) is { } place) affected.Add(place);
        }
        player.pay(gold: price);
        player.all<Rune>().put(rune.Id, rune.ToBuilder().SetData(data).Build());
        return S_POWERUP_QUICK.CreateBuilder().SetSuccess(data.Level > rune.Data.Level).AddRangeAffectedAttrIndex(affected).Build();
    }

    static RawMonster? wearer(Player player, int runeId) => player.all<RawMonster>().Select(static m => m.Value).FirstOrDefault(monster => monster.RuneList.Contains(runeId));

    static int takeOffPrice(Player player, IEnumerable<Rune> runes) =>
        player.bonus(USERBUFF_TYPE.UBT_FREE_UNEQUIP) > 0 ? 0 : runes.Sum(static rune => DBC.runeStars[rune.Data.Star].unequipPrice);

    static bool hasRoom(Player player, int more) =>
        player.all<Rune>().count - player.all<RawMonster>().Sum(static monster => monster.Value.RuneCount) + more <= DBC.runeConstants.bagCapacity;

    static void wear(Player player, RawMonster monster, IEnumerable<int> runes) =>
        player.all<RawMonster>().put(monster.Id, monster.ToBuilder().ClearRune().AddRangeRune(runes).Build());

    static S_EQUIP equip(Player player, C_EQUIP request)
    {
        var runes = player.all<Rune>();
        var rune = runes.find(request.RuneId) ?? throw new Refused(S_EQUIP.Types.ERROR_CODE.NO_RUNE);
        var monster = player.all<RawMonster>().find(request.MonsterId) ?? throw new Refused(S_EQUIP.Types.ERROR_CODE.NO_MONSTER);
        if (wearer(player, rune.Id) != null) throw new Refused(S_EQUIP.Types.ERROR_CODE.ALREADY_EQUIPPED);
        var replaced = monster.RuneList.Select(runes.find).OfType<Rune>().Where(worn => worn.Data.Position == rune.Data.Position).ToList();
        if (!player.pay(gold: takeOffPrice(player, replaced))) throw new Refused(S_EQUIP.Types.ERROR_CODE.NOT_ENOUGH_GOLD);
        wear(player, monster, monster.RuneList.Except(replaced.Select(static r => r.Id)).Append(rune.Id));
        return S_EQUIP.CreateBuilder().SetSlot(rune.Data.Position).Build();
    }

    static S_UNEQUIP unequip(Player player, C_UNEQUIP request)
    {
        var rune = player.all<Rune>().find(request.RuneId) ?? throw new Refused(S_UNEQUIP.Types.ERROR_CODE.NO_RUNE);
        var monster = wearer(player, rune.Id) ?? throw new Refused(S_UNEQUIP.Types.ERROR_CODE.NOT_EQUIPED);
        if (!hasRoom(player, 1)) throw new Refused(S_UNEQUIP.Types.ERROR_CODE.RUNE_BAG_IS_FULL);
        if (!player.pay(gold: takeOffPrice(player, [rune]))) throw new Refused(S_UNEQUIP.Types.ERROR_CODE.NOT_ENOUGH_GOLD);
        wear(player, monster, monster.RuneList.Where(id => id != rune.Id));
        return S_UNEQUIP.DefaultInstance;
    }

    /// <summary>Afterwards the monster wears these runes and no others, whoever had them.</summary>
    static S_BATCH_OPERATE wearSet(Player player, C_BATCH_OPERATE request)
    {
        var monster = player.all<RawMonster>().find(request.MonsterId) ?? throw new Refused(S_BATCH_OPERATE.Types.ERROR_CODE.NO_MONSTER);
        if (request.DestRunesCount > 6) throw new Refused(S_BATCH_OPERATE.Types.ERROR_CODE.WRONG_COUNT);
        var runes = request.DestRunesList.Select(id => player.all<Rune>().find(id) ?? throw new Refused(S_BATCH_OPERATE.Types.ERROR_CODE.NO_RUNE)).ToList();
        if (runes.DistinctBy(static rune => rune.Data.Position).Count() < runes.Count) throw new Refused(S_BATCH_OPERATE.Types.ERROR_CODE.DUPLICATED_SLOT);
        var off = monster.RuneList.Except(request.DestRunesList).Select(player.all<Rune>().find).OfType<Rune>().ToList();
        var others = runes.Where(rune => wearer(player, rune.Id) is { } other && other.Id != monster.Id).ToList();
        if (!hasRoom(player, off.Count - (runes.Count - others.Count))) throw new Refused(S_BATCH_OPERATE.Types.ERROR_CODE.BAG_IS_FULL);
        if (!player.pay(gold: takeOffPrice(player, off.Concat(others)))) throw new Refused(S_BATCH_OPERATE.Types.ERROR_CODE.NOT_ENOUGH_GOLD);
        foreach (var rune in others) wear(player, wearer(player, rune.Id)!, wearer(player, rune.Id)!.RuneList.Where(id => id != rune.Id));
        wear(player, monster, runes.Select(static rune => rune.Id));
        return S_BATCH_OPERATE.DefaultInstance;
    }

    static (int gold, dbc.EssenceEntity[] essences) price(Player player, Rune rune)
    {
        var data = rune.Data;
        long gold = runtime.rune.Rune.fromProto(rune).basePrice * (100L + player.bonus(USERBUFF_TYPE.UBT_RUNE_PRICE_INCREASE)) / 100;
        return ((int)gold, DBC.getRuneEssence(data.Type, data.Star, (RUNE_QUALITY)data.OriginalAttrCount)?.essences ?? []);
    }

    /// <summary>The last sold runes can be had back for the same price.</summary>
    static void sell(Player player, IReadOnlyList<int> ids)
    {
        var sold = ids.Distinct().Select(id => player.all<Rune>().find(id) ?? throw new Refused(S_SELL.Types.ERROR_CODE.NO_RUNE)).ToList();
        if (sold.Exists(rune => rune.Data.Mark != 0 || wearer(player, rune.Id) != null)) throw new Refused(S_SELL.Types.ERROR_CODE.BE_EQUIPED);
        foreach (var rune in sold)
        {
            var (gold, essences) = price(player, rune);
            player.gain(gold: gold);
            foreach (var essence in essences) player.gainEssence(essence.id, essence.count);
            player.all<Rune>().remove(rune.Id);
        }
        var list = player.get<S_INIT>().SoldRuneList.Concat(sold).ToList();
        var forgotten = list.SkipLast(DBC.runeConstants.buybackCapacity).Select(static rune => rune.Id).ToList();
        player.set(player.get<S_INIT>().ToBuilder().ClearSoldRune().AddRangeSoldRune(list.Skip(forgotten.Count)).Build());
        player.tell(S_SOLD_ADD.CreateBuilder().AddRangeRuneData(sold).Build());
        if (forgotten.Count > 0) player.tell(S_SOLD_REMOVE.CreateBuilder().AddRangeRuneId(forgotten).Build());
    }

    static S_BUYBACK_RUNE buyBack(Player player, C_BUYBACK_RUNE request)
    {
        var state = player.get<S_INIT>();
        var rune = state.SoldRuneList.FirstOrDefault(rune => rune.Id == request.RuneId) ?? throw new Refused(S_BUYBACK_RUNE.Types.ERROR_CODE.NO_RUNE);
        var (gold, essences) = price(player, rune);
        if (!player.pay(gold: gold)) throw new Refused(S_BUYBACK_RUNE.Types.ERROR_CODE.NOT_ENOUGH_GOLD);
        if (!player.payEssences(essences)) throw new Refused(S_BUYBACK_RUNE.Types.ERROR_CODE.NOT_ENOUGH_ESSENCE);
        player.set(state.ToBuilder().ClearSoldRune().AddRangeSoldRune(state.SoldRuneList.Where(other => other.Id != rune.Id)).Build());
        player.tell(S_SOLD_REMOVE.CreateBuilder().AddRuneId(rune.Id).Build());
        player.all<Rune>().put(rune.Id, rune);
        return S_BUYBACK_RUNE.CreateBuilder().SetRuneId(rune.Id).Build();
    }
}
