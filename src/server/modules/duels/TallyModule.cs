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
    public static void announce<T>(Player player, T tally) where T : Message, new() => player.set(tally);

    public IEnumerable<Message> initial(Player player) => take(player);

    public void follow(Player player)
    {
        foreach (var tally in take(player)) player.tell(tally);
    }

    static IEnumerable<Message> take(Player player)
    {
        foreach (var tally in ((Message?[])[take<S_ARENA_TALLY>(player), take<S_GUILDWAR_TALLY>(player), take<S_SIEGE_TALLY>(player), take<S_RTA_TALLY>(player)]).OfType<Message>())
            yield return tally;
    }

    static T? take<T>(Player player) where T : Message, new()
    {
        var tally = player.all<T>().find(0);
        player.all<T>().remove(0);
        return tally;
    }
}
