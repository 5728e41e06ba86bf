/// <summary>Later calls. Those of <see cref="invoke(double, Callback)"/> end with the window; the others come in any case.</summary>
public abstract partial class WindowBase
{
    readonly RunningTimers runningTimers = new();
    readonly HashSet<Callback> awaited = [];

    /// <returns>The id to clear it with.</returns>
    protected int invoke(double delay, Callback callback) => runningTimers.invoke(delay, callback);
    protected int invoke<T1>(double delay, Callback<T1> callback, T1 a1) => invoke(delay, () => callback(a1));
    protected int invoke<T1, T2>(double delay, Callback<T1, T2> callback, T1 a1, T2 a2) => invoke(delay, () => callback(a1, a2));
    protected int invoke<T1, T2, T3>(double delay, Callback<T1, T2, T3> callback, T1 a1, T2 a2, T3 a3) => invoke(delay, () => callback(a1, a2, a3));

    protected void clear(int timerId) => runningTimers.clear(timerId);

    protected static void callLater(Callback callback, double second) => UIClock.invoke(second, callback);

    /// <summary>Once, however often it is asked for until then.</summary>
    protected void soon(Callback callback)
    {
        if (awaited.Add(callback)) invoke(0, () => { awaited.Remove(callback); callback(); });
    }

    /// <summary>In the next step.</summary>
    protected static void delayCall(Callback callback) => UIClock.callLater(callback);
}
