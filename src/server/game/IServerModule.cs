using protocol;

namespace server.game;

/// <summary>The rules of one feature.</summary>
interface IServerModule
{
    /// <summary>Names the requests that it answers and the changes that it tells.</summary>
    void register(Router router);

    /// <summary>What a new player begins with.</summary>
    void welcome(Player player) { }

    /// <summary>What the client has to know of the feature before the game begins.</summary>
    IEnumerable<Message> initial(Player player) => [];

    /// <summary>Once a second, for each player in the game.</summary>
    void tick(Player player) { }
}
