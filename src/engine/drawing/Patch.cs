namespace engine;

/// <summary>A piece of a texture; edges from 0 to 1, y down as in the picture.</summary>
public readonly record struct Patch(int texture, float left, float top, float right, float bottom)
{
    /// <summary>A part of the piece; edges from 0 to 1, y down.</summary>
    public Patch part(float left, float top, float right, float bottom)
    {
        float width = this.right - this.left, height = this.bottom - this.top;
        return new(texture, this.left + width * left, this.top + height * top, this.left + width * right, this.top + height * bottom);
    }

    /// <summary>The point of the texture that appears at a point of the area that the piece fills.</summary>
    public Vector2 at(Area whole, Vector2 point) =>
        new(float.Lerp(left, right, (point.X - whole.x) / whole.w), float.Lerp(bottom, top, (point.Y - whole.y) / whole.h));
}
