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
}

/// <summary>A picture in space. Animations may fade, colour and resize it.</summary>
public sealed class SpaceImage : Visual, IAnimated
{
    Fader? fader;

    public Sprite? sprite { get; set; }
    public Facing facing { get; set; }

    /// <summary>In units of its node.</summary>
    public Vector2 size { get; set; } = Vector2.One;
    public Color color { get; set; } = Color.white;

    /// <summary>Its colours are added to what lies behind.</summary>
    public bool light { get; set; }

    /// <summary>How strongly it shows.</summary>
    public void animate(Vector4 value) => color = color.withAlpha(value.X);

    protected internal override void draw(SpacePainter into)
    {
        fader ??= node.get<Fader>();
        float alpha = fader?.alpha ?? 1;
        if (sprite == null || color.a * alpha <= 0) return;
        var patch = Atlas.get(sprite, sprite.size, 1, out _);
        var place = node.matrix;
        float wide = size.X / 2, high = size.Y / 2;
        Vector3 x = new(place.M11, place.M12, place.M13), y = new(place.M21, place.M22, place.M23);
        (x, y) = facing switch
        {
            Facing.ground => (x, new(place.M31, place.M32, place.M33)),
            Facing.node => (x, y),
            Facing.upright => (into.right * x.Length(), Vector3.UnitY * y.Length()),
            _ => turned(into, x.Length(), y.Length()),
        };
        into.quad(patch, place.Translation, x * wide, y * high, color.withAlpha(color.a * alpha).pack(light));
    }

    /// <summary>Before the camera it still turns like the hand of a clock.</summary>
    (Vector3, Vector3) turned(SpacePainter into, float wide, float high)
    {
        var (sine, cosine) = MathF.SinCos(node.localAngles.Z * MathF.PI / 180);
        return ((into.right * cosine + into.up * sine) * wide, (into.up * cosine - into.right * sine) * high);
    }
}
