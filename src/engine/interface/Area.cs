namespace engine;

/// <summary>A rectangle, y up: x and y are its lower left corner.</summary>
public readonly record struct Area(float x, float y, float w, float h)
{
    public float right => x + w;
    public float top => y + h;
    public Vector2 size => new(w, h);
    public Vector2 center => new(x + w / 2, y + h / 2);
    public bool empty => w <= 0 || h <= 0;

    public Area grow(float by) => new(x - by, y - by, w + by * 2, h + by * 2);
    public bool holds(Vector2 point) => point.X >= x && point.X < right && point.Y >= y && point.Y < top;

    /// <summary>The common part of both; empty if there is none.</summary>
    public Area cut(Area other)
    {
        float left = MathF.Max(x, other.x), low = MathF.Max(y, other.y);
        return new(left, low, MathF.Min(right, other.right) - left, MathF.Min(top, other.top) - low);
    }
}
