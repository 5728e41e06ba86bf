namespace engine;

/// <summary>Where something stands in a room that is larger than itself.</summary>
public enum Side { start, middle, end, fill }

static class Sides
{
    /// <summary>The place and length of something with this size.</summary>
    public static (float at, float length) place(this Side side, float start, float room, float size) => side switch
    {
        Side.start => (start, size),
        Side.end => (start + room - size, size),
        Side.fill => (start, room),
        _ => (start + (room - size) / 2, size),
    };
}
