using Microsoft.Data.Sqlite;
using server.store;

namespace server.game;

/// <summary>Everybody who has ever played here, present or not.</summary>
sealed class Players(Store store)
{
    /// <summary>The number of the account's player; null if there is none yet.</summary>
    public long? find(string account) => store.value("SELECT id FROM player WHERE account = $account", ("$account", account)) as long?;

    /// <summary>Letters of either case make the same name.</summary>
    public long? findByName(string name) => store.value("SELECT id FROM player WHERE name = $name", ("$name", name)) as long?;

    public Player create(string account, string name)
    {
        store.execute("INSERT INTO player (account, name, created) VALUES ($account, $name, unixepoch())", ("$account", account), ("$name", name));
        return open(find(account)!.Value)!;
    }

    /// <summary>Null if there is no such player. What he has is read when it is first asked for.</summary>
    public Player? open(long id) =>
        store.list(row => read(id, row), "SELECT name, created, played FROM player WHERE id = $id", ("$id", id)) is [var player] ? player : null;

    Player read(long id, SqliteDataReader row) => new(store, id, row.GetString(0), row.GetInt64(1)) { played = row.GetInt64(2) };

    public IEnumerable<Player> everybody() => store.list(static row => row.GetInt64(0), "SELECT id FROM player").Select(id => open(id)!);

    public void rename(Player player, string name)
    {
        store.execute("UPDATE player SET name = $name WHERE id = $id", ("$name", name), ("$id", player.id));
        player.name = name;
    }

    public void savePlayed(Player player) => store.execute("UPDATE player SET played = $played WHERE id = $id", ("$played", player.played), ("$id", player.id));

    /// <summary>The account stays and begins anew.</summary>
    public void delete(Player player)
    {
        store.execute("DELETE FROM record WHERE player = $id", ("$id", player.id));
        store.execute("DELETE FROM player WHERE id = $id", ("$id", player.id));
        player.isDeleted = true;
    }
}
