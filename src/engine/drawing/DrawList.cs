using System.Runtime.InteropServices;

namespace engine;

/// <summary>A corner of a quad in clip space, so that one list serves the interface and the world.</summary>
[StructLayout(LayoutKind.Sequential)]
public struct Corner
{
    public Vector4 position;
    public Vector2 place;
    /// <summary>Multiplied by its alpha. Alpha 0 with a colour adds light.</summary>
    public uint color;
    /// <summary>Lowest byte: how much colour is taken away; the next one: how much light is added.</summary>
    public uint shade;
}

/// <summary>What quads do with the mask, which counts for each pixel how many shapes cover it.</summary>
public enum MaskUse : byte { none, inside, outside, raise, lower }

/// <summary>Neighbouring quads that go out in one call. Those without a shade get by with a quicker shader.</summary>
/// <param name="material">Brings a shader of its own; its values had this version when the frame was made.</param>
public readonly record struct Batch(int texture, int first, int count, MaskUse mask, int level, bool shaded, Material? material, int version);

/// <summary>Everything that one frame shows, from back to front. Kept and filled again each frame.</summary>
public sealed class DrawList
{
    Corner[] corners = new Corner[4096];
    int used;
    readonly List<Batch> batchList = [];
    readonly List<Pass> passList = [];
    readonly List<MeshDraw> meshList = [];
    readonly List<Matrix4x4> boneList = [];

    /// <summary>Four corners a quad: upper left, lower left, lower right, upper right.</summary>
    public ReadOnlySpan<Corner> all => corners.AsSpan(0, used);
    public ReadOnlySpan<Batch> batches => CollectionsMarshal.AsSpan(batchList);
    public ReadOnlySpan<Pass> passes => CollectionsMarshal.AsSpan(passList);
    public ReadOnlySpan<MeshDraw> meshes => CollectionsMarshal.AsSpan(meshList);
    public ReadOnlySpan<Matrix4x4> bones => CollectionsMarshal.AsSpan(boneList);

    /// <summary>How the following quads use the mask.</summary>
    public (MaskUse use, int level) mask { get; set; }

    /// <summary>What colours the following quads instead of the usual shader.</summary>
    public Material? material { get; set; }

    /// <summary>Some quads use the mask, so it must be clean at the beginning.</summary>
    public bool masked { get; private set; }

    /// <summary>False if the frame before looked the same; then it need not be drawn again.</summary>
    public bool changed { get; private set; }

    internal void compare(DrawList before) => changed = !passes.SequenceEqual(before.passes) || !batches.SequenceEqual(before.batches)
        || !MemoryMarshal.AsBytes(all).SequenceEqual(MemoryMarshal.AsBytes(before.all))
        || !meshes.SequenceEqual(before.meshes) || !MemoryMarshal.AsBytes(bones).SequenceEqual(MemoryMarshal.AsBytes(before.bones));

    /// <summary>It is shown for one more frame.</summary>
    internal void repeat() => changed = false;

    public void clear()
    {
        used = 0;
        mask = default;
        material = null;
        masked = false;
        batchList.Clear();
        passList.Clear();
        meshList.Clear();
        boneList.Clear();
    }

    /// <summary>What follows belongs to this pass.</summary>
    public void begin(in Pass pass)
    {
        mask = default;
        passList.Add(pass with { firstMesh = meshList.Count, firstBatch = batchList.Count });
    }

    public void add(in MeshDraw draw)
    {
        meshList.Add(draw);
        current.meshes++;
    }

    public int addBones(ReadOnlySpan<Matrix4x4> bones)
    {
        boneList.AddRange(bones);
        return boneList.Count - bones.Length;
    }

    ref Pass current => ref CollectionsMarshal.AsSpan(passList)[^1];

    /// <summary>Makes room for a quad and gives its corners to fill.</summary>
    /// <param name="shaded">Its corners will have a shade.</param>
    public Span<Corner> quad(int texture, bool shaded = false)
    {
        if (used + 4 > corners.Length) Array.Resize(ref corners, corners.Length * 2);
        var list = CollectionsMarshal.AsSpan(batchList);
        ref var pass = ref current;
        if (pass.batches > 0 && list[^1] is var last && last.texture == texture && last.mask == mask.use && last.level == mask.level && last.material == material)
        {
            list[^1] = last with { count = last.count + 1, shaded = last.shaded | shaded };
        }
        else
        {
            batchList.Add(new(texture, used / 4, 1, mask.use, mask.level, shaded, material, material?.values.version ?? 0));
            pass.batches++;
            masked |= mask.use != MaskUse.none;
        }
        used += 4;
        return corners.AsSpan(used - 4, 4);
    }
}
