using System.Runtime.CompilerServices;

namespace engine;

/// <summary>Brings a finished mix to the same loudness as all others.</summary>
static class Mastering
{
    /// <summary>A sound that does not go round loses the silence at its end, so that its voice is free again.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public static Sample finish(ReadOnlySpan<float> pairs, bool trims)
    {
        float peak = 0.001f;
        foreach (float value in pairs) peak = MathF.Max(peak, MathF.Abs(value));
        int length = pairs.Length;
        if (trims)
            while (length > 2 && MathF.Abs(pairs[length - 1]) < peak * 0.002f) length--;
        var result = new short[(length + 1) / 2 * 2];
        for (int i = 0; i < result.Length; i++) result[i] = (short)(pairs[i] / peak * 0.9f * short.MaxValue);
        return new(result);
    }

    /// <summary>A short sound from its layers, each at its place between left and right.</summary>
    /// <param name="drive">Above 0 the loudest moments are pressed together, which makes blows dense and their bass audible on small loudspeakers.</param>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public static Sample mix(List<Layer> layers, double room, double drive)
    {
        int length = (int)((layers.Max(l => l.end(0)) + (room > 0 ? 0.9 : 0.02)) * Sample.rate);
        var pairs = new float[length * 2];
        var tone = new float[length];
        for (int n = 0; n < layers.Count; n++)
        {
            Array.Clear(tone);
            layers[n].render(tone, 1, 0, n * 7 + 1);
            float left = (float)Math.Sqrt(1 - layers[n].pan), right = (float)Math.Sqrt(1 + layers[n].pan);
            for (int i = 0; i < length; i++)
            {
                pairs[i * 2] += tone[i] * left;
                pairs[i * 2 + 1] += tone[i] * right;
            }
        }
        if (drive > 0)
        {
            float strength = (float)drive / pairs.Max(MathF.Abs);
            for (int i = 0; i < pairs.Length; i++) pairs[i] = MathF.Tanh(pairs[i] * strength);
        }
        if (room > 0)
        {
            var echo = new Room();
            for (int i = 0; i < pairs.Length; i++) pairs[i] += echo.next(pairs[i] * (float)room, i & 1);
        }
        return finish(pairs, trims: true);
    }
}
