/*
 * Answers a player's requests about runes and sends the runes and stones as initial state. Wearing
 * is left to RuneGear, growth to RuneRules, prices to RuneSale and the length of the buyback list
 * to SoldList. Runes are replaced whole in the player's collection, never edited in place, so the
 * old one stays at hand for comparison. Sold runes move from that collection into the player's
 * S_INIT, and buying back moves them the other way under the same id.
 */
using commdef;
using pb_rune;
using protocol;
using server.game;
using server.modules.chat;
using server.modules.quests;
using Rune = pb_common.Rune;

namespace server.modules.gear;

/// <summary>The player's runes: making them stronger, wearing them and selling them.</summary>
sealed class RuneModule(Random random) : IServerModule
{
    const int inFrame = 100;
    readonly RuneGear gear = new();

    public void register(Router router)
    {
        // A missing before means the rune is new, a missing after that it is gone; with both it
        // has changed.
        router.tell<Rune>(static (id, before, after) =>
            before == null ? S_ADD.CreateBuilder().SetRuneData(after!).Build()
            : after == null ? S_REMOVE.CreateBuilder().AddRuneId(id).Build()
            : S_UPDATE.CreateBuilder().SetRuneData(after).Build());
        router.on<C_POWERUP>(powerup);
        router.on<C_POWERUP_QUICK>(powerupQuick);
        router.on<C_EQUIP>((player, request) => S_EQUIP.CreateBuilder().SetSlot(gear.putOn(player, request.MonsterId, request.RuneId).Data.Position).Build());
        router.on<C_UNEQUIP>((player, request) => { gear.takeOff(player, request.RuneId); return S_UNEQUIP.DefaultInstance; });
        router.on<C_BATCH_OPERATE>((player, request) => { gear.wearSet(player, request.MonsterId, request.DestRunesList); return S_BATCH_OPERATE.DefaultInstance; });
        router.on<C_SELL>((player, request) => { sell(player, [request.RuneId]); return S_SELL.DefaultInstance; });
        router.on<C_BATCH_SELL>((player, request) => { sell(player, request.RuneIdList); return S_BATCH_SELL.DefaultInstance; });
        router.on<C_BUYBACK_RUNE>(buyBack);
        router.on<C_MARK>(static (player, request) =>
        {
            var rune = player.all<Rune>().find(request.RuneId) ?? throw new Refused(S_MARK.Types.ERROR_CODE.RUNE_NOT_EXISTS);
            player.all<Rune>().put(rune.Id, rune.ToBuilder().SetData(rune.Data.ToBuilder().SetMark(request.Mark)).Build());
            return S_MARK.DefaultInstance;
        });
    }

    /// <summary>A set to try on, for the first friend.</summary>
    public void welcome(Player player)
    {
        // The table settles type, stars, quality and slot; a slot or main attribute of NONE would
        // be rolled by create.
        foreach (var gift in DBC.fixedRunes.Values) player.obtain(RuneRules.create(random, gift.type, gift.star, gift.quality, (RUNE_SLOT)gift.slot, gift.mainAttr));
    }

    public IEnumerable<Message> initial(Player player)
    {
        var runes = player.all<Rune>().Select(static r => r.Value).Chunk(inFrame).ToList();
        var stones = player.all<pb_common.Stone>().Select(static s => s.Value).Chunk(inFrame).ToList();
        // The counts go out first and must match the batches that follow: 250 runes are announced
        // as 3 and sent as 100, 100 and 50. With no runes the count is 0 and no rune batch
        // follows.
        yield return player.get<S_INIT>().ToBuilder().SetRuneBatchCount(runes.Count).SetStoneBatchCount(stones.Count).Build();
        foreach (var batch in runes) yield return S_BATCH_INIT_RUNE.CreateBuilder().AddRangeRune(batch).Build();
        foreach (var batch in stones) yield return S_BATCH_INIT_STONE.CreateBuilder().AddRangeStone(batch).Build();
    }

    static int maxLevel(Rune rune) => DBC.runeStars[rune.Data.Star].maxLevel;

    S_POWERUP powerup(Player player, C_POWERUP request)
    {
        var rune = player.all<Rune>().find(request.RuneId) ?? throw new Refused(S_POWERUP.Types.ERROR_CODE.NO_RUNE);
        if (rune.Data.Level >= maxLevel(rune)) throw new Refused(S_POWERUP.Types.ERROR_CODE.MAX_LEVEL_ALREADY);
        // The gold is for the try, not for the success, so it is paid before the roll.
        if (!player.pay(gold: DBC.runePowerups[rune.Data.Level].costGold)) throw new Refused(S_POWERUP.Types.ERROR_CODE.NOT_ENOUGH_GOLD);
        // Next(100) yields 0 to 99, so a chance of 30 wins on 0 to 29; a chance of 0 never wins
        // and 100 always does.
        var answer = S_POWERUP.CreateBuilder().SetSuccess(random.Next(100) < RuneHelper.getPowerupChance(rune.Data.Level));
        if (!answer.Success) return answer.Build();
        var data = rune.Data;
        // raise puts the grown data into the local variable, while rune keeps the old data that
        // Feats compares with. It gives a place only at levels where an attribute rose or was
        // added.
        if (RuneRules.raise(random, ref data) is { } place) answer.SetAffectedAttrIndex(place);
        player.all<Rune>().put(rune.Id, rune.ToBuilder().SetData(data).Build());
        GreatNews.strengthened(player, data);
        Feats.runeStrengthened(player, rune.Data, data);
        return answer.Build();
    }

    /// <summary>Tries again and again until the rune has the level, or the gold is gone that the player was asked for.</summary>
    S_POWERUP_QUICK powerupQuick(Player player, C_POWERUP_QUICK request)
    {
        var rune = player.all<Rune>().find(request.RuneId) ?? throw new Refused(S_POWERUP_QUICK.Types.ERROR_CODE.NO_RUNE);
        if (request.Level <= rune.Data.Level || request.Level > maxLevel(rune)) throw new Refused(S_POWERUP_QUICK.Types.ERROR_CODE.INVALID_LEVEL);
        if (player.user.Gold < DBC.runePowerups[rune.Data.Level].costGold) throw new Refused(S_POWERUP_QUICK.Types.ERROR_CODE.NOT_ENOUGH_GOLD);
        // As a set, it names an attribute once even if several levels raised it.
        var (data, affected) = (rune.Data, new SortedSet<int>());
        // The ceiling is the player's gold or the upper price for these levels, whichever is less.
        int price = 0, most = Math.Min(player.user.Gold, RuneHelper.getPowerupPrice(data.Level, request.Level).most);
        // A try is made only if it still fits under the ceiling. With a ceiling of 500 and tries
        // at 200 there are two, since a third would bring the price to 600.
        while (data.Level < request.Level && price + DBC.runePowerups[data.Level].costGold <= most)
        {
            price += DBC.runePowerups[data.Level].costGold;
            // A failed roll stops at the first condition: the try is charged, but the level stays
            // and so does the cost of the next try.
            if (random.Next(100) < RuneHelper.getPowerupChance(data.Level) && RuneRules.raise(random, ref data) is { } place) affected.Add(place);
        }
        // Paid in one sum, which the loop has kept within the player's gold.
        player.pay(gold: price);
        if (data.Level > rune.Data.Level) GreatNews.strengthened(player, data);
        Feats.runeStrengthened(player, rune.Data, data);
        player.all<Rune>().put(rune.Id, rune.ToBuilder().SetData(data).Build());
        // One level gained counts as success, even if the requested level was not reached.
        return S_POWERUP_QUICK.CreateBuilder().SetSuccess(data.Level > rune.Data.Level).AddRangeAffectedAttrIndex(affected).Build();
    }

    /// <summary>The last sold runes can be had back for the same price.</summary>
    void sell(Player player, IReadOnlyList<int> ids)
    {
        // An id given twice is sold once. ToList looks up the whole batch before anything is sold,
        // so one unknown id refuses it all.
        var sold = ids.Distinct().Select(id => player.all<Rune>().find(id) ?? throw new Refused(S_SELL.Types.ERROR_CODE.NO_RUNE)).ToList();
        // One marked or worn rune likewise refuses the whole batch.
        if (sold.Exists(rune => rune.Data.Mark != 0 || gear.wearer(player, rune.Id) != null)) throw new Refused(S_SELL.Types.ERROR_CODE.BE_EQUIPED);
        for (int i = 0; i < sold.Count; i++)
        {
            // From here on the entry carries the price it brought, which takeBack will ask for.
            sold[i] = RuneSale.sell(player, sold[i]);
            player.all<Rune>().remove(sold[i].Id);
        }
        // With a capacity of 20, 18 remembered runes and 5 new ones make 23, and the 3 oldest are
        // forgotten.
        var (list, forgotten) = SoldList.add(player.get<S_INIT>().SoldRuneList, sold, DBC.runeConstants.buybackCapacity);
        player.set(player.get<S_INIT>().ToBuilder().ClearSoldRune().AddRangeSoldRune(list).Build());
        // New entries stand at the end of the list. If more were sold than it can hold, only those
        // that were kept are told.
        player.tell(S_SOLD_ADD.CreateBuilder().AddRangeRuneData(list.TakeLast(sold.Count)).Build());
        if (forgotten.Count > 0) player.tell(S_SOLD_REMOVE.CreateBuilder().AddRangeRuneId(forgotten.Select(static rune => rune.Id)).Build());
    }

    static S_BUYBACK_RUNE buyBack(Player player, C_BUYBACK_RUNE request)
    {
        var state = player.get<S_INIT>();
        var rune = state.SoldRuneList.FirstOrDefault(rune => rune.Id == request.RuneId) ?? throw new Refused(S_BUYBACK_RUNE.Types.ERROR_CODE.NO_RUNE);
        // This throws if the player cannot pay, so it must come before the rune leaves the list.
        var bought = RuneSale.takeBack(player, rune);
        player.set(state.ToBuilder().ClearSoldRune().AddRangeSoldRune(state.SoldRuneList.Where(other => other != rune)).Build());
        player.tell(S_SOLD_REMOVE.CreateBuilder().AddRuneId(rune.Id).Build());
        player.all<Rune>().put(rune.Id, bought);
        return S_BUYBACK_RUNE.CreateBuilder().SetRuneId(rune.Id).Build();
    }
}
