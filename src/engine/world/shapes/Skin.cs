namespace engine;

/// <summary>
/// Wraps a <see cref="SoftBody"/> in triangles ("surface nets"): one corner in every cell of a grid that the skin crosses, two
/// triangles for every edge of the grid that it crosses.
/// </summary>
sealed class Skin
{
    const int block = 4;

    readonly SoftBody body;
    readonly float cell;
    readonly Vector3 origin;
    readonly int nx, ny, nz;
    readonly float[] distance;
    readonly int[] cornerOf;

    Skin(SoftBody body, float cell)
    {
        (this.body, this.cell) = (body, cell);
        origin = body.low - new Vector3(cell * 2);
        var size = (body.high - body.low) / cell;
        (nx, ny, nz) = ((int)size.X + 5, (int)size.Y + 5, (int)size.Z + 5);
        distance = new float[nx * ny * nz];
        cornerOf = new int[distance.Length];
    }

    /// <param name="cell">Length of a cell; smaller is smoother and slower.</param>
    public static void wrap(SoftBody body, float cell, List<Vertex> vertices, List<uint> indices) => new Skin(body, cell).build(vertices, indices);

    int index(int x, int y, int z) => (z * ny + y) * nx + x;

    void build(List<Vertex> vertices, List<uint> indices)
    {
        Parallel.For(0, (nz + block - 1) / block, z => measure(z * block));
        var points = findCorners(vertices.Count);
        for (int z = 1; z < nz - 1; z++)
            for (int y = 1; y < ny - 1; y++)
                for (int x = 1; x < nx - 1; x++)
                {
                    int i = index(x, y, z), stepY = nx, stepZ = nx * ny;
                    join(i, i + 1, stepY, stepZ, indices);
                    join(i, i + stepY, stepZ, 1, indices);
                    join(i, i + stepZ, 1, stepY, indices);
                }
        var finished = new Vertex[points.Count];
        Parallel.For(0, finished.Length, i => finished[i] = finish(points[i]));
        vertices.AddRange(finished);
    }

    /// <summary>Asks for each point only where the skin is near; elsewhere the middle of a block of points speaks for all.</summary>
    void measure(int firstZ)
    {
        const float middle = (block - 1) / 2f;
        // What the body says is not the exact distance, so twice the way from the middle to a corner must be free.
        float near = cell * middle * 1.75f * 2;
        for (int firstY = 0; firstY < ny; firstY += block)
            for (int firstX = 0; firstX < nx; firstX += block)
            {
                float whole = body.distance(origin + new Vector3(firstX + middle, firstY + middle, firstZ + middle) * cell);
                bool isNear = MathF.Abs(whole) < near;
                for (int z = firstZ; z < Math.Min(firstZ + block, nz); z++)
                    for (int y = firstY; y < Math.Min(firstY + block, ny); y++)
                        for (int x = firstX; x < Math.Min(firstX + block, nx); x++)
                            distance[index(x, y, z)] = isNear ? body.distance(origin + new Vector3(x, y, z) * cell) : whole;
            }
    }

    List<Vector3> findCorners(int first)
    {
        var points = new List<Vector3>();
        for (int z = 0; z < nz - 1; z++)
            for (int y = 0; y < ny - 1; y++)
                for (int x = 0; x < nx - 1; x++)
                {
                    int i = index(x, y, z);
                    if (!crossing(i, out var inside)) continue;
                    cornerOf[i] = first + points.Count;
                    points.Add(origin + (new Vector3(x, y, z) + inside) * cell);
                }
        return points;
    }

    /// <summary>The four cells around an edge of the grid; u and v lead to the neighbours of that edge.</summary>
    void join(int from, int to, int u, int v, List<uint> indices)
    {
        bool fromInside = distance[from] < 0;
        if (fromInside == distance[to] < 0) return;
        int a = cornerOf[from], b = cornerOf[from - u], c = cornerOf[from - u - v], d = cornerOf[from - v];
        foreach (int corner in fromInside ? [a, b, c, a, c, d] : (ReadOnlySpan<int>)[a, c, b, a, d, c]) indices.Add((uint)corner);
    }

    /// <summary>The middle of the points where the skin cuts the twelve edges of a cell.</summary>
    bool crossing(int first, out Vector3 middle)
    {
        Span<float> corner = stackalloc float[8];
        int below = 0;
        for (int i = 0; i < 8; i++)
        {
            corner[i] = distance[first + (i & 1) + (i >> 1 & 1) * nx + (i >> 2) * nx * ny];
            if (corner[i] < 0) below++;
        }
        middle = default;
        if (below is 0 or 8) return false;
        int count = 0;
        for (int i = 0; i < 8; i++)
            for (int axis = 1; axis <= 4; axis <<= 1)
            {
                int j = i | axis;
                if (j == i || corner[i] < 0 == corner[j] < 0) continue;
                middle += Vector3.Lerp(place(i), place(j), corner[i] / (corner[i] - corner[j]));
                count++;
            }
        middle /= count;
        return true;

        static Vector3 place(int i) => new(i & 1, i >> 1 & 1, i >> 2);
    }

    /// <summary>Two bones move a point; the others are too weak to be seen.</summary>
    Vertex finish(Vector3 point)
    {
        point -= body.normal(point) * body.distance(point);
        Span<float> weights = stackalloc float[Skeleton.count];
        var color = body.colorAt(point, weights);
        int first = strongest(weights);
        float weight = weights[first];
        weights[first] = 0;
        int second = strongest(weights);
        uint share = (uint)(255 * weight / (weight + weights[second]) + 0.5f);
        return new()
        {
            position = point, normal = body.normal(point), color = FourBytes.unit(color),
            bones = (uint)(first | second << 8), weights = share | (255 - share) << 8,
        };
    }

    static int strongest(ReadOnlySpan<float> weights)
    {
        int best = 0;
        for (int i = 1; i < weights.Length; i++)
            if (weights[i] > weights[best]) best = i;
        return best;
    }
}
