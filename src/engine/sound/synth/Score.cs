using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace engine;

/// <summary>
/// A piece of music: chords, one a bar, and parts that play over them. A part's bars repeat until the chords end.
/// Tokens are notes ("a4"), degrees of the chord ("1", "3+5"), "-" to hold and "." to rest.
/// </summary>
sealed class Score
{
    public sealed class Part
    {
        public required Instrument instrument;
        public required string[][] bars;
        public double step = 0.125, volume = 0.5, pan, room = 0.3;
        public int octave = 4, from = 1, to = int.MaxValue;

        public string[] barAt(int bar) => bars[(bar - from + 1) % bars.Length];

        /// <summary>How many steps a note lasts. A bar that begins with "-" holds the one before it.</summary>
        public int holdAt(int bar, int step, int end)
        {
            for (int hold = 1; ; hold++)
            {
                if (++step == barAt(bar).Length) (bar, step) = (bar + 1, 0);
                if (bar == end || barAt(bar)[step] != "-") return hold;
            }
        }
    }

    public double tempo = 96, beats = 4;
    public readonly List<Chord> chords = [];
    public readonly List<Part> parts = [];

    /// <param name="tone">Where its samples lie among those of all tones.</param>
    /// <param name="place">The sample at which it begins.</param>
    readonly record struct Note(int part, Range tone, int place, float loud);

    /// <summary>So many samples are mixed at a time: little memory is quicker than much.</summary>
    const int block = 1 << 14;

    double barSeconds => beats * 60 / tempo;

    public Sample render(bool loops)
    {
        var notes = new List<Note>();
        // The same note is computed once, however often the score repeats it.
        var tones = new Dictionary<(Instrument, int, double), Range>();
        int count = 0;
        for (int i = 0; i < parts.Count; i++) write(i, tones, ref count, notes);
        int length = (int)(chords.Count * barSeconds * Sample.rate) + (loops ? 0 : Sample.rate * 3);
        using Scratch samples = new(count), pairs = new(length * 2);
        foreach (var ((instrument, note, seconds), tone) in tones) instrument.play(samples.all[tone], note, seconds);
        mixDown(notes, samples.all, pairs.all, loops);
        return Mastering.finish(pairs.all, trims: !loops);
    }

    /// <summary>Finds misspelt notes before anybody wants to hear them.</summary>
    public void check()
    {
        foreach (string token in parts.SelectMany(p => p.bars).SelectMany(b => b))
            if (token is not ("-" or "."))
                foreach (string name in token.Split('+')) noteOf(name, chords[0], 4);
    }

    void write(int number, Dictionary<(Instrument, int, double), Range> tones, ref int count, List<Note> into)
    {
        var part = parts[number];
        double stepSeconds = part.step * 4 * 60 / tempo;
        var random = new Random(part.bars.Length + part.octave);
        int end = Math.Min(chords.Count, part.to);
        for (int bar = part.from - 1; bar < end; bar++)
        {
            var tokens = part.barAt(bar);
            for (int i = 0; i < tokens.Length; i++)
            {
                if (tokens[i] is "-" or ".") continue;
                int hold = part.holdAt(bar, i, end);
                // Nobody plays exactly on the beat or always equally loud.
                double at = bar * barSeconds + i * stepSeconds + random.NextDouble() * 0.008;
                float loud = (float)(part.volume * (i == 0 ? 1.08 : 0.9 + random.NextDouble() * 0.14));
                double seconds = hold * stepSeconds * 0.96;
                foreach (string name in tokens[i].Split('+'))
                {
                    int note = noteOf(name, chords[bar], part.octave);
                    if (!tones.TryGetValue((part.instrument, note, seconds), out var tone))
                        tones[(part.instrument, note, seconds)] = tone = count..(count += part.instrument.length(seconds));
                    into.Add(new(number, tone, (int)(at * Sample.rate), loud));
                }
            }
        }
    }

    static int noteOf(string name, Chord chord, int octave)
    {
        if (Pitch.tryNote(name, out int note)) return note;
        if (name == "7") return chord.seventh(octave);
        return name.Length == 1 && char.IsAsciiDigit(name[0]) ? chord.note(name[0] - '0', octave) : throw new FormatException($"unknown note '{name}'");
    }

    /// <summary>Puts all parts at their places between left and right, and into the room.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    void mixDown(List<Note> notes, ReadOnlySpan<float> samples, Span<float> pairs, bool loops)
    {
        float[][] voices = [.. parts.Select(static _ => new float[block])];
        Vector4[] places = [.. parts.Select(placeOf)];
        var (length, room) = (pairs.Length / 2, new Room());
        // The room still rings with the end when the music begins again.
        for (int start = loops ? -Room.longest : 0; start < length; start += block)
        {
            foreach (var voice in voices) Array.Clear(voice);
            foreach (var note in notes)
            {
                var tone = samples[note.tone];
                add(tone, note.loud, note.place - start, voices[note.part]);
                // What rings on after the last bar goes on at the beginning.
                if (loops) add(tone, note.loud, note.place - start - length, voices[note.part]);
            }
            for (int i = 0; i < Math.Min(block, length - start); i++)
            {
                var sum = Vector4.Zero;
                for (int n = 0; n < voices.Length; n++) sum += places[n] * voices[n][i];
                float left = sum.X + room.next(sum.Z, 0), right = sum.Y + room.next(sum.W, 1);
                if (start + i >= 0) (pairs[(start + i) * 2], pairs[(start + i) * 2 + 1]) = (left, right);
            }
        }
    }

    /// <summary>How loud a part is on the left and on the right, and the same in the room.</summary>
    static Vector4 placeOf(Part part)
    {
        float left = (float)Math.Sqrt((1 - part.pan) / 2) * 1.41f, right = (float)Math.Sqrt((1 + part.pan) / 2) * 1.41f, echo = (float)part.room;
        return new(left, right, left * echo, right * echo);
    }

    /// <param name="place">Where it begins in this block, which may lie before or behind it.</param>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    static void add(ReadOnlySpan<float> tone, float loud, int place, float[] voice)
    {
        int first = Math.Max(0, place), count = Math.Min(block, place + tone.Length) - first;
        if (count <= 0) return;
        var from = tone.Slice(first - place, count);
        var to = voice.AsSpan(first, count);
        // Eight at a time, and the rest one by one.
        var fromEights = MemoryMarshal.Cast<float, Vector<float>>(from);
        var toEights = MemoryMarshal.Cast<float, Vector<float>>(to);
        for (int i = 0; i < fromEights.Length; i++) toEights[i] += fromEights[i] * loud;
        for (int i = fromEights.Length * Vector<float>.Count; i < count; i++) to[i] += from[i] * loud;
    }
}
