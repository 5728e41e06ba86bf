namespace engine;

/// <summary>The drawing surface.</summary>
public static class Screen
{
    internal static IHost? host;

    public static Vector2 size => host?.size ?? new(1920, 1080);
}
