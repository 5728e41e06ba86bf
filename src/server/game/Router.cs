using protocol;
using server.net;
using server.store;

namespace server.game;

/// <summary>
/// Brings each request to its rules. What they change, for whomever it may be, is stored as a whole before anybody is told, or,
/// if they refuse or fail, not at all.
/// </summary>
sealed class Router(Store store, Players players)
{
    /// <summary>So begins the line in the log that tells what a player was refused, and why.</summary>
    public const string refusal = "Refused: ";

    readonly Dictionary<Type, Func<Player, Message, Message?>> handlers = [];
    readonly Dictionary<Type, Func<Change, Message?>> tellers = [];

    /// <summary>One handler for each request. It answers null if the client expects nothing.</summary>
    public void on<T>(Func<Player, T, Message?> handler) where T : Message => handlers.Add(typeof(T), (player, request) => handler(player, (T)request));

    /// <summary>The message by which a client learns that a record of its player is new, different (both) or gone.</summary>
    public void tell<T>(Func<int, T?, T?, Message?> teller) where T : Message, new() =>
        tellers.Add(typeof(T), change => teller(change.id, (T?)change.before, (T?)change.after));

    /// <summary>The client hears first what has changed, and then the answer.</summary>
    public void answer(Player player, Message request)
    {
        var empty = Wire.answerOf(request);
        try
        {
            if (!player.isInGame) refuse();
            else if (handlers.TryGetValue(request.GetType(), out var handler)) run(() => handler(player, request), player);
            else
            {
                engine.Log.error($"No module answers {request.GetType()}. Does Modules.cs create the one that should?");
                refuse();
            }
        }
        catch (Refused e) when (empty != null)
        {
            engine.Log.debug($"{refusal}{request.GetType()}, {e.Message}");
            player.settle(told, e.answer(empty));
        }
        catch (Exception e)
        {
            engine.Log.error($"A rule of the game server failed at {request.GetType()}: {e}");
            // Its state may be ahead of what was stored; it comes back from there.
            player.fight?.drop();
            refuse();
        }

        void refuse()
        {
            if (empty != null) player.settle(told, Refused.refuse(empty));
        }
    }

    /// <summary>Work that nobody has asked for.</summary>
    public void act(Action work) => run(() =>
    {
        work();
        return null;
    });

    void run(Func<Message?> work, Player? asking = null)
    {
        Message? answer = null;
        try
        {
            store.change(() => answer = work());
        }
        catch
        {
            foreach (var player in players.audience) player.forget();
            players.audience.Clear();
            throw;
        }
        if (asking != null) players.audience.Add(asking);
        foreach (var player in players.audience) player.settle(told, player == asking ? answer : null);
        players.audience.Clear();
    }

    Message? told(Change change) => !change.silent && tellers.TryGetValue(change.kind, out var teller) ? teller(change) : null;
}
