namespace engine;

/// <summary>Wet ground or ice at the height of its node: creatures stand on their reflections.</summary>
public sealed class Mirror : Visual
{
    /// <summary>Of the waves.</summary>
    const float pace = 2.2f;

    readonly Dictionary<Material, Material> wet = [];

    /// <summary>From 0 to 1.</summary>
    public float strength { get; set; } = 0.25f;

    /// <summary>How far waves bend the reflections; 0 for ice.</summary>
    public float ripple { get; set; }

    protected internal override void draw(SpacePainter into)
    {
        if (!Matrix4x4.Invert(node.matrix, out var back)) return;
        var reflected = back * Matrix4x4.CreateScale(1, -1, 1) * node.matrix;
        foreach (var material in wet.Values) material.set("_Ripple", new Vector4(ripple, (float)(Time.now % 3600) * pace, node.position.Y, 0));
        foreach (var visual in Stage.visuals)
            if (visual is Figure figure && into.camera.sees(figure.node.layer)) figure.reflect(into, reflected, this);
    }

    /// <summary>A mirror turns the sides of triangles around, so what was their front is now their back.</summary>
    internal Material reflect(Material material)
    {
        if (wet.TryGetValue(material, out var known)) return known;
        wet[material] = known = material.copy(Faces.back);
        known.queue = Material.transparent;
        known.set("_Alpha", strength);
        return known;
    }
}
