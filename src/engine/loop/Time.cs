namespace engine;

/// <summary>The clocks of the program, in seconds. Doubles, because a desktop client runs for days.</summary>
public static class Time
{
    /// <summary>Length of a fixed step.</summary>
    public const double step = 0.02;

    /// <summary>How fast scaled time runs; 0 holds delayed calls, routines and animators.</summary>
    public static double scale { get; set; } = 1;

    /// <summary>Scaled time of this frame.</summary>
    public static double now { get; internal set; }
    /// <summary>Unscaled time of this frame.</summary>
    public static double real { get; internal set; }
    /// <summary>Time of the current fixed step; lags behind <see cref="real"/> by less than a step.</summary>
    public static double stepNow { get; internal set; }
    public static float delta { get; internal set; }
    public static float realDelta { get; internal set; }
    public static int frame { get; internal set; }
    /// <summary>
    /// How long the player has been able to look: however long a frame takes, he sees a single picture, and nothing new while a view waits
    /// for its art.
    /// </summary>
    public static double seen { get; internal set; }

    internal static void reset()
    {
        scale = 1;
        now = 0;
        real = 0;
        seen = 0;
        stepNow = 0;
        delta = 0;
        realDelta = 0;
        frame = 0;
    }
}
