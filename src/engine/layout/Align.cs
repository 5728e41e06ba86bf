namespace engine;

/// <summary>Where the children of a container stand. A direction that is not given is decided by the container.</summary>
public readonly record struct Align(Side? across = null, Side? along = null)
{
    /// <summary>Takes one of the words left, center, right, top, middle and bottom; gives false for others.</summary>
    public static bool tryWord(string word, ref Align align)
    {
        Side? across = word switch { "left" => Side.start, "center" => Side.middle, "right" => Side.end, _ => null };
        Side? along = word switch { "top" => Side.start, "middle" => Side.middle, "bottom" => Side.end, _ => null };
        align = new(across ?? align.across, along ?? align.along);
        return across != null || along != null;
    }

    /// <summary>The same place as a point from the lower left (0, 0) to the upper right (1, 1).</summary>
    public Vector2 point(Vector2 otherwise) => new(part(across) ?? otherwise.X, 1 - part(along) ?? otherwise.Y);

    static float? part(Side? side) => side switch { Side.start => 0, Side.middle => 0.5f, Side.end => 1, _ => null };
}
