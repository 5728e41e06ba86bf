using protocol;

namespace server.game;

/// <summary>
/// The rules of one feature. What belongs to one player are records of his: a handler refuses first, then changes them, and a
/// teller says how the client hears of it. For a feature that several players share:
/// <list type="bullet">
/// <item>What they share are records of an <see cref="Owner"/> of its own, or a table of the store. Handlers write to it and to
/// any player (<see cref="Players.open"/>): all of it happens together, or nothing if the request is refused.</item>
/// <item>One method says what a player sees of it now, as the message with which a login begins. <see cref="initial"/> yields
/// that message, and <see cref="follow"/> hands it to <see cref="Player.follow"/>, with the messages that lead from one such state
/// to another. So everybody is told of everything, whoever caused it, and nothing is sent to others by hand.</item>
/// <item>Who somebody is, and whether he is here, is asked of <see cref="Players.about"/>, for residents too.</item>
/// <item>What only lives in memory remembers numbers of players, and is taken back by <see cref="store.Store.ifUndone"/>.</item>
/// </list>
/// </summary>
interface IServerModule
{
    /// <summary>Names the requests that it answers and the changes that it tells.</summary>
    void register(Router router);

    /// <summary>What a new player begins with.</summary>
    void welcome(Player player) { }

    /// <summary>He comes, and what was due while he was away happens now: no feature says how things stand before all are done with this.</summary>
    void arrive(Player player) { }

    /// <summary>What the client has to know of the feature before the game begins. It changes nothing any more.</summary>
    IEnumerable<Message> initial(Player player) => [];

    /// <summary>Once a second, for each player in the game.</summary>
    void tick(Player player) { }

    /// <summary>
    /// Tells a player what has become different for him, whoever has changed it: after his login and each of his requests, and once
    /// a second, when all ticks are done. It comes after the answer.
    /// </summary>
    void follow(Player player) { }

    /// <summary>The player's session has ended, or he has begun anew: <see cref="Player.isDeleted"/>.</summary>
    void leave(Player player) { }

    /// <summary>The server ends in good order. What only it remembers has to be settled now.</summary>
    void end() { }
}
