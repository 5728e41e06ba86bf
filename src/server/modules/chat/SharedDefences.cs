using pb_kept;
using server.game;
using server.store;

namespace server.modules.chat;

/// <summary>Defences that players have shown to others, with all that their monsters wore at that moment. They can be tried for a day.</summary>
sealed class SharedDefences(Store store)
{
    const int lifetime = timeutil.DAY_SECOND;

    public (int id, long until) keep(Team team)
    {
        long until = Now.seconds + lifetime;
        store.execute("DELETE FROM share WHERE until < $now", ("$now", Now.seconds));
        long id = (long)store.value("INSERT INTO share (until, team) VALUES ($until, $team) RETURNING id", ("$until", until), ("$team", team.ToByteArray()))!;
        return ((int)id, until);
    }

    /// <summary>Null if it is gone.</summary>
    public Team? find(int id) =>
        store.value("SELECT team FROM share WHERE id = $id AND until >= $now", ("$id", id), ("$now", Now.seconds)) is byte[] data ? Team.ParseFrom(data) : null;
}
