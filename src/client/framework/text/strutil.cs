using System.Security.Cryptography;

/// <summary>Texts as the game shows them. The boot sets what depends on the language.</summary>
public static partial class strutil
{
    const string base36Digits = "0123456789ABCDEFGHIJKLMNOPQRSTUVWXYZ";

    /// <summary>What lists and labels put between and before their values.</summary>
    public const string star = "★", x = "×", space = "\u00A0";

    /// <summary>From nought to twelve.</summary>
    public const string ROMAN_NUMBERS = "〇ⅠⅡⅢⅣⅤⅥⅦⅧⅨⅩⅪⅫ";
    public const string ARABIC_NUMBERS = "٠١٢٣٤٥٦٧٨٩";
    /// <summary>By the index of the battle's speed.</summary>
    public const string SPEED_INDEXES = "123½";
    public static readonly string[] SLOT_NUMBERS = ["", "①", "②", "③", "④", "⑤", "⑥", "⑦", "⑧", "⑨", "⑩"];

    /// <summary>Whether the text needs a font with more than the alphabets of Europe and the Near East.</summary>
    public static bool is_asia(string text) => text.Any(static c => c >= '\u0800');

    public static string first_upper(string text) => text == "" ? text : char.ToUpperInvariant(text[0]) + text[1..];

    /// <summary>A text with a note in brackets, as its language writes them.</summary>
    public static string aside(string text, object note) => param(DBC.text.aside, text, note);

    /// <summary>Wide characters count as two.</summary>
    public static int getCharLength(string text) =>
        text.Sum(static c => c is (>= '\u0800' and <= '\u9FA5') or (>= '\uAC00' and <= '\uD7FF') ? 2 : 1);

    /// <summary>How many characters must be put in, taken out or replaced to make one text of the other.</summary>
    public static int levenshteinDistance(string s, string t)
    {
        int[] above = [.. Enumerable.Range(0, t.Length + 1)], row = new int[t.Length + 1];
        for (int i = 0; i < s.Length; i++)
        {
            row[0] = i + 1;
            for (int j = 0; j < t.Length; j++)
                row[j + 1] = Math.Min(Math.Min(row[j], above[j + 1]) + 1, above[j] + (s[i] == t[j] ? 0 : 1));
            (above, row) = (row, above);
        }
        return above[t.Length];
    }

    public static string to_base36(long number)
    {
        if (number == 0) return "0";
        string digits = "";
        for (; number > 0; number /= 36) digits = base36Digits[(int)(number % 36)] + digits;
        return digits;
    }

    /// <summary>0 for a text that is no such number.</summary>
    public static long from_base36(string text)
    {
        long number = 0;
        foreach (char c in text)
        {
            int digit = base36Digits.IndexOf(c);
            if (digit < 0) return 0;
            number = number * 36 + digit;
        }
        return number;
    }

    public static string generate_random(int length) => RandomNumberGenerator.GetString("abcdef0123456789", length);

    /// <summary>"1.2.3" as 10203, to compare versions.</summary>
    public static int prase_version(string? version) =>
        string.IsNullOrEmpty(version) ? 0 : version.Split('.').Aggregate(0, static (sum, part) => sum * 100 + (int.TryParse(part, out int n) ? n : 0));
}
