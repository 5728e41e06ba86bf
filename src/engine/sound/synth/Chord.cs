using System.Text.RegularExpressions;

namespace engine;

/// <summary>A chord by name ("Am7", "F/C"), whose tones are asked for by degree.</summary>
sealed class Chord
{
    static readonly Dictionary<string, int[]> kinds = new()
    {
        [""] = [0, 4, 7, 12, 14], ["m"] = [0, 3, 7, 12, 14], ["7"] = [0, 4, 7, 10, 14], ["m7"] = [0, 3, 7, 10, 14],
        ["maj7"] = [0, 4, 7, 11, 14], ["sus4"] = [0, 5, 7, 12, 14], ["sus2"] = [0, 2, 7, 12, 14], ["dim"] = [0, 3, 6, 12, 15],
    };

    readonly int root, bass;
    readonly int[] tones;

    public Chord(string name)
    {
        var parts = Regex.Match(name, "^([A-G][#b]?)([a-z0-9]*)(?:/([A-G][#b]?))?$");
        if (!parts.Success || !kinds.TryGetValue(parts.Groups[2].Value, out var kind)) throw new FormatException($"unknown chord '{name}'");
        tones = kind;
        root = rootOf(parts.Groups[1].Value);
        bass = parts.Groups[3].Success ? rootOf(parts.Groups[3].Value) : root;
    }

    static int rootOf(string letter) => Pitch.tryNote(letter.ToLowerInvariant() + "0", out int note) ? note % 12 : 0;

    /// <summary>0 is the bass; 1, 2, 3 ... are the tones upwards, going on in the next octave after the third.</summary>
    public int note(int degree, int octave)
    {
        // Roots from g upwards start an octave lower, so that neighbouring chords stay close to each other.
        int low = (octave + 1) * 12;
        if (degree == 0) return low - 12 + (bass > 7 ? bass - 12 : bass);
        int start = low + (root > 7 ? root - 12 : root);
        return degree == 9 ? start + tones[4] : start + tones[(degree - 1) % 3] + (degree - 1) / 3 * 12;
    }

    public int seventh(int octave) => note(1, octave) + tones[3];
}
