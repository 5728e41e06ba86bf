/*
 * Keeps two things for the player: boxes to choose from, and chests that show loot. pick gives him
 * one item of a box and sell turns one into gold; both then remove the box, which ends the choice.
 * An unknown box or item is refused before anything is given, paid or removed. At login initial
 * sends whatever boxes and chests are still there.
 */
using commdef;
using pb_common;
using pb_loot;
using protocol;
using server.game;
using server.modules.quests;

namespace server.modules.gear;

/// <summary>Boxes from which the player takes one thing, or sells it; then the rest is gone.</summary>
sealed class LootModule : IServerModule
{
    const int inFrame = 100;

    public void register(Router router)
    {
        // Only a new box is told. When one goes, the answer to pick or sell already names it.
        router.tell<Picking>(static (_, before, after) => before == null ? S_ADD.CreateBuilder().AddPicking(after!).Build() : null);
        router.on<C_PICK>(pick);
        router.on<C_SELL>(sell);
    }

    /// <summary>Some never open theirs, and no message holds that many.</summary>
    public IEnumerable<Message> initial(Player player)
    {
        // S_INIT goes out even without boxes. With 250 of them it holds 100, and two S_ADD follow
        // with 100 and 50.
        yield return S_INIT.CreateBuilder().AddRangePicking(player.all<Picking>().Select(static box => box.Value).Take(inFrame)).Build();
        foreach (var batch in player.all<Picking>().Select(static box => box.Value).Skip(inFrame).Chunk(inFrame)) yield return S_ADD.CreateBuilder().AddRangePicking(batch).Build();
        foreach (var (_, pack) in player.all<S_PACK>()) yield return pack;
    }

    /// <summary>Shows in a chest of its own what is his already. A login brings it once more if he has not seen it.</summary>
    /// <returns>What to tell the client.</returns>
    public static S_PACK pack(Player player, pb_common.Loot loot)
    {
        // The message itself is what is stored, so initial can send it again unchanged. Nothing is
        // given to the player here.
        var pack = S_PACK.CreateBuilder().SetId(player.newId()).SetLoot(loot).Build();
        player.all<S_PACK>().put(pack.Id, pack);
        return pack;
    }

    static S_PICK pick(Player player, C_PICK request)
    {
        var box = player.all<Picking>().find(request.PickId) ?? throw new Refused(S_PICK.Types.ErrorCode.NO_PICK);
        var answer = S_PICK.CreateBuilder().SetPickId(box.Id);
        // The lists are searched in turn, and the first item with this id is taken.
        if (box.LootRuneList.FirstOrDefault(item => item.Id == request.ItemId) is { } rune)
        {
            // The client needs the id of the rune as the player now owns it, which is not the
            // item's id in the box.
            answer.SetRuneId(player.obtain(rune.Data).Id);
            find(player, box, rune.Data);
        }
        else if (box.LootRelicList.FirstOrDefault(item => item.Id == request.ItemId) is { } relic) answer.SetRelicId(player.obtain(relic.Data).Id);
        else if (box.LootStoneList.FirstOrDefault(item => item.Id == request.ItemId) is { } stone)
        {
            player.obtain(stone.Stone);
            answer.SetStone(stone.Stone);
        }
        else if (box.LootScrollList.FirstOrDefault(item => item.Id == request.ItemId) is { } scroll) player.obtainScrolls(scroll.ScrollId, 1);
        else throw new Refused(S_PICK.Types.ErrorCode.NO_ITEM);
        // Comes last, so a wrong item id leaves the box to be tried again.
        player.all<Picking>().remove(box.Id);
        return answer.Build();
    }

    static S_SELL sell(Player player, C_SELL request)
    {
        var box = player.all<Picking>().find(request.PickId) ?? throw new Refused(S_SELL.Types.ErrorCode.NO_PICK);
        if (box.LootRuneList.FirstOrDefault(item => item.Id == request.ItemId) is { } rune)
        {
            // A rune from battle counts as found even if it is sold straight from the box.
            find(player, box, rune.Data);
            RuneSale.sell(player, Rune.CreateBuilder().SetData(rune.Data).Build());
        }
        else player.gain(gold: price(box, request.ItemId));
        player.all<Picking>().remove(box.Id);
        return S_SELL.CreateBuilder().SetPickId(box.Id).Build();
    }

    /// <summary>Boxes that were bought hold nothing that was found.</summary>
    static void find(Player player, Picking box, RuneData rune)
    {
        // Called by both pick and sell, so that the choice between them makes no difference to the
        // feats.
        if (box.From == LOOT_FROM.LF_BATTLE) Feats.runeFound(player, rune);
    }

    /// <summary>
    /// Stones are paid by the piece: 3 at a sellPrice of 200 bring 600. Runes are handled before
    /// this is called, and what is neither relic nor stone, such as a scroll, is refused.
    /// </summary>
    static int price(Picking box, int itemId) =>
        box.LootRelicList.FirstOrDefault(item => item.Id == itemId) is { } relic ? runtime.relic.Relic.fromProto(relic).price
        : box.LootStoneList.FirstOrDefault(item => item.Id == itemId) is { } stone
        ? DBC.stoneGolds[stone.Stone.Type][stone.Stone.Quality].sellPrice * stone.Stone.Count
        : throw new Refused(S_SELL.Types.ErrorCode.NO_ITEM);
}
