using System.Runtime.CompilerServices;

namespace engine;

/// <summary>A string as a loop of samples that softens each time around: harps and guitars.</summary>
sealed class PluckedString
{
    readonly double[] loop;
    readonly double pace;
    double now, before, part;
    int at;

    public PluckedString(double frequency, Random random)
    {
        double period = Sample.rate / frequency;
        loop = new double[Math.Max(2, (int)period)];
        // The loop has whole samples and softening delays by half a one; a pace near 1 brings it into tune.
        pace = (loop.Length + 0.5) / period;
        double last = 0;
        for (int i = 0; i < loop.Length; i++) last = loop[i] = last * 0.5 + (random.NextDouble() * 2 - 1) * 0.9;
        double middle = loop.Average();
        for (int i = 0; i < loop.Length; i++) loop[i] -= middle;
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public double next()
    {
        for (part += pace; part >= 1; part--) (before, now) = (now, turn());
        return before + (now - before) * part;
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    double turn()
    {
        double value = loop[at];
        int following = at + 1 == loop.Length ? 0 : at + 1;
        loop[at] = (value + loop[following]) * 0.4985;
        at = following;
        return value;
    }
}
