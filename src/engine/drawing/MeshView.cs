namespace engine;

/// <summary>Shows a mesh at the place of its node, or moved by bones.</summary>
public sealed class MeshView : Visual
{
    public Mesh? mesh { get; set; }

    /// <summary>One for each part of the mesh; none leaves the part out.</summary>
    public Material?[] materials { get; set; } = [];

    /// <summary>From the mesh to the world, one for each bone; none moves the whole mesh with its node.</summary>
    public Matrix4x4[]? bones { get; set; }

    protected internal override void draw(SpacePainter into)
    {
        if (mesh == null) return;
        int first = bones == null ? into.place(node.matrix) : into.place(bones);
        for (int i = 0; i < mesh.parts.Length && i < materials.Length; i++)
            if (materials[i] is { } material) into.mesh(mesh, i, material, first, bones?.Length ?? 1);
    }
}
