/// <summary>A light that trembles like a flame, swells or blinks.</summary>
[Templated]
public sealed class CodeEffect_LightFlicker : CodeEffect
{
    /// <summary>One of sin, tri, sqr, saw, inv and noise; anything else is a steady light.</summary>
    public string waveFunction = "sin";
    public float startValue, amplitude = 1, phase, frequency = 0.5f;

    Color originalColor;
    SpaceImage? lamp;

    protected override void onStart()
    {
        lamp = node.get<SpaceImage>();
        if (lamp != null) originalColor = lamp.color;
    }

    protected override void onFrame()
    {
        if (lamp == null) return;
        double turns = (Time.now * fspd + phase) * frequency;
        float strength = startValue + amplitude * wave((float)(turns - Math.Floor(turns)));
        lamp.color = originalColor * new Color(strength, strength, strength, strength);
    }

    float wave(float at) => waveFunction switch
    {
        "sin" => MathF.Sin(MathF.Tau * at),
        "tri" => at < 0.5f ? 4 * at - 1 : 3 - 4 * at,
        "sqr" => at < 0.5f ? 1 : -1,
        "saw" => at,
        "inv" => 1 - at,
        "noise" => 1 - 2 * Random.Shared.NextSingle(),
        _ => 1,
    };
}
