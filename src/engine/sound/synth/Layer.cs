using System.Runtime.CompilerServices;

namespace engine;

enum Wave { sine, triangle, saw, square, noise, pluck }

/// <summary>One simple tone; a sound is a few of them together.</summary>
sealed record Layer(Wave wave)
{
    /// <summary>Frequencies at the beginning and the end; in an instrument multiples of the note.</summary>
    public double from = 1, to = 1;
    public double at, length = 0.3, attack = 0.004, volume = 1, pan;
    /// <summary>What remains while a note is held; 0 fades away like a bell.</summary>
    public double sustain;
    /// <summary>Cut-off frequencies; the low-pass glides like the pitch.</summary>
    public double lowFrom = 20_000, lowTo = 20_000, high;
    /// <summary>A second tone that bends this one: its frequency as a multiple, and how strongly, 1 being warm and 3 shrill.</summary>
    public double bendRatio, bendDepth;
    public double vibratoRate, vibratoDepth;
    /// <summary>Two copies, this many hundredths of a half tone apart, make a wide, warm sound.</summary>
    public double spread;

    /// <summary>Adds the tone to a buffer. <paramref name="note"/> is the frequency that ratios refer to.</summary>
    public void render(Span<float> into, double note, double hold, int seed)
    {
        if (spread > 0)
        {
            double half = Math.Pow(2, spread / 2400);
            add(into, note * half, hold, seed, 0.6);
            add(into, note / half, hold, seed + 1, 0.6);
        }
        else
        {
            add(into, note, hold, seed, 1);
        }
    }

    public double end(double hold) => at + (sustain > 0 ? hold + length : length);

    /// <summary>Pitch, loudness and filters move slowly: they are computed once for so many samples.</summary>
    const int block = 32;

    // Millions of samples pass here for one piece of music, most of them before the runtime would notice that it is worth good code.
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    void add(Span<float> into, double note, double hold, int seed, double loudness)
    {
        const double step = 1.0 / Sample.rate;
        int first = (int)(at * Sample.rate), count = Math.Min(into.Length - first, (int)((end(hold) - at) * Sample.rate));
        if (count <= 0) return;
        var random = new Random(seed);
        var @string = wave == Wave.pluck ? new PluckedString(note * from, random) : null;
        double phase = 0, bend = 0, low = 0, low2 = 0, dc = 0, glideEnd = sustain > 0 ? Math.Max(length, 0.01) : length;
        // The phase counts whole turns.
        double bendTurns = bendDepth / Math.Tau;
        double highCut = high > 0 ? 1 - Math.Exp(-Math.Tau * high * step) : 0, level = envelope(0, hold);
        for (int start = 0; start < count; start += block)
        {
            double t = (start + block / 2) * step, way = Math.Min(1, t / glideEnd);
            double frequency = note * from * (to == from ? 1 : Math.Pow(to / from, way));
            if (vibratoDepth > 0) frequency *= 1 + vibratoDepth * Math.Min(1, t * 3) * Math.Sin(t * vibratoRate * Math.Tau);
            // Two gentle low-passes in a row; the high-pass takes away what is slower than it.
            double cut = 1 - Math.Exp(-Math.Tau * Math.Min(20_000, lowFrom * (lowTo == lowFrom ? 1 : Math.Pow(lowTo / lowFrom, way))) * step);
            double pace = frequency * step, bendPace = pace * bendRatio, change = (envelope((start + block) * step, hold) - level) / block;
            for (int i = start; i < Math.Min(start + block, count); i++)
            {
                double bent = phase;
                if (bendDepth > 0)
                {
                    bend += bendPace;
                    bend -= Math.Floor(bend);
                    bent += bendTurns * level * sine(bend);
                }
                double value = wave switch
                {
                    Wave.noise => random.NextDouble() * 2 - 1,
                    Wave.pluck => @string!.next(),
                    _ => shape(bent - Math.Floor(bent), pace),
                };
                phase += pace;
                phase -= Math.Floor(phase);
                low += (value - low) * cut;
                low2 += (low - low2) * cut;
                value = low2;
                if (high > 0)
                {
                    dc += (value - dc) * highCut;
                    value -= dc;
                }
                into[first + i] += (float)(value * level * volume * loudness);
                level += change;
            }
        }
    }

    double envelope(double t, double hold)
    {
        // Nothing fades before it is there.
        double rise = attack > 0 ? Math.Min(1, t / attack) : 1, since = Math.Max(0, t - attack);
        if (sustain <= 0) return rise * Math.Exp(-5 * since / Math.Max(length - attack, 0.01)) * Math.Min(1, (length - t) * 200);
        double held = sustain + (1 - sustain) * Math.Exp(-4 * since / length);
        return rise * held * (t <= hold ? 1 : Math.Max(0, 1 - (t - hold) / length));
    }

    /// <summary>Corners are rounded over one sample, else high tones would ring with false ones.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    double shape(double at, double step) => wave switch
    {
        Wave.sine => sine(at),
        Wave.triangle => 1 - 4 * Math.Abs(at - 0.5),
        Wave.saw => 2 * at - 1 - corner(at, step),
        _ => (at < 0.5 ? 1 : -1) + corner(at, step) - corner((at + 0.5) % 1, step),
    };

    /// <summary>Of a part of a round. Exact to a hundred thousandth, and much quicker than the exact one.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    static double sine(double part)
    {
        // Folded into the quarter around 0, where a short series is enough.
        double x = part < 0.25 ? part : part < 0.75 ? 0.5 - part : part - 1, y = x * x;
        return x * (6.2831853 + y * (-41.341702 + y * (81.605249 + y * (-76.705860 + y * 42.058693))));
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    static double corner(double at, double step)
    {
        if (at < step) { at /= step; return at + at - at * at - 1; }
        if (at > 1 - step) { at = (at - 1) / step; return at * at + at + at + 1; }
        return 0;
    }
}
