using System.Collections.Concurrent;

namespace engine;

/// <summary>Adds up what plays. Runs on the thread of the device, or on the clock where there is none.</summary>
sealed class Mixer
{
    const int mostVoices = 48;
    readonly ConcurrentQueue<Playing> starting = new();
    readonly List<Playing> playing = [];

    public void start(Playing sound) => starting.Enqueue(sound);

    public void fill(Span<float> pairs)
    {
        pairs.Clear();
        run(pairs.Length / 2, pairs);
        // Many loud sounds together are rounded off instead of crackling.
        foreach (ref float value in pairs) value = MathF.Tanh(value);
    }

    /// <summary>Lets time pass without a device, so that waiting for the end of a sound goes on.</summary>
    public void skip(double seconds) => run((int)(seconds * Sample.rate), default);

    void run(int count, Span<float> into)
    {
        while (starting.TryDequeue(out var fresh))
        {
            if (playing.Count >= mostVoices) dropOldest();
            playing.Add(fresh);
        }
        for (int i = playing.Count - 1; i >= 0; i--)
        {
            if (!advance(playing[i], count, into)) continue;
            var ended = playing[i];
            ended.ended = true;
            playing.RemoveAt(i);
            if (ended.sound.isMusic) forgetUnheard(ended.sound);
        }
    }

    void forgetUnheard(SoundEvent music)
    {
        if (playing.TrueForAll(other => other.sound != music)) music.forget();
    }

    void dropOldest()
    {
        int at = playing.FindIndex(static p => !p.sound.loops);
        if (at < 0) return;
        playing[at].ended = true;
        playing.RemoveAt(at);
    }

    /// <summary>True when the sound has ended.</summary>
    static bool advance(Playing sound, int count, Span<float> into)
    {
        if (sound.stopping && !sound.fadesOut) return true;
        // What nobody hears needs no samples, unless somebody waits for its end.
        if (into.IsEmpty && sound.sound.loops) return sound.stopping;
        var prepared = sound.sound.prepare();
        // Music takes a moment to be computed; until then its voice waits.
        if (!prepared.IsCompleted) return sound.stopping;
        if (!prepared.IsCompletedSuccessfully || prepared.Result.length < 2) return true;
        var sample = prepared.Result;
        var pairs = sample.pairs;
        float volume = sound.sound.volume * sound.sound.group.volume * sound.sound.group.snapshot / short.MaxValue;
        // Music that goes on in the middle comes in gently.
        float fadeStep = sound.stopping ? (float)(1 / Math.Max(1, sound.sound.fadeOut * Sample.rate)) : sound.fade < 1 ? -2f / Sample.rate : 0;
        for (int i = 0; i < count; i++)
        {
            int at = (int)sound.position;
            if (at >= sample.length - 1)
            {
                if (!sound.sound.loops) return true;
                sound.position -= sample.length - 1;
                at = (int)sound.position;
            }
            if (!into.IsEmpty)
            {
                float part = (float)(sound.position - at), loud = volume * sound.fade;
                into[i * 2] += float.Lerp(pairs[at * 2], pairs[at * 2 + 2], part) * loud;
                into[i * 2 + 1] += float.Lerp(pairs[at * 2 + 1], pairs[at * 2 + 3], part) * loud;
            }
            sound.position += sound.pitch;
            sound.fade = MathF.Min(1, sound.fade - fadeStep);
            if (sound.fade <= 0) return true;
        }
        if (sound.sound.loops && !sound.stopping) sound.sound.place = sound.position;
        return false;
    }
}
