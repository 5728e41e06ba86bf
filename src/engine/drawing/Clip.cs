namespace engine;

/// <summary>Shows what lies below only inside its box.</summary>
public sealed class Clip : Component
{
    /// <summary>
    /// The opaque part of the graphic beside it is the opening, instead of the rectangle of the box. The colour of that
    /// graphic does not matter: a clear one masks without being seen.
    /// </summary>
    public bool byShape { get; set; }

    /// <summary>Shows only what lies outside of the shape.</summary>
    public bool inverse { get; set; }
}
