/// <summary>A timeline shows it for as long as shadows shall reach another distance.</summary>
[Templated]
public sealed class LightingBehaviour : Component
{
    public int shadowDistance;

    float prevDistance;

    protected override void onEnable() => (prevDistance, Render.shadowDistance) = (Render.shadowDistance, shadowDistance);
    protected override void onDisable() => recover();

    public void recover()
    {
        if (prevDistance != 0) Render.shadowDistance = prevDistance;
    }
}
