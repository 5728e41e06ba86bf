namespace engine;

/// <summary>The shape of one creature, shared by all its figures.</summary>
public sealed class FigureModel
{
    const float outline = 0.007f;

    internal FigureModel(string name, Modeller modeller, float cell, Vector4 light)
    {
        this.name = name;
        var made = modeller.made;
        mesh = made.finish(MathF.Max(cell, modeller.cell));
        skeleton = made.skeleton;
        face = made.face;
        Vector3 low = new(float.MaxValue), high = new(float.MinValue);
        foreach (ref readonly var vertex in mesh.vertices.AsSpan())
            (low, high) = (Vector3.Min(low, vertex.position), Vector3.Max(high, vertex.position));
        (center, size) = ((low + high) / 2, high - low);

        Material skin = new("skin"), edge = new("outline") { faces = Faces.back };
        foreach (var material in new[] { skin, edge }) material.set("_LightColor", light);
        skin.set("_LidColor", modeller.lid.AsVector4());
        edge.set("_Width", outline);
        materials = [skin, edge];
    }

    /// <summary>"quillimp_fire".</summary>
    public string name { get; }
    public Mesh mesh { get; }
    public Material[] materials { get; }
    internal Skeleton skeleton { get; }

    /// <summary>The middle between the eyes.</summary>
    public Vector3 face { get; }
    public Vector3 center { get; }
    public Vector3 size { get; }
    public float radius => size.Length() / 2;
}
