using commdef;
using dbc;
using pb_common;
using pb_loopevent;
using server.game;

namespace server.modules.events;

/// <summary>
/// Pairs of cards that lie face down, dealt anew each day. Two of them help: one makes all hidden prizes richer, the other shuffles. Nobody
/// remembers how the cards lie; it follows from the player and the day.
/// </summary>
sealed class CardTable(Random random) : IFairGame
{
    public void register(Router router) => router.on<C_CM_OPEN>(open);

    /// <summary>What lies in each slot; the first has the number 1.</summary>
    public static CardmatchingTemplate[] deal(Player player)
    {
        CardmatchingTemplate[] cards = [.. DBC.cardmatchings.Values.SelectMany(static row => new[] { row, row })];
        new Random((int)(player.id * 7919 + Now.day) & int.MaxValue).Shuffle(cards);
        return cards;
    }

    S_CM_OPEN open(Player player, C_CM_OPEN request)
    {
        Fair.enter(player, LOOPEVENT_TYPE.LET_CARD_MATCHING);
        var (cards, state) = (deal(player), player.get<CardMatching>());
        if (request.Slot < 1 || request.Slot > cards.Length) throw new Refused(S_CM_OPEN.Types.ERROR_CODE.INVALID_SLOT);
        if (state.FirstOpen.Slot == request.Slot || state.CardMatchedList.Any(card => card.Slot == request.Slot))
            throw new Refused(S_CM_OPEN.Types.ERROR_CODE.ALREADY_OPENED);
        if (!Fair.pay(player, DBC.loopeventConstants.CMCost)) throw new Refused(S_CM_OPEN.Types.ERROR_CODE.NOT_ENOUGH_POINT);

        var row = cards[request.Slot - 1];
        var card = Card.CreateBuilder().SetSlot(request.Slot).SetId(row.id).Build();
        var answer = S_CM_OPEN.CreateBuilder().SetSlot(card.Slot).SetId(card.Id);
        if (!state.HasFirstOpen)
        {
            player.set(state.ToBuilder().SetFirstOpen(card).Build());
            return answer.Build();
        }
        var after = state.ToBuilder().ClearFirstOpen();
        if (state.FirstOpen.Id == card.Id)
        {
            bool isRich = state.CardMatchedList.Any(static card => DBC.cardmatchings[card.Id].type == LOOPEVENT_CARD_TYPE.LECT_UPGRADE);
            after.AddCardMatched(state.FirstOpen).AddCardMatched(card);
            answer.SetSlotMatched(state.FirstOpen.Slot);
            if (row.type == LOOPEVENT_CARD_TYPE.LECT_UPGRADE) answer.SetUpgrade(true);
            else if (row.type == LOOPEVENT_CARD_TYPE.LECT_SHUFFLE) answer.SetShuffleSeed(after.SetShuffleSeed(random.Next(1, int.MaxValue)).ShuffleSeed);
            else if (pay(player, isRich ? row.upgradeReward : row.reward) is { } loot) answer.SetLoot(loot);
        }
        player.set(after.Build());
        return answer.Build();
    }

    static Loot? pay(Player player, LoopeventPlayReward won) =>
        Goods.give(player, won.type, won.param, won.count).loot.Build() is var loot && loot.Equals(Loot.DefaultInstance) ? null : loot;
}
