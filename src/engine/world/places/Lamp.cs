namespace engine;

/// <summary>Something that shines on the creatures around it: a crystal, a fire, glowing mushrooms.</summary>
public sealed class Lamp : Component
{
    static readonly List<Lamp> all = [];

    public Color color { get; set; } = Color.white;

    /// <summary>So far it reaches, in units of its node.</summary>
    public float range { get; set; } = 3;

    public float strength { get; set; } = 1;

    /// <summary>Of all lamps of a place: by night they count more than by day.</summary>
    public float factor { get; set; } = 1;

    protected override void onEnable() => all.Add(this);
    protected override void onDisable() => all.Remove(this);

    /// <summary>What all lamps together throw on somebody.</summary>
    internal static Glow at(Vector3 place)
    {
        var glow = new Glow();
        foreach (var lamp in all)
        {
            Vector3 way = lamp.node.position - place;
            float distance = way.Length(), near = 1 - distance / (lamp.range * lamp.node.treeScale.X);
            if (near <= 0 || distance <= 0) continue;
            float light = near * (2 - near) * lamp.strength * lamp.factor;
            glow = new(glow.light + new Vector3(lamp.color.r, lamp.color.g, lamp.color.b) * light, glow.from + way / distance * light);
        }
        return glow.from.LengthSquared() > 0 ? glow with { from = Vector3.Normalize(glow.from) } : glow;
    }
}
