using Microsoft.Data.Sqlite;
using pb_kept;
using protocol;
using server.modules.battles;
using server.store;

namespace server.modules.clears;

/// <summary>One clear in one list.</summary>
/// <param name="replay">0 if it cannot be seen again.</param>
readonly record struct Listed(long id, long replay, Clear clear)
{
    /// <summary>The least comes first.</summary>
    public static long rank(WALKTHROUGH_TYPE list, Clear clear) => list switch
    {
        WALKTHROUGH_TYPE.FAST => clear.ClearMs,
        WALKTHROUGH_TYPE.MF => -clear.Luck,
        WALKTHROUGH_TYPE.DAMAGE => -clear.Score,
        WALKTHROUGH_TYPE.ENERGY => clear.Energy,
        _ => clear.At,
    };
}

/// <summary>How players have cleared stages. Of each player a list has the best clear, and of all players the best few.</summary>
sealed class Clears(Store store, Recordings recordings)
{
    public const int length = 20;

    // A clear owns its replay under the negative of its own number.
    const string columns = "SELECT clear.id, recording, data FROM clear LEFT JOIN recording_owner ON owner = -clear.id ";

    /// <param name="lists">Where it counts.</param>
    /// <param name="told">The battle, if it is worth to be kept.</param>
    public void add(Stage stage, IEnumerable<WALKTHROUGH_TYPE> lists, Clear clear, Func<IEnumerable<Message>> told)
    {
        List<long> better = [.. lists.Select(list => store.value("""
            INSERT INTO clear (player, stage, list, value, data) VALUES ($player, $stage, $list, $value, $data)
                ON CONFLICT DO UPDATE SET value = excluded.value, data = excluded.data WHERE excluded.value < value RETURNING id
            """, ("$player", clear.UserId), ("$stage", stage.number), ("$list", (int)list), ("$value", Listed.rank(list, clear)), ("$data", clear.ToByteArray()))).OfType<long>()];
        if (better.Count == 0) return;
        recordings.keep(stage.kind, told(), 1, better.Select(static id => -id));
        foreach (var list in lists) remove("""
            DELETE FROM clear WHERE id IN (SELECT id FROM clear WHERE stage = $stage AND list = $list ORDER BY value, id LIMIT -1 OFFSET $length) RETURNING id
            """, ("$stage", stage.number), ("$list", (int)list), ("$length", length));
    }

    /// <summary>Somebody who is gone leaves nothing behind.</summary>
    public void forget(long player) => remove("DELETE FROM clear WHERE player = $player RETURNING id", ("$player", player));

    void remove(string text, params ReadOnlySpan<(string name, object value)> values)
    {
        foreach (long id in store.list(static row => row.GetInt64(0), text, values)) recordings.release(-id);
    }

    public List<Listed> find(Stage stage, WALKTHROUGH_TYPE list) =>
        store.list(read, columns + "WHERE stage = $stage AND list = $list ORDER BY value, clear.id", ("$stage", stage.number), ("$list", (int)list));

    public Clear? find(long id) => store.list(read, columns + "WHERE clear.id = $id", ("$id", id)) is [var found] ? found.clear : null;

    static Listed read(SqliteDataReader row) =>
        new(row.GetInt64(0), row.IsDBNull(1) ? 0 : row.GetInt64(1), Clear.CreateBuilder().MergeFrom(row.GetFieldValue<byte[]>(2)).Build());
}
