/// <summary>The shared tweens of the interface, on real time. Without the component nothing starts, and ids are 0.</summary>
public sealed class Tween : Component
{
    static Tween? instance;

    readonly ManualTween tweens = new();

    protected override void onAwake() => instance = this;
    protected override void onStep() => tweens.manuallyUpdate(Time.stepNow);

    protected override void onRemoved()
    {
        // A restart may have made the next one already.
        if (instance == this) instance = null;
    }

    public static int run(float start, float end, double second, Ease.Method? method, Callback<float> onUpdate, Callback? onComplete = null) =>
        now()?.run(start, end, second, method, onUpdate, onComplete) ?? 0;

    public static int run(Vector2 start, Vector2 end, double second, Ease.Method? method, Callback<Vector2> onUpdate, Callback? onComplete = null) =>
        now()?.run(start, end, second, method, onUpdate, onComplete) ?? 0;

    public static int run(Vector3 start, Vector3 end, double second, Ease.Method? method, Callback<Vector3> onUpdate, Callback? onComplete = null) =>
        now()?.run(start, end, second, method, onUpdate, onComplete) ?? 0;

    /// <summary>Ends it at once, without another call to its owner. All others take their next values too.</summary>
    public static void kill(int id)
    {
        now()?.kill(id);
        manuallyUpdate(Time.stepNow);
    }

    /// <summary>Takes it to its end at once. All others take their next values too.</summary>
    public static void complete(int id)
    {
        now()?.complete(id);
        manuallyUpdate(Time.stepNow);
    }

    public static void manuallyUpdate(double curTime) => instance?.tweens.manuallyUpdate(curTime);

    /// <summary>What begins now begins at the time of the latest step, also before this component has had its turn in it.</summary>
    static ManualTween? now()
    {
        if (instance == null) return null;
        instance.tweens.curTime = Time.stepNow;
        return instance.tweens;
    }
}
