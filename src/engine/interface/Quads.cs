using System.Runtime.InteropServices;

namespace engine;

/// <summary>
/// The pieces of one graphic, in the space of its box. They are kept until the graphic, its box or its size on the screen
/// changes. When the box stands still, edges fall on whole pixels.
/// </summary>
public sealed class Quads
{
    internal enum Fit : byte
    {
        /// <summary>Each edge goes to the nearest whole pixel, so that neighbours meet.</summary>
        edges,
        /// <summary>The piece keeps its size and moves with the upper left corner of the box.</summary>
        corner,
        /// <summary>It stays as it is.</summary>
        free,
    }

    internal struct Piece
    {
        public int texture;
        public Vector2 upperLeft, lowerLeft, lowerRight, upperRight;
        /// <summary>Which points of the texture appear at the corners.</summary>
        public Vector2 upperLeftPlace, lowerLeftPlace, lowerRightPlace, upperRightPlace;
        public uint top, bottom;
        public Fit fit;

        public Piece(in Patch patch)
        {
            texture = patch.texture;
            (upperLeftPlace, lowerLeftPlace) = (new(patch.left, patch.top), new(patch.left, patch.bottom));
            (lowerRightPlace, upperRightPlace) = (new(patch.right, patch.bottom), new(patch.right, patch.top));
        }
    }

    /// <summary>A picture that grows or shrinks is painted anew when it has rested for so many frames.</summary>
    const int restBeforeBuild = 10;

    internal readonly List<Piece> pieces = [];
    internal bool stale = true;
    internal Area area;
    int atlasVersion = -1, rest;
    float shownScale;
    bool makeshift, incomplete;

    /// <summary>A picture is still being painted.</summary>
    internal bool isWaiting => incomplete;

    /// <summary>Pixels of the drawing surface for one unit of the box; glyphs and art are painted for it.</summary>
    public float scale { get; internal set; } = 1;

    /// <summary>Asks the atlas for a sprite, painted for this size in units of the box.</summary>
    public Patch art(Sprite sprite, Vector2 size)
    {
        var patch = Atlas.get(sprite, size, scale, out bool other);
        makeshift |= other;
        return patch;
    }

    /// <summary>Says whether the pieces no longer fit, and begins anew then.</summary>
    /// <param name="shown">Pixels for one unit, with all that makes the box larger or smaller at this moment.</param>
    /// <param name="usual">Pixels for one unit of the canvas.</param>
    internal bool needsBuild(Area box, float shown, float usual)
    {
        if (shown != shownScale) (shownScale, rest) = (shown, 0);
        else if (rest <= restBeforeBuild) rest++;
        float wanted = scale;
        if (atlasVersion < 0) wanted = usual;
        // Rounding errors must not give neighbours pictures of their own, and one that breathes must not be painted at each breath.
        else if (rest == restBeforeBuild && MathF.Abs(shown - usual) < usual * 0.001f) wanted = usual;
        else if (rest == restBeforeBuild && shown > 0 && MathF.Abs(shown - scale) > scale * 0.04f) wanted = MathF.Round(shown, 3);
        if (!stale && atlasVersion == Atlas.version && area == box && wanted == scale && !incomplete && !(makeshift && !Screen.changing)) return false;
        scale = wanted;
        stale = false;
        makeshift = false;
        incomplete = false;
        atlasVersion = Atlas.version;
        area = box;
        pieces.Clear();
        return true;
    }

    /// <summary>A rectangle of one colour.</summary>
    public void add(Area to, Color color) => add(PlainSprite.ask(this), to, color);

    public void add(in Patch patch, Area to, Color color) => add(patch, to, color.pack(), color.pack());

    /// <summary>Colours are packed, from the top to the bottom edge.</summary>
    public void add(in Patch patch, Area to, uint top, uint bottom) => put(new(patch)
    {
        top = top, bottom = bottom, fit = Fit.edges,
        upperLeft = new(to.x, to.top), lowerLeft = new(to.x, to.y), lowerRight = new(to.right, to.y), upperRight = new(to.right, to.top),
    });

    /// <summary>
    /// For glyphs: places a picture pixel by pixel, measured in pixels from the upper left corner of the box, y down.
    /// </summary>
    public void addPixels(in Patch patch, float x, float y, float width, float height, uint top, uint bottom)
    {
        float left = area.x + x / scale, right = left + width / scale, high = area.top - y / scale, low = high - height / scale;
        put(new(patch)
        {
            top = top, bottom = bottom, fit = Fit.corner,
            upperLeft = new(left, high), lowerLeft = new(left, low), lowerRight = new(right, low), upperRight = new(right, high),
        });
    }

    /// <summary>Any four corners; two equal ones make a triangle. A light adds its colour to what lies below.</summary>
    public void add(in Patch patch, Vector2 upperLeft, Vector2 lowerLeft, Vector2 lowerRight, Vector2 upperRight, Color color, bool light = false) => put(new(patch)
    {
        top = color.pack(light), bottom = color.pack(light), fit = Fit.free,
        upperLeft = upperLeft, lowerLeft = lowerLeft, lowerRight = lowerRight, upperRight = upperRight,
    });

    /// <summary>Cuts a piece with any corners out of a picture that would fill <paramref name="whole"/>. Colours go from the first and last corner to the others.</summary>
    public void cut(in Patch patch, Area whole, Vector2 a, Vector2 b, Vector2 c, Vector2 d, uint top, uint bottom) => put(new(patch)
    {
        top = top, bottom = bottom, fit = Fit.free,
        upperLeft = a, lowerLeft = b, lowerRight = c, upperRight = d,
        upperLeftPlace = patch.at(whole, a), lowerLeftPlace = patch.at(whole, b), lowerRightPlace = patch.at(whole, c), upperRightPlace = patch.at(whole, d),
    });

    /// <summary>Those whose picture is still being painted come later.</summary>
    void put(in Piece piece)
    {
        if (piece.texture != 0) pieces.Add(piece);
        else incomplete = true;
    }

    /// <summary>Gives every piece a run of colours from the top to the foot, or across from the left to the right.</summary>
    internal void recolor(uint from, uint to, bool across)
    {
        foreach (ref var piece in CollectionsMarshal.AsSpan(pieces))
        {
            (piece.top, piece.bottom) = (from, to);
            if (!across) continue;
            // Turned by a quarter, its left side counts as the top.
            (piece.upperLeft, piece.upperRight, piece.lowerRight, piece.lowerLeft) = (piece.lowerLeft, piece.upperLeft, piece.upperRight, piece.lowerRight);
            (piece.upperLeftPlace, piece.upperRightPlace, piece.lowerRightPlace, piece.lowerLeftPlace) =
                (piece.lowerLeftPlace, piece.upperLeftPlace, piece.upperRightPlace, piece.lowerRightPlace);
        }
    }
}
