/// <summary>
/// The clock of the interface: later calls on real time, whatever the speed of the game. Delays are in seconds. Before it
/// has started nothing is scheduled, and 0 is returned.
/// </summary>
public sealed class UIClock : Component
{
    public static Timer? timer { get; private set; }

    Timer? own;

    protected override void onStart() => timer = own = new(0);
    protected override void onStep() => own!.tick(Time.stepNow);

    protected override void onRemoved()
    {
        // A restart may have started the next clock already.
        if (timer == own) timer = null;
    }

    public static int invoke(double delay, Callback callback) => repeat(delay, 0, 1, callback);
    public static int invoke<T1>(double delay, Callback<T1> callback, T1 a1) => invoke(delay, () => callback(a1));
    public static int invoke<T1, T2>(double delay, Callback<T1, T2> callback, T1 a1, T2 a2) => invoke(delay, () => callback(a1, a2));
    public static int invoke<T1, T2, T3>(double delay, Callback<T1, T2, T3> callback, T1 a1, T2 a2, T3 a3) => invoke(delay, () => callback(a1, a2, a3));
    public static int invoke<T1, T2, T3, T4>(double delay, Callback<T1, T2, T3, T4> callback, T1 a1, T2 a2, T3 a3, T4 a4) =>
        invoke(delay, () => callback(a1, a2, a3, a4));

    /// <summary>Calls in the next fixed step. Such a call cannot be cleared; who may need to uses <see cref="invoke(double, Callback)"/>.</summary>
    public static int callLater(Callback callback) => timer?.setFrameout(1, 1, callback) ?? 0;
    public static int callLater<T1>(Callback<T1> callback, T1 a1) => callLater(() => callback(a1));
    public static int callLater<T1, T2>(Callback<T1, T2> callback, T1 a1, T2 a2) => callLater(() => callback(a1, a2));
    public static int callLater<T1, T2, T3>(Callback<T1, T2, T3> callback, T1 a1, T2 a2, T3 a3) => callLater(() => callback(a1, a2, a3));

    /// <summary>A negative number of times never ends.</summary>
    public static int repeat(double delay, double interval, int times, Callback callback) => timer?.setTimeout(delay, interval, times, callback) ?? 0;
    public static int repeat<T1>(double delay, double interval, int times, Callback<T1> callback, T1 a1) =>
        repeat(delay, interval, times, () => callback(a1));
    public static int repeat<T1, T2>(double delay, double interval, int times, Callback<T1, T2> callback, T1 a1, T2 a2) =>
        repeat(delay, interval, times, () => callback(a1, a2));
    public static int repeat<T1, T2, T3>(double delay, double interval, int times, Callback<T1, T2, T3> callback, T1 a1, T2 a2, T3 a3) =>
        repeat(delay, interval, times, () => callback(a1, a2, a3));

    /// <param name="invokeCallback">Call it at once more in the next step, if it is still waiting.</param>
    public static void clear(int timerId, bool invokeCallback = false) => timer?.clearTimeout(timerId, invokeCallback);
}
