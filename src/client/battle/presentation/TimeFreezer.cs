/// <summary>Moments that slow down the whole battle. The slowest of them counts.</summary>
public sealed class TimeFreezer : Component
{
    /// <summary>
    /// Also the upper limit: scale rests at this value while no valuer lives, and onFrame caps
    /// slower or faster valuers at it.
    /// </summary>
    public const int usual = 100;

    static TimeFreezer? _instance;

    /// <summary>In percent.</summary>
    public static int scale { get; private set; } = usual;

    readonly List<AnimValuer> valuers = [];

    public static void startup() => _instance = new Node("time_freezer", module.Main.body).add<TimeFreezer>();

    public static void shutdown()
    {
        _instance?.node.destroy();
        _instance = null;
    }

    public static void add(string trigger)
    {
        // The request is dropped silently when no living freezer is running or the prefab yields
        // no AnimValuer.
        if (_instance is not { alive: true } freezer || PrefabHelper.inst(PREFAB_TYPE.BATTLE, "freeze_valuer", freezer.node)?.get<AnimValuer>() is not { } valuer) return;
        valuer.anim.trigger(trigger);
        freezer.valuers.Add(valuer);
    }

    protected override void onFrame()
    {
        // A valuer destroys its own node at its last key frame. Dead ones must leave before the
        // minimum is taken, or their last value would go on holding the pace down.
        valuers.RemoveAll(static valuer => !valuer.alive);
        // Values of 0.5 and 0.25 give 25, and a lone 1.4 gives 100.
        int now = valuers.Count == 0 ? usual : (int)(Math.Min(1, valuers.Min(static valuer => valuer.f)) * usual);
        if (now == scale) return;
        scale = now;
        sys.dispatch(BattleEvent.SPEED_SCALED);
    }
}

/// <summary>A value that an animation moves until it ends.</summary>
[Templated]
public sealed class AnimValuer : Component, IAnimated
{
    public float f { get; private set; } = 1;
    public Animator anim => node.get<Animator>()!;

    public void animate(Vector4 value) => f = value.X;

    [KeyFrame]
    public void end() => node.destroy();
}
