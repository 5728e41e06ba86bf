namespace engine;

/// <summary>Distances from the four sides of a box.</summary>
public readonly record struct Edges(float left, float top, float right, float bottom)
{
    public float across => left + right;
    public float along => top + bottom;

    /// <summary>One number for all sides; two for the sides and for top and foot; four from the left clockwise.</summary>
    public static Edges of(ReadOnlySpan<float> n) => n.Length switch
    {
        0 => default,
        1 => new(n[0], n[0], n[0], n[0]),
        4 => new(n[0], n[1], n[2], n[3]),
        _ => new(n[0], n[1], n[0], n[1]),
    };
}
