/// <summary>Touches beside its outline fall through, as on the regions of a map.</summary>
[Templated]
public sealed class PolygonImage : Image
{
    readonly Shape outline = new();

    /// <summary>The corners, from the pivot.</summary>
    public Vector2[] polygon
    {
        set
        {
            outline.clear();
            outline.polygon(value);
        }
    }

    public override bool accepts(Vector2 screen) => outline.holds(box.toLocal(screen));
}
