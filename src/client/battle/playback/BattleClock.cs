/// <summary>
/// The time of the battle. Scaled time runs at the speed that the player chose, unscaled time at real pace; both stand
/// still while the speed is 0. All waits and movements of the battle run here, so leaving it drops them all.
/// </summary>
public sealed class BattleClock : Component
{
    /// <summary>Ids of both timers never meet, so <see cref="clear"/> needs no word about which one is meant.</summary>
    const int unscaledIds = 1 << 30, normalSpeed = 100;

    static BattleClock? _instance;
    static Timer _timer = new(0), _unscaleTimer = new(unscaledIds);
    static ManualTween _tween = new(), _unscaleTween = new();
    static int _speed = normalSpeed;

    float scale = 1;
    double _time, _unscaleTime;

    public static void startup()
    {
        _speed = normalSpeed;
        _timer = new(0);
        _unscaleTimer = new(unscaledIds);
        _tween = new();
        _unscaleTween = new();
        _instance = new Node("BTLClock", module.Main.body).add<BattleClock>();
    }

    public static void shutdown()
    {
        if (_instance is not { } clock) return;
        dropAll();
        clock.step(Time.step);
        _instance = null;
        clock.node.destroy();
    }

    public static bool isActive => _instance != null;
    public static float getTime => (float)(_instance?._time ?? 0);

    /// <param name="value">In percent.</param>
    public static void setScale(int value)
    {
        if (value == _speed || _instance == null) return;
        _speed = value;
        _instance.scale = value / 100f;
    }

    protected override void onStep() => step(Time.step);

    protected override void onRemoved()
    {
        // The next battle may have started its clock already.
        if (_instance != this) return;
        _instance = null;
        dropAll();
    }

    static void dropAll()
    {
        _timer.clearAllTimeout();
        _unscaleTimer.clearAllTimeout();
        _tween.clearAll();
        _unscaleTween.clearAll();
    }

    /// <summary>All that follows the speed comes before all that does not.</summary>
    void step(double seconds)
    {
        _time += seconds * scale;
        if (scale > 0) _unscaleTime += seconds;
        _timer.tick(_time);
        _tween.manuallyUpdate(_time);
        _unscaleTimer.tick(_unscaleTime);
        _unscaleTween.manuallyUpdate(_unscaleTime);
    }

    static Timer timer(bool timeScale) => timeScale ? _timer : _unscaleTimer;

    /// <param name="timeScale">The call follows the speed of the battle.</param>
    public static int invoke(bool timeScale, float delay, Callback callback) => timer(timeScale).setTimeout(delay, 0, 1, callback);
    public static int invoke<T>(bool timeScale, float delay, Callback<T> callback, T param) => invoke(timeScale, delay, () => callback(param));
    public static int invoke<T1, T2>(bool timeScale, float delay, Callback<T1, T2> callback, T1 param1, T2 param2) =>
        invoke(timeScale, delay, () => callback(param1, param2));
    public static int invoke<T1, T2, T3>(bool timeScale, float delay, Callback<T1, T2, T3> callback, T1 param1, T2 param2, T3 param3) =>
        invoke(timeScale, delay, () => callback(param1, param2, param3));

    public static int repeat(bool timeScale, float delay, float interval, int times, Callback callback) =>
        timer(timeScale).setTimeout(delay, interval, times, callback);

    /// <summary>With the next step. Such a call cannot be cleared.</summary>
    public static int callLater(Callback callback) => _timer.setFrameout(1, 1, callback);

    public static void clear(int timerId) => timer(timerId <= unscaledIds).clearTimeout(timerId);

    public static int tween(float start, float end, float second, Ease.Method? method, Callback<float> onUpdate, Callback? onComplete = null) =>
        _tween.run(start, end, second, method, onUpdate, onComplete);
    public static int tween(Vector3 start, Vector3 end, float second, Ease.Method? method, Callback<Vector3> onUpdate, Callback? onComplete = null) =>
        _tween.run(start, end, second, method, onUpdate, onComplete);
    public static int unscaleTween(Vector3 start, Vector3 end, float second, Ease.Method? method, Callback<Vector3> onUpdate, Callback? onComplete = null) =>
        _unscaleTween.run(start, end, second, method, onUpdate, onComplete);

    public static void clearTween(int tweenId) => _tween.kill(tweenId);
    public static void clearUnscaleTween(int tweenId) => _unscaleTween.kill(tweenId);
}
