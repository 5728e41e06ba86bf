using pb_battle;
using pb_kept;
using protocol;
using server.battle;
using server.game;

namespace server.modules.battles;

/// <summary>What players do in a running battle, whatever it is about.</summary>
sealed class BattleModule(Venue[] venues, ReplayModule replays) : IServerModule
{
    /// <summary>In milliseconds. Somebody may have something to say when it is won.</summary>
    const long patience = 60000;

    public void register(Router router)
    {
        router.on<C_CAST>((player, request) => S_CAST_RESPONSE.CreateBuilder().SetResult(cast(player, request)).Build());
        router.on<C_AUTO>(auto);
        router.on<C_SWAP>((player, _) => S_SWAP.CreateBuilder().SetResult(swap(player)).Build());
        router.on<C_CONTINUE>((player, _) =>
        {
            if (!replays.end(player)) finish(player);
            return null;
        });
        router.on<C_GIVE_UP>(giveUp);
        router.on<C_RECOVER>(recover);
    }

    /// <summary>A battle that was decided when the line broke is over by now.</summary>
    public void arrive(Player player)
    {
        if (find(player) is { battle.isOver: true } fight) fight.venue.finish(fight);
    }

    public IEnumerable<Message> initial(Player player)
    {
        var waiting = player.fight?.venue ?? openTo(player);
        yield return waiting == null ? S_INIT.DefaultInstance : S_INIT.CreateBuilder().SetHasRecovery(waiting.kind).Build();
    }

    /// <summary>Where he may go on with what comes before a battle.</summary>
    Venue? openTo(Player player) => Array.Find(venues, venue => venue.isOpenTo(player));

    /// <summary>The running battle, brought back to mind if need be.</summary>
    Fight? find(Player player)
    {
        if (player.fight != null) return player.fight;
        if (player.get<Encounter>() is { Id: not 0 } met) new Fight(Array.Find(venues, venue => venue.kind == met.Kind)!, met, player).repeat();
        else venues.Select(venue => venue.find(player)).FirstOrDefault(static fight => fight is { isGone: false })?.comeBack(player);
        return player.fight;
    }

    CommandFault obey(Player player, Command.Builder command) => player.fight!.obey(command.SetCamp(player.fight.campOf(player)).Build());

    S_CAST_RESPONSE.Types.ERROR_CODE cast(Player player, C_CAST request) => find(player) == null ? S_CAST_RESPONSE.Types.ERROR_CODE.NOT_IN_BATTLE
        : obey(player, Command.CreateBuilder().SetSkill(request.SpellNumber).SetTarget(request.Target)) switch
        {
            CommandFault.none => S_CAST_RESPONSE.Types.ERROR_CODE.OK,
            CommandFault.notYourTurn => S_CAST_RESPONSE.Types.ERROR_CODE.NOT_MY_TURN,
            CommandFault.passive => S_CAST_RESPONSE.Types.ERROR_CODE.PASSIVE_SPELL,
            CommandFault.coolingDown => S_CAST_RESPONSE.Types.ERROR_CODE.SPELL_IS_COOLDOWN,
            CommandFault.noTarget => S_CAST_RESPONSE.Types.ERROR_CODE.TARGET_NOT_EXISTS,
            CommandFault.deadTarget => S_CAST_RESPONSE.Types.ERROR_CODE.TARGET_IS_DEAD,
            CommandFault.awayTarget => S_CAST_RESPONSE.Types.ERROR_CODE.TARGET_UNSELECTABLE,
            CommandFault.hiddenTarget => S_CAST_RESPONSE.Types.ERROR_CODE.TARGET_STEALTH,
            CommandFault.loudTarget => S_CAST_RESPONSE.Types.ERROR_CODE.THREAT_ENEMY_EXISTS,
            CommandFault.silenced => S_CAST_RESPONSE.Types.ERROR_CODE.SILENCED,
            CommandFault.noPower => S_CAST_RESPONSE.Types.ERROR_CODE.NOT_ENOUGH_POWER,
            _ => S_CAST_RESPONSE.Types.ERROR_CODE.INVALID_SPELL
        };

    /// <summary>Comes late sometimes, when the turn is over already; then there is nothing to do.</summary>
    Message? auto(Player player, C_AUTO request)
    {
        if (find(player) != null) obey(player, Command.CreateBuilder().SetTarget(request.FocusEnemy).SetAlly(request.FocusAlly));
        return null;
    }

    S_SWAP.Types.ERROR_CODE swap(Player player) => find(player) == null ? S_SWAP.Types.ERROR_CODE.NOT_IN_BATTLE
        : obey(player, Command.CreateBuilder().SetSwap(true)) switch
        {
            CommandFault.none => S_SWAP.Types.ERROR_CODE.OK,
            CommandFault.noReserve => S_SWAP.Types.ERROR_CODE.RESERVE_NOT_EXISTS,
            CommandFault.tiredReserve => S_SWAP.Types.ERROR_CODE.SWAP_IN_COOLDOWN,
            _ => S_SWAP.Types.ERROR_CODE.NOT_MY_TURN
        };

    /// <summary>The result may cover the scene as soon as all who fight have seen the end.</summary>
    void finish(Player player)
    {
        if (find(player) is { askedToFinish: > 0 } fight && fight.hasShown(player)) fight.venue.finish(fight);
    }

    S_GIVE_UP giveUp(Player player, C_GIVE_UP request)
    {
        if (replays.stop(player) || Array.Exists(venues, venue => venue.withdraw(player))) return S_GIVE_UP.DefaultInstance;
        var fight = find(player) ?? throw new Refused(S_GIVE_UP.Types.ERROR_CODE.NOT_IN_BATTLE);
        fight.giveUp(player);
        if (fight.met.IsInSeries) Series.change(player, static info => info.SetStopReserved(true));
        fight.venue.finish(fight);
        return S_GIVE_UP.DefaultInstance;
    }

    S_RECOVER recover(Player player, C_RECOVER request)
    {
        if (openTo(player) is { } venue) venue.resume(player);
        else (find(player) ?? throw new Refused(S_RECOVER.Types.ERROR_CODE.NOT_RECOVERY)).showAgain(player);
        return S_RECOVER.DefaultInstance;
    }

    /// <summary>A client that shows no end gets the result all the same.</summary>
    public void tick(Player player)
    {
        if (player.fight is { askedToFinish: > 0 and var asked } fight && Now.milliseconds - asked > patience) fight.venue.finish(fight);
    }

    /// <summary>Where two fight, it is up to their kind of battle what becomes of it.</summary>
    public void leave(Player player)
    {
        if (player.fight is { players.Count: 1, venue.isStored: true } fight) fight.drop();
    }
}
