namespace engine;

/// <summary>Adds quads to the draw list, cut at a rectangle, so that a scroll area costs no call of its own.</summary>
sealed class QuadCutter
{
    struct Point
    {
        public Vector2 at, place;
        public Vector4 color;
    }

    /// <summary>A quad cut on four sides has at most eight corners.</summary>
    Point[] shape = new Point[8], cut = new Point[8];
    DrawList list = null!;
    Vector2 toClip;
    Area clip;
    Vector4 tint;
    uint shade;
    bool plain;

    public void start(DrawList into, Vector2 screen) => (list, toClip) = (into, new Vector2(2) / screen);

    /// <summary>The tint is multiplied by its alpha.</summary>
    public void begin(Area clip, Vector4 tint, uint shade)
    {
        (this.clip, this.tint, this.shade) = (clip, tint, shade);
        plain = tint == Vector4.One;
    }

    /// <summary>The corners are pixels: upper left, lower left, lower right, upper right; then the rectangle around them.</summary>
    public void add(in Quads.Piece piece, Vector2 a, Vector2 b, Vector2 c, Vector2 d, Vector2 low, Vector2 high)
    {
        if (piece.texture == 0) return;
        if (high.X <= clip.x || low.X >= clip.right || high.Y <= clip.y || low.Y >= clip.top) return;
        if (low.X >= clip.x && high.X <= clip.right && low.Y >= clip.y && high.Y <= clip.top)
        {
            uint top = multiply(piece.top), bottom = piece.bottom == piece.top ? top : multiply(piece.bottom);
            var corners = list.quad(piece.texture, shade != 0);
            put(ref corners[0], a, piece.upperLeftPlace, top);
            put(ref corners[1], b, piece.lowerLeftPlace, bottom);
            put(ref corners[2], c, piece.lowerRightPlace, bottom);
            put(ref corners[3], d, piece.upperRightPlace, top);
            return;
        }
        Vector4 above = unpack(piece.top), below = unpack(piece.bottom);
        shape[0] = new() { at = a, place = piece.upperLeftPlace, color = above };
        shape[1] = new() { at = b, place = piece.lowerLeftPlace, color = below };
        shape[2] = new() { at = c, place = piece.lowerRightPlace, color = below };
        shape[3] = new() { at = d, place = piece.upperRightPlace, color = above };
        int count = cutSide(4, new(1, 0), clip.x);
        count = cutSide(count, new(-1, 0), -clip.right);
        count = cutSide(count, new(0, 1), clip.y);
        count = cutSide(count, new(0, -1), -clip.top);
        // Two triangles of the fan make a quad; the last one may be left with a double corner.
        for (int i = 1; i + 1 < count; i += 2)
        {
            var corners = list.quad(piece.texture, shade != 0);
            put(ref corners[0], shape[0]);
            put(ref corners[1], shape[i]);
            put(ref corners[2], shape[i + 1]);
            put(ref corners[3], shape[Math.Min(i + 2, count - 1)]);
        }
    }

    /// <summary>Keeps what lies on the inner side of a line.</summary>
    int cutSide(int count, Vector2 inwards, float limit)
    {
        int kept = 0;
        for (int i = 0; i < count; i++)
        {
            ref readonly var from = ref shape[i];
            ref readonly var to = ref shape[(i + 1) % count];
            float a = Vector2.Dot(from.at, inwards) - limit, b = Vector2.Dot(to.at, inwards) - limit;
            if (a >= 0) cut[kept++] = from;
            if (a >= 0 == b >= 0) continue;
            float part = a / (a - b);
            cut[kept++] = new()
            {
                at = Vector2.Lerp(from.at, to.at, part), place = Vector2.Lerp(from.place, to.place, part), color = Vector4.Lerp(from.color, to.color, part),
            };
        }
        (shape, cut) = (cut, shape);
        return kept;
    }

    void put(ref Corner corner, in Point point) => put(ref corner, point.at, point.place, pack(point.color * tint));

    void put(ref Corner corner, Vector2 at, Vector2 place, uint color)
    {
        corner.position = new(at * toClip - Vector2.One, 0, 1);
        corner.place = place;
        corner.color = color;
        corner.shade = shade;
    }

    uint multiply(uint color) => plain ? color : color == uint.MaxValue ? pack(tint * 255) : pack(unpack(color) * tint);

    static Vector4 unpack(uint color) => new(color & 255, color >> 8 & 255, color >> 16 & 255, color >> 24);
    static uint pack(Vector4 color) => (uint)(color.X + 0.5f) | (uint)(color.Y + 0.5f) << 8 | (uint)(color.Z + 0.5f) << 16 | (uint)(color.W + 0.5f) << 24;
}
