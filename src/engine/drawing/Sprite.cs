using SkiaSharp;

namespace engine;

/// <summary>
/// A picture that is painted when it is first needed, at the size at which it appears, and again when that size changes.
/// </summary>
public abstract class Sprite
{
    public string name { get; init; } = "";

    internal PictureKey lastPainted;

    /// <summary>Natural size in canvas units.</summary>
    public virtual Vector2 size => new(64, 64);

    /// <summary>How far the corners reach that keep their shape when the picture is stretched: left, top, right, bottom.</summary>
    public virtual Vector4 border => default;

    /// <summary>Share of the pixels that it needs; soft lights need few.</summary>
    public virtual float detail => 1;

    /// <summary>Paints into the given size; (0, 0) is the upper left corner and y points down. Runs on any thread.</summary>
    public abstract void paint(SKCanvas canvas, float width, float height);
}
