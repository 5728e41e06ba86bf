namespace engine;

/// <summary>The light and the air of a place.</summary>
public record struct Light(Vector3 sun, Color sunColor, Color shadeColor, Color rimColor, Color fog, float fogDensity)
{
    /// <summary>A mild day without fog. The sun stands above on the left, behind whoever looks along z.</summary>
    public static readonly Light day = new(new(-0.35f, 0.75f, -0.8f), new(1.08f, 1.02f, 0.95f), new(0.56f, 0.48f, 0.74f), new(0.55f, 0.60f, 0.95f),
        new(0.2f, 0.15f, 0.35f), 0);
}
