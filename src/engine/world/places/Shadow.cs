namespace engine;

/// <summary>The soft shadow under a creature.</summary>
public sealed class Shadow : Visual
{
    /// <summary>Just above the floor, or the two would flicker.</summary>
    const float lift = 0.01f;

    Sprite? sprite;

    public float size { get; set; } = 1;

    protected override void onAwake() => (sprite, order) = (Art.find("footing"), -1);

    protected internal override void draw(SpacePainter into)
    {
        var place = node.position;
        if (sprite == null || Vector3.Distance(place, into.camera.node.position) > Render.shadowDistance) return;
        float half = size * node.treeScale.X / 2;
        into.quad(Atlas.get(sprite, sprite.size, 1, out _), place with { Y = place.Y + lift }, new(half, 0, 0), new(0, 0, half * 0.72f), Color.white.pack());
    }
}
