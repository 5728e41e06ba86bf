using pb_common;
using pb_kept;
using pb_rta;
using server.game;
using server.modules.battles;
using Command = pb_kept.Command;

namespace server.modules.live;

/// <summary>
/// The battle of a live duel. Nobody has to choose before both have seen what happened, and nobody can keep the other one waiting.
/// </summary>
sealed partial class LiveDuel
{
    const int loadingMs = 30000, showingMs = 10000, paceMs = 2500, farewellMs = 8000;

    public Fight? fight { get; private set; }
    bool hasBegun;
    /// <summary>When the fighter that waits will not be waited for any more; 0 until its player is asked.</summary>
    long askedUntil;
    Contender? thinking;
    long thinkingSince;

    public Encounter met => venue.meet(this, sides[0].team(sides[1].ban), sides[1].team(sides[0].ban));

    Player? playerOf(Contender side) => side.resident == null ? players.open(side.id) : null;
    IEnumerable<Player> fighting => sides.Select(playerOf).OfType<Player>();

    public bool isDeserted => !fighting.Any(static player => player.isInGame);

    void load()
    {
        release();
        fight = new(venue, met, [.. fighting]);
        foreach (var player in fighting)
            if (side(player.id).isElsewhere) fight.comeBack(player);
            else player.thenTell(venue.entering(fight));
        until = Now.milliseconds + (fighting.Any() ? loadingMs : 0);
        foreach (var side in sides) side.isReady = !isAwaited(side);
    }

    /// <summary>The choice is over, with a battle or without one.</summary>
    public void release()
    {
        foreach (var player in fighting) player.isMatched = false;
    }

    public void hasLoaded(Player player)
    {
        if (fight == null || hasBegun) return;
        side(player.id).isReady = true;
        if (sides.All(static side => side.isReady)) beginFight();
    }

    void beginFight()
    {
        hasBegun = true;
        fight!.begin();
        foreach (long id in watchers.Keys) if (players.open(id) is { } guest) show(guest);
    }

    void show(Player guest)
    {
        var host = watchers[guest.id] == sides[0].id ? duelists.first : duelists.second;
        fight!.watch(guest, SpectateCommon.CreateBuilder().SetUserId(host.UserId).SetUserName(host.Name).SetSpeed(DBC.rtaConstants.battleSpeedIndex).Build());
    }

    /// <summary>A fighter waits. Its player is asked as soon as both have seen that it is his turn.</summary>
    public void expect()
    {
        if (thinking != null) thinking.instructionMs += (int)(Now.milliseconds - thinkingSince);
        (thinking, askedUntil) = (null, 0);
        foreach (var side in sides) side.isReady = !isThere(side);
        until = Now.milliseconds + (sides.All(static side => side.isReady) ? paceMs : showingMs);
    }

    public void hasShown(Player player, int turn)
    {
        if (fight == null || !hasBegun || askedUntil != 0 || fight.battle.waiting == null || turn < fight.battle.turnCount) return;
        side(player.id).isReady = true;
        if (sides.All(static side => side.isReady)) ask();
    }

    void ask()
    {
        var side = sides[fight!.battle.waiting!.camp - 1];
        if (!isAwaited(side))
        {
            decide();
            return;
        }
        side.turns++;
        (thinking, thinkingSince) = (side, Now.milliseconds);
        fight.ask(fight.battle.waiting.id, askedUntil = Now.milliseconds + DBC.rtaBattleConstants.instructionMs);
    }

    /// <summary>
    /// A broken line has one turn's time to come back. After that the server chooses for him at once, until he is here again; but only if there
    /// is a player who would wait for him.
    /// </summary>
    bool isAwaited(Contender side) => playerOf(side) is { isInGame: true } player && (isThere(side)
        || !isThere(rival(side.id)) || Now.seconds - player.since < DBC.rtaBattleConstants.instructionMs / 1000);

    bool isThere(Contender side) => playerOf(side) is { } player && (fight?.isSeenBy(player) ?? player.isHere && !side.isElsewhere);

    void decide() => fight!.obey(Command.CreateBuilder().SetCamp(fight.battle.waiting!.camp).Build());

    void goOnFighting()
    {
        if (!hasBegun)
        {
            if (Now.milliseconds >= until) beginFight();
        }
        else if (fight!.battle.isOver)
        {
            // Who fights tells when he has seen the end. Who only watches gets some time for it.
            if (fight.isShown && Now.milliseconds >= fight.askedToFinish + farewellMs) venue.finish(fight);
        }
        else if (askedUntil != 0 ? Now.milliseconds >= askedUntil : Now.milliseconds >= until)
        {
            if (askedUntil != 0) decide();
            else ask();
        }
    }

    /// <summary>Whom he has come to see; 0 if he is no guest here.</summary>
    public long hostOf(Player guest) => watchers.GetValueOrDefault(guest.id);

    /// <summary>From now on he sees what happens, from the side of his host.</summary>
    public void watch(Player guest, long host)
    {
        watchers[guest.id] = host;
        foreach (var message in introduce(guest.id)) guest.thenTell(message);
        if (hasBegun && !fight!.battle.isOver) show(guest);
    }

    public void unwatch(Player guest)
    {
        if (watchers.Remove(guest.id)) fight?.unwatch(guest);
    }

    public IEnumerable<Player> guests => watchers.Keys.Select(players.open).OfType<Player>();

    /// <summary>His side goes on without him.</summary>
    public void leave(Player player)
    {
        if (fight == null) side(player.id).isElsewhere = true;
        else if (!hasBegun) hasLoaded(player);
    }

    public ResultPlayer result(Contender side, int scoreNow, int delta) => ResultPlayer.CreateBuilder().SetUserId(side.id)
        .SetName(players.about(side.id)?.name ?? "").SetLevel(players.about(side.id)?.level ?? 0)
        .SetTier((side == sides[0] ? duelists.first : duelists.second).Tier).SetScoreNow(scoreNow).SetScoreDelta(delta).Build();
}
