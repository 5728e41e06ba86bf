using System.Runtime.InteropServices;

namespace engine;

/// <summary>Collects the parts of one figure or prop: a soft body, and crisp parts (horns, eyes, plates) set on it.</summary>
sealed class Sculptor
{
    /// <summary>What creases and undersides are multiplied with.</summary>
    static readonly Vector3 shade = new(0.46f, 0.36f, 0.60f);

    readonly List<Vertex> vertices = [];
    readonly List<uint> indices = [], eyeIndices = [];

    public SoftBody body { get; } = new();
    public Skeleton skeleton { get; } = new();

    /// <summary>Where the eyes are; portraits look there.</summary>
    public Vector3 face { get; private set; }

    /// <summary>
    /// A tube through points with a radius at each: horns, quills and tails. With points on one line it makes everything that
    /// comes off a lathe: roofs, rings, mushrooms.
    /// </summary>
    public void tube(Bone bone, Vector4 from, Vector4 to, ReadOnlySpan<Vector3> path, ReadOnlySpan<float> radii, float gloss = 0, int sides = 8, float flat = 1)
    {
        int first = vertices.Count;
        var whole = path[^1] - path[0];
        var forward = Vector3.Normalize(whole.LengthSquared() > 1e-6f ? whole : path[1] - path[0]);
        var side = across(forward);
        for (int ring = 0; ring < path.Length; ring++)
        {
            var direction = path[Math.Min(ring + 1, path.Length - 1)] - path[Math.Max(ring - 1, 0)];
            // What comes off a lathe may step back, but its rings must not flip.
            if (Vector3.Dot(direction, forward) > 1e-5f) forward = Vector3.Normalize(direction);
            side = Vector3.Normalize(side - forward * Vector3.Dot(side, forward));
            var up = Vector3.Cross(forward, side);
            var color = Vector4.Lerp(from, to, ring / (path.Length - 1f));
            for (int i = 0; i < sides; i++)
            {
                var (sine, cosine) = MathF.SinCos(i * MathF.Tau / sides);
                add(bone, path[ring] + (side * cosine + up * sine * flat) * MathF.Max(radii[ring], 0.001f), color, new(0, 0, 0, gloss));
            }
        }
        wrap(first, path.Length - 1, sides, outwards: true);
        smoothNormals(first);
    }

    /// <summary>An ellipsoid that looks somewhere. Its own gloss and a hard edge set it off from the skin.</summary>
    public void bead(Bone bone, Vector3 center, Vector3 radii, Vector4 color, float gloss, Vector3 look, int rings) =>
        dome(bone, center, look, radii, color, -1, new(0, 0, 0, gloss), rings);

    /// <summary>Iris, pupil and lid are drawn by the shader.</summary>
    public void eye(Bone bone, Vector3 center, Vector3 look, float radius, float height, Vector4 iris)
    {
        face = new(0, center.Y, center.Z);
        int start = indices.Count;
        dome(bone, center, look, new(radius, radius * height, radius * 0.5f), iris, -0.2f, new(1, 1, 1, 0), 6);
        eyeIndices.AddRange(CollectionsMarshal.AsSpan(indices)[start..]);
        indices.RemoveRange(start, indices.Count - start);
    }

    /// <param name="back">How far behind its middle it ends, from 0 to -1, where it is closed.</param>
    /// <param name="detail">x and y are multiplied with the place on the dome.</param>
    void dome(Bone bone, Vector3 center, Vector3 look, Vector3 radii, Vector4 color, float back, Vector4 detail, int rings)
    {
        int first = vertices.Count, sides = rings * 2;
        look = Vector3.Normalize(look);
        Vector3 right = across(look), up = Vector3.Cross(look, right);
        for (int ring = 0; ring <= rings; ring++)
        {
            float depth = MathF.Cos(ring / (float)rings * MathF.Acos(back)), wide = MathF.Sqrt(MathF.Max(0, 1 - depth * depth));
            for (int i = 0; i < sides; i++)
            {
                var (sine, cosine) = MathF.SinCos(i * MathF.Tau / sides);
                var on = new Vector3(cosine * wide, sine * wide, depth);
                Vector3 inSpace(Vector3 v) => right * v.X + up * v.Y + look * v.Z;
                add(bone, center + inSpace(on * radii), color, detail * new Vector4(on.X, on.Y, 1, 1));
                CollectionsMarshal.AsSpan(vertices)[^1].normal = Vector3.Normalize(inSpace(on / radii));
            }
        }
        wrap(first, rings, sides, outwards: false);
    }

    static Vector3 across(Vector3 direction) =>
        Vector3.Normalize(Vector3.Cross(MathF.Abs(direction.Y) > 0.9f ? Vector3.UnitX : Vector3.UnitY, direction));

    /// <summary>Triangles between neighbouring rings of corners.</summary>
    void wrap(int first, int rings, int sides, bool outwards)
    {
        for (int ring = 0; ring < rings; ring++)
            for (int i = 0; i < sides; i++)
            {
                int a = first + ring * sides + i, b = first + ring * sides + (i + 1) % sides, c = a + sides, d = b + sides;
                foreach (int corner in outwards ? [a, b, c, b, d, c] : (ReadOnlySpan<int>)[a, c, b, b, c, d]) indices.Add((uint)corner);
            }
    }

    void add(Bone bone, Vector3 position, Vector4 color, Vector4 detail) =>
        vertices.Add(new() { position = position, color = FourBytes.unit(color), detail = FourBytes.signed(detail), bones = (uint)bone, weights = 255 });

    void smoothNormals(int first)
    {
        var sums = new Vector3[vertices.Count - first];
        for (int i = indices.Count - 3; i >= 0 && indices[i] >= first; i -= 3)
        {
            int a = (int)indices[i], b = (int)indices[i + 1], c = (int)indices[i + 2];
            var normal = Vector3.Cross(vertices[b].position - vertices[a].position, vertices[c].position - vertices[a].position);
            foreach (int corner in (ReadOnlySpan<int>)[a, b, c]) sums[corner - first] += normal;
        }
        var made = CollectionsMarshal.AsSpan(vertices)[first..];
        for (int i = 0; i < sums.Length; i++) made[i].normal = Vector3.Normalize(sums[i] + new Vector3(1e-9f));
    }

    /// <summary>
    /// Wraps the body, puts its soft shadows into the colours of all parts and gives two parts of one mesh: everything, and once
    /// more everything but the eyes for the outline, since eyes draw their own rim.
    /// </summary>
    public Mesh finish(float cell)
    {
        if (!body.empty) Skin.wrap(body, cell, vertices, indices);
        var all = vertices.ToArray();
        uint lastEye = eyeIndices.Count > 0 ? eyeIndices.Max() : 0;
        var eyes = new HashSet<uint>(eyeIndices);
        if (!body.empty) Parallel.For(0, all.Length, i =>
        {
            if (i > lastEye || !eyes.Contains((uint)i)) darken(ref all[i]);
        });
        return new(all, [.. indices, .. eyeIndices], (0, indices.Count + eyeIndices.Count), (0, indices.Count));
    }

    void darken(ref Vertex vertex)
    {
        var by = Vector3.Lerp(shade, Vector3.One, body.openness(vertex.position, vertex.normal));
        uint color = vertex.color;
        uint part(int shift, float factor) => (uint)((color >> shift & 255) * factor) << shift;
        vertex.color = part(0, by.X) | part(8, by.Y) | part(16, by.Z) | color & 0xFF000000;
    }
}
