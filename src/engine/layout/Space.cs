namespace engine;

/// <summary>A rectangle inside a container as templates are written: from its upper left corner, y down.</summary>
public readonly record struct Space(float x, float y, float w, float h)
{
    public Space shrink(Edges by) => new(x + by.left, y + by.top, MathF.Max(0, w - by.across), MathF.Max(0, h - by.along));
}
