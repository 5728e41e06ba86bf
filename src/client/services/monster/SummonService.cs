/*
 * Keeps Runtime.summon, the player's scrolls, pieces, blessings, pity counts, pools and wishlist,
 * and sends the requests to summon. S_INIT replaces the whole state and S_UPDATE changes single
 * parts of it, each with its own notification where there is one. Answers to requests mostly just
 * tell the windows what to show. A choice among monsters takes a path of its own:
 * newBlessingHandler keeps the offer in blessingRecover until pickBlessingHandler sees that a pick
 * succeeded.
 */
using commdef;
using op;
using pb_summon;
using runtime.monster;
using runtime.summon;

namespace module.service;

/// <summary>Summons monsters. They come into the bag by themselves; the answer tells what to show.</summary>
public sealed class SummonService : ServiceBase
{
    public override void start()
    {
        recv<S_INIT>(initHandler);
        recv<S_UPDATE>(updateHandler);
        recv<S_SUMMON>(summonHandler);
        recv<S_PIECE_FUSE>(pieceFuseHandler);
        recv<S_NEW_BLESSING_PICKING>(newBlessingHandler);
        recv<S_PICK_BLESSING>(pickBlessingHandler);
        recv<S_SET_WISHLIST>(wishlistHandler);
        // An empty state from the start, so that code which reads it before S_INIT doesn't meet
        // null.
        Runtime.summon = new();
    }

    /// <param name="school">0 leaves it to luck.</param>
    public void summon(int scrollId, int school, bool useBoost)
    {
        // School and boost are set only when asked for; otherwise the fields are absent from the
        // request, not sent as 0 or false.
        var request = C_SUMMON.CreateBuilder().SetScrollId(scrollId);
        if (school > 0) request.SetSchool((SCHOOL)school);
        if (useBoost) request.SetUseBoost(true);
        send(OPCODE.SUMMON_C_SUMMON, request.Build());
    }

    public void fusePiece(int pieceId) => send(OPCODE.SUMMON_C_PIECE_FUSE, C_PIECE_FUSE.CreateBuilder().SetPieceId(pieceId).Build());
    public void pickBlessing(int index) => send(OPCODE.SUMMON_C_PICK_BLESSING, C_PICK_BLESSING.CreateBuilder().SetIndex(index).Build());
    public void setWishlist(List<int> templateIds) => send(OPCODE.SUMMON_C_SET_WISHLIST, C_SET_WISHLIST.CreateBuilder().AddRangeMonsterId(templateIds).Build());

    void initHandler(S_INIT message)
    {
        // Assigned to Runtime.summon before the helpers below run, because setPity4, setPity5 and
        // setPools write there and would otherwise fill the old state.
        var state = Runtime.summon = new()
        {
            blessingS3 = Received.count(message.Blessing3School),
            blessingLD = Received.count(message.BlessingLightdark),
            boostTimes = Received.count(message.BoostTimes),
            wishlist = message.HasWishlist ? new(message.Wishlist) : null,
            blessingRecover = Received.part(message.BlessingRecover, static open => new BlessingPick(open))
        };
        foreach (var pity in message.Pity4List) setPity4(pity);
        foreach (var pity in message.Pity5List) setPity5(pity);
        foreach (var scroll in message.ScrollInfoList) state.scrollCounts[scroll.Id] = Received.count(scroll.Count);
        foreach (var piece in message.ScrollPieceList) state.pieceCounts[piece.Id] = Received.count(piece.Count);
        setPools(message.PoolList, message.ExpireThisWeek);
    }

    /// <summary>
    /// Looks the range up and never adds one: the ranges are those the state was created with, and
    /// a count for another is ignored. setPity5 does the same for its own counter.
    /// </summary>
    static void setPity4(Pity pity)
    {
        if (Runtime.summon.pityMap.TryGetValue(pity.Range, out var counts)) counts.nat4Count = pity.Count;
    }

    static void setPity5(Pity pity)
    {
        if (Runtime.summon.pityMap.TryGetValue(pity.Range, out var counts)) counts.nat5Count = pity.Count;
    }

    static void setPools(IReadOnlyList<pb_summon.Pool> pools, long expireUtc)
    {
        Runtime.summon.exclusiveTime = Runtime.time.until(expireUtc);
        // The index is the pool's place in the message, so the third pool gets 2. Templates that
        // DBC.monsters doesn't know are left out: 5 ids with one unknown give 4 monsters. A pool
        // that loses all of them still stays in the list, which keeps the indexes in step with the
        // message.
        Runtime.summon.exclusiveSummons = [.. pools.Select(
            static (pool, index) => new ExclusiveSummon { index = index, monsters = [.. pool.MonsterTemplateList.Where(DBC.monsters.ContainsKey)] })];
    }

    void updateHandler(S_UPDATE message)
    {
        var state = Runtime.summon;
        // The parts are independent, and one message may carry several. Each is written before its
        // notification goes out.
        if (message.HasScroll)
        {
            state.scrollCounts[message.Scroll.Id] = Received.count(message.Scroll.Count);
            sys.dispatch(SummonNotification.SCROLL_UPDATE, message.Scroll.Id);
        }
        if (message.HasScrollPiece)
        {
            // The message carries the new total and not a difference, so it replaces the old
            // count.
            state.pieceCounts[message.ScrollPiece.Id] = Received.count(message.ScrollPiece.Count);
            sys.dispatch(SummonNotification.PIECE_UPDATE, message.ScrollPiece.Id);
        }
        // Blessings stand beside the player's money.
        if (message.HasBlessingLightdark)
        {
            state.blessingLD = Received.count(message.BlessingLightdark);
            sys.dispatch(UserNotification.UPDATE);
        }
        if (message.HasBlessing3School)
        {
            state.blessingS3 = Received.count(message.Blessing3School);
            sys.dispatch(UserNotification.UPDATE);
        }
        if (message.HasBoostTimes)
        {
            state.boostTimes = Received.count(message.BoostTimes);
            sys.dispatch(SummonNotification.BOOST_UPDATE);
        }
        if (message.HasPool)
        {
            // Replaces all the pools and their end together, by the same path as at the login.
            setPools(message.Pool.PoolList, message.Pool.ExpireThisWeek);
            sys.dispatch(SummonNotification.EXCLUSIVE_UPDATE);
        }
        // Pity counts are stored without a notification of their own.
        if (message.HasPity4) setPity4(message.Pity4);
        if (message.HasPity5) setPity5(message.Pity5);
        if (message.HasWishlist) wish(new(message.Wishlist));
        // Runs after the new list, so a message with both ends with no wishlist.
        if (message.ResetWishlist) wish(null);
    }

    /// <summary>
    /// null stands for no wishlist, as it does in initHandler.
    /// </summary>
    static void wish(SummonWish? wishlist)
    {
        Runtime.summon.wishlist = wishlist;
        sys.dispatch(SummonNotification.WISHLIST_UPDATE);
    }

    void summonHandler(S_SUMMON message)
    {
        // Four outcomes: a failure; a monster to show; a monster that was sent but could not be
        // read, which counts as a failure; and a success without one, where nothing is dispatched
        // because newBlessingHandler takes over. The monster built here is only for show and is
        // not added to the bag.
        if (!succeeded(message, message.Result)) sys.dispatch(SummonNotification.SUMMON_FAILED);
        else if (Received.part(message.Monster, static summoned => new Monster(summoned)) is { } monster) sys.dispatch(SummonNotification.SUMMON_SUCCESS, monster);
        // The window waits for something to show. A choice of monsters comes with a message of its own.
        else if (message.HasMonster) sys.dispatch(SummonNotification.SUMMON_FAILED);
    }

    void pieceFuseHandler(S_PIECE_FUSE message)
    {
        if (succeeded(message, message.Result)) View.currencyPop(POPITEM_TYPE.SCROLL, 1, message.ScrollId);
    }

    void newBlessingHandler(S_NEW_BLESSING_PICKING message)
    {
        // The single offer goes through read as a list of one, and FirstOrDefault gives null if
        // nothing came out of it. Then no choice is pending, and the window is told of a failure.
        Runtime.summon.blessingRecover = Received.read([message], static offer => new BlessingPick(offer.ScrollId, offer.MonsterList)).FirstOrDefault();
        if (Runtime.summon.blessingRecover is { } pick) sys.dispatch(SummonNotification.SUMMON_BLESSING, pick);
        else sys.dispatch(SummonNotification.SUMMON_FAILED);
    }

    void pickBlessingHandler(S_PICK_BLESSING message)
    {
        if (!succeeded(message, message.Result)) return;
        // Only a successful pick ends the choice. After a failure the offer stays in place.
        Runtime.summon.blessingRecover = null;
        sys.dispatch(SummonNotification.PICKED_BLESSING, message.Index);
    }

    // The new list comes as an update.
    void wishlistHandler(S_SET_WISHLIST message) => succeededOrAlert(message, message.Result);
}
