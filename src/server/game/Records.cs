using System.Collections;
using protocol;
using server.store;

namespace server.game;

/// <summary>What an owner has of one kind, by number: monsters, runes, members. A change is stored with the request that makes it.</summary>
sealed class Records<T> : IEnumerable<KeyValuePair<int, T>> where T : Message, new()
{
    readonly SortedDictionary<int, T> byId = [];
    readonly Owner owner;
    readonly Store store;

    public Records(Owner owner, Store store)
    {
        (this.owner, this.store) = (owner, store);
        var rows = store.list(static row => (id: row.GetInt32(0), data: row.GetFieldValue<byte[]>(1)),
            "SELECT id, data FROM record WHERE player = $owner AND kind = $kind", ("$owner", owner.id), ("$kind", kind));
        foreach (var (id, data) in rows) byId[id] = (T)new T().CreateBuilderForType().MergeFrom(data).Build();
    }

    static string kind => Kinds.of<T>();

    public int count => byId.Count;
    public T? find(int id) => byId.GetValueOrDefault(id);

    /// <param name="silent">The answer to the request tells the change itself.</param>
    public void put(int id, T record, bool silent = false)
    {
        var before = find(id);
        if (record.Equals(before)) return;
        store.execute("INSERT OR REPLACE INTO record VALUES ($owner, $kind, $id, $data)",
            ("$owner", owner.id), ("$kind", kind), ("$id", id), ("$data", record.ToByteArray()));
        byId[id] = record;
        changed(id, before, record, silent);
    }

    public bool remove(int id, bool silent = false)
    {
        if (!byId.Remove(id, out var before)) return false;
        store.execute("DELETE FROM record WHERE player = $owner AND kind = $kind AND id = $id", ("$owner", owner.id), ("$kind", kind), ("$id", id));
        changed(id, before, null, silent);
        return true;
    }

    void changed(int id, T? before, T? after, bool silent)
    {
        store.ifUndone(() =>
        {
            if (before == null) byId.Remove(id);
            else byId[id] = before;
        });
        owner.changed(new(typeof(T), id, before, after, silent));
    }

    public IEnumerator<KeyValuePair<int, T>> GetEnumerator() => byId.GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}

/// <summary>Null before, if the record is new; null after, if it is gone.</summary>
readonly record struct Change(Type kind, int id, Message? before, Message? after, bool silent);
