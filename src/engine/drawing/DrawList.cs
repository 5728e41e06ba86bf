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

/// <summary>Neighbouring quads that go out in one call.</summary>
public readonly record struct Batch(int texture, int first, int count, MaskUse mask, int level);

/// <summary>Everything that one frame shows, from back to front. Kept and filled again each frame.</summary>
public sealed class DrawList
{
    Corner[] corners = new Corner[4096];
    int used;
    readonly List<Batch> batchList = [];

    /// <summary>Four corners a quad: upper left, lower left, lower right, upper right.</summary>
    public ReadOnlySpan<Corner> all => corners.AsSpan(0, used);
    public ReadOnlySpan<Batch> batches => CollectionsMarshal.AsSpan(batchList);

    /// <summary>How the following quads use the mask.</summary>
    public (MaskUse use, int level) mask { get; set; }

    public void clear()
    {
        used = 0;
        mask = default;
        batchList.Clear();
    }

    /// <summary>Makes room for a quad and gives its corners to fill.</summary>
    public Span<Corner> quad(int texture)
    {
        if (used + 4 > corners.Length) Array.Resize(ref corners, corners.Length * 2);
        var list = CollectionsMarshal.AsSpan(batchList);
        if (list.Length > 0 && list[^1] is var last && last.texture == texture && last.mask == mask.use && last.level == mask.level)
            list[^1] = last with { count = last.count + 1 };
        else
            batchList.Add(new(texture, used / 4, 1, mask.use, mask.level));
        used += 4;
        return corners.AsSpan(used - 4, 4);
    }
}
