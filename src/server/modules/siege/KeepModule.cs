/*
 * Checks what players ask to do with the keeps of a siege and passes it on. The handlers change
 * nothing themselves: once the checks are through, siege.happen gets the player's id and the
 * request, and the answer is an empty message. Three helpers build on each other: council finds
 * the siege and the player's camp, war also wants the fighting to be on, and own also wants a keep
 * of that camp which is not standing. Queueing for an attack and leaving the queue do their own
 * checks.
 */
using pb_siege;
using server.game;
using Player = server.game.Player;

namespace server.modules.siege;

/// <summary>What players do with keeps while a siege is on: fill them, move in where nobody is, and say what they are up to.</summary>
sealed class KeepModule(Sieges sieges) : IServerModule
{
    public void register(Router router)
    {
        router.on<C_PUT_IN_KEEP>(put);
        router.on<C_TAKE_OUT_KEEP>(take);
        router.on<C_OCCUPY_EMPTY_KEEP>(occupy);
        router.on<C_MARK>((player, asked) =>
        {
            var (siege, camp) = council(player);
            var marks = siege.marksOf(camp).ToList();
            // An unknown keep is taken for one of the player's own camp, so both are refused by
            // the first comparison. The maximum holds for the whole camp: if it were 3, a fourth
            // mark would be refused until one is cancelled.
            if ((siege.map.find(asked.KeepId)?.CampId ?? camp) == camp || marks.Contains(asked.KeepId) || marks.Count >= DBC.siegeConstants.keepMarkCountMax)
                throw new Refused(S_MARK.Types.ERROR_CODE.INVALID_KEEP);
            siege.happen(player.id, asked);
            return S_MARK.DefaultInstance;
        });
        router.on<C_CANCEL_MARK>((player, asked) =>
        {
            var (siege, camp) = council(player);
            // Marks belong to the camp, so the player is not compared with the one who set it.
            if (!siege.marksOf(camp).Contains(asked.KeepId)) throw new Refused(S_CANCEL_MARK.Types.ERROR_CODE.INVALID_KEEP);
            siege.happen(player.id, asked);
            return S_CANCEL_MARK.DefaultInstance;
        });
        router.on<C_REGISTER_ATTACK>(queue);
        router.on<C_UNREGISTER_ATTACK>((player, asked) =>
        {
            // No siege and no wish of his own in the queue give the same answer. The time is not
            // checked, unlike when he joins the queue.
            if (sieges.of(player) is not { } siege || !siege.waitingOf(sieges.campOf(player, siege)).Any(wish => wish.PlayerId == player.id))
                throw new Refused(S_UNREGISTER_ATTACK.Types.ERROR_CODE.NO_REGISTER);
            siege.happen(player.id, asked);
            return S_UNREGISTER_ATTACK.DefaultInstance;
        });
    }

    /// <summary>Also for the last skirmishes there is something to agree on. The reasons have the same names in all answers.</summary>
    (Siege siege, int camp) council(Player player)
    {
        // Camp 0 means that he has no side in this siege, and is answered like having no siege at
        // all. The pattern binds camp only when it is not 0, so callers can rely on that.
        if (sieges.of(player) is not { } siege || sieges.campOf(player, siege) is not (not 0 and var camp)) throw new Refused(S_MARK.Types.ERROR_CODE.NOT_IN_WAR);
        return siege.status != WAR_STATUS.WS_END ? (siege, camp) : throw new Refused(S_MARK.Types.ERROR_CODE.WRONG_TIME);
    }

    /// <summary>All else is over when the siege is decided, and rests between its halves.</summary>
    (Siege siege, int camp) war(Player player) => council(player) is { siege.isFighting: true } war ? war : throw new Refused(S_PUT_IN_KEEP.Types.ERROR_CODE.WRONG_TIME);

    /// <summary>A garrison is chosen while its keep is rebuilt.</summary>
    Keep own(Player player, int id, out Siege siege)
    {
        (siege, int camp) = war(player);
        // A keep of another camp is answered like one that does not exist.
        var keep = siege.map.find(id) is { } known && known.CampId == camp ? known : throw new Refused(S_PUT_IN_KEEP.Types.ERROR_CODE.INVALID_KEEP);
        return !SiegeMap.isStanding(keep, siege.now) ? keep : throw new Refused(S_PUT_IN_KEEP.Types.ERROR_CODE.WRONG_TIME);
    }

    S_PUT_IN_KEEP put(Player player, C_PUT_IN_KEEP asked)
    {
        var keep = own(player, asked.KeepId, out var siege);
        // The number of slots is compared before one is added, so a keep with one slot left still
        // takes a team.
        if (keep.SlotCount >= DBC.siegeConstants.keepSlotCount) throw new Refused(S_PUT_IN_KEEP.Types.ERROR_CODE.KEEP_IS_FULL);
        // The owner of the team may be somebody other than the player who asks, but he must be of
        // the keep's camp and have a defence with that number.
        if (siege.campOf(asked.UserId) != keep.CampId || siege.defence(asked.UserId, asked.FormationId) is not { } team)
            throw new Refused(S_PUT_IN_KEEP.Types.ERROR_CODE.NO_FORMATION);
        if (!SiegeMap.lets(SiegeMap.limitOf(keep), team)) throw new Refused(S_PUT_IN_KEEP.Types.ERROR_CODE.NOT_MATCH);
        // Only an idle defence can be put in, so one that already stands somewhere has to be taken
        // out first.
        if (!siege.idle(keep.CampId).Any(one => one.guard.UserId == asked.UserId && one.number == asked.FormationId))
            throw new Refused(S_PUT_IN_KEEP.Types.ERROR_CODE.FORMATION_IN_USED);
        siege.happen(player.id, asked);
        return S_PUT_IN_KEEP.DefaultInstance;
    }

    S_TAKE_OUT_KEEP take(Player player, C_TAKE_OUT_KEEP asked)
    {
        var keep = own(player, asked.KeepId, out var siege);
        // Both ids are needed, as the numbers of defences are unique only for one owner: two
        // members can each have a number 1 in the same keep.
        if (!keep.SlotList.Any(slot => slot.UserId == asked.UserId && slot.FormationId == asked.FormationId)) throw new Refused(S_TAKE_OUT_KEEP.Types.ERROR_CODE.NO_SLOT);
        siege.happen(player.id, asked);
        return S_TAKE_OUT_KEEP.DefaultInstance;
    }

    S_OCCUPY_EMPTY_KEEP occupy(Player player, C_OCCUPY_EMPTY_KEEP asked)
    {
        var (siege, camp) = war(player);
        // Here the keep has to be standing and not of the player's camp, the reverse of what own
        // asks for.
        if (siege.map.find(asked.KeepId) is not { } keep || keep.CampId == camp || !SiegeMap.isStanding(keep, siege.now))
            throw new Refused(S_OCCUPY_EMPTY_KEEP.Types.ERROR_CODE.INVALID_KEEP);
        if (keep.SlotCount > 0) throw new Refused(S_OCCUPY_EMPTY_KEEP.Types.ERROR_CODE.REMAIN_SLOT_YET);
        // An empty keep is not enough; the camp must also be able to reach it at this moment.
        if (!siege.map.isReached(keep, camp, siege.now)) throw new Refused(S_OCCUPY_EMPTY_KEEP.Types.ERROR_CODE.NOT_LINKED);
        siege.happen(player.id, asked);
        return S_OCCUPY_EMPTY_KEEP.DefaultInstance;
    }

    S_REGISTER_ATTACK queue(Player player, C_REGISTER_ATTACK asked)
    {
        var siege = sieges.of(player) ?? throw new Refused(S_REGISTER_ATTACK.Types.ERROR_CODE.NOT_IN_WAR);
        // Stricter than council, which refuses only WS_END: here the status must still be WS_NONE.
        // It is checked before the camp, and a player without a camp hears NOT_PLAYER instead of
        // NOT_IN_WAR.
        if (siege.status != WAR_STATUS.WS_NONE) throw new Refused(S_REGISTER_ATTACK.Types.ERROR_CODE.WAR_IS_END);
        int camp = sieges.campOf(player, siege);
        if (camp == 0) throw new Refused(S_REGISTER_ATTACK.Types.ERROR_CODE.NOT_PLAYER);
        var keep = siege.map.find(asked.KeepId) ?? throw new Refused(S_REGISTER_ATTACK.Types.ERROR_CODE.NO_KEEP);
        if (!siege.map.isOpen(keep, camp, siege.now)) throw new Refused(S_REGISTER_ATTACK.Types.ERROR_CODE.WRONG_KEEP);
        var slot = keep.SlotList.FirstOrDefault(slot => slot.UserId == asked.UserId && slot.FormationId == asked.FormationId)
            ?? throw new Refused(S_REGISTER_ATTACK.Types.ERROR_CODE.NO_SLOT);
        // Asked for the player's own camp, and last, since it needs the slot that was found.
        if (SiegeMap.isTaken(slot, camp)) throw new Refused(S_REGISTER_ATTACK.Types.ERROR_CODE.SLOT_IS_TAKEN);
        siege.happen(player.id, asked);
        return S_REGISTER_ATTACK.DefaultInstance;
    }
}
