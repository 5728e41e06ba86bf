/// <summary>A curve in the plane from its first point to its last, drawn towards the one between.</summary>
public sealed class Bezier(Vector2 p0, Vector2 p1, Vector2 p2)
{
    public Vector2 mP0 = p0, mP1 = p1, mP2 = p2;

    public Vector2 GetPoint(float t)
    {
        t = Math.Clamp(t, 0, 1);
        return (1 - t) * (1 - t) * mP0 + 2 * t * (1 - t) * mP1 + t * t * mP2;
    }
}
