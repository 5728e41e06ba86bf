using pb_reward;
using protocol;
using server.game;

namespace server.modules.duels;

/// <summary>
/// Tells players how a season ended for them. It waits until their client has shown it, and comes after all else that a login tells about
/// rewards, which would wipe it.
/// </summary>
sealed class TallyModule : IServerModule
{
    public void register(Router router) { }

    /// <summary>What it brings has been given already. Of several seasons the last one is told.</summary>
    public static void announce<T>(Player player, T tally) where T : Message, new() => player.set(tally);

    public IEnumerable<Message> initial(Player player)
    {
        Message[] all = [player.get<S_ARENA_TALLY>(), player.get<S_GUILDWAR_TALLY>(), player.get<S_SIEGE_TALLY>(), player.get<S_GUILDBOSS_TALLY>(), player.get<S_RTA_TALLY>()];
        foreach (var tally in all) player.knows(tally);
        return all.Where(isThere);
    }

    public void follow(Player player)
    {
        follow<S_ARENA_TALLY>(player);
        follow<S_GUILDWAR_TALLY>(player);
        follow<S_SIEGE_TALLY>(player);
        follow<S_GUILDBOSS_TALLY>(player);
        follow<S_RTA_TALLY>(player);
    }

    static void follow<T>(Player player) where T : Message, new() => player.follow(player.get<T>(), static (_, now) => isThere(now) ? [now] : []);

    static bool isThere(Message tally) => !tally.Equals(tally.DefaultInstanceForType);
}
