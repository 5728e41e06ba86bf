using System.Globalization;
using System.Text;

/// <summary>What other people wrote: it stands in the middle of the game's own texts and may not change how they look.</summary>
public static partial class strutil
{
    /// <summary>Some languages put two marks on a letter. Towers of them reach into the lines above.</summary>
    const int mostMarks = 2;

    /// <summary>As plain characters: without tags, line feeds, signs that turn the direction, and towers of marks.</summary>
    public static string foreign(string text)
    {
        var plain = new StringBuilder(text.Length);
        int marks = 0;
        foreach (char c in text)
        {
            var kind = char.GetUnicodeCategory(c);
            marks = kind is UnicodeCategory.NonSpacingMark or UnicodeCategory.EnclosingMark ? marks + 1 : 0;
            if (marks > mostMarks || turns(c)) continue;
            plain.Append(kind is UnicodeCategory.Control or UnicodeCategory.LineSeparator or UnicodeCategory.ParagraphSeparator ? ' ' : c);
        }
        return Markup.escape(plain.ToString());
    }

    static bool turns(char c) => c is '\u061C' or '\u200E' or '\u200F' or >= '\u202A' and <= '\u202E' or >= '\u2066' and <= '\u2069';

    /// <summary>Whole sentences of others within one of the game keep their own direction, with all their points and commas.</summary>
    public static string enclosed(string text)
    {
        char mark = text.FirstOrDefault(char.IsLetter) is >= '\u0590' and <= '\u08FF' or >= '\uFB1D' and <= '\uFEFC' ? '\u200F' : '\u200E';
        return $"{mark}{text}{mark}";
    }

    /// <summary>A sentence of the game runs in the direction of its language, also if the name that it begins with does not.</summary>
    public static string directed(string text) => (Setting.device.isArabic ? '\u200F' : '\u200E') + text;
}
