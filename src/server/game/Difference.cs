using System.Collections.Concurrent;
using System.Reflection;
using protocol;

namespace server.game;

/// <summary>Leads clients from what they know to what is true. Update messages name the fields of a record again, and carry those that have changed.</summary>
static class Difference
{
    sealed record Field(PropertyInfo from, PropertyInfo to);

    static readonly ConcurrentDictionary<(Type record, Type update), Field[]> known = new();

    /// <summary>Sets each single value that differs. Lists and what is named differently are up to the caller.</summary>
    public static B fill<B>(B update, Message before, Message after) where B : MessageBuilder
    {
        foreach (var (from, to) in known.GetOrAdd((after.GetType(), typeof(B)), common))
        {
            object? value = from.GetValue(after);
            if (!Equals(value, from.GetValue(before))) to.SetValue(update, value);
        }
        return update;
    }

    /// <summary>What happened to a list whose rows have numbers: who is gone, who is new, and, if somebody cares, who has changed.</summary>
    public static IEnumerable<Message> ofRows<T>(IReadOnlyList<T> before, IReadOnlyList<T> after, Func<T, long> id, Func<T, Message> added,
        Func<long, Message> removed, Func<T, T, Message>? changed = null)
        where T : Message
    {
        var known = before.ToDictionary(id);
        foreach (var row in after)
        {
            if (!known.Remove(id(row), out var old)) yield return added(row);
            else if (!row.Equals(old)) yield return changed?.Invoke(old, row) ?? added(row);
        }
        foreach (long gone in known.Keys) yield return removed(gone);
    }

    static Field[] common((Type record, Type update) types) =>
        [.. from property in types.record.GetProperties()
            where types.record.GetProperty("Has" + property.Name) != null
            let same = types.update.GetProperty(property.Name)
            where same?.PropertyType == property.PropertyType && same.CanWrite
            select new Field(property, same)];
}
