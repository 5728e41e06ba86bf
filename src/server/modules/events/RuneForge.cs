/*
 * Lets the player choose one of his runes as a seed, raise a copy of it in steps, set it back, and
 * finally take it. All of this lives in the player's RunePowerup state: begin writes it, raise and
 * reset replace the rune in it, and take hands the rune over and sets Getted. Once Getted is set,
 * all four refuse. Changes to the state reach the client through the tell in register, so most
 * answers are empty.
 */
using commdef;
using pb_common;
using pb_loopevent;
using server.game;
using server.modules.gear;

namespace server.modules.events;

/// <summary>A copy of one of the player's runes. It never fails to grow, and can begin again whenever he likes; some values may be held as they are.</summary>
sealed class RuneForge(Random random) : IFairGame
{
    const LOOPEVENT_TYPE game = LOOPEVENT_TYPE.LET_POWERUP_RUNE;

    static dbc.LoopeventRunePowerupConstants rules => DBC.loopeventRunePowerupConstants;

    public void register(Router router)
    {
        // The client keeps the locks of the last rune unless it is told of these, even if there are none.
        router.tell<RunePowerup>(static (_, _, after) => after == null ? null
            : S_RP_UPDATE.CreateBuilder().SetRune(after.Rune).SetLock(after.HasLock ? after.Lock : AttrLock.DefaultInstance).SetGetted(after.Getted).Build());
        router.on<C_RP_CHOOSE_SEED>(begin);
        router.on<C_RP_POWERUP>(raise);
        router.on<C_RP_RESET>(reset);
        router.on<C_RP_GET>(take);
    }

    static S_RP_CHOOSE_SEED begin(Player player, C_RP_CHOOSE_SEED request)
    {
        var now = Fair.enter(player, game);
        // Only one rune leaves the fair.
        if (player.get<RunePowerup>().Getted) throw new Refused(S_RP_CHOOSE_SEED.Types.ERROR_CODE.EVENT_EXPIRED);
        // The seed must be among the player's own runes. It is only read, and stays where it is.
        var seed = player.all<Rune>().find(request.RuneId)?.Data;
        if (seed == null || DBC.getRuneSchool(seed.Type) != now.school) throw new Refused(S_RP_CHOOSE_SEED.Types.ERROR_CODE.RUNE_NOT_EXIST);
        if (seed.Star < rules.seedRuneMinStar) throw new Refused(S_RP_CHOOSE_SEED.Types.ERROR_CODE.WRONG_STAR);
        // The number of original attributes is what stands for quality here.
        if (seed.OriginalAttrCount < (int)rules.seedRuneMinQuality) throw new Refused(S_RP_CHOOSE_SEED.Types.ERROR_CODE.WRONG_QUALITY);
        if (seed.Level != rules.seedRuneLevel) throw new Refused(S_RP_CHOOSE_SEED.Types.ERROR_CODE.WRONG_LEVEL);
        // A type named twice uses up one lock only: two equal types and a third one count as 2.
        var held = request.LockedAttrList.Distinct().ToList();
        if (held.Count > (now.row.isAnniversary ? rules.lockAttrCountAnniversary : rules.lockAttrCount))
            throw new Refused(S_RP_CHOOSE_SEED.Types.ERROR_CODE.LOCK_COUNT_LIMIT);
        if (held.Exists(type => seed.OriginalAttrList.All(attr => attr.AttrType != type))) throw new Refused(S_RP_CHOOSE_SEED.Types.ERROR_CODE.INVALID_LOCKED_ATTR);
        if (!Fair.pay(player, rules.chooseSeedRuneCost)) throw new Refused(S_RP_CHOOSE_SEED.Types.ERROR_CODE.NOT_ENOUGH_POINT);
        // Replaces the whole state, so a rune begun earlier is dropped together with its locks.
        player.set(RunePowerup.CreateBuilder().SetRune(seed.ToBuilder().ClearMark()).SetLock(AttrLock.CreateBuilder().AddRangeAttr(held)).Build());
        return S_RP_CHOOSE_SEED.DefaultInstance;
    }

    /// <summary>
    /// The common gate of raise and reset: it gives the state only while that holds a rune not yet
    /// taken.
    /// </summary>
    static RunePowerup chosen(Player player)
    {
        Fair.enter(player, game);
        return player.get<RunePowerup>() is { HasRune: true, Getted: false } state ? state : throw new Refused(S_RP_POWERUP.Types.ERROR_CODE.NO_RUNE_CHOSEN);
    }

    /// <summary>Up to the next level at which a value grows.</summary>
    S_RP_POWERUP raise(Player player, C_RP_POWERUP request)
    {
        var state = chosen(player);
        // The division rounds down to a multiple of step. With a step of 3, level 4 gives 4 / 3 *
        // 3 + 3 = 6 and level 6 gives 9, so the goal lies above the present level.
        int step = DBC.runeConstants.qualityLevelSection, goal = state.Rune.Level / step * step + step;
        if (goal > rules.powerupMaxLevel) throw new Refused(S_RP_POWERUP.Types.ERROR_CODE.CANT_POWERUP_ANYMORE);
        if (!Fair.pay(player, rules.powerupCost)) throw new Refused(S_RP_POWERUP.Types.ERROR_CODE.NOT_ENOUGH_POINT);
        // RuneRules.raise replaces the rune through the reference, which needs a variable. One
        // payment covers all levels up to the goal.
        var rune = state.Rune;
        while (rune.Level < goal) RuneRules.raise(random, ref rune, state.Lock.AttrList);
        player.set(state.ToBuilder().SetRune(rune).Build());
        return S_RP_POWERUP.DefaultInstance;
    }

    static S_RP_RESET reset(Player player, C_RP_RESET request)
    {
        var state = chosen(player);
        if (state.Rune.Level == 0) throw new Refused(S_RP_RESET.Types.ERROR_CODE.RUNE_LEVEL_ZERO);
        // Starts again from the original attributes at level 0. The locks stay, since only the
        // rune is replaced in the state.
        player.set(state.ToBuilder().SetRune(RuneRules.withBorn(state.Rune.ToBuilder().SetLevel(0), state.Rune.OriginalAttrList)).Build());
        return S_RP_RESET.DefaultInstance;
    }

    static S_RP_GET take(Player player, C_RP_GET request)
    {
        Fair.change(player, game, static ended => ended.RunePowerup, static (ended, state) => ended.SetRunePowerup(state), state =>
        {
            if (state.Getted) throw new Refused(S_RP_GET.Types.ERROR_CODE.ALREADY_RECEIVED);
            if (!state.HasRune) throw new Refused(S_RP_GET.Types.ERROR_CODE.NO_RUNE_CHOSEN);
            player.obtain(state.Rune);
            // The rune stays in the state; the flag alone keeps it from being obtained a second
            // time.
            return state.ToBuilder().SetGetted(true).Build();
        });
        return S_RP_GET.DefaultInstance;
    }
}
