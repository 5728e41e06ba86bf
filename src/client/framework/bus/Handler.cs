/// <summary>
/// A callback with the values that it will get: the answer of a dialog, or a message that a socket thread hands to the
/// main thread. It never changes, so threads may share it.
/// </summary>
public sealed class Handler
{
    readonly Callback callback;

    Handler(Callback callback) => this.callback = callback;

    public void invoke() => callback();

    public static Handler make(Callback callback) => new(callback);
    public static Handler make<T1>(Callback<T1> callback, T1 a1) => new(() => callback(a1));
    public static Handler make<T1, T2>(Callback<T1, T2> callback, T1 a1, T2 a2) => new(() => callback(a1, a2));
    public static Handler make<T1, T2, T3>(Callback<T1, T2, T3> callback, T1 a1, T2 a2, T3 a3) => new(() => callback(a1, a2, a3));
    public static Handler make<T1, T2, T3, T4>(Callback<T1, T2, T3, T4> callback, T1 a1, T2 a2, T3 a3, T4 a4) => new(() => callback(a1, a2, a3, a4));
}
