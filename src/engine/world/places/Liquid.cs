namespace engine;

/// <summary>Water or lava with a soft edge. It lies still until somebody changes "_MainTex_ST", the scale and the place of its pattern.</summary>
public sealed class Liquid : MeshView
{
    const int corners = 56;
    static readonly Mesh puddle = makePuddle();

    public Liquid() => mesh = puddle;

    /// <param name="shine">How much of its light is its own, from 0 for water to 1 for lava.</param>
    public void fill(Color crest, Color deep, float shine, float alpha)
    {
        var material = new Material("liquid") { queue = Material.transparent };
        material.set("_Crest", crest);
        material.set("_Deep", deep);
        material.set("_Shine", shine);
        material.set("_Alpha", alpha);
        materials = [material];
    }

    /// <summary>A round surface with bays, half a unit wide. The detail tells how near the edge is.</summary>
    static Mesh makePuddle()
    {
        var (vertices, indices) = (new Vertex[corners + 1], new uint[corners * 3]);
        for (int i = 0; i <= corners; i++)
        {
            float angle = i * MathF.Tau / corners, radius = i == corners ? 0 : 0.5f * (0.84f + 0.09f * MathF.Sin(angle * 3 + 0.8f) + 0.07f * MathF.Sin(angle * 5 + 2));
            vertices[i] = new()
            {
                position = new(radius * MathF.Sin(angle), 0, radius * MathF.Cos(angle)), normal = Vector3.UnitY, color = uint.MaxValue, weights = 255,
                detail = FourBytes.signed(new(i == corners ? 0 : 1, 0, 0, 0)),
            };
            if (i == corners) continue;
            indices[i * 3] = corners;
            indices[i * 3 + 1] = (uint)i;
            indices[i * 3 + 2] = (uint)(i + 1) % corners;
        }
        return new(vertices, indices);
    }
}
