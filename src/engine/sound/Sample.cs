namespace engine;

/// <summary>A finished sound: 48,000 pairs of left and right samples a second.</summary>
public sealed class Sample(short[] pairs)
{
    public const int rate = 48_000;

    internal readonly short[] pairs = pairs;
    public int length => pairs.Length / 2;
}
