namespace engine;

/// <summary>How a branch of the interface is drawn: what its ancestors ask for, put together.</summary>
readonly record struct Shade(Area clip, float alpha, float light, float grey, MaskUse mask, int level)
{
    public Shade with(Fader fader) => this with
    {
        alpha = alpha * fader.alpha,
        light = light * fader.light,
        grey = MathF.Max(grey, fader.grey),
    };

    /// <summary>Multiplied with every colour, so that a light grows weaker as a whole.</summary>
    public Vector4 tint(Color color)
    {
        float a = color.a * alpha, bright = a * MathF.Min(light, 1);
        return new(color.r * bright, color.g * bright, color.b * bright, a);
    }

    public uint packed => (uint)(Math.Clamp(grey, 0, 1) * 255) | (uint)(Math.Clamp(light - 1, 0, 1) * 255) << 8;
}
