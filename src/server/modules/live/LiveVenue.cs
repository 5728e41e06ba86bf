using commdef;
using pb_common;
using pb_kept;
using pb_rta;
using protocol;
using server.battle;
using server.game;
using server.modules.battles;
using C_SPECTATE = pb_rta.C_SPECTATE;
using C_SPECTATE_QUIT = pb_rta.C_SPECTATE_QUIT;
using S_SPECTATE = pb_rta.S_SPECTATE;

namespace server.modules.live;

/// <summary>All live duels that are going on, and how their battles are fought.</summary>
sealed class LiveVenue(Players players, Ladder ladder, LiveResults results, Random random) : Venue(BATTLE_TYPE.BTL_RTA_LADDER, random)
{
    readonly List<LiveDuel> running = [];

    /// <summary>Who looks for a ranked duel, and since when.</summary>
    public SortedDictionary<long, long> searching { get; } = [];

    public override bool isStored => false;

    public override void register(Router router)
    {
        router.on<C_LOAD_COMPLETED>((player, _) => act(player, static (duel, player) => duel.hasLoaded(player)));
        router.on<C_ANIMATION_COMPLETED>((player, request) => act(player, (duel, player) => duel.hasShown(player, request.Turn)));
        router.on<C_SPECTATE>(watch);
        router.on<C_SPECTATE_QUIT>((player, _) =>
        {
            unwatch(player);
            return null;
        });
    }

    Message? act(Player player, Action<LiveDuel, Player> what)
    {
        if (of(player.id) is { } duel) what(duel, player);
        return null;
    }

    public LiveDuel? of(long id) => running.Find(duel => duel.has(id));

    /// <summary>Enough kinds that something is left, whatever the other one takes.</summary>
    public static bool isArmed(Player player) =>
        player.all<pb_monster.RawMonster>().Select(static monster => monster.Value.Base.Template).Distinct().Count() >= DBC.rtaConstants.monsterLeastInBag;

    /// <summary>He could begin a duel this very moment. Since he has asked for one he may have gone, begun something else, or given monsters away.</summary>
    public static bool isFree(Player player) => player.isHere && !isIn(player) && isArmed(player);

    /// <summary>Somebody will be busy from now on. Whatever else he had under way ends, and he hears of that before his duel.</summary>
    public event Action<Player>? engaged;

    /// <summary>Two have found each other.</summary>
    public event Action<LiveDuel>? begun;

    public LiveDuel begin(RTA_BATTLE_TYPE type, RTA_SEASON_THEME theme, long first, long second, int chance = 0)
    {
        // Whoever fights for himself is the first: residents have no client that could find its side.
        if (Residents.find(first) != null && Residents.find(second) == null) (first, second) = (second, first);
        foreach (long id in (long[])[first, second])
            if (players.open(id) is { } player) engage(player);
            else players.call(id);
        var duel = new LiveDuel(players, this, type, theme, chance == 0 ? random.Next(1, int.MaxValue) : chance, first, second);
        running.Add(duel);
        duel.begin(ladder);
        begun?.Invoke(duel);
        return duel;
    }

    void engage(Player player)
    {
        unwatch(player);
        // It ends what the client is watching, and the match would go with it.
        if (searching.Remove(player.id)) player.thenTell(S_MATCHMAKING_FINISHED.DefaultInstance);
        engaged?.Invoke(player);
    }

    public override void tick(Player player)
    {
        running.RemoveAll(static duel => duel.fight is { isGone: true });
        foreach (var duel in running.ToList()) duel.goOn();
    }

    public override Fight? find(Player player) => of(player.id)?.fight;

    /// <summary>Whoever has begun anew as somebody else never comes back to choose.</summary>
    public override void leave(Player player)
    {
        unwatch(player);
        if (of(player.id) is not { } duel) return;
        if (player.isDeleted && duel.fight == null) giveUp(duel, player.id);
        else duel.leave(player);
    }

    public override void arrive(Player player) => player.isMatched = of(player.id) is { fight: null };
    public override bool isOpenTo(Player player) => of(player.id) is { fight: null } duel && duel.side(player.id).isElsewhere;
    public override void resume(Player player) => of(player.id)!.resume(player);

    /// <summary>Of each duel a login tells how it ended, until the client has shown it. See <see cref="Unseen"/>.</summary>
    void keep(LiveDuel duel, LiveOutcome outcome)
    {
        foreach (var side in duel.contenders) players.open(side.id)?.set(like(S_LADDER_RESULT.DefaultInstance, outcome.forGuests));
    }

    /// <summary>
    /// Duels that their players have left are fought to the end without them, and lost before they have begun. All others break off, and
    /// cost nobody anything.
    /// </summary>
    public override void end()
    {
        foreach (var duel in running.Where(static duel => duel.isDeserted).ToList())
            if (duel.fight is { } fight)
            {
                fight.playOut();
                finish(fight);
            }
            else if (duel.contenders.Where(static side => side.resident == null).MinBy(side => players.open(side.id)?.since) is { } first) giveUp(duel, first.id);
    }

    public override bool withdraw(Player player)
    {
        if (of(player.id) is not { fight: null } duel) return false;
        giveUp(duel, player.id);
        return true;
    }

    /// <summary>Somebody goes before the battle has begun.</summary>
    void giveUp(LiveDuel duel, long loser)
    {
        duel.release();
        var outcome = results.settle(duel, duel.rival(loser).id, RESULT_REASON.RR_BP_GIVE_UP);
        running.Remove(duel);
        foreach (var side in duel.contenders)
            if (players.open(side.id) is { } player)
            {
                // He may not have been asked yet whether he wants to go back.
                if (side.isElsewhere) player.thenTell(pb_battle.S_BATTLE_END.DefaultInstance);
                player.thenTell(outcome.tell(side.id));
            }
        keep(duel, outcome);
        foreach (var guest in duel.guests) guest.thenTell(outcome.forGuests);
    }

    public Encounter meet(LiveDuel duel, Team own, Team rival) =>
        meet(Start.CreateBuilder().SetId((int)duel.theme).Build(), [own], [rival]).ToBuilder().SetId(duel.chance).Build();

    public override Rules rules(Encounter met) => new()
    {
        choosing = [1, 2],
        mostTurns = DBC.rtaBattleConstants.turnMax,
        winnerAtLimit = 0,
        swapCooldown = DBC.rtaBattleConstants.swapCooldown,
        theme = (RTA_SEASON_THEME)met.Start.Id
    };

    LiveDuel? of(Fight fight) => running.Find(duel => duel.fight == fight);

    public override void ask(Fight fight, int unit) => of(fight)?.expect();

    public override IEnumerable<Message> introduce(Fight fight, Player viewer) => of(fight) is { } duel && duel.has(viewer.id) ? duel.introduce(viewer.id) : [];
    public override Message entering(Fight fight) => S_ENTER_BATTLE.CreateBuilder().AddRangeMonsterTemplate(fight.figures).Build();
    public override Message watching(Fight fight, SpectateCommon whom) => S_ENTER_SPECTATE.CreateBuilder().SetCommon(whom).AddRangeMonsterTemplate(fight.figures).Build();
    public override Message replaying(Fight fight) => S_ENTER_REPLAY.CreateBuilder().SetUserId(fight.met.GetOwn(0).UserId).AddRangeMonsterTemplate(fight.figures).Build();
    public override Message replayed(Fight fight) => S_REPLAY_RESULT.CreateBuilder().SetWinnerUser(winnerOf(fight)).Build();

    public static long winnerOf(Fight fight) => fight.battle.winner switch { 1 => fight.met.GetOwn(0).UserId, 2 => fight.met.GetRival(0).UserId, _ => 0 };

    LiveOutcome? outcome;

    public override void finish(Fight fight)
    {
        if (of(fight) is not { } duel) return;
        outcome = results.settle(duel, winnerOf(fight), RESULT_REASON.RR_NONE);
        running.Remove(duel);
        base.finish(fight);
        keep(duel, outcome);
        foreach (var guest in duel.guests) guest.thenTell(outcome.forGuests);
    }

    protected override Message conclude(Player player, Fight fight) => outcome!.tell(player.id);

    S_SPECTATE watch(Player player, C_SPECTATE request)
    {
        if (request.TargetUser == player.id || players.about(request.TargetUser) == null) throw new Refused(S_SPECTATE.Types.ERROR_CODE.INVALID_TARGET);
        if (isIn(player) || (of(request.TargetUser) ?? stage?.Invoke(request.TargetUser)) is not { } duel) throw new Refused(S_SPECTATE.Types.ERROR_CODE.NO_BATTLE);
        if (duel.hostOf(player) == request.TargetUser) return S_SPECTATE.DefaultInstance;
        unwatch(player);
        duel.watch(player, request.TargetUser);
        return S_SPECTATE.DefaultInstance;
    }

    /// <summary>Residents only fight before eyes when somebody wants to look. Null if this one does not fight now.</summary>
    public Func<long, LiveDuel?>? stage { get; set; }

    void unwatch(Player player)
    {
        foreach (var duel in running) duel.unwatch(player);
    }
}
