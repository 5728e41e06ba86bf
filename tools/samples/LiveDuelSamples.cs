/*
 * Sets up the live duel state in Runtime and opens the hall and the windows in which two players
 * pick, ban and name a leader. The prepare step comes first, as the hall and choose both write to
 * the Runtime.rta it creates. A duel is put together by match, stored by choose, then adjusted by
 * the scene before the window opens. LiveRoomSamples builds on the same prepare and match.
 */
using commdef;
using pb_common;
using pb_rta;
using runtime.rta;

namespace samples;

/// <summary>The hall of the live duels, and two players who choose against each other.</summary>
sealed class LiveDuelSamples : Samples
{
    const long rival = 2;

    protected internal override void prepare()
    {
        // The season began 1100000 before now and ends 900000 after it, so the present falls
        // inside it.
        long later = Runtime.time.utc + 900000;
        Runtime.rta = new() { invitation = 12, invitationLesser = 20, season = new() };
        Runtime.rta.season.update(Season.CreateBuilder().SetSeasonNum(3).SetPhase(PHASE.MATCHING).SetTheme(RTA_SEASON_THEME.RST_DAYNIGHT_SWITCH)
            .SetBeginUtc(later - 2000000).SetTallyUtc(later).SetEndUtc(later).Build());
        Runtime.rta.current.update(History.CreateBuilder().SetTier(TIER.TIER_GOLD3).SetScore(1740).SetRank(17).SetBattleWin(18).SetBattleLose(6).Build());
        Runtime.user.rtapoint = 140;
        Runtime.rtawatch = new();
        Runtime.rtalobby = new();
    }

    public void rtaui() => hall(static () => { });
    public void rtauiFinding() => hall(static () => Runtime.rta.isFinding = true);

    /// <summary>
    /// The change runs before either window opens, so both open on the final state.
    /// </summary>
    static void hall(Action before)
    {
        before();
        open(WINDOW_ID.RTA);
        open(WINDOW_ID.RTAUI);
        wait(1);
    }

    public void rtaready()
    {
        hall(static () => { });
        open(WINDOW_ID.RTAREADY, 5f);
    }

    /// <param name="picked">How many each of them has called.</param>
    internal static RTAMatch match(BP_PHASE phase, int picked, float seconds = 22)
    {
        DuelPlayer player(long id, string name) => DuelPlayer.CreateBuilder().SetUserId(id).SetName(name).SetTier(TIER.TIER_GOLD3).SetScore(1700).Build();
        var match = new RTAMatch
        {
            player1 = new(player(Runtime.user.id, Runtime.user.name)), player2 = new(player(rival, "Marigold")), formation1 = new(Runtime.user.id), formation2 = new(rival),
            firstPickId = Runtime.user.id, viewerId = Runtime.user.id, operatingUserId = Runtime.user.id, phase = phase, theme = RTA_SEASON_THEME.RST_DAYNIGHT_SWITCH,
        };
        match.remainTime.reset(seconds);
        // Called once the players, formations and first pick are in place.
        match.updateFirst();
        // One monster per template, so the two sides never field the same kind.
        var kinds = Runtime.monster.getMainList().DistinctBy(static monster => monster.template.id).ToList();
        // Slots count from 1. Slot 1 takes kinds 2 and 3, and slot 6 takes 12 and 13, so six picks
        // need at least 14 different kinds.
        for (int slot = 1; slot <= picked; slot++)
        {
            match.formation1.monsters[slot] = new(kinds[slot * 2], slot);
            // These come from the player's own list but stand for the rival's monsters, so the id
            // is overwritten with 0.
            match.formation2.monsters[slot] = new(kinds[slot * 2 + 1], slot) { id = 0 };
        }
        return match;
    }

    static void choose(BP_PHASE phase, int picked, Action<RTAMatch>? before = null)
    {
        Runtime.rta.match = match(phase, picked);
        // Runs when the match is already in Runtime but the window is not yet open.
        before?.Invoke(Runtime.rta.match);
        open(WINDOW_ID.PRERTA);
        wait(1);
    }

    public void prerta() => choose(BP_PHASE.PREPARE, 0);
    /// <summary>
    /// Slots 1 to 3 are filled on both sides, and the next two are being chosen.
    /// </summary>
    public void prertaPick() => choose(BP_PHASE.PICK, 3, static match => match.pickingSlots = [4, 5]);
    /// <summary>
    /// Filled slots start at 1, so 0 points at none of them.
    /// </summary>
    public void prertaBan() => choose(BP_PHASE.BAN, 6, static match => match.formation2.banSlot = 0);
    /// <summary>
    /// On each side the banned and the reserve slot differ: 2 and 4 for the player, 5 and 1 for the
    /// rival.
    /// </summary>
    public void prertaLeader() =>
        choose(BP_PHASE.SET_LEADER, 6, static match => (match.formation1.banSlot, match.formation2.banSlot, match.formation1.reserveSlot,
            match.formation2.reserveSlot) = (2, 5, 4, 1));
}
