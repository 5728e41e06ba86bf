using pb_continuous;
using protocol;
using server.game;

namespace server.modules.battles;

/// <summary>What a player can do with battles in a row.</summary>
sealed class ContinuousModule(HiddenSeries hidden) : IServerModule
{
    public void register(Router router)
    {
        router.on<C_STOP>(stop);
        router.on<C_PUSH_BACKGROUND>(hide);
        router.on<C_BRING_FOREGROUND>(show);
        router.on<C_SET>(set);
        router.on<C_CLEAR>(clear);
    }

    public IEnumerable<Message> initial(Player player)
    {
        yield return player.get<S_INIT>();
    }

    static S_STOP stop(Player player, C_STOP request)
    {
        if (!Series.isRunning(player)) throw new Refused(S_STOP.Types.ERROR_CODE.NOT_IN_BACKGROUND);
        Series.change(player, info => info.SetStopReserved(request.Stop));
        player.tell(S_UPDATE.CreateBuilder().SetStopReserved(request.Stop).Build());
        return S_STOP.DefaultInstance;
    }

    /// <summary>The battle on the screen is decided at once, without the player.</summary>
    static S_PUSH_BACKGROUND hide(Player player, C_PUSH_BACKGROUND request)
    {
        if (Series.isHidden(player)) throw new Refused(S_PUSH_BACKGROUND.Types.ERROR_CODE.BACKGROUND_EXISTS);
        if (!Series.isShown(player) || player.fight is not { met.IsInSeries: true } fight) throw new Refused(S_PUSH_BACKGROUND.Types.ERROR_CODE.NO_CONTINUOUS_BATTLE);
        Series.change(player, static info => info.SetIsBackground(true));
        player.tell(S_UPDATE.CreateBuilder().SetIsBackground(true).Build());
        fight.playOut(player);
        fight.venue.finish(fight);
        return S_PUSH_BACKGROUND.DefaultInstance;
    }

    S_BRING_FOREGROUND show(Player player, C_BRING_FOREGROUND request)
    {
        if (!Series.isHidden(player)) throw new Refused(S_BRING_FOREGROUND.Types.ERROR_CODE.NOT_IN_BACKGROUND);
        if (Venue.isIn(player)) throw new Refused(S_BRING_FOREGROUND.Types.ERROR_CODE.BATTLE_CONFLICT);
        Series.change(player, static info => info.SetIsBackground(false));
        player.tell(S_UPDATE.CreateBuilder().SetIsBackground(false).Build());
        hidden.venue(player).bringBack(player, Series.take(player));
        return S_BRING_FOREGROUND.DefaultInstance;
    }

    static S_SET set(Player player, C_SET request)
    {
        player.set(player.get<S_INIT>().ToBuilder().SetStopAfterFailed(request.StopAfterFailed).Build());
        player.tell(S_UPDATE.CreateBuilder().SetStopAfterFailed(request.StopAfterFailed).Build());
        return S_SET.DefaultInstance;
    }

    static S_CLEAR clear(Player player, C_CLEAR request)
    {
        if (!Series.isRunning(player)) Series.clear(player);
        return S_CLEAR.DefaultInstance;
    }
}
