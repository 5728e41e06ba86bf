using System.Diagnostics;
using System.Runtime.CompilerServices;

/// <summary>Subscriptions by the name of the event, and by the object that they belong to.</summary>
public sealed partial class EventMap
{
    readonly record struct EventCallback(string eventId, Delegate callback);

    readonly Dictionary<string, List<Delegate>> listeners = [];
    readonly Dictionary<object, List<EventCallback>> callbacksByTarget = new(ReferenceEqualityComparer.Instance);
    readonly HashSet<object> blockList = new(ReferenceEqualityComparer.Instance);
    object? subscriber;

    /// <summary>All subscriptions there are.</summary>
    public int count => listeners.Values.Sum(static list => list.Count);

    /// <summary>What hears an event more than once: somebody has come again without having gone.</summary>
    public IEnumerable<string> repeated => listeners.SelectMany(list => list.Value.GroupBy(static callback => (callback.Target, callback.Method))
        .Where(static same => same.Count() > 1).Select(same => $"{list.Key} of {same.Key.Method.DeclaringType?.Name}"));

    public void listen(string name, Delegate callback)
    {
        reportClosure(name, callback);
        if (!listeners.TryGetValue(name, out var list)) listeners[name] = list = [];
        list.Add(callback);
        // Services stay when the listener of a view goes.
        object? owner = callback.Target is null or module.ServiceBase ? subscriber ?? callback.Target : callback.Target;
        if (owner != null) addToList(name, owner, callback);
    }

    /// <summary>Methods of services that are subscribed meanwhile belong to this object, and end with it.</summary>
    public void subscribeFor(object owner, Action subscribe)
    {
        object? before = subscriber;
        subscriber = owner;
        try
        {
            subscribe();
        }
        finally
        {
            subscriber = before;
        }
    }

    /// <summary>Drops the oldest subscription of the same method of the same object.</summary>
    public void unlisten(string name, Delegate callback)
    {
        if (listeners.TryGetValue(name, out var list) && removeFirst(list, callback) && callback.Target is { } target)
            deleteFromList(name, target, callback);
    }

    public void unlistenOf(object target)
    {
        if (!callbacksByTarget.Remove(target, out var records)) return;
        foreach (var record in records)
            if (listeners.TryGetValue(record.eventId, out var list)) removeFirst(list, record.callback);
    }

    public void block(object? target)
    {
        if (target != null) blockList.Add(target);
    }

    public void unblock(object? target)
    {
        if (target != null) blockList.Remove(target);
    }

    /// <summary>Drops all subscriptions; blocks stay.</summary>
    public void clear() => listeners.Clear();

    void addToList(string name, object target, Delegate callback)
    {
        if (!callbacksByTarget.TryGetValue(target, out var records)) callbacksByTarget[target] = records = [];
        records.Add(new(name, callback));
    }

    void deleteFromList(string name, object target, Delegate callback)
    {
        if (!callbacksByTarget.TryGetValue(target, out var records)) return;
        int at = records.FindIndex(r => r.eventId == name && same(r.callback, callback));
        if (at >= 0) records.RemoveAt(at);
        // An entry without records would only keep its target alive.
        if (records.Count == 0) callbacksByTarget.Remove(target);
    }

    static bool removeFirst(List<Delegate> list, Delegate callback)
    {
        for (int i = 0; i < list.Count; i++)
        {
            if (!same(list[i], callback)) continue;
            list.RemoveAt(i);
            return true;
        }
        return false;
    }

    /// <summary>One method of one object may arrive as different types of delegates.</summary>
    static bool same(Delegate a, Delegate b) => ReferenceEquals(a, b) || (a.Target == b.Target && a.Method == b.Method);

    [Conditional("DEBUG")]
    static void reportClosure(string name, Delegate callback)
    {
        if (callback.Target?.GetType() is { } type && type.IsDefined(typeof(CompilerGeneratedAttribute), false))
            Log.printError($"{name}: {callback.Method.Name} of {type.DeclaringType} is a lambda and would outlive its subscriber; subscribe a method instead.");
    }
}
