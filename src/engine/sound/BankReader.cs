namespace engine;

/// <summary>
/// Reads a bank: groups, snapshots, sounds made of layers, instruments and music. Lines that are set in belong to the
/// line above them.
/// </summary>
sealed class BankReader(string file, Dictionary<string, SoundGroup> groups)
{
    public readonly List<SoundEvent> events = [];
    public readonly List<SoundSnapshot> snapshots = [];
    internal readonly Dictionary<string, Instrument> instruments = [];

    public void read(string text)
    {
        var lines = text.Split('\n');
        for (int i = 0; i < lines.Length;)
        {
            var head = lineAt(lines, i++);
            var inner = new List<BankLine>();
            for (; i < lines.Length && (lines[i].StartsWith(' ') || lines[i].Trim() == ""); i++)
                if (lineAt(lines, i) is { } line) inner.Add(line);
            if (head == null) continue;
            readBlock(head, inner);
            head.finish();
            foreach (var line in inner) line.finish();
        }
    }

    BankLine? lineAt(string[] lines, int at)
    {
        // "F# " is a chord: a comment has a space on both sides, or a line of its own.
        int comment = (" " + lines[at] + " ").IndexOf(" # ", StringComparison.Ordinal);
        string text = (comment < 0 ? lines[at] : lines[at][..Math.Max(0, comment - 1)]).Trim();
        return text == "" ? null : new(text, $"{file}({at + 1})");
    }

    void readBlock(BankLine head, List<BankLine> inner)
    {
        if (head.words.Length < 2) throw head.error("a kind and a name are missing");
        string name = head.words[1];
        switch (head.words[0])
        {
            case "group": groups.TryAdd(name, new(name, head.text("parameter") ?? "")); break;
            case "snapshot": snapshots.Add(new(name, head.number("fade", 0.3), inner.ToDictionary(groupOf, l => (float)l.number("volume", 1)))); break;
            case "instrument": instruments[name] = new([.. inner.Select(layerOf)]); break;
            case "sound": addSound(head, name, [.. inner.Select(layerOf)]); break;
            case "music": addMusic(head, name, inner); break;
            default: throw head.error($"'{head.words[0]}' is none of group, snapshot, instrument, sound, music");
        }
    }

    SoundGroup groupOf(BankLine line)
    {
        string name = line.text("group") ?? line.words[0];
        return groups.TryGetValue(name, out var group) ? group : throw line.error($"unknown group '{name}'");
    }

    void addSound(BankLine head, string path, List<Layer> layers)
    {
        if (layers.Count == 0) throw head.error("a sound needs layers");
        double room = head.number("room", 0), drive = head.number("drive", 0);
        events.Add(new(path, groupOf(head))
        {
            make = () => Mastering.mix(layers, room, drive),
            volume = (float)head.number("volume", 0.5), vary = (float)head.number("vary", 0), fadeOut = head.number("fade", 0.05),
            until = head.text("until"),
        });
    }

    static Layer layerOf(BankLine line)
    {
        if (!Enum.TryParse<Wave>(line.words[0], out var wave)) throw line.error($"unknown wave '{line.words[0]}'");
        var pitch = line.range("pitch", 1);
        var low = line.range("low", 20_000);
        var bend = (line.text("bend") ?? "0:0").Split(':');
        var vibrato = (line.text("vibrato") ?? "0:0").Split(':');
        return new(wave)
        {
            from = pitch.from, to = pitch.to, lowFrom = low.from, lowTo = low.to, high = line.number("high", 0),
            at = line.number("at", 0), length = Math.Clamp(line.number("length", 0.3), 0.001, 20), attack = line.number("attack", 0.004),
            volume = line.number("volume", 1), pan = Math.Clamp(line.number("pan", 0), -1, 1), sustain = line.number("sustain", 0), spread = line.number("spread", 0),
            bendRatio = value(bend, 0), bendDepth = value(bend, 1), vibratoRate = value(vibrato, 0), vibratoDepth = value(vibrato, 1),
        };

        double value(string[] pair, int at) =>
            pair.Length == 2 && double.TryParse(pair[at], System.Globalization.CultureInfo.InvariantCulture, out double number) ? number
                : throw line.error("expected two numbers joined by ':'");
    }

    void addMusic(BankLine head, string path, List<BankLine> inner)
    {
        var score = new Score { tempo = head.number("tempo", 96), beats = head.number("beats", 4) };
        bool loops = head.text("loop") != "no";
        foreach (var line in inner)
        {
            try
            {
                if (line.words[0] == "chords")
                    score.chords.AddRange(line.notes.Split(' ', StringSplitOptions.RemoveEmptyEntries).Where(c => c != "|").Select(c => new Chord(c)));
                else score.parts.Add(partOf(line));
            }
            catch (FormatException e) when (!e.Message.StartsWith(file))
            {
                throw line.error(e.Message);
            }
        }
        if (score.chords.Count == 0) throw head.error("music needs chords");
        try
        {
            score.check();
        }
        catch (FormatException e)
        {
            throw head.error(e.Message);
        }
        events.Add(new(path, groupOf(head))
        {
            make = () => score.render(loops),
            volume = (float)head.number("volume", 0.5), isMusic = true, loops = loops, fadeOut = head.number("fade", 1.2),
        });
    }

    Score.Part partOf(BankLine line)
    {
        string name = line.words[0];
        if (!instruments.TryGetValue(name, out var instrument)) throw line.error($"unknown instrument '{name}'");
        var bars = line.notes.Split('|', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries);
        if (bars.Length == 0) throw line.error("notes are missing behind ': '");
        return new()
        {
            instrument = instrument,
            bars = [.. bars.Select(b => b.Split(' ', StringSplitOptions.RemoveEmptyEntries))],
            step = 1 / line.number("step", 8), volume = line.number("volume", 0.5), pan = Math.Clamp(line.number("pan", 0), -1, 1), room = line.number("room", 0.3),
            octave = (int)line.number("octave", 4), from = (int)line.number("from", 1), to = (int)line.number("to", int.MaxValue),
        };
    }
}
