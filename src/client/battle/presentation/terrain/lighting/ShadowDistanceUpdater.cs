/// <summary>Lets an animation say how far shadows reach.</summary>
[Templated]
public sealed class ShadowDistanceUpdater : Component, IAnimated
{
    float number, defaultDistance, _prev;

    public void animate(Vector4 value) => number = value.X;

    protected override void onEnable() => defaultDistance = Render.shadowDistance;

    protected override void onFrame()
    {
        if (number != _prev) _prev = Render.shadowDistance = number;
    }

    protected override void onDisable() => Render.shadowDistance = defaultDistance;
}
