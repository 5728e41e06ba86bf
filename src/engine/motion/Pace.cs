namespace engine;

/// <summary>How a value goes from one key to the next.</summary>
public enum Pace { smooth, linear, starts, ends, spring, jump }

static class Paces
{
    /// <summary>The part of the way done after a part of the time, both from 0 to 1.</summary>
    public static float at(this Pace pace, float time) => pace switch
    {
        Pace.linear => time,
        Pace.starts => time * time * time,
        Pace.ends => 1 - cube(1 - time),
        // Shoots a tenth over the goal, comes back and rests there.
        Pace.spring => 1 - MathF.Cos(time * MathF.PI * 2.5f) * cube(1 - time),
        Pace.jump => time < 1 ? 0 : 1,
        _ => time * time * (3 - 2 * time),
    };

    static float cube(float value) => value * value * value;
}
