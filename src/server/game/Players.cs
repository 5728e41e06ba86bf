using Microsoft.Data.Sqlite;
using server.store;

namespace server.game;

/// <summary>Everybody who lives here: who he is, and whether he is in the game.</summary>
sealed class Players(Store store, Random random)
{
    readonly Dictionary<long, Player> known = [], playing = [];

    /// <summary>Those in the game, also while their line is broken.</summary>
    public IReadOnlyCollection<Player> present => playing.Values;

    /// <summary>Those who have to hear of the running change.</summary>
    internal HashSet<Player> audience { get; } = [];

    /// <summary>What others see of a player or a resident; null if there is nobody with this number.</summary>
    public Person? about(long id) => Residents.find(id) is { } resident ? seen(Residents.about(resident)) : open(id) is { } player ? Person.of(player) : null;

    /// <summary>When residents came because a player wanted to see them, and for how many seconds they stay then.</summary>
    readonly Dictionary<long, long> called = [];
    const int stay = 1800;

    public void call(long id) => called[id] = Now.seconds;

    Person seen(Person resident)
    {
        if (resident.isHere || !called.TryGetValue(resident.id, out long came) || came + stay <= resident.since) return resident;
        return Now.seconds < came + stay ? resident with { isHere = true, since = came } : resident with { since = came + stay };
    }

    /// <summary>The number of the account's player; null if there is none yet.</summary>
    public long? find(string account) => store.value("SELECT id FROM player WHERE account = $account", ("$account", account)) as long?;

    /// <summary>Also finds residents. Letters of either case make the same name.</summary>
    public long? findByName(string name) => Residents.find(name)?.id ?? store.value("SELECT id FROM player WHERE name = $name", ("$name", name)) as long?;

    public string accountOf(long id) => store.value("SELECT account FROM player WHERE id = $id", ("$id", id)) as string ?? "";

    /// <summary>From now on he signs in with this account.</summary>
    public void move(Player player, string account) => store.execute("UPDATE player SET account = $account WHERE id = $id", ("$account", account), ("$id", player.id));

    public Player create(string account, string name)
    {
        store.execute("INSERT INTO player (account, name, created) VALUES ($account, $name, $now)", ("$account", account), ("$name", name), ("$now", Now.seconds));
        long id = find(account)!.Value;
        store.ifUndone(() => known.Remove(id));
        return open(id)!;
    }

    /// <summary>
    /// Null if there is no such player; residents are none. Whoever is in the game is the one of his session, so what is changed
    /// here is told there. What he has is read when it is first asked for.
    /// </summary>
    public Player? open(long id) => known.GetValueOrDefault(id) ?? (Residents.find(id) == null && read(id) is { } player ? known[id] = player : null);

    /// <summary>As he is stored, for those who only want to look.</summary>
    public Player? read(long id) =>
        store.list(row => read(id, row), "SELECT name, created, played, seen FROM player WHERE id = $id", ("$id", id)) is [var player] ? player : null;

    Player read(long id, SqliteDataReader row) => new(store, random, id, row.GetString(0), row.GetInt64(1)) { played = row.GetInt64(2), seen = row.GetInt64(3) };

    public IEnumerable<Player> everybody() => store.list(static row => row.GetInt64(0), "SELECT id FROM player").Select(id => known.GetValueOrDefault(id) ?? read(id)!);

    /// <summary>From now on he has a session, and nothing in mind but what is stored.</summary>
    public Player enter(long id)
    {
        known.Remove(id);
        var player = playing[id] = open(id)!;
        player.audience = audience;
        player.appear(isHere: true);
        return player;
    }

    public void leave(Player player)
    {
        player.appear(isHere: false);
        player.audience = null;
        playing.Remove(player.id);
        save(player);
    }

    /// <summary>How long he has played, and that he was here.</summary>
    public void save(Player player) =>
        store.execute("UPDATE player SET played = $played, seen = $seen WHERE id = $id", ("$played", player.played),
            ("$seen", player.isHere ? Now.seconds : player.since), ("$id", player.id));

    public void rename(Player player, string name)
    {
        store.execute("UPDATE player SET name = $name WHERE id = $id", ("$name", name), ("$id", player.id));
        player.rename(name);
    }

    /// <summary>The server did not run since then. A night is no excuse for anybody, but days are.</summary>
    public void couldNotCome(long since)
    {
        if (Now.seconds - since >= timeutil.DAY_SECOND) store.execute("INSERT INTO pause VALUES ($since, $now)", ("$since", since), ("$now", Now.seconds));
    }

    /// <summary>For how many seconds somebody has stayed away who could have come. Residents need no server for that.</summary>
    public long absence(Person person)
    {
        if (person.isHere) return 0;
        long away = Now.seconds - person.since;
        return away < timeutil.DAY_SECOND || Residents.find(person.id) != null ? away
            : away - (long)store.value("SELECT coalesce(sum(until - max(since, $left)), 0) FROM pause WHERE until > $left", ("$left", person.since))!;
    }

    /// <summary>The account stays and begins anew.</summary>
    public void delete(Player player)
    {
        store.execute("DELETE FROM record WHERE player = $id", ("$id", player.id));
        store.execute("DELETE FROM player WHERE id = $id", ("$id", player.id));
        player.delete();
        known.Remove(player.id);
        store.ifUndone(() => known[player.id] = player);
    }
}
