using server.game;
using server.store;

namespace server.modules.social;

enum TieKind { friendRequest = 1, friends, lessonRequest, lessons, hasAsked }

/// <summary>What two people are to each other. Of friends, either may be the first; of others, the one who asks and learns, or who has asked once.</summary>
sealed record Tie(long from, long to, TieKind kind, long since)
{
    public long other(long id) => id == from ? to : from;
}

/// <summary>All ties between people, residents included.</summary>
sealed class Ties(Store store)
{
    readonly Dictionary<long, List<Tie>> known = [];

    /// <summary>The oldest first.</summary>
    public IReadOnlyList<Tie> of(long id) => known.TryGetValue(id, out var ties) ? ties : known[id] = store.list(
        static row => new Tie(row.GetInt64(0), row.GetInt64(1), (TieKind)row.GetInt32(2), row.GetInt64(3)),
        "SELECT a, b, kind, since FROM tie WHERE a = $id OR b = $id ORDER BY since, a, b", ("$id", id));

    public void add(long from, long to, TieKind kind)
    {
        store.execute("INSERT INTO tie VALUES ($from, $to, $kind, $since)", ("$from", from), ("$to", to), ("$kind", (int)kind), ("$since", Now.seconds));
        forget(from, to);
    }

    public void remove(Tie tie)
    {
        store.execute("DELETE FROM tie WHERE a = $from AND b = $to AND kind = $kind", ("$from", tie.from), ("$to", tie.to), ("$kind", (int)tie.kind));
        forget(tie.from, tie.to);
    }

    /// <summary>They are read again, now and if the change is not stored in the end.</summary>
    void forget(long from, long to)
    {
        drop();
        store.ifUndone(drop);

        void drop()
        {
            known.Remove(from);
            known.Remove(to);
        }
    }
}
