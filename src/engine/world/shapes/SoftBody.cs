using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace engine;

/// <summary>
/// The soft part of a figure: balls and limbs that melt into each other where they meet. It answers how far a point is from
/// the skin; <see cref="Skin"/> turns that into triangles. It is asked a hundred thousand times for one body, and the first one is
/// wanted at once: what runs so often is compiled for speed from the beginning, which makes that ten times as fast.
/// </summary>
sealed class SoftBody
{
    const MethodImplOptions fast = MethodImplOptions.AggressiveOptimization;
    const float far = 10, degrees = MathF.PI / 180;

    readonly record struct Part(Bone bone, Vector3 from, Vector3 to, Vector3 radii, float endRadius, Quaternion turn, Vector4 color, float melt)
    {
        readonly Vector3 middle = (from + to) / 2;
        readonly float around = Vector3.Distance(from, to) / 2 + MathF.Max(endRadius, largest(radii));
        /// <summary>How much farther a point may be than the body says: flat balls tell too little.</summary>
        readonly float stretch = largest(radii) / MathF.Min(radii.X, MathF.Min(radii.Y, radii.Z));

        /// <summary>Tells cheaply of most parts that the skin is nearer than they are, so that they do not shape it.</summary>
        public bool isFarther(Vector3 point, float skin)
        {
            float reach = around + skin * stretch;
            return skin > 0 && Vector3.DistanceSquared(point, middle) > reach * reach;
        }
    }

    readonly record struct Patch(Vector3 center, Vector3 radii, Vector4 color, float edge);

    readonly List<Part> parts = [];
    readonly List<Patch> patches = [];

    public bool empty => parts.Count == 0;
    public Vector3 low { get; private set; } = new(float.MaxValue);
    public Vector3 high { get; private set; } = new(float.MinValue);

    /// <param name="melt">The width of the soft seam to the parts added before.</param>
    public void ball(Bone bone, Vector3 center, Vector3 radii, Vector4 color, float melt, Vector3 angles)
    {
        var turn = Quaternion.CreateFromYawPitchRoll(angles.Y * degrees, angles.X * degrees, angles.Z * degrees);
        parts.Add(new(bone, center, center, radii, 0, Quaternion.Inverse(turn), color, melt));
        grow(center, largest(radii));
    }

    /// <summary>A round stick whose thickness changes from one end to the other.</summary>
    public void limb(Bone bone, Vector3 from, Vector3 to, float startRadius, float endRadius, Vector4 color, float melt)
    {
        parts.Add(new(bone, from, to, new(startRadius), endRadius, Quaternion.Identity, color, melt));
        grow(from, startRadius);
        grow(to, endRadius);
    }

    /// <summary>Colours the skin inside an ellipsoid without changing its shape: belly, mask, cheeks.</summary>
    public void paint(Vector3 center, Vector3 radii, Vector4 color, float edge) => patches.Add(new(center, radii, color, edge));

    [MethodImpl(fast)]
    public float distance(Vector3 point)
    {
        float result = far;
        foreach (ref readonly var part in CollectionsMarshal.AsSpan(parts))
            if (!part.isFarther(point, result + part.melt)) result = join(result, distance(part, point), part.melt, out _);
        return result;
    }

    [MethodImpl(fast)]
    public Vector3 normal(Vector3 p)
    {
        const float e = 0.012f;
        return Vector3.Normalize(new Vector3(
            distance(p with { X = p.X + e }) - distance(p with { X = p.X - e }),
            distance(p with { Y = p.Y + e }) - distance(p with { Y = p.Y - e }),
            distance(p with { Z = p.Z + e }) - distance(p with { Z = p.Z - e })) + new Vector3(1e-6f));
    }

    /// <summary>The nearest place on the skin; it sets eyes, plates and spines exactly there.</summary>
    public Vector3 snap(Vector3 point, float lift)
    {
        for (int i = 0; i < 6; i++) point -= normal(point) * distance(point) * 0.9f;
        return point + normal(point) * lift;
    }

    /// <summary>Colour and bone weights of a skin point: each part counts as much as it shapes the skin there.</summary>
    [MethodImpl(fast)]
    public Vector4 colorAt(Vector3 point, Span<float> weights)
    {
        float result = far;
        var color = Vector4.One;
        foreach (ref readonly var part in CollectionsMarshal.AsSpan(parts))
        {
            if (part.isFarther(point, result + part.melt)) continue;
            result = join(result, distance(part, point), part.melt, out float share);
            color = Vector4.Lerp(color, part.color, smooth((share - 0.25f) * 2));
            foreach (ref float weight in weights) weight *= 1 - share;
            weights[(int)part.bone] += share;
        }
        foreach (var patch in patches)
        {
            float inside = 1 - ((point - patch.center) / patch.radii).Length();
            color = Vector4.Lerp(color, patch.color, smooth(inside / patch.edge + 0.5f));
        }
        return color;
    }

    /// <summary>1 in the open, towards 0 in creases and under overhangs. It goes into the colours, so that it costs nothing in a frame.</summary>
    public float openness(Vector3 point, Vector3 normal)
    {
        float near = distance(point + normal * 0.06f) / 0.06f, wide = distance(point + normal * 0.22f) / 0.22f;
        return Math.Clamp((near + wide) / 2, 0, 1);
    }

    [MethodImpl(fast)]
    static float distance(in Part part, Vector3 point)
    {
        if (part.from == part.to)
        {
            var p = Vector3.Transform(point - part.from, part.turn);
            float scaled = (p / part.radii).Length(), slope = (p / (part.radii * part.radii)).Length();
            return slope < 1e-5f ? -part.radii.X : scaled * (scaled - 1) / slope;
        }
        var axis = part.to - part.from;
        float along = Math.Clamp(Vector3.Dot(point - part.from, axis) / axis.LengthSquared(), 0, 1);
        return (point - part.from - axis * along).Length() - float.Lerp(part.radii.X, part.endRadius, along);
    }

    /// <summary>The smaller of two distances with a soft seam; share says how much the second one wins.</summary>
    static float join(float a, float b, float width, out float share)
    {
        share = Math.Clamp(0.5f + 0.5f * (a - b) / width, 0, 1);
        return float.Lerp(a, b, share) - width * share * (1 - share);
    }

    void grow(Vector3 center, float radius)
    {
        low = Vector3.Min(low, center - new Vector3(radius));
        high = Vector3.Max(high, center + new Vector3(radius));
    }

    static float largest(Vector3 radii) => MathF.Max(radii.X, MathF.Max(radii.Y, radii.Z));

    static float smooth(float t)
    {
        t = Math.Clamp(t, 0, 1);
        return t * t * (3 - 2 * t);
    }
}
