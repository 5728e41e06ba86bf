using System.Runtime.InteropServices;

namespace engine;

/// <summary>A corner of a triangle. The numbers in four bytes go from 0 to 255, those of the detail from -127 to 127.</summary>
[StructLayout(LayoutKind.Sequential)]
public struct Vertex
{
    public Vector3 position, normal;
    /// <summary>Red, green, blue, and how much it glows by itself.</summary>
    public uint color;
    /// <summary>Two bones, in the lower bytes, and how much each moves it; the weights add up to 255.</summary>
    public uint bones, weights;
    /// <summary>Free for the shader: a place on an eye, and whether it is one; the highest byte is gloss.</summary>
    public uint detail;
}

/// <summary>Triangles for the graphics card, which gets them when they are first drawn. They never change.</summary>
/// <param name="parts">For each material, where its triangles begin and how many corners they have.</param>
public sealed class Mesh(Vertex[] vertices, uint[] indices, params (int first, int count)[] parts)
{
    public Vertex[] vertices { get; } = vertices;
    public uint[] indices { get; } = indices;
    public (int first, int count)[] parts { get; } = parts.Length > 0 ? parts : [(0, indices.Length)];
}
