using System.Security.Cryptography;
using Microsoft.Data.Sqlite;
using server.game;

namespace server.store;

/// <summary>Something that somebody wants to pay for with real money. All times are in seconds; null for what has not happened.</summary>
/// <param name="id">Nobody can guess it, so whoever knows it may pay.</param>
/// <param name="param">What the player has chosen.</param>
sealed record Purchase(string id, long player, int payment, int param, long ordered, long? paid, long? delivered)
{
    const int patience = 30 * 60;

    public bool isOver => paid == null && ordered + patience <= Now.seconds;
}

/// <summary>
/// The book of the till. It takes down that something was paid, and the game that it was delivered; each of it happens once, and
/// stays true whoever stops in between.
/// </summary>
sealed class Purchases(Store store)
{
    const int idBytes = 16;
    const string columns = "SELECT id, player, payment, param, ordered, paid, delivered FROM purchase ";

    /// <summary>Who orders the same thing again goes on with the first order.</summary>
    public Purchase order(long player, int payment, int param)
    {
        if (open(player).FirstOrDefault(known => known.payment == payment && known.param == param && known is { paid: null, isOver: false }) is { } known) return known;
        string id = RandomNumberGenerator.GetHexString(2 * idBytes, lowercase: true);
        store.execute("INSERT INTO purchase VALUES ($id, $player, $payment, $param, $now, NULL, NULL)",
            ("$id", id), ("$player", player), ("$payment", payment), ("$param", param), ("$now", Now.seconds));
        return find(id)!;
    }

    public Purchase? find(string id) => store.list(read, columns + "WHERE id = $id", ("$id", id)) is [var purchase] ? purchase : null;

    /// <summary>Those that have not been delivered yet, the oldest first.</summary>
    public List<Purchase> open(long player) => store.list(read, columns + "WHERE player = $player AND delivered IS NULL ORDER BY ordered", ("$player", player));

    /// <summary>How many of something are paid and on their way. They count as bought.</summary>
    public int waiting(long player, int payment) => open(player).Count(purchase => purchase.payment == payment && purchase.paid != null);

    public void pay(string id) => store.execute("UPDATE purchase SET paid = $now WHERE id = $id AND paid IS NULL", ("$id", id), ("$now", Now.seconds));
    public void deliver(string id) => store.execute("UPDATE purchase SET delivered = $now WHERE id = $id", ("$id", id), ("$now", Now.seconds));

    static Purchase read(SqliteDataReader row) => new(row.GetString(0), row.GetInt64(1), row.GetInt32(2), row.GetInt32(3), row.GetInt64(4), time(row, 5), time(row, 6));
    static long? time(SqliteDataReader row, int column) => row.IsDBNull(column) ? null : row.GetInt64(column);
}
