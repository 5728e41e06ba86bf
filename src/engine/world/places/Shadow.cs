namespace engine;

/// <summary>The soft shadow under a creature. It goes and shrinks with the figure beside it, and fades below one in the air.</summary>
public sealed class Shadow : Visual
{
    /// <summary>Just above the floor, or the two would flicker.</summary>
    const float lift = 0.01f;

    Sprite? sprite;
    Figure? figure;

    public float size { get; set; } = 1;

    protected override void onAwake() => (sprite, order) = (Art.find("footing"), -1);
    protected override void onStart() => figure = node.parent?.children.Select(static beside => beside.get<Figure>()).FirstOrDefault(static found => found != null);

    protected internal override void draw(SpacePainter into)
    {
        var root = figure?.pose.bones[(int)Bone.root] ?? new() { scale = Vector3.One };
        var turn = root.angles * (MathF.PI / 180);
        var leaning = Vector3.Transform(new(0, figure?.model?.center.Y ?? 0, 0), Quaternion.CreateFromYawPitchRoll(turn.Y, turn.X, turn.Z)) * root.scale.X;
        var place = Vector3.Transform((root.offset + leaning) with { Y = 0 }, node.matrix);
        if (sprite == null || Vector3.Distance(place, into.camera.node.position) > Render.shadowDistance) return;
        float air = 1 + Math.Max(0, root.offset.Y) / 4, half = size * root.scale.X * node.treeScale.X / 2 / air;
        into.quad(Atlas.get(sprite, sprite.size, 1, out _), place with { Y = place.Y + lift }, new(half, 0, 0), new(0, 0, half * 0.72f),
            Color.white.withAlpha(1 / air).pack());
    }
}
