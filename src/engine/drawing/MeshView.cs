namespace engine;

/// <summary>Shows a mesh at the place of its node, or moved by bones.</summary>
public class MeshView : Visual
{
    public Mesh? mesh { get; set; }

    /// <summary>One for each part of the mesh.</summary>
    public Material[] materials { get; set; } = [];

    /// <summary>Come before the values of the materials: a flash, a shade. They belong to this view alone.</summary>
    public Values? overrides { get; set; }

    /// <summary>From the mesh to the world, one for each bone; none moves the whole mesh with its node.</summary>
    public Matrix4x4[]? bones { get; set; }

    /// <summary>What the shader must know about this moment; figures tell how far their eyes are shut.</summary>
    protected Vector4 mood { get; set; }

    /// <summary>The light of lamps near it.</summary>
    protected Glow glow { get; set; }

    protected internal override void draw(SpacePainter into)
    {
        if (mesh == null) return;
        int first = bones == null ? into.place(node.matrix) : into.place(bones);
        for (int i = 0; i < mesh.parts.Length && i < materials.Length; i++)
            if (mesh.parts[i].count > 0)
                into.mesh(new(mesh, i, materials[i], materials[i].values.version, overrides, overrides?.version ?? 0, mood, glow, first, bones?.Length ?? 1));
    }
}
