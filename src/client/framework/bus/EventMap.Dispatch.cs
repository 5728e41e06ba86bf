using System.Reflection;

/// <summary>
/// An event goes to those who listened when it was raised, whatever they subscribe, drop or block meanwhile. Events
/// within events lay their lists on top of each other in one buffer, so that raising one costs no memory.
/// </summary>
public sealed partial class EventMap
{
    Delegate?[] snapshots = new Delegate?[64];
    int used;

    /// <summary>False if nobody has ever listened to this name.</summary>
    public bool dispatch(string name) => deliver(name, new Nothing());
    public bool dispatch<T1>(string name, T1 a1) => deliver(name, new One<T1>(a1));
    public bool dispatch<T1, T2>(string name, T1 a1, T2 a2) => deliver(name, new Two<T1, T2>(a1, a2));
    public bool dispatch<T1, T2, T3>(string name, T1 a1, T2 a2, T3 a3) => deliver(name, new Three<T1, T2, T3>(a1, a2, a3));
    public bool dispatch<T1, T2, T3, T4>(string name, T1 a1, T2 a2, T3 a3, T4 a4) => deliver(name, new Four<T1, T2, T3, T4>(a1, a2, a3, a4));

    bool deliver<V>(string name, V values) where V : struct, IValues
    {
        if (!listeners.TryGetValue(name, out var list)) return false;
        int first = used;
        if (snapshots.Length < first + list.Count) Array.Resize(ref snapshots, 2 * (first + list.Count));
        foreach (var callback in list)
            if (blockList.Count == 0 || callback.Target is not { } target || !blockList.Contains(target)) snapshots[used++] = callback;
        int end = used;
        try
        {
            for (int i = first; i < end; i++)
                if (!values.give(snapshots[i]!)) convert(name, snapshots[i]!, values.all);
        }
        finally
        {
            Array.Clear(snapshots, first, end - first);
            used = first;
        }
        return true;
    }

    /// <summary>
    /// The way of values whose static types differ from those of the parameters: a derived object behind a general type,
    /// or an enumeration for a method that wants its number.
    /// </summary>
    static void convert(string name, Delegate callback, object?[] values)
    {
        var parameters = callback.Method.GetParameters();
        bool fits = parameters.Length == values.Length;
        for (int i = 0; fits && i < values.Length; i++)
        {
            var wanted = parameters[i].ParameterType;
            if (wanted == typeof(int) && values[i] is Enum number) values[i] = Convert.ToInt32(number);
            fits = values[i] == null ? !wanted.IsValueType || Nullable.GetUnderlyingType(wanted) != null : wanted.IsInstanceOfType(values[i]);
        }
        if (!fits)
        {
            string carried = string.Join(", ", values.Select(v => v?.GetType().Name ?? "null"));
            throw new ArgumentException($"{name} carries ({carried}), which does not fit {callback.Method.DeclaringType}.{callback.Method.Name}.");
        }
        callback.Method.Invoke(callback.Target, BindingFlags.DoNotWrapExceptions, null, values, null);
    }

    interface IValues
    {
        /// <summary>Calls the method if its parameters are of exactly these types.</summary>
        bool give(Delegate callback);
        object?[] all { get; }
    }

    readonly struct Nothing : IValues
    {
        public object?[] all => [];
        public bool give(Delegate callback)
        {
            if (callback is not Action call) return false;
            call();
            return true;
        }
    }

    readonly struct One<T1>(T1 a1) : IValues
    {
        public object?[] all => [a1];
        public bool give(Delegate callback)
        {
            if (callback is not Action<T1> call) return false;
            call(a1);
            return true;
        }
    }

    readonly struct Two<T1, T2>(T1 a1, T2 a2) : IValues
    {
        public object?[] all => [a1, a2];
        public bool give(Delegate callback)
        {
            if (callback is not Action<T1, T2> call) return false;
            call(a1, a2);
            return true;
        }
    }

    readonly struct Three<T1, T2, T3>(T1 a1, T2 a2, T3 a3) : IValues
    {
        public object?[] all => [a1, a2, a3];
        public bool give(Delegate callback)
        {
            if (callback is not Action<T1, T2, T3> call) return false;
            call(a1, a2, a3);
            return true;
        }
    }

    readonly struct Four<T1, T2, T3, T4>(T1 a1, T2 a2, T3 a3, T4 a4) : IValues
    {
        public object?[] all => [a1, a2, a3, a4];
        public bool give(Delegate callback)
        {
            if (callback is not Action<T1, T2, T3, T4> call) return false;
            call(a1, a2, a3, a4);
            return true;
        }
    }
}
