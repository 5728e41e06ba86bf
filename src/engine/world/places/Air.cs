namespace engine;

/// <summary>Light and air of a place. They hold while it is shown; before and after it those of the places around.</summary>
public sealed class Air : Component
{
    static readonly List<Air> all = [];

    public Light light { get; set; } = Light.day;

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
