using System.Runtime.CompilerServices;

namespace engine;

/// <summary>Echoes of a room, different on both sides: combs for the tail, all-passes to blur it.</summary>
sealed class Room
{
    sealed class Line(int length)
    {
        public readonly float[] loop = new float[length];
        public int at;
        public float dull;
    }

    /// <summary>Samples after which nothing is heard any more.</summary>
    public const int longest = Sample.rate * 3;

    readonly Line[][] combs = [.. new[] { 0, 23 }.Select(side => new[] { 1687, 1601, 2053, 2251 }.Select(n => new Line(n + side)).ToArray())];
    readonly Line[][] blurs = [.. new[] { 0, 23 }.Select(side => new[] { 605, 480, 245 }.Select(n => new Line(n + side)).ToArray())];

    /// <summary>Gives the echo of one sample on one side, 0 left or 1 right.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public float next(float dry, int side)
    {
        float wet = 0;
        foreach (var comb in combs[side])
        {
            float old = comb.loop[comb.at];
            comb.dull += (old - comb.dull) * 0.62f;
            comb.loop[comb.at] = dry + comb.dull * 0.83f;
            if (++comb.at == comb.loop.Length) comb.at = 0;
            wet += old;
        }
        foreach (var blur in blurs[side])
        {
            float old = blur.loop[blur.at], mixed = wet + old * 0.5f;
            blur.loop[blur.at] = mixed;
            if (++blur.at == blur.loop.Length) blur.at = 0;
            wet = old - mixed * 0.5f;
        }
        return wet * 0.25f;
    }
}
