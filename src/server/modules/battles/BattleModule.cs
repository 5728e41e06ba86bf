using commdef;
using pb_battle;
using protocol;
using server.battle;
using server.game;

namespace server.modules.battles;

/// <summary>Commands in a running battle, whatever it is about.</summary>
sealed class BattleModule(Venue[] venues) : IServerModule
{
    const long patience = 20000;

    public void register(Router router)
    {
        router.on<C_CAST>(cast);
        router.on<C_AUTO>(auto);
        router.on<C_CONTINUE>((player, _) => finish(player));
        router.on<C_GIVE_UP>(giveUp);
        router.on<C_RECOVER>(recover);
        // Only spectators would have to know the speed.
        router.on<C_SET_ANIMATION_SPEED>(static (_, _) => null);
    }

    /// <summary>A battle that was decided when the line broke is over by now.</summary>
    public IEnumerable<Message> initial(Player player)
    {
        if (find(player) is { battle.winner: not 0 } fight) fight.venue.finish(player, fight, won: fight.battle.winner == 1);
        yield return player.fight == null ? S_INIT.DefaultInstance : S_INIT.CreateBuilder().SetHasRecovery(player.fight.venue.kind).Build();
    }

    /// <summary>The running battle, brought back to mind if need be.</summary>
    Fight? find(Player player)
    {
        if (player.fight == null && player.all<S_BATTLE_START>().FirstOrDefault() is { Value: { } begun, Key: var kind })
            Array.Find(venues, venue => (int)venue.kind == kind)?.resume(player, begun.BattleId).repeat();
        return player.fight;
    }

    Message cast(Player player, C_CAST request)
    {
        if (find(player) is not { } fight) return answer(S_CAST_RESPONSE.Types.ERROR_CODE.NOT_IN_BATTLE);
        int? acting = fight.battle.waiting?.id;
        var steps = new List<BattleStep>();
        var fault = fight.battle.command(request.SpellNumber, request.Target, steps);
        if (fault != CommandFault.none) return answer(fault switch
        {
            CommandFault.notYourTurn => S_CAST_RESPONSE.Types.ERROR_CODE.NOT_MY_TURN,
            CommandFault.passive => S_CAST_RESPONSE.Types.ERROR_CODE.PASSIVE_SPELL,
            CommandFault.coolingDown => S_CAST_RESPONSE.Types.ERROR_CODE.SPELL_IS_COOLDOWN,
            CommandFault.noTarget => S_CAST_RESPONSE.Types.ERROR_CODE.TARGET_NOT_EXISTS,
            CommandFault.deadTarget => S_CAST_RESPONSE.Types.ERROR_CODE.TARGET_IS_DEAD,
            _ => S_CAST_RESPONSE.Types.ERROR_CODE.INVALID_SPELL
        });
        fight.note(request);
        player.thenTell(S_INSTRUCTION_FINISH.CreateBuilder().SetBattleId(fight.id).SetUnitId(acting!.Value).Build());
        fight.goOn(steps);
        return answer(S_CAST_RESPONSE.Types.ERROR_CODE.OK);
    }

    static S_CAST_RESPONSE answer(S_CAST_RESPONSE.Types.ERROR_CODE result) => S_CAST_RESPONSE.CreateBuilder().SetResult(result).Build();

    /// <summary>Comes late sometimes, when the turn is over already; then there is nothing to do.</summary>
    Message? auto(Player player, C_AUTO request)
    {
        var steps = new List<BattleStep>();
        if (find(player) is not { } fight || !fight.battle.auto(request.FocusEnemy, steps)) return null;
        fight.note(C_CAST.CreateBuilder().SetTarget(request.FocusEnemy).Build());
        fight.goOn(steps);
        return null;
    }

    Message? finish(Player player)
    {
        if (find(player) is { askedToFinish: > 0 } fight) fight.venue.finish(player, fight, won: fight.battle.winner == 1);
        return null;
    }

    S_GIVE_UP giveUp(Player player, C_GIVE_UP request)
    {
        var fight = find(player) ?? throw new Refused(S_GIVE_UP.Types.ERROR_CODE.NOT_IN_BATTLE);
        player.thenTell(S_GIVE_UP_NOTIFY.DefaultInstance);
        if (Row.isShown(player)) Row.change(player, static row => row.SetStopReserved(true));
        fight.venue.finish(player, fight, won: false);
        return S_GIVE_UP.DefaultInstance;
    }

    S_RECOVER recover(Player player, C_RECOVER request)
    {
        var fight = find(player) ?? throw new Refused(S_RECOVER.Types.ERROR_CODE.NOT_RECOVERY);
        player.thenTell(fight.venue.enter(player));
        foreach (var message in fight.showAgain()) player.thenTell(message);
        fight.goOn([]);
        return S_RECOVER.DefaultInstance;
    }

    /// <summary>A client that shows no end gets the result all the same.</summary>
    public void tick(Player player)
    {
        if (player.fight is { askedToFinish: > 0 and var asked } && Now.milliseconds - asked > patience) finish(player);
    }
}
