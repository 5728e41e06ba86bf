namespace engine;

/// <summary>A component whose content decides how large its box would like to be.</summary>
public interface IMeasured
{
    /// <summary>The wanted size if the box may be as wide as <paramref name="room"/>.</summary>
    Vector2 measure(float room);
}
