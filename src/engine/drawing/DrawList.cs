using System.Runtime.InteropServices;

namespace engine;

/// <summary>A corner of a quad in clip space, so that one list serves the interface and the world.</summary>
[StructLayout(LayoutKind.Sequential)]
public struct Corner
{
    public Vector4 position;
    public Vector2 place;
    public uint color;
}

/// <summary>Neighbouring quads that go out in one call.</summary>
public readonly record struct Batch(int texture, int first, int count);

/// <summary>Everything that one frame shows, from back to front. Kept and filled again each frame.</summary>
public sealed class DrawList
{
    Corner[] corners = new Corner[4096];
    int used;
    readonly List<Batch> batchList = [];

    /// <summary>Four corners a quad: upper left, lower left, lower right, upper right.</summary>
    public ReadOnlySpan<Corner> all => corners.AsSpan(0, used);
    public IReadOnlyList<Batch> batches => batchList;

    public void clear()
    {
        used = 0;
        batchList.Clear();
    }

    /// <summary>Makes room for a quad and gives its corners to fill.</summary>
    public Span<Corner> quad(int texture)
    {
        if (used + 4 > corners.Length) Array.Resize(ref corners, corners.Length * 2);
        if (batchList.Count > 0 && batchList[^1].texture == texture) batchList[^1] = batchList[^1] with { count = batchList[^1].count + 1 };
        else batchList.Add(new(texture, used / 4, 1));
        used += 4;
        return corners.AsSpan(used - 4, 4);
    }
}
