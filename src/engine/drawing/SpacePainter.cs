namespace engine;

/// <summary>What things in space draw on: meshes, and quads that hide behind meshes but not behind each other.</summary>
public sealed class SpacePainter
{
    DrawList list = null!;
    Matrix4x4 toClip;

    /// <summary>The camera that looks, and the directions of its picture in the world, for things that face it.</summary>
    public Camera camera { get; private set; } = null!;
    public Vector3 right { get; private set; }
    public Vector3 up { get; private set; }

    internal void begin(Camera by, DrawList into)
    {
        (camera, list) = (by, into);
        (right, up) = (Vector3.Transform(Vector3.UnitX, by.node.turn), Vector3.Transform(Vector3.UnitY, by.node.turn));
        toClip = by.view * by.projection;
    }

    /// <summary>Remembers places for the following meshes and gives the number of the first.</summary>
    public int place(params ReadOnlySpan<Matrix4x4> bones) => list.addBones(bones);

    public void mesh(in MeshDraw draw) => list.add(draw);

    /// <summary>A picture given by its centre and two half edges.</summary>
    public void quad(in Patch patch, Vector3 center, Vector3 toRight, Vector3 toTop, uint color) =>
        quad(patch, center - toRight + toTop, center - toRight - toTop, center + toRight - toTop, center + toRight + toTop, color, color);

    /// <summary>Any four corners; colours are packed, from the top to the bottom edge.</summary>
    public void quad(in Patch patch, Vector3 upperLeft, Vector3 lowerLeft, Vector3 lowerRight, Vector3 upperRight, uint top, uint bottom)
    {
        if (patch.texture == 0) return;
        var corners = list.quad(patch.texture);
        corners[0] = corner(upperLeft, patch.left, patch.top, top);
        corners[1] = corner(lowerLeft, patch.left, patch.bottom, bottom);
        corners[2] = corner(lowerRight, patch.right, patch.bottom, bottom);
        corners[3] = corner(upperRight, patch.right, patch.top, top);
    }

    Corner corner(Vector3 at, float x, float y, uint color) => new() { position = Vector4.Transform(at, toClip), place = new(x, y), color = color };
}
