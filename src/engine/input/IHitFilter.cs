namespace engine;

/// <summary>A component that lets touches fall through its node and everything below, at some places or at times.</summary>
public interface IHitFilter
{
    bool accepts(Vector2 screen);
}
