/*
 * Runs three games in which the server decides and the client shows: a request goes out, and the
 * answer writes the new state to Runtime.loopevent, parks any loot in pendingLoot and then
 * notifies the view. The init methods rebuild the same state from a full message. Card matching
 * needs the most care: firstOpenSlot remembers a lone open card between two answers, and deals
 * lets a delayed step notice that the cards have been dealt again.
 */
using commdef;
using op;
using pb_loopevent;
using runtime.loopevent;

namespace module.service;

/// <summary>Wheel, reels and cards. What they have won waits until the view has shown how.</summary>
public sealed partial class LoopeventService
{
    /// <summary>
    /// How long a failed pair stays face up before CM_DelayResetTmp turns it down.
    /// </summary>
    const double failedPairSeconds = 1.5;

    void listenToChance()
    {
        recv<S_PW_DRAW>(PW_DrawHandler);
        recv<S_FM_DRAW>(FM_DrawHandler);
        recv<S_CM_OPEN>(CM_OpenHandler);
        recv<S_CM_DAILY_RESET>(CM_DailyResetHandler);
    }

    public void PW_Draw() => send(OPCODE.LOOPEVENT_C_PW_DRAW, C_PW_DRAW.DefaultInstance);
    public void FM_Draw() => send(OPCODE.LOOPEVENT_C_FM_DRAW, C_FM_DRAW.DefaultInstance);
    public void CM_Open(int slot) => send(OPCODE.LOOPEVENT_C_CM_OPEN, C_CM_OPEN.CreateBuilder().SetSlot(slot).Build());

    static PrizewheelInfo initPrizeWheel(Prizewheel sent)
    {
        var info = new PrizewheelInfo();
        foreach (var raised in sent.SlotList)
            if (info.slots.TryGetValue(raised.Slot, out var slot)) slot.level = raised.Level + 1;
        return info;
    }

    static FruitmachineInfo initFruitMachine(Fruitmachine sent) => new() { bonusTimeRemain = sent.BonusTimeRemain };

    static CardmatchingInfo initCardMatching(CardMatching sent)
    {
        var info = new CardmatchingInfo();
        bool isRich = false;
        // The order of the list matters. Once an upgrade card is met, it and all later ones are
        // marked: if the third of four is the first upgrade card, the third and fourth are marked
        // and the first two are not.
        foreach (var found in sent.CardMatchedList)
        {
            if (!info.cards.TryGetValue(found.Slot, out var card)) continue;
            (card.opened, card.id) = (true, found.Id);
            // Those found before it were paid as they were.
            isRich |= card.template?.type == LOOPEVENT_CARD_TYPE.LECT_UPGRADE;
            card.isUpgrade = isRich;
        }
        // A lone open card is put back as it was, so the next one opened counts as the second of
        // the pair.
        if (sent.HasFirstOpen && info.cards.TryGetValue(sent.FirstOpen.Slot, out var first))
        {
            (first.tmpOpened, first.id) = (true, sent.FirstOpen.Id);
            info.firstOpenSlot = first.slot;
        }
        if (sent.HasShuffleSeed) CM_Shuffle(info, sent.ShuffleSeed);
        // Runs after the loop, when it is known which cards are open. The lone card is marked too,
        // since it is not yet matched.
        if (isRich) enrich(info);
        return info;
    }

    static void enrich(CardmatchingInfo info)
    {
        // Open cards keep the mark they have; the others all get it.
        foreach (var card in info.cards.Values) card.isUpgrade |= !card.opened;
    }

    /// <summary>The same seed leads to the same places everywhere: with a seed, this generator never changes.</summary>
    public static void CM_Shuffle(CardmatchingInfo info, int seed)
    {
        info.shuffleSeed = seed;
        var random = new Random(seed);
        var cards = info.cards.Values.ToList();
        // Each draw takes one card out, so the places 1 to n are each given once. With cards A, B,
        // C and draws 1, 0, 0, B gets place 1, A place 2 and C place 3. The list must start in the
        // same order and keep it on removal, or the same seed gives other places.
        for (int place = 1; cards.Count > 0; place++)
        {
            int drawn = random.Next(cards.Count);
            cards[drawn].index = place;
            cards.RemoveAt(drawn);
        }
    }

    void PW_DrawHandler(S_PW_DRAW message)
    {
        if (!freed(succeeded(message, message.Result))) return;
        var state = Runtime.loopevent;
        if (message.HasLoot) state.pendingLoot = new(message.Loot);
        // The upgrade comes before the draw, so if both name the same slot, its level ends at 1.
        if (message.HasUpgradeSlot && state.prizewheel?.slots.GetValueOrDefault(message.UpgradeSlot) is { } raised) raised.level++;
        if (message.HasSlot && state.prizewheel?.slots.GetValueOrDefault(message.Slot) is { } drawn) drawn.level = 1;
        sys.dispatch(LoopeventNotification.PW_DRAW_RESULT, message.Slot);
    }

    void FM_DrawHandler(S_FM_DRAW message)
    {
        if (!freed(succeeded(message, message.Result))) return;
        var state = Runtime.loopevent;
        if (message.HasLoot) state.pendingLoot = new(message.Loot);
        if (message.HasBonusTimeRemain) state.fruitmachine?.bonusTimeRemain = message.BonusTimeRemain;
        sys.dispatch(LoopeventNotification.FM_DRAW_RESULT, message.Symbol1, message.Symbol2, message.Symbol3);
    }

    /// <summary>What was refused shows nothing, so the window takes input again at once.</summary>
    static bool freed(bool done)
    {
        if (!done) sys.dispatch(LoopeventNotification.REMOVE_BLOCK);
        return done;
    }

    void CM_OpenHandler(S_CM_OPEN message)
    {
        if (!freed(succeeded(message, message.Result))) return;
        // Stored before the notification below, whose listeners may need it.
        if (message.HasLoot) Runtime.loopevent.pendingLoot = new(message.Loot);
        if (Runtime.loopevent.cardmatching is { } info && info.cards.TryGetValue(message.Slot, out var card)) open(info, card, message);
        sys.dispatch(LoopeventNotification.CM_OPEN_RESULT, message.Slot);
    }

    void open(CardmatchingInfo info, MatchCardData card, S_CM_OPEN message)
    {
        (card.tmpOpened, card.id) = (true, message.Id);
        // A value below 1 means that no card is waiting, so this one is the first of a pair.
        if (info.firstOpenSlot < 1) info.firstOpenSlot = card.slot;
        else
        {
            if (message.HasSlotMatched && info.cards.TryGetValue(message.SlotMatched, out var other))
                foreach (var found in (MatchCardData[])[other, card]) (found.opened, found.tmpOpened) = (true, false);
            else UIClock.invoke(failedPairSeconds, CM_DelayResetTmp, info, info.deals, info.firstOpenSlot, card.slot);
            info.firstOpenSlot = 0;
        }
        if (message.HasShuffleSeed) CM_Shuffle(info, message.ShuffleSeed);
        // Runs after the pair is settled, so a pair matched just now is no longer among the cards
        // it marks.
        if (message.HasUpgrade) enrich(info);
    }

    /// <summary>Turns a failed pair face down, unless other cards lie there by now.</summary>
    static void CM_DelayResetTmp(CardmatchingInfo info, int deal, int first, int second)
    {
        // Another info object means the event was replaced; another deal number means a daily
        // reset came in between. In both cases the cards are left alone.
        if (info != Runtime.loopevent.cardmatching || info.deals != deal) return;
        info.cards[first].tmpOpened = info.cards[second].tmpOpened = false;
        sys.dispatch(LoopeventNotification.CM_UPDATE);
    }

    void CM_DailyResetHandler(S_CM_DAILY_RESET message)
    {
        if (Runtime.loopevent.cardmatching is not { } info) return;
        foreach (var card in info.cards.Values)
        {
            // The places are cleared as well; they are given again by CM_Shuffle when a seed
            // comes.
            card.id = card.index = 0;
            card.opened = card.tmpOpened = card.isUpgrade = false;
        }
        info.firstOpenSlot = 0;
        // Makes a turn that is still waiting for its delay give up.
        info.deals++;
        sys.dispatch(LoopeventNotification.CM_UPDATE);
    }
}
