using System.Collections;
using protocol;
using server.store;

namespace server.game;

/// <summary>What one player has of one kind, by number: monsters, runes. A change is stored with the request that makes it.</summary>
sealed class Records<T> : IEnumerable<KeyValuePair<int, T>>, IRecords where T : Message, new()
{
    readonly SortedDictionary<int, T> byId = [];
    readonly Player player;
    readonly Store store;

    public Records(Player player, Store store)
    {
        (this.player, this.store) = (player, store);
        var rows = store.list(static row => (id: row.GetInt32(0), data: row.GetFieldValue<byte[]>(1)),
            "SELECT id, data FROM record WHERE player = $player AND kind = $kind", ("$player", player.id), ("$kind", kind));
        foreach (var (id, data) in rows) byId[id] = (T)new T().CreateBuilderForType().MergeFrom(data).Build();
    }

    static string kind => typeof(T).FullName!;

    public int count => byId.Count;
    public T? find(int id) => byId.GetValueOrDefault(id);

    /// <param name="silent">The answer to the request tells the change itself.</param>
    public void put(int id, T record, bool silent = false)
    {
        var before = find(id);
        if (record.Equals(before)) return;
        store.execute("INSERT OR REPLACE INTO record VALUES ($player, $kind, $id, $data)",
            ("$player", player.id), ("$kind", kind), ("$id", id), ("$data", record.ToByteArray()));
        byId[id] = record;
        player.changed(new(this, id, before, record, silent));
    }

    public bool remove(int id, bool silent = false)
    {
        if (!byId.Remove(id, out var before)) return false;
        store.execute("DELETE FROM record WHERE player = $player AND kind = $kind AND id = $id", ("$player", player.id), ("$kind", kind), ("$id", id));
        player.changed(new(this, id, before, null, silent));
        return true;
    }

    void IRecords.restore(int id, Message? before)
    {
        if (before == null) byId.Remove(id);
        else byId[id] = (T)before;
    }

    public IEnumerator<KeyValuePair<int, T>> GetEnumerator() => byId.GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}

interface IRecords
{
    /// <summary>Takes a change back that was not stored in the end.</summary>
    void restore(int id, Message? before);
}

/// <summary>Null before, if the record is new; null after, if it is gone.</summary>
readonly record struct Change(IRecords records, int id, Message? before, Message? after, bool silent);
