using System.Runtime.CompilerServices;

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
        var vertices = new List<Vertex>(all.Sum(static prop => prop.built!.Value.vertices.Length));
        var indices = new List<uint>(all.Sum(static prop => prop.built!.Value.parts[0].count));
        foreach (var prop in all)
        {
            var (mesh, place) = (prop.built!.Value, prop.node.matrix * back);
            copy(mesh, place, vertices, indices);
        }
        return new([.. vertices], [.. indices], (0, indices.Count), (0, indices.Count));
    }

    /// <summary>So many corners are worth the best code from the first time on.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    static void copy(Mesh mesh, Matrix4x4 place, List<Vertex> vertices, List<uint> indices)
    {
        uint first = (uint)vertices.Count;
        foreach (ref readonly var vertex in mesh.vertices.AsSpan())
            vertices.Add(vertex with { position = Vector3.Transform(vertex.position, place), normal = Vector3.Normalize(Vector3.TransformNormal(vertex.normal, place)) });
        var (start, count) = mesh.parts[0];
        foreach (uint index in mesh.indices.AsSpan(start, count)) indices.Add(first + index);
    }
}
