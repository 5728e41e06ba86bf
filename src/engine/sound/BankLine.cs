using System.Globalization;

namespace engine;

/// <summary>One line of a bank: words first, then settings such as "length=0.3".</summary>
sealed class BankLine
{
    public readonly string[] words;
    public readonly string notes;
    readonly Dictionary<string, string> settings = [];
    readonly string place;

    public BankLine(string text, string place)
    {
        this.place = place;
        // What stands behind a colour sign belongs to the score.
        int cut = text.IndexOf(": ", StringComparison.Ordinal);
        notes = cut < 0 ? "" : text[(cut + 2)..].Trim();
        var parts = (cut < 0 ? text : text[..cut]).Split(' ', StringSplitOptions.RemoveEmptyEntries);
        words = [.. parts.Where(p => !p.Contains('='))];
        foreach (string part in parts.Where(p => p.Contains('='))) settings[part[..part.IndexOf('=')]] = part[(part.IndexOf('=') + 1)..];
    }

    public FormatException error(string message) => new($"{place}: {message}");

    public string? text(string name) => settings.Remove(name, out var value) ? value : null;

    public double number(string name, double otherwise) => text(name) is { } value ? number(value) : otherwise;

    /// <summary>"4000" or "4000>200": a value that glides.</summary>
    public (double from, double to) range(string name, double otherwise)
    {
        if (text(name) is not { } value) return (otherwise, otherwise);
        var ends = value.Split('>');
        return (pitch(ends[0]), pitch(ends[^1]));
    }

    double pitch(string value) => Pitch.tryNote(value, out int note) ? Pitch.frequency(note) : number(value);

    double number(string value) =>
        double.TryParse(value, NumberStyles.Float, CultureInfo.InvariantCulture, out double number) && double.IsFinite(number) ? number
            : throw error($"'{value}' is not a number");

    /// <summary>Call it at the end: a setting that nobody asked for is misspelt.</summary>
    public void finish()
    {
        if (settings.Count > 0) throw error($"unknown setting '{settings.Keys.First()}'");
    }
}
