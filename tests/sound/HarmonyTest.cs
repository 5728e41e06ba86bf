namespace tests.sound;

/// <summary>What no eye sees in a bank: that its instruments are in tune, and its melodies at home in their chords.</summary>
public sealed class HarmonyTest
{
    static readonly string[] noises = ["drum", "snare", "shaker", "sleigh", "block", "anvil", "gong"];
    static readonly string bank = File.ReadAllText(Path.Combine(Project.folder, "content/sounds/main.bank"));

    [Fact]
    public void instruments_play_the_written_note()
    {
        var reader = new BankReader("main.bank", []);
        reader.read(bank);
        foreach (var (name, instrument) in reader.instruments.Where(static i => !noises.Contains(i.Key)))
            for (int note = 57; note <= 90; note += 11)
            {
                var (cents, share) = listen(instrument.play(note, 0.6), Pitch.frequency(note));
                Assert.True(Math.Abs(cents) < 4 && share > 0.2, $"{name} plays {note} {cents:0.0} cents beside it, and it is {share:0.00} of what it plays");
            }
    }

    /// <summary>Where around a frequency the strength of a tone lies, and how much of the whole tone that is.</summary>
    static (double cents, double share) listen(float[] tone, double frequency)
    {
        const int start = 2400, length = 24000, widest = 50, step = 2;
        double all = 0, near = 0, sum = 0, middle = 0;
        var heard = new double[length];
        for (int i = 0; i < length && start + i < tone.Length; i++)
        {
            heard[i] = tone[start + i] * (0.5 - 0.5 * Math.Cos(Math.Tau * i / length));
            all += heard[i] * heard[i];
        }
        for (int cents = -widest; cents <= widest; cents += step)
        {
            double turn = 2 * Math.Cos(Math.Tau * frequency * Math.Pow(2, cents / 1200.0) / Sample.rate), last = 0, before = 0;
            foreach (double value in heard) (last, before) = (value + turn * last - before, last);
            double strength = last * last + before * before - turn * last * before;
            near = Math.Max(near, strength);
            (sum, middle) = (sum + strength, middle + strength * cents);
        }
        return (middle / sum, near / all / length * 3);
    }

    [Fact]
    public void melodies_stay_with_their_chords_each_time_around()
    {
        Chord[] chords = [];
        foreach (var (line, number) in bank.Split('\n').Select(static (text, i) => (new BankLine(text, ""), i + 1)))
        {
            string name = line.words.FirstOrDefault("");
            if (name == "chords") chords = [.. line.notes.Split(' ').Where(static c => c != "|").Select(static c => new Chord(c))];
            if (name == "chords" || line.notes == "" || noises.Contains(name)) continue;
            var bars = line.notes.Split('|', StringSplitOptions.TrimEntries);
            int end = Math.Min(chords.Length, (int)line.number("to", chords.Length));
            for (int first = (int)line.number("from", 1) - 1; first < end; first += bars.Length)
            {
                int fitting = 0, all = 0;
                string held = "";
                for (int bar = first; bar < Math.Min(end, first + bars.Length); bar++)
                    foreach (string token in bars[bar - first].Split(' '))
                    {
                        if (token != "-") held = token;
                        foreach (string each in held.Split('+'))
                        {
                            if (!Pitch.tryNote(each, out int note)) continue;
                            all++;
                            if (Enumerable.Range(0, 4).Append(7).Any(d => ((d == 7 ? chords[bar].seventh(4) : chords[bar].note(d, 4)) - note) % 12 == 0)) fitting++;
                        }
                    }
                Assert.True(fitting >= all * 0.65, $"main.bank({number}): from bar {first + 1} on only {fitting} of {all} steps of {name} are in their chords");
            }
        }
    }
}
