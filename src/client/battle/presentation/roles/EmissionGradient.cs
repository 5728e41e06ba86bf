/// <summary>Lets a creature glow the more, the more power it has gathered.</summary>
[Templated]
public sealed class EmissionGradient : Component
{
    public int minValue, maxValue = 1;
    /// <summary>From the least to the most power.</summary>
    public Color[] gradient = [];

    Color? glow;

    public void updatePower(int power)
    {
        if (minValue == maxValue || gradient.Length == 0) return;
        glow = evaluateColor(Math.Clamp((power - minValue) / (float)(maxValue - minValue), 0, 1));
        apply();
    }

    Color evaluateColor(float at)
    {
        at *= gradient.Length - 1;
        int first = Math.Min((int)at, Math.Max(0, gradient.Length - 2));
        return Color.mix(gradient[first], gradient[Math.Min(first + 1, gradient.Length - 1)], at - first);
    }

    /// <summary>After a flash has covered it.</summary>
    public void apply()
    {
        if (glow is { } color) node.above<CharacterConfig>()?.setEmissionColor(color);
    }

    public void clear() => glow = null;
}
