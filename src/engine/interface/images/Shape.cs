using System.Runtime.InteropServices;

namespace engine;

/// <summary>A flat figure of triangles. Its outlines get a soft rim, so that edges look smooth at every angle.</summary>
public sealed class Shape
{
    readonly List<(Vector2 a, Vector2 b, Vector2 c)> triangles = [];
    readonly List<(Vector2[] corners, bool hole)> outlines = [];

    public void clear()
    {
        triangles.Clear();
        outlines.Clear();
    }

    /// <summary>A triangle from the centre to each pair of neighbours. A closed one goes all around, an open one is a sector.</summary>
    public void fan(Vector2 center, ReadOnlySpan<Vector2> points, bool closed = true)
    {
        if (points.Length < 2) return;
        for (int i = closed ? 0 : 1; i < points.Length; i++) triangles.Add((center, points[(i + points.Length - 1) % points.Length], points[i]));
        outlines.Add((closed ? points.ToArray() : [center, .. points], false));
    }

    /// <summary>The band between two lines with equally many points: a ring if it is closed.</summary>
    public void band(ReadOnlySpan<Vector2> inner, ReadOnlySpan<Vector2> outer, bool closed = true)
    {
        int count = Math.Min(inner.Length, outer.Length);
        if (count < 2) return;
        for (int i = closed ? 0 : 1; i < count; i++)
        {
            int before = (i + count - 1) % count;
            triangles.Add((inner[before], outer[before], outer[i]));
            triangles.Add((inner[before], outer[i], inner[i]));
        }
        var back = inner.ToArray();
        if (closed)
        {
            outlines.Add((outer.ToArray(), false));
            outlines.Add((back, true));
            return;
        }
        Array.Reverse(back);
        outlines.Add(([.. outer, .. back], false));
    }

    /// <summary>Any polygon whose sides do not cross, also one with bays.</summary>
    public void polygon(ReadOnlySpan<Vector2> corners)
    {
        if (corners.Length < 3) return;
        outlines.Add((corners.ToArray(), false));
        var left = new List<Vector2>(corners.Length);
        left.AddRange(corners);
        if (turn(corners) < 0) left.Reverse();
        // Cuts off corners that hold no other one, until a triangle is left. A full round without any means crossed sides.
        for (int i = 0, tries = 0; left.Count > 3 && tries < left.Count; i++)
        {
            int at = i % left.Count;
            var ear = (left[(at + left.Count - 1) % left.Count], left[at], left[(at + 1) % left.Count]);
            if (side(ear.Item1, ear.Item2, ear.Item3) <= 0 || left.Exists(p => p != ear.Item1 && p != ear.Item2 && p != ear.Item3 && inside(ear, p)))
            {
                tries++;
                continue;
            }
            triangles.Add(ear);
            left.RemoveAt(at);
            tries = 0;
        }
        if (left.Count == 3) triangles.Add((left[0], left[1], left[2]));
    }

    public bool holds(Vector2 point)
    {
        foreach (var triangle in triangles)
            if (inside(triangle, point)) return true;
        return false;
    }

    /// <summary>Cuts the shape out of a picture that would fill the area.</summary>
    internal void draw(Quads into, in Patch patch, Area area)
    {
        uint white = Color.white.pack();
        foreach (var (a, b, c) in CollectionsMarshal.AsSpan(triangles)) into.cut(patch, area, a, b, c, a, white, white);
        foreach (var (corners, hole) in outlines)
        {
            float away = (hole ? -1 : 1) * MathF.Sign(turn(corners)) / into.scale;
            for (int i = 0; i < corners.Length; i++)
            {
                int next = (i + 1) % corners.Length;
                Vector2 from = corners[i], to = corners[next];
                into.cut(patch, area, from, from + outwards(corners, i) * away, to + outwards(corners, next) * away, to, white, 0);
            }
        }
    }

    /// <summary>Away from a corner, so far that the rim has the same width on both of its sides.</summary>
    static Vector2 outwards(Vector2[] corners, int at)
    {
        var before = normal(corners[at] - corners[(at + corners.Length - 1) % corners.Length]);
        var after = normal(corners[(at + 1) % corners.Length] - corners[at]);
        var both = before + after;
        return both.LengthSquared() < 0.1f ? after : both / MathF.Max(0.5f, both.LengthSquared() / 2);
    }

    static Vector2 normal(Vector2 way) => way == default ? default : Vector2.Normalize(new(way.Y, -way.X));

    /// <summary>Twice the area, positive against the clock.</summary>
    static float turn(ReadOnlySpan<Vector2> corners)
    {
        float sum = 0;
        for (int i = 0; i < corners.Length; i++) sum += cross(corners[i], corners[(i + 1) % corners.Length]);
        return sum;
    }

    static float cross(Vector2 a, Vector2 b) => a.X * b.Y - a.Y * b.X;
    static float side(Vector2 a, Vector2 b, Vector2 point) => cross(b - a, point - a);

    static bool inside((Vector2 a, Vector2 b, Vector2 c) of, Vector2 point)
    {
        float first = side(of.a, of.b, point), second = side(of.b, of.c, point), third = side(of.c, of.a, point);
        return first >= 0 && second >= 0 && third >= 0 || first <= 0 && second <= 0 && third <= 0;
    }
}
