using System.Globalization;

namespace engine;

/// <summary>Notes by name ("a4", "f#3", "eb5"), numbered in half tones with c4 = 60.</summary>
static class Pitch
{
    static readonly int[] steps = [9, 11, 0, 2, 4, 5, 7];                      // a to g

    public static bool tryNote(ReadOnlySpan<char> text, out int note)
    {
        note = 0;
        if (text.Length < 2 || text[0] is < 'a' or > 'g') return false;
        int sign = text[1] switch { '#' => 1, 'b' => -1, _ => 0 };
        if (!int.TryParse(text[(sign == 0 ? 1 : 2)..], NumberStyles.None, CultureInfo.InvariantCulture, out int octave)) return false;
        note = (octave + 1) * 12 + steps[text[0] - 'a'] + sign;
        return true;
    }

    public static double frequency(double note) => 440 * Math.Pow(2, (note - 69) / 12);
}
