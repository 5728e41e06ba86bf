using protocol;
using server.net;
using server.store;

namespace server.game;

/// <summary>
/// Brings each request to its rules. What they change is stored as a whole before anything is sent, or, if they refuse or
/// fail, not at all.
/// </summary>
sealed class Router(Store store)
{
    readonly Dictionary<Type, Func<Player, Message, Message?>> handlers = [];
    readonly Dictionary<Type, Func<Change, Message?>> tellers = [];

    /// <summary>One handler for each request. It answers null if the client expects nothing.</summary>
    public void on<T>(Func<Player, T, Message?> handler) where T : Message => handlers.Add(typeof(T), (player, request) => handler(player, (T)request));

    /// <summary>The message by which the client learns that a record of this kind is new, different (both) or gone.</summary>
    public void tell<T>(Func<int, T?, T?, Message?> teller) where T : Message, new() =>
        tellers.Add(typeof(Records<T>), change => teller(change.id, (T?)change.before, (T?)change.after));

    /// <summary>All messages to the client, in their order: what has changed, and then the answer.</summary>
    public IEnumerable<Message> answer(Player player, Message request)
    {
        Message? answer = null;
        var empty = Wire.answerOf(request);
        try
        {
            if (!handlers.TryGetValue(request.GetType(), out var handler)) return empty == null ? [] : [Refused.refuse(empty)];
            var (news, sequel) = run(player, () => answer = handler(player, request));
            return answer == null ? news.Concat(sequel) : [.. news, answer, .. sequel];
        }
        catch (Refused e) when (empty != null)
        {
            return [e.answer(empty)];
        }
        catch (Exception e)
        {
            engine.Log.error($"A rule of the game server failed at {request.GetType()}: {e}");
            // Its state may be ahead of what was stored; it comes back from there.
            player.fight = null;
            return empty == null ? [] : [Refused.refuse(empty)];
        }
    }

    /// <summary>Does some work for a player, and gives what he has to know of it.</summary>
    public IEnumerable<Message> act(Player player, Action work)
    {
        var (news, sequel) = run(player, work);
        return news.Concat(sequel);
    }

    (List<Message> news, List<Message> sequel) run(Player player, Action work)
    {
        try
        {
            store.change(work);
        }
        catch
        {
            player.undo();
            throw;
        }
        var (changes, news, sequel) = player.takeNews();
        return ([.. changes.Select(told).OfType<Message>(), .. news], sequel);
    }

    Message? told(Change change) => !change.silent && tellers.TryGetValue(change.records.GetType(), out var teller) ? teller(change) : null;
}
