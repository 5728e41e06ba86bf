namespace engine;

/// <summary>How letters look. Sizes are canvas units.</summary>
public sealed record TextStyle
{
    public static readonly TextStyle usual = new();

    public FontFace face { get; init; } = FontFace.bold;
    public float size { get; init; } = 24;

    /// <summary>The colour runs from the top to the foot of the letters.</summary>
    public Color top { get; init; } = Color.white;
    public Color foot { get; init; } = Color.white;

    /// <summary>Width of the edge around each letter; 0 for none.</summary>
    public float outline { get; init; }
    public Color outlineColor { get; init; } = Color.black;

    /// <summary>How far the shadow lies to the right and up; a clear colour for none.</summary>
    public Vector2 shadow { get; init; }
    public Color shadowColor { get; init; } = Color.clear;
}
