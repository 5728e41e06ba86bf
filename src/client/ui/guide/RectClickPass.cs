/// <summary>Lets touches through where the tutorial points, and keeps all others.</summary>
public sealed class RectClickPass : Component, IHitFilter
{
    /// <summary>In the space of its box.</summary>
    public Area currentRect;

    bool IHitFilter.accepts(Vector2 screen) => !currentRect.holds(((Box)node).toLocal(screen));
}
