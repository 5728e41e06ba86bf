/// <summary>In raids both teams share their pace: the skills of one wait until those of the other are over.</summary>
public sealed class GlobalAttackInterval : Component
{
    const int normal = 100;

    static GlobalAttackInterval? _instance;
    static int _speed = normal;

    float interval, scale = 1;

    public static void startup()
    {
        _speed = normal;
        _instance = new Node("GAInterval", module.Main.body).add<GlobalAttackInterval>();
    }

    public static void shutdown()
    {
        _instance?.node.destroy();
        _instance = null;
    }

    public static void setInterval(float second)
    {
        if (_instance != null) _instance.interval = second;
    }

    /// <summary>Below 0 when nobody has to wait any more; always 0 outside of raids.</summary>
    public static float getInterval() => _instance?.interval ?? 0;

    /// <param name="value">In percent.</param>
    public static void setScale(int value)
    {
        if (_instance == null || value == _speed) return;
        _speed = value;
        _instance.scale = value / 100f;
    }

    protected override void onStep() => interval -= scale * (float)Time.step;
}
