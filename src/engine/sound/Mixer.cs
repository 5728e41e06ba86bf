using System.Collections.Concurrent;

namespace engine;

/// <summary>Adds up what plays. Runs on the thread of the device, or on the clock where there is none.</summary>
sealed class Mixer
{
    const int mostVoices = 48;
    /// <summary>Sums stay as they are up to here.</summary>
    const float knee = 0.7f;
    /// <summary>So many seconds take the click away where a sound is cut off, and where a tune begins while its end still
    /// rings. Music that goes on in the middle comes in gently.</summary>
    const double cut = 0.006, entry = 0.02, comeback = 0.5;
    readonly ConcurrentQueue<Playing> starting = new();
    readonly List<Playing> playing = [];

    public void start(Playing sound) => starting.Enqueue(sound);

    public void fill(Span<float> pairs)
    {
        pairs.Clear();
        run(pairs.Length / 2, pairs);
        // Many loud sounds together are rounded off instead of crackling.
        foreach (ref float value in pairs)
            if (MathF.Abs(value) is > knee and var loud) value = MathF.CopySign(knee + (1 - knee) * MathF.Tanh((loud - knee) / (1 - knee)), value);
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
        if (playing.Find(static p => !p.sound.loops && !p.stopping) is { } oldest) oldest.stopping = true;
    }

    /// <summary>True when the sound has ended.</summary>
    static bool advance(Playing sound, int count, Span<float> into)
    {
        // What nobody hears needs no samples, unless somebody waits for its end.
        if (into.IsEmpty && sound.sound.loops) return sound.stopping;
        var prepared = sound.sound.prepare();
        // Music takes a moment to be computed; until then its voice waits.
        if (!prepared.IsCompleted) return sound.stopping;
        if (!prepared.IsCompletedSuccessfully || prepared.Result.length < 2) return true;
        var sample = prepared.Result;
        var pairs = sample.pairs;
        // The volume glides from one call to the next: in steps it would crackle.
        float volume = sound.sound.volume * sound.sound.group.volume * sound.sound.group.snapshot / short.MaxValue;
        float loud = sound.volume ?? volume, change = (volume - loud) / count, fadeStep = fadeOf(sound);
        sound.volume = volume;
        if (sound is { waits: true, fade: 0 }) return sound.stopping;
        for (int i = 0; i < count; i++, loud += change)
        {
            int at = (int)sound.position;
            if (at >= sample.length - (sound.sound.loops ? 0 : 1))
            {
                if (!sound.sound.loops) return true;
                sound.position -= sample.length;
                at = (int)sound.position;
            }
            if (!into.IsEmpty)
            {
                int next = at + 1 == sample.length ? 0 : at + 1;
                float part = (float)(sound.position - at), now = loud * sound.fade;
                into[i * 2] += float.Lerp(pairs[at * 2], pairs[next * 2], part) * now;
                into[i * 2 + 1] += float.Lerp(pairs[at * 2 + 1], pairs[next * 2 + 1], part) * now;
            }
            sound.position += sound.pitch;
            sound.fade = Math.Clamp(sound.fade + fadeStep, 0, 1);
            if (sound.fade == 0) return sound.stopping;
        }
        if (sound.sound.loops && !sound.stopping) sound.sound.place = sound.position;
        return false;
    }

    /// <summary>How its loudness changes from one sample to the next.</summary>
    static float fadeOf(Playing sound)
    {
        bool goes = sound.stopping || sound.waits;
        double seconds = !goes ? (sound.resumes ? comeback : entry) : sound.fadesOut ? Math.Max(cut, sound.sound.fadeOut) : cut;
        return (float)((goes ? -1 : 1) / (seconds * Sample.rate));
    }
}
