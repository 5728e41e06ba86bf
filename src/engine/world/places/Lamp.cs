namespace engine;

/// <summary>Something that shines on the creatures around it: a crystal, a fire, glowing mushrooms.</summary>
public sealed class Lamp : Component, IAnimated
{
    /// <summary>What shines as near as this shines from all sides.</summary>
    const float within = 0.3f;

    /// <summary>Several flashes at once must not wash out the colours.</summary>
    const float brightest = 0.9f;

    static readonly List<Lamp> all = [];

    public Color color { get; set; } = Color.white;

    /// <summary>So far it reaches, in units of its node.</summary>
    public float range { get; set; } = 3;

    public float strength { get; set; } = 1;

    /// <summary>Of all lamps of a place: by night they count more than by day. Animations change it too.</summary>
    public float factor { get; set; } = 1;

    protected override void onEnable() => all.Add(this);
    protected override void onDisable() => all.Remove(this);

    public void animate(Vector4 value) => factor = value.X;

    /// <summary>What all lamps together throw on somebody.</summary>
    internal static Glow at(Vector3 place)
    {
        var (light, from, total) = (Vector3.Zero, Vector3.Zero, 0f);
        foreach (var lamp in all)
        {
            Vector3 way = lamp.node.position - place;
            float distance = way.Length(), near = 1 - distance / (lamp.range * lamp.node.treeScale.X);
            if (near <= 0) continue;
            float strength = near * (2 - near) * lamp.strength * lamp.factor;
            light += new Vector3(lamp.color.r, lamp.color.g, lamp.color.b) * strength;
            from += way / (distance + within) * strength;
            total += strength;
        }
        return total > 0 ? new(light * MathF.Min(1, brightest / total), from / total) : default;
    }
}
