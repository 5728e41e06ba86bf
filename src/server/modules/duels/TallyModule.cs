using pb_reward;
using protocol;
using server.game;

namespace server.modules.duels;

/// <summary>
/// Tells players once how a season ended for them. Those who were away hear of it when they come back, after all else that they are
/// told about rewards, which would wipe it.
/// </summary>
sealed class TallyModule : IServerModule
{
    public void register(Router router) { }

    /// <summary>What it brings has been given already.</summary>
    public static void announce(Player player, S_ARENA_TALLY tally) => player.set(tally);

    public IEnumerable<Message> initial(Player player) => take(player);

    public void follow(Player player)
    {
        foreach (var tally in take(player)) player.tell(tally);
    }

    static IEnumerable<Message> take(Player player)
    {
        if (player.all<S_ARENA_TALLY>().find(0) is not { } arena) yield break;
        player.all<S_ARENA_TALLY>().remove(0);
        yield return arena;
    }
}
