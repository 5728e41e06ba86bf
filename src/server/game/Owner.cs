using protocol;
using server.store;

namespace server.game;

/// <summary>
/// Somebody or something that has records: a player, a guild. There is one object for each as long as somebody works with it, so
/// everybody sees the same. A change may touch any number of owners: together they are stored and told, or none of them is.
/// </summary>
abstract class Owner(Store store, long id)
{
    readonly Dictionary<Type, object> kinds = [];

    /// <summary>No two owners have the same, whatever they are.</summary>
    public long id { get; } = id;

    protected Store store { get; } = store;

    public Records<T> all<T>() where T : Message, new()
    {
        if (!kinds.TryGetValue(typeof(T), out object? records)) kinds[typeof(T)] = records = new Records<T>(this, store);
        return (Records<T>)records;
    }

    /// <summary>The only record of its kind; empty until it is set.</summary>
    public T get<T>() where T : Message, new() => all<T>().find(0) ?? (T)new T().DefaultInstanceForType;
    public void set<T>(T record) where T : Message, new() => all<T>().put(0, record);

    /// <summary>Hears of each change of a record, before it is certain.</summary>
    internal virtual void changed(Change change) { }
}
