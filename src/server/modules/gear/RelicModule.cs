/*
 * Serves the player's relics: RelicGear does the wearing, while selling, buying back and marking
 * are done here. Changes to the collection reach the client through the tell in register. Sold
 * relics move to a list in the S_INIT state, from which buyBack returns them. That same state
 * opens what initial sends at login, with the owned relics following in batches.
 */
using pb_relic;
using protocol;
using server.game;
using Relic = pb_common.Relic;

namespace server.modules.gear;

/// <summary>The player's relics: wearing them and selling them.</summary>
sealed class RelicModule(Random random) : IServerModule
{
    const int inFrame = 100;
    readonly RelicGear gear = new();

    public void register(Router router)
    {
        // Nothing before means a new relic, nothing after a lost one, and both a changed one.
        router.tell<Relic>(static (id, before, after) =>
            before == null ? S_ADD.CreateBuilder().SetRelic(after!).Build()
            : after == null ? S_REMOVE.CreateBuilder().AddRelicId(id).Build()
            : S_UPDATE.CreateBuilder().SetRelic(after).Build());
        router.on<C_EQUIP>((player, request) => { gear.putOn(player, request.MonsterId, request.RelicId); return S_EQUIP.DefaultInstance; });
        router.on<C_UNEQUIP>((player, request) => { gear.takeOff(player, request.RelicId); return S_UNEQUIP.DefaultInstance; });
        router.on<C_BATCH_EQUIP>((player, request) => { gear.wearSet(player, request.MonsterId, request.DestRelicsList); return S_BATCH_EQUIP.DefaultInstance; });
        // One relic is sold as a list of one, so both ways of selling keep the same rules.
        router.on<C_SELL>((player, request) => { sell(player, [request.RelicId]); return S_SELL.DefaultInstance; });
        router.on<C_BATCH_SELL>((player, request) => { sell(player, request.RelicIdList); return S_BATCH_SELL.DefaultInstance; });
        router.on<C_BUYBACK>(buyBack);
        router.on<C_MARK>(static (player, request) =>
        {
            var relic = player.all<Relic>().find(request.RelicId) ?? throw new Refused(S_MARK.Types.ERROR_CODE.RELIC_NOT_EXISTS);
            // The mark does more than show: sell refuses any relic whose mark is not 0.
            player.all<Relic>().put(relic.Id, relic.ToBuilder().SetMark(request.Mark).Build());
            return S_MARK.DefaultInstance;
        });
    }

    public void welcome(Player player)
    {
        foreach (var gift in DBC.fixedRelics.Values) player.obtain(RelicRules.create(random, gift.relicId, gift.quality));
    }

    public IEnumerable<Message> initial(Player player)
    {
        var batches = player.all<Relic>().Select(static r => r.Value).Chunk(inFrame).ToList();
        // Announces how many batches follow: 250 relics make 3, and none make 0. The count is set
        // only on the copy that is sent.
        yield return player.get<S_INIT>().ToBuilder().SetBatchCount(batches.Count).Build();
        foreach (var batch in batches) yield return S_BATCH_INIT_RELIC.CreateBuilder().AddRangeRelic(batch).Build();
    }

    static int price(Relic relic) => runtime.relic.Relic.fromProto(relic).price;

    void sell(Player player, IReadOnlyList<int> ids)
    {
        // Without Distinct a relic named twice would be paid for twice. ToList looks all of them
        // up at once, so one unknown id refuses the whole sale before anything is removed.
        var sold = ids.Distinct().Select(id => player.all<Relic>().find(id) ?? throw new Refused(S_SELL.Types.ERROR_CODE.NO_RELIC)).ToList();
        if (sold.Exists(relic => relic.Mark != 0 || gear.wearer(player, relic.Id) != null)) throw new Refused(S_SELL.Types.ERROR_CODE.BE_EQUIPED);
        foreach (var relic in sold) player.all<Relic>().remove(relic.Id);
        player.gain(gold: sold.Sum(price));
        // The list replaces the stored one, and what was forgotten is reported to the client as
        // removed.
        var (list, forgotten) = SoldList.add(player.get<S_INIT>().SoldRelicList, sold, DBC.relicConstants.buybackCapacity);
        player.set(player.get<S_INIT>().ToBuilder().ClearSoldRelic().AddRangeSoldRelic(list).Build());
        // Counts on this sale standing at the end of the list. If the list is shorter than the
        // sale, TakeLast gives all of it.
        player.tell(S_SOLD_ADD.CreateBuilder().AddRangeRelic(list.TakeLast(sold.Count)).Build());
        if (forgotten.Count > 0) player.tell(S_SOLD_REMOVE.CreateBuilder().AddRangeRelicId(forgotten.Select(static relic => relic.Id)).Build());
    }

    static S_BUYBACK buyBack(Player player, C_BUYBACK request)
    {
        var state = player.get<S_INIT>();
        var relic = state.SoldRelicList.FirstOrDefault(relic => relic.Id == request.RelicId) ?? throw new Refused(S_BUYBACK.Types.ERROR_CODE.NO_RELIC);
        // Uses the same price function as sell.
        if (!player.giveBack(price(relic))) throw new Refused(S_BUYBACK.Types.ERROR_CODE.NOT_ENOUGH_GOLD);
        player.set(state.ToBuilder().ClearSoldRelic().AddRangeSoldRelic(state.SoldRelicList.Where(other => other != relic)).Build());
        player.tell(S_SOLD_REMOVE.CreateBuilder().AddRelicId(relic.Id).Build());
        // Put back under its old id. The collection has no such relic at this point, so the router
        // tells it as an added one.
        player.all<Relic>().put(relic.Id, relic);
        return S_BUYBACK.CreateBuilder().SetRelicId(relic.Id).Build();
    }
}
