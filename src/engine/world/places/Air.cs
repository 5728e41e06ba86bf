namespace engine;

/// <summary>Light and air of a place. They hold while it is shown; before and after it those of the places around.</summary>
public sealed class Air : Component
{
    static readonly List<Air> all = [];

    Light own = Light.day;

    public Light light
    {
        get => own;
        set
        {
            own = value;
            if (all.Count > 0 && all[^1] == this) Render.light = value;
        }
    }

    protected override void onEnable()
    {
        all.Add(this);
        Render.light = light;
    }

    protected override void onDisable()
    {
        all.Remove(this);
        Render.light = all.Count > 0 ? all[^1].light : Light.day;
    }
}
