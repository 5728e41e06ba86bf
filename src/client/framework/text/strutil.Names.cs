using System.Globalization;
using System.Text;
using System.Text.RegularExpressions;

/// <summary>Which names players may choose, and which words they may not use.</summary>
public static partial class strutil
{
    /// <summary>Words that nobody may use, many to an expression, in lower case. The data tables fill them in.</summary>
    public static readonly List<Regex> sensitives = [];

    static Regex? keywords, ascii;

    [GeneratedRegex(@"^[\d'\-_]")]
    private static partial Regex numberFirst { get; }

    [GeneratedRegex("[，。；？~！：‘“”’【】（）…《》·｛｝]")]
    private static partial Regex wideSymbol { get; }

    /// <summary>What each ASCII character of a name must match on its own. Nothing allows all.</summary>
    public static void setAsciiRegex(string pattern) => ascii = pattern == "" ? null : new(pattern);

    /// <summary>What no name may contain. An empty pattern would match, and so forbid, every name.</summary>
    public static void setKeywordRegex(string pattern) => keywords = pattern == "" ? null : new(pattern, RegexOptions.IgnoreCase | RegexOptions.CultureInvariant);

    public static NAME_ERROR name_valid(string text)
    {
        if (!text.EnumerateRunes().All(isLetterOrDigit)) return NAME_ERROR.CONTAINS_INVALID_SYMBOL;
        if (is_sensitive(text)) return NAME_ERROR.CONTAINS_SENSITIVE_WORD;
        if (numberFirst.IsMatch(text)) return NAME_ERROR.STARTS_WITH_NUMBER;
        if (keywords?.IsMatch(text) == true || wideSymbol.IsMatch(text)) return NAME_ERROR.CONTAINS_SPECIAL_WORD;
        if (ascii != null && text.Any(static c => char.IsAscii(c) && !ascii.IsMatch(c.ToString()))) return NAME_ERROR.CONTAINS_INVALID_SYMBOL;
        return NAME_ERROR.NONE;
    }

    /// <summary>The first categories are those of letters, their accents and numbers.</summary>
    static bool isLetterOrDigit(Rune letter) => Rune.GetUnicodeCategory(letter) <= UnicodeCategory.OtherNumber && !isUnseen(letter.Value);

    /// <summary>Letters and accents that show nothing: with them two players would seem to have one name.</summary>
    static bool isUnseen(int letter) => letter is 0x34F or 0x115F or 0x1160 or 0x17B4 or 0x17B5 or >= 0x180B and <= 0x180F or 0x3164
        or >= 0xFE00 and <= 0xFE0F or 0xFFA0 or >= 0xE0100 and <= 0xE01EF;

    public static bool is_sensitive(string text)
    {
        string lower = text.ToLowerInvariant();
        return sensitives.Exists(s => s.IsMatch(lower));
    }

    /// <summary>Puts stars in place of the words and keeps the length.</summary>
    public static string sensitive_replace(string text)
    {
        foreach (var expression in sensitives)
        {
            foreach (Match word in expression.Matches(text.ToLowerInvariant()))
                text = text[..word.Index] + new string('*', word.Length) + text[(word.Index + word.Length)..];
        }
        return text;
    }
}
