namespace engine;

/// <summary>A band of light through points of the world: lightning, a beam, a leash.</summary>
public sealed class SpaceLine : Visual
{
    public Sprite? sprite { get; set; }
    public Color color { get; set; } = Color.white;
    public bool light { get; set; } = true;

    /// <summary>At its first and at its last point, before the factor.</summary>
    public float startWidth { get; set; } = 0.2f;
    public float endWidth { get; set; } = 0.2f;
    public float factor { get; set; } = 1;

    public List<Vector3> points { get; } = [];

    protected internal override void draw(SpacePainter into)
    {
        if (sprite == null || points.Count < 2 || factor <= 0) return;
        var patch = Atlas.get(sprite, sprite.size, 1, out _);
        uint shine = color.pack(light);
        var ahead = Vector3.Cross(into.right, into.up);
        var (from, side) = (points[0], across(0, ahead));
        for (int i = 1; i < points.Count; i++)
        {
            var (to, next) = (points[i], across(i, ahead));
            into.quad(patch, from + side, from - side, to - next, to + next, shine, shine);
            (from, side) = (to, next);
        }
    }

    /// <summary>Half its width at a point. Neighbouring parts share their edge, so that no bend shows a gap.</summary>
    Vector3 across(int point, Vector3 ahead)
    {
        var side = Vector3.Cross(points[Math.Min(point + 1, points.Count - 1)] - points[Math.Max(point - 1, 0)], ahead);
        float width = float.Lerp(startWidth, endWidth, point / (points.Count - 1f)) * factor;
        return side.LengthSquared() < 1e-10f ? default : Vector3.Normalize(side) * width / 2;
    }
}
