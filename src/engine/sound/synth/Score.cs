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
    }

    public double tempo = 96, beats = 4, room = 0.25;
    public readonly List<Chord> chords = [];
    public readonly List<Part> parts = [];

    double barSeconds => beats * 60 / tempo;

    /// <summary>What rings on after the last bar is heard at the beginning of the next round.</summary>
    public Sample render(bool loops)
    {
        int length = (int)(chords.Count * barSeconds * Sample.rate);
        int tail = loops ? 0 : Sample.rate * 3;
        var dry = new float[(length + tail) * 2];
        var wet = new float[(length + tail) * 2];
        // The same note is computed once, however often the score repeats it.
        var tones = new Dictionary<(Instrument, int, double), float[]>();
        foreach (var part in parts) play(part, tones, dry, wet);
        addRoom(dry, wet, rounds: loops ? 2 : 1);
        return Mastering.finish(dry, trims: !loops);
    }

    /// <summary>Finds misspelt notes before anybody wants to hear them.</summary>
    public void check()
    {
        foreach (string token in parts.SelectMany(p => p.bars).SelectMany(b => b))
            if (token is not ("-" or "."))
                foreach (string name in token.Split('+')) noteOf(name, chords[0], 4);
    }

    void play(Part part, Dictionary<(Instrument, int, double), float[]> tones, float[] dry, float[] wet)
    {
        double stepSeconds = part.step * 4 * 60 / tempo;
        var random = new Random(part.bars.Length + part.octave);
        for (int bar = part.from - 1; bar < Math.Min(chords.Count, part.to); bar++)
        {
            var tokens = part.bars[(bar - part.from + 1) % part.bars.Length];
            for (int i = 0; i < tokens.Length; i++)
            {
                if (tokens[i] is "-" or ".") continue;
                int hold = 1;
                while (i + hold < tokens.Length && tokens[i + hold] == "-") hold++;
                // Nobody plays exactly on the beat or always equally loud.
                double at = bar * barSeconds + i * stepSeconds + random.NextDouble() * 0.008;
                float loud = (float)(part.volume * (i == 0 ? 1.08 : 0.9 + random.NextDouble() * 0.14));
                double seconds = hold * stepSeconds * 0.96;
                foreach (string name in tokens[i].Split('+'))
                {
                    int note = noteOf(name, chords[bar], part.octave);
                    if (!tones.TryGetValue((part.instrument, note, seconds), out var tone))
                        tones[(part.instrument, note, seconds)] = tone = part.instrument.play(note, seconds);
                    add(tone, at, loud, part, dry, wet);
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

    static void add(float[] tone, double at, float loud, Part part, float[] dry, float[] wet)
    {
        float left = loud * (float)Math.Sqrt((1 - part.pan) / 2) * 1.41f, right = loud * (float)Math.Sqrt((1 + part.pan) / 2) * 1.41f;
        int pairs = dry.Length / 2, place = (int)(at * Sample.rate) % pairs;
        float echo = (float)part.room;
        foreach (float value in tone)
        {
            dry[place * 2] += value * left;
            dry[place * 2 + 1] += value * right;
            wet[place * 2] += value * left * echo;
            wet[place * 2 + 1] += value * right * echo;
            if (++place == pairs) place = 0;
        }
    }

    static void addRoom(float[] dry, float[] wet, int rounds)
    {
        var room = new Room();
        for (int round = 1; round <= rounds; round++)
            for (int i = 0; i < dry.Length; i++)
            {
                float echo = room.next(wet[i], i & 1);
                if (round == rounds) dry[i] += echo;
            }
    }
}
