using System.Collections.Concurrent;
using System.Reflection;
using protocol;

namespace server.game;

/// <summary>Leads clients from what they know to what is true. Update messages name the fields of a record again, and carry those that have changed.</summary>
static class Difference
{
    /// <param name="missing">What the update has no field for.</param>
    sealed record Fields((PropertyInfo from, PropertyInfo to)[] common, string[] missing);

    static readonly ConcurrentDictionary<(Type record, Type update), Fields> known = new();

    /// <summary>Sets each single value that differs. Lists are up to the caller.</summary>
    /// <param name="otherwise">Fields that the update lacks, since they never change or are told in another way.</param>
    public static B fill<B>(B update, Message before, Message after, params ReadOnlySpan<string> otherwise) where B : MessageBuilder
    {
        var fields = known.GetOrAdd((after.GetType(), typeof(B)), compare);
        foreach (string name in fields.missing)
            if (!otherwise.Contains(name))
                throw new InvalidOperationException($"No client would hear of a new {name} of {after.GetType()}. Add the field to {typeof(B).DeclaringType}, "
                    + "or tell it in another way and name it in this call of Difference.fill.");
        foreach (var (from, to) in fields.common)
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

    static Fields compare((Type record, Type update) types)
    {
        var single = types.record.GetProperties().Where(property => types.record.GetProperty("Has" + property.Name) != null)
            .ToLookup(property => types.update.GetProperty(property.Name) is { CanWrite: true } same && same.PropertyType == property.PropertyType);
        return new([.. single[true].Select(property => (property, types.update.GetProperty(property.Name)!))], [.. single[false].Select(static property => property.Name)]);
    }
}
