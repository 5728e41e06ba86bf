using System.Globalization;
using System.Text.RegularExpressions;

/// <summary>
/// Texts of the tables hold marks in braces: colours ("{red}", "{#FF8800}") up to "{end}", sizes ("{s30}") up to "{send}",
/// line breaks ("{n}"), the places of values ("{0}") and words that depend on one: "{0|monster|monsters}" for one and for the others.
/// Arabic has more of them, and they may hold values: for one, two, three to ten, eleven to ninety-nine, and all else.
/// </summary>
public static partial class strutil
{
    const string endOfColor = "</color>";

    /// <summary>The names of colours in texts, with their values such as "#FF0000".</summary>
    public static readonly Dictionary<string, string> colorDict = [];

    [GeneratedRegex("{(.+?)}")]
    private static partial Regex repPattern { get; }

    [GeneratedRegex(@"{(\d)\|((?:[^{}]|{\d})*)}")]
    private static partial Regex wordByNumber { get; }

    [GeneratedRegex("<.*?>")]
    private static partial Regex tag { get; }

    /// <summary>A language with fewer forms uses its last one for the rest.</summary>
    static string chooseWords(string text, object?[] args) => !text.Contains('|') ? text : wordByNumber.Replace(text, word =>
    {
        string[] forms = word.Groups[2].Value.Split('|');
        return forms[Math.Min(int.Parse(word.Groups[1].Value) is var n && n < args.Length ? formFor(args[n]) : int.MaxValue, forms.Length - 1)];
    });

    /// <summary>Values may come with a colour.</summary>
    static int formFor(object? value) => !int.TryParse(tag.Replace(textOf(value), ""), out int count) ? int.MaxValue
        : count is 1 or 2 ? count - 1
        : (count % 100) switch { >= 3 and <= 10 => 2, >= 11 => 3, _ => 4 };

    public static bool is_rich(string? content) => !string.IsNullOrEmpty(content) && repPattern.IsMatch(content);

    public static string strip(string content) => repPattern.Replace(content, "");

    /// <summary>
    /// Turns all marks into what labels understand. The search begins anew after each mark, because values may hold marks too.
    /// </summary>
    public static string format(string? content, params object?[] args)
    {
        string text = chooseWords(content ?? "", args);
        while (repPattern.Match(text) is { Success: true } mark)
        {
            string before = text[..mark.Index], after = text[(mark.Index + mark.Length)..], key = mark.Groups[1].Value;
            if (colorDict.TryGetValue(key, out string? color)) text = $"{before}<color={color}>{after}{endOfColor}";
            else if (key == "n") text = before + '\n' + after;
            else if (key == "t") text = before + '\u200B' + after;
            else if (key == "m") text = before + '\uFEFF' + after;
            // The tag that the colour left at the end of the text moves here.
            else if (key == "end" && after.EndsWith(endOfColor, StringComparison.Ordinal)) text = before + endOfColor + after[..^endOfColor.Length];
            else if (key == "send") text = before + "</size>" + after;
            else if (key.StartsWith('#')) text = $"{before}<color={key}>{after}{endOfColor}";
            else if (key.StartsWith('s')) text = $"{before}<size={key[1..]}>{after}";
            else text = before + valueOf(key, args, 0) + after;
        }
        return text;
    }

    /// <summary>A value may hold the places of others, but never its own: it would grow without end.</summary>
    static string valueOf(string key, object?[] args, ulong within)
    {
        if (!int.TryParse(key, NumberStyles.Integer, CultureInfo.InvariantCulture, out int n) || n < 0 || n >= args.Length || n > 63) return "";
        ulong self = 1ul << n;
        if ((within & self) != 0) return "";
        return repPattern.Replace(textOf(args[n]),
            inner => int.TryParse(inner.Groups[1].Value, out _) ? valueOf(inner.Groups[1].Value, args, within | self) : inner.Value);
    }

    /// <summary>Fills in values only and leaves all other marks.</summary>
    public static string param(string? content, params object?[] args)
    {
        if (string.IsNullOrEmpty(content)) return "null";
        content = chooseWords(content, args);
        for (int i = 0; i < args.Length; i++) content = content.Replace($"{{{i}}}", textOf(args[i]));
        return content;
    }

    public static string paramList(string? content, IReadOnlyList<string> args) => param(content, [.. args]);

    /// <summary>Joins words by a text for two of them, such as "{0} and {1}".</summary>
    public static string join(string pair, IEnumerable<string> words) =>
        words.Aggregate("", (before, next) => before == "" ? next : param(pair, before, next));

    public static string warp(object? content, string color) => $"<color={color}>{textOf(content)}{endOfColor}";
    public static string warp(object? content, Color color) => warp(content, "#" + UIUtility.EncodeColor32(color));

    static string textOf(object? value) => Convert.ToString(value, CultureInfo.InvariantCulture) ?? "";
}
