/// <summary>The usual curves from a start to an end; t goes from 0 to 1.</summary>
public static class Ease
{
    public delegate float Method(float start, float end, float t);

    public static float linear(float start, float end, float t) => start + (end - start) * t;

    /// <summary>Angles in degrees, the short way round.</summary>
    public static float clerp(float start, float end, float t) => start + MathF.IEEERemainder(end - start, 360) * t;

    /// <summary>Runs past the end and swings back.</summary>
    public static float spring(float start, float end, float t)
    {
        t = Math.Clamp(t, 0, 1);
        float swing = MathF.Sin(t * MathF.PI * (0.2f + 2.5f * t * t * t)) * MathF.Pow(1 - t, 2.2f);
        return linear(start, end, (swing + t) * (1 + 1.2f * (1 - t)));
    }

    /// <summary>A blow that rings out around zero.</summary>
    public static float punch(float amplitude, float t) =>
        t is 0 or 1 ? 0 : amplitude * MathF.Pow(2, -10 * t) * MathF.Sin(t * 2 * MathF.PI / 0.3f);

    public static float easeInQuad(float start, float end, float t) => linear(start, end, quad(t));
    public static float easeOutQuad(float start, float end, float t) => linear(start, end, turned(quad, t));
    public static float easeInOutQuad(float start, float end, float t) => linear(start, end, both(quad, t));
    public static float easeInCubic(float start, float end, float t) => linear(start, end, cubic(t));
    public static float easeOutCubic(float start, float end, float t) => linear(start, end, turned(cubic, t));
    public static float easeInOutCubic(float start, float end, float t) => linear(start, end, both(cubic, t));
    public static float easeInQuart(float start, float end, float t) => linear(start, end, quart(t));
    public static float easeOutQuart(float start, float end, float t) => linear(start, end, turned(quart, t));
    public static float easeInOutQuart(float start, float end, float t) => linear(start, end, both(quart, t));
    public static float easeInQuint(float start, float end, float t) => linear(start, end, quint(t));
    public static float easeOutQuint(float start, float end, float t) => linear(start, end, turned(quint, t));
    public static float easeInOutQuint(float start, float end, float t) => linear(start, end, both(quint, t));
    public static float easeInSine(float start, float end, float t) => linear(start, end, sine(t));
    public static float easeOutSine(float start, float end, float t) => linear(start, end, turned(sine, t));
    public static float easeInOutSine(float start, float end, float t) => linear(start, end, (1 - MathF.Cos(MathF.PI * t)) / 2);
    public static float easeInExpo(float start, float end, float t) => linear(start, end, expo(t));
    public static float easeOutExpo(float start, float end, float t) => linear(start, end, turned(expo, t));
    public static float easeInOutExpo(float start, float end, float t) => linear(start, end, both(expo, t));
    public static float easeInCirc(float start, float end, float t) => linear(start, end, circ(t));
    public static float easeOutCirc(float start, float end, float t) => linear(start, end, turned(circ, t));
    public static float easeInOutCirc(float start, float end, float t) => linear(start, end, both(circ, t));
    public static float easeInBounce(float start, float end, float t) => linear(start, end, bounce(t));
    public static float easeOutBounce(float start, float end, float t) => linear(start, end, turned(bounce, t));
    public static float easeInOutBounce(float start, float end, float t) => linear(start, end, both(bounce, t));
    public static float easeInBack(float start, float end, float t) => linear(start, end, back(t));
    public static float easeOutBack(float start, float end, float t) => linear(start, end, turned(back, t));
    public static float easeInOutBack(float start, float end, float t) => linear(start, end, both(farBack, t));
    public static float easeInElastic(float start, float end, float t) => linear(start, end, elastic(t));
    public static float easeOutElastic(float start, float end, float t) => linear(start, end, turned(elastic, t));
    public static float easeInOutElastic(float start, float end, float t) => linear(start, end, both(slowElastic, t));

    static float turned(Func<float, float> curve, float t) => 1 - curve(1 - t);
    static float both(Func<float, float> curve, float t) => t < 0.5f ? curve(2 * t) / 2 : 1 - curve(2 - 2 * t) / 2;

    static float quad(float t) => t * t;
    static float cubic(float t) => t * t * t;
    static float quart(float t) => t * t * t * t;
    static float quint(float t) => t * t * t * t * t;
    static float sine(float t) => 1 - MathF.Cos(t * MathF.PI / 2);
    static float expo(float t) => t == 0 ? 0 : MathF.Pow(2, 10 * (t - 1));
    static float circ(float t) => 1 - MathF.Sqrt(Math.Max(0, 1 - t * t));

    const float overshoot = 1.70158f;
    static float back(float t) => t * t * ((overshoot + 1) * t - overshoot);
    static float farBack(float t) => t * t * ((overshoot * 1.525f + 1) * t - overshoot * 1.525f);

    static float elastic(float t) => swing(t, 0.3f);
    static float slowElastic(float t) => swing(t, 0.45f);
    static float swing(float t, float period) =>
        t is 0 or 1 ? t : -MathF.Pow(2, 10 * (t - 1)) * MathF.Sin((t - 1 - period / 4) * 2 * MathF.PI / period);

    /// <summary>Four parabolas, each lower than the next.</summary>
    static float bounce(float t)
    {
        const float height = 7.5625f, width = 2.75f;
        t = 1 - t;
        float rest = t < 1 / width ? height * t * t
            : t < 2 / width ? height * (t -= 1.5f / width) * t + 0.75f
            : t < 2.5f / width ? height * (t -= 2.25f / width) * t + 0.9375f
            : height * (t -= 2.625f / width) * t + 0.984375f;
        return 1 - rest;
    }
}
