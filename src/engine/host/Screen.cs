namespace engine;

/// <summary>
/// The drawing surface. Its points are pixels from the lower left corner. The interface lives in a space of its own:
/// origin in the middle of the screen, 1080 units from bottom to top.
/// </summary>
public static class Screen
{
    internal const float unitsHigh = 1080;
    internal static IHost? host;
    const double restAfterChange = 0.2;
    static Vector2 lastSize;
    static double lastChange = double.MinValue;
    static bool dragging;

    public static Vector2 size => host?.size ?? new(1920, 1080);

    /// <summary>A tablet is held the other way round, so that what was left is right.</summary>
    public static bool flipped => host?.flipped ?? false;

    /// <summary>Nobody can see it at the moment.</summary>
    public static bool hidden => host?.hidden ?? false;

    /// <summary>The game takes the whole screen.</summary>
    public static bool full
    {
        get => host?.fullScreen ?? false;
        set => host?.fullScreen = value;
    }

    /// <summary>The size has changed; canvases have their new match and size afterwards.</summary>
    public static event Action? resized;

    internal static Vector3 toInterface(Vector2 point) => new((point - size / 2) * (unitsHigh / size.Y), 0);
    internal static Vector2 fromInterface(Vector3 point) => new Vector2(point.X, point.Y) * (size.Y / unitsHigh) + size / 2;

    internal static void follow()
    {
        var now = size;
        if (now == lastSize || now.X < 1 || now.Y < 1) return;
        dragging = Time.real - lastChange < restAfterChange;
        if (lastSize != default) lastChange = Time.real;
        lastSize = now;
        resized?.Invoke();
        foreach (var canvas in Stage.canvases) canvas.fit();
    }

    /// <summary>The size has changed several times in short order: the player is dragging an edge of the window.</summary>
    internal static bool changing => dragging && Time.real - lastChange < restAfterChange;

    internal static void reset()
    {
        resized = null;
        lastSize = default;
        lastChange = double.MinValue;
        dragging = false;
    }
}
