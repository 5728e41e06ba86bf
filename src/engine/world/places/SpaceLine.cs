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
        for (int i = 1; i < points.Count; i++)
        {
            Vector3 from = points[i - 1], way = points[i] - from;
            var across = Vector3.Cross(way, Vector3.Cross(into.right, into.up));
            if (across.LengthSquared() < 1e-10f) continue;
            float width = float.Lerp(startWidth, endWidth, (i - 0.5f) / (points.Count - 1)) * factor;
            // The parts reach into each other, so that no gap shows at a bend.
            into.quad(patch, from + way / 2, way * 0.56f, Vector3.Normalize(across) * width / 2, color.pack(light));
        }
    }
}
