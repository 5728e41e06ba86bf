using pb_battle;
using pb_common;
using protocol;
using server.game;

namespace server.modules.battles;

/// <summary>Looking at the battles of others while they are fought.</summary>
sealed class WatchModule(Players players) : IServerModule
{
    /// <summary>In seconds. A line that breaks is often there again at once.</summary>
    const int patience = 10;

    readonly Dictionary<Player, Fight> watched = [];
    readonly Dictionary<long, int> speeds = [];

    public void register(Router router)
    {
        router.on<C_SPECTATE>(watch);
        router.on<C_SPECTATE_QUIT>((player, _) =>
        {
            leave(player);
            return null;
        });
        router.on<C_SET_ANIMATION_SPEED>(setSpeed);
    }

    S_SPECTATE watch(Player player, C_SPECTATE request)
    {
        leave(player);
        var whom = players.open(request.TargetUser);
        if (player.isMatched || whom?.fight is not { canBeWatched: true } fight || whom == player
            || !fight.watch(player, SpectateCommon.CreateBuilder().SetUserId(whom.id).SetUserName(whom.name).SetSpeed(speeds.GetValueOrDefault(whom.id)).Build()))
            throw new Refused(S_SPECTATE.Types.ERROR_CODE.NO_BATTLE);
        watched[player] = fight;
        return S_SPECTATE.DefaultInstance;
    }

    /// <summary>Who watches sees the battle as fast as the one who fights.</summary>
    Message? setSpeed(Player player, C_SET_ANIMATION_SPEED request)
    {
        speeds[player.id] = request.Speed;
        player.fight?.tellWatchers(S_UPDATE_ANIMATION_SPEED.CreateBuilder().SetSpeed(request.Speed).Build());
        return null;
    }

    /// <summary>Nobody is left before a picture that stands still.</summary>
    public void tick(Player player)
    {
        if (!watched.TryGetValue(player, out var fight) || fight is not { isGone: false, players: [{ isHere: false } absent] } || Now.seconds - absent.since < patience) return;
        leave(player);
        player.thenTell(S_CRASH_NOTIFY.DefaultInstance);
    }

    public void leave(Player player)
    {
        if (watched.Remove(player, out var fight)) fight.unwatch(player);
    }
}
