namespace engine;

/// <summary>A thing of a place, built by a plan of content/figures when it is first drawn. Equal ones share their mesh.</summary>
public sealed class Prop : MeshView
{
    internal static readonly Material[] surfaces = makeSurfaces();
    Lazy<Mesh>? built;

    internal Lazy<Mesh>? plan { get => built; set => (built, materials) = (value, surfaces); }

    protected internal override void draw(SpacePainter into)
    {
        mesh ??= built?.Value;
        base.draw(into);
    }

    /// <summary>Their outline is thinner than that of creatures.</summary>
    static Material[] makeSurfaces()
    {
        var edge = new Material("outline") { faces = Faces.back };
        edge.set("_Width", 0.0032f);
        return [new("skin"), edge];
    }

    /// <summary>Makes one mesh of all things below, so that a whole village costs two draw calls. They must not move afterwards.</summary>
    internal static Mesh join(Node around)
    {
        var all = around.below<Prop>(hidden: true).Where(prop => prop.built != null && prop.node != around).ToList();
        Matrix4x4.Invert(around.matrix, out var back);
        // Plans differ much in their size, so the processors take them one by one.
        Parallel.ForEach(all.Select(prop => prop.built!).Distinct(), static plan => _ = plan.Value);
        var vertices = new List<Vertex>();
        var indices = new List<uint>();
        foreach (var prop in all)
        {
            var (mesh, place) = (prop.built!.Value, prop.node.matrix * back);
            uint first = (uint)vertices.Count;
            foreach (var vertex in mesh.vertices)
                vertices.Add(vertex with { position = Vector3.Transform(vertex.position, place), normal = Vector3.Normalize(Vector3.TransformNormal(vertex.normal, place)) });
            var (start, count) = mesh.parts[0];
            foreach (uint index in mesh.indices.AsSpan(start, count)) indices.Add(first + index);
        }
        return new([.. vertices], [.. indices], (0, indices.Count), (0, indices.Count));
    }
}
