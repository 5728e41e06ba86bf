namespace engine;

/// <summary>The same lights and scraps in space, on a plane that faces the camera. They begin when they are shown.</summary>
public sealed class SpaceSparkle : Visual
{
    /// <summary>Their lengths are made for the interface: so many units of it are one of space.</summary>
    const float units = 220;

    /// <summary>Takes the place of a particle in the world, its number and the seconds that it has left, and gives its new place.</summary>
    public delegate Vector3 Guide(Vector3 place, int seed, float remaining);

    Swarm? swarm;
    Vector3 right = Vector3.UnitX, up = Vector3.UnitY;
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

    /// <summary>Lets something else lead the particles.</summary>
    public void guide(Guide way)
    {
        if (swarm == null) return;
        var (center, scale) = (node.position, node.treeScale.X / units);
        for (int i = 0; i < swarm.flying; i++)
        {
            var (seed, remaining) = swarm.fateOf(i);
            var middle = swarm[i].middle;
            var to = (way(center + (right * middle.X + up * middle.Y) * scale, seed, remaining) - center) / scale;
            swarm.put(i, new(Vector3.Dot(to, right), Vector3.Dot(to, up)));
        }
    }

    protected override void onAnimate() => swarm?.move(Time.delta * speed, area);

    protected internal override void draw(SpacePainter into)
    {
        if (swarm is not { flying: > 0, sprite: { } sprite }) return;
        (right, up) = (into.right, into.up);
        var patch = Atlas.get(sprite, sprite.size, 1, out _);
        var (center, scale) = (node.position, node.treeScale.X / units);
        for (int i = 0; i < swarm.flying; i++)
        {
            var (middle, edge, color) = swarm[i];
            Vector3 spread(float x, float y) => (right * x + up * y) * scale;
            into.quad(patch, center + spread(middle.X, middle.Y), spread(edge.X, edge.Y), spread(-edge.Y, edge.X), color.pack(swarm.style.light));
        }
    }
}
