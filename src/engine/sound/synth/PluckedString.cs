using System.Runtime.CompilerServices;

namespace engine;

/// <summary>A string as a loop of samples that softens each time around: harps and guitars.</summary>
sealed class PluckedString
{
    /// <summary>Where along the string the finger is, and how much of its scratch is heard.</summary>
    const double place = 0.22, scratch = 0.3;

    readonly double[] loop;
    readonly double bend;
    double before, softBefore, tuned;
    int at;

    public PluckedString(double frequency, Random random)
    {
        double period = Sample.rate / frequency;
        loop = new double[Math.Max(2, (int)(period - 1))];
        // Softening delays by half a sample; the rest of the period, up to one and a half, is left to a filter that only delays.
        double rest = period - loop.Length - 0.5;
        bend = (1 - rest) / (1 + rest);
        for (int i = 0; i < loop.Length; i++) loop[i] = (i < loop.Length * place ? 1 : 0) + (random.NextDouble() * 2 - 1) * scratch;
        double middle = loop.Average();
        for (int i = 0; i < loop.Length; i++) loop[i] -= middle;
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public double next()
    {
        double value = loop[at], soft = (value + before) * 0.4985;
        loop[at] = tuned = (soft - tuned) * bend + softBefore;
        (before, softBefore) = (value, soft);
        if (++at == loop.Length) at = 0;
        return value;
    }
}
