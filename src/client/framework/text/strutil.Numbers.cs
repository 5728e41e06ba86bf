using System.Globalization;

public static partial class strutil
{
    /// <summary>The sign of percent, and what stands between two numbers that span a range.</summary>
    public static string percent = "%", to = "~";

    /// <summary>The sign stands before the number.</summary>
    public static bool isPrepositionPercent;

    /// <summary>What shortened numbers end in: thousand, million, and the ten thousand and hundred million of the East.</summary>
    public static string thousand = "K", million = "M", wan = "wan", yi = "yi";

    /// <summary>Between an old value and its new one.</summary>
    public static string arrow = "→";

    public static void setIsArabic(bool arabic) => (percent, to, arrow) = arabic ? ("٪", "إلى", "←") : ("%", "~", "→");
    public static void setPrepositionalPercent(bool before) => isPrepositionPercent = before;

    public static string percentize(int value, bool isPercent, bool showPlus) =>
        signed(value < 0, Math.Abs((long)value).ToString(CultureInfo.InvariantCulture), isPercent, showPlus);

    public static string percentize(float value, bool isPercent, bool showPlus) =>
        signed(value < 0, MathF.Abs(value).ToString("G7", CultureInfo.InvariantCulture), isPercent, showPlus);

    static string signed(bool negative, string number, bool isPercent, bool showPlus)
    {
        string body = !isPercent ? number : isPrepositionPercent ? percent + number : number + percent;
        return (negative ? "-" : showPlus ? "+" : "") + body;
    }

    public static string sign(int number) => number > 0 ? "+" + number : number.ToString();

    public static string roman(int number) => number is >= 0 and <= 12 ? ROMAN_NUMBERS[number].ToString() : number.ToString();

    public static string hint_count(int value) => value < 100 ? value.ToString() : "...";

    public static string shorten(long number, bool westernStyle)
    {
        if (westernStyle)
            return number < 100_000 ? grouped(number) : number < 100_000_000 ? grouped(number / 1000) + thousand : grouped(number / 1_000_000) + million;
        return number < 1_000_000 ? number.ToString() : number < 1_000_000_000 ? number / 10_000 + wan : number / 100_000_000 + yi;
    }

    /// <summary>As short as the player's language writes it.</summary>
    public static string brief(long number) => shorten(number, Setting.device.languageWestern);

    /// <summary>How many there are of something.</summary>
    public static string times(long count) => "x" + brief(count);

    /// <summary>How far somebody has come.</summary>
    public static string progress(long value, long most) => $"{brief(value)}/{brief(most)}";

    public static string grouped(long number) => number.ToString("N0", CultureInfo.InvariantCulture);

    /// <summary>Halves go to the even neighbour.</summary>
    public static float precision(float value, int remain)
    {
        float scale = MathF.Pow(10, remain);
        return MathF.Round(value * scale) / scale;
    }

    /// <summary>The number divided by ten so many times, with all its decimals unless there is no rest.</summary>
    public static string divide10(long value, int times)
    {
        long scale = 1;
        for (int i = 0; i < times; i++) scale *= 10;
        if (value % scale == 0) return (value / scale).ToString();
        string digits = Math.Abs(value).ToString().PadLeft(times + 1, '0');
        return $"{(value < 0 ? "-" : "")}{digits[..^times]}.{digits[^times..]}";
    }

    public static string prezero(int value, int length) => value.ToString().PadLeft(length, '0');
    public static string fillspace(string text, int length) => text.PadRight(Math.Max(0, length));
}
