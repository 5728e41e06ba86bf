namespace engine;

/// <summary>A look from a point in a direction of length 1.</summary>
public readonly record struct Ray(Vector3 origin, Vector3 direction)
{
    /// <summary>Whether it meets a capsule around the line from one point to the other, and how far away.</summary>
    public bool meets(Vector3 foot, Vector3 top, float radius, out float distance)
    {
        var (line, way) = (top - foot, foot - origin);
        float slant = Vector3.Dot(direction, line), length = line.LengthSquared(), across = length - slant * slant;
        // Where on the line the ray comes nearest; anywhere if both run the same way.
        float at = across < 1e-6f ? 0 : Math.Clamp((slant * Vector3.Dot(direction, way) - Vector3.Dot(line, way)) / across, 0, 1);
        var near = foot + line * at;
        distance = Vector3.Dot(near - origin, direction);
        return distance > 0 && Vector3.DistanceSquared(origin + direction * distance, near) <= radius * radius;
    }
}
