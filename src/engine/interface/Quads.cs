namespace engine;

/// <summary>The pieces of one graphic, in the space of its box.</summary>
public sealed class Quads
{
    internal struct Piece
    {
        public Patch patch;
        public Vector2 upperLeft, lowerLeft, lowerRight, upperRight;
        public uint top, bottom;
    }

    internal readonly List<Piece> pieces = [];
    internal bool stale = true;

    /// <summary>Pixels of the drawing surface for one unit of the box; glyphs and art are painted for it.</summary>
    public float scale { get; internal set; } = 1;

    public void add(in Patch patch, Area to, Color color) => add(patch, to, color.pack(), color.pack());

    /// <summary>Colours are packed, from the top to the bottom edge.</summary>
    public void add(in Patch patch, Area to, uint top, uint bottom) => pieces.Add(new()
    {
        patch = patch, top = top, bottom = bottom,
        upperLeft = new(to.x, to.top), lowerLeft = new(to.x, to.y), lowerRight = new(to.right, to.y), upperRight = new(to.right, to.top),
    });

    /// <summary>Any four corners; two equal ones make a triangle.</summary>
    public void add(in Patch patch, Vector2 upperLeft, Vector2 lowerLeft, Vector2 lowerRight, Vector2 upperRight, Color color) => pieces.Add(new()
    {
        patch = patch, top = color.pack(), bottom = color.pack(),
        upperLeft = upperLeft, lowerLeft = lowerLeft, lowerRight = lowerRight, upperRight = upperRight,
    });
}
