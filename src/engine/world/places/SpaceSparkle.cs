namespace engine;

/// <summary>The same lights and scraps in space, on a plane that faces the camera. They begin when they are shown.</summary>
public sealed class SpaceSparkle : Visual
{
    /// <summary>Their lengths are made for the interface: so many units of it are one of space.</summary>
    const float units = 220;

    Swarm? swarm;
    Area area = new(-units / 2, 0, units, units);

    public ParticleStyle? style { get => swarm?.style; set => swarm = value == null ? null : new(value); }

    /// <summary>Width and height of the field in which they are born, which stands on the node.</summary>
    public Vector2 size { set => area = new(-value.X * units / 2, 0, value.X * units, value.Y * units); }

    public float speed { get; set; } = 1;

    protected override void onEnable()
    {
        base.onEnable();
        swarm?.begin(area);
        if (swarm is { busy: false }) swarm.play(area);
    }

    protected override void onDisable()
    {
        base.onDisable();
        swarm?.clear();
    }

    protected override void onAnimate() => swarm?.move(Time.delta * speed, area);

    protected internal override void draw(SpacePainter into)
    {
        if (swarm is not { flying: > 0, sprite: { } sprite }) return;
        var patch = Atlas.get(sprite, sprite.size, 1, out _);
        var (center, scale) = (node.position, node.treeScale.X / units);
        for (int i = 0; i < swarm.flying; i++)
        {
            var (middle, right, color) = swarm[i];
            Vector3 spread(float x, float y) => (into.right * x + into.up * y) * scale;
            into.quad(patch, center + spread(middle.X, middle.Y), spread(right.X, right.Y), spread(-right.Y, right.X), color.pack(swarm.style.light));
        }
    }
}
