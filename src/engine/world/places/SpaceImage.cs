namespace engine;

/// <summary>How a picture stands in space.</summary>
public enum Facing
{
    /// <summary>It always looks at the camera: lights, signs.</summary>
    camera,
    /// <summary>It lies flat: shadows, circles, floors.</summary>
    ground,
    /// <summary>It stands as its node is turned: the sky, a wall.</summary>
    node,
    /// <summary>It stays upright and turns around that axis only: beams, flames.</summary>
    upright,
    /// <summary>It looks at the camera and shines before the ground it would cut otherwise: flashes.</summary>
    halo,
}

/// <summary>A picture in space. Animations may fade, colour and resize it.</summary>
public sealed class SpaceImage : Visual, IAnimated
{
    /// <summary>How far from the camera a halo is, as a part of the way to its node. So it looks as large as it would there.</summary>
    const float haloWay = 0.5f;

    Fader? fader;

    public Sprite? sprite { get; set; }
    public Facing facing { get; set; }

    /// <summary>In units of its node.</summary>
    public Vector2 size { get; set; } = Vector2.One;
    public Color color { get; set; } = Color.white;

    /// <summary>Its colours are added to what lies behind.</summary>
    public bool light { get; set; }

    /// <summary>It goes on beside both of its edges, as in a mirror: no screen is too wide for it.</summary>
    public bool endless { get; set; }

    /// <summary>How strongly it shows.</summary>
    public void animate(Vector4 value) => color = color.withAlpha(value.X);

    protected internal override void draw(SpacePainter into)
    {
        fader ??= node.get<Fader>();
        float alpha = fader?.alpha ?? 1;
        if (sprite == null || color.a * alpha <= 0) return;
        var patch = ask(sprite);
        var (right, up) = ways(into);
        float way = facing == Facing.halo ? haloWay : 1;
        var (middle, toRight, toTop) = (Vector3.Lerp(into.camera.node.position, node.position, way), right * (size.X / 2 * way), up * (size.Y / 2 * way));
        uint tint = color.withAlpha(color.a * alpha).pack(light);
        into.quad(patch, middle, toRight, toTop, tint);
        if (!endless) return;
        var mirrored = patch with { left = patch.right, right = patch.left };
        into.quad(mirrored, middle - 2 * toRight, toRight, toTop, tint);
        into.quad(mirrored, middle + 2 * toRight, toRight, toTop, tint);
    }

    /// <summary>Where its art lies, which is painted if nobody has asked for it yet.</summary>
    internal static Patch ask(Sprite sprite) => Atlas.get(sprite, sprite.size, 1, out _);

    /// <summary>Has its picture painted before anybody sees it.</summary>
    internal void prepare()
    {
        if (sprite != null) ask(sprite);
    }

    /// <summary>Its width and height in space. Before the camera and on the ground it still turns like the hand of a clock.</summary>
    (Vector3, Vector3) ways(SpacePainter into)
    {
        var scale = node.treeScale;
        if (facing == Facing.node) return (Vector3.Transform(Vector3.UnitX, node.turn) * scale.X, Vector3.Transform(Vector3.UnitY, node.turn) * scale.Y);
        if (facing == Facing.upright) return (into.right * scale.X, Vector3.UnitY * scale.Y);
        var (x, y) = facing == Facing.ground ? (Vector3.UnitX, Vector3.UnitZ) : (into.right, into.up);
        var (sine, cosine) = MathF.SinCos(node.localAngles.Z * MathF.PI / 180);
        return ((x * cosine + y * sine) * scale.X, (y * cosine - x * sine) * scale.Y);
    }
}
