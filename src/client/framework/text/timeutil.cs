using System.Globalization;

/// <summary>Durations and moments as texts in the player's language.</summary>
public static class timeutil
{
    public static readonly DateTime BASE_DATETIME = new(1970, 1, 1);
    public const int HOUR_SECOND = 3600, DAY_SECOND = 86400, WEEK_SECOND = 604800, HOUR_MINISECOND = 3600000;
    /// <summary>Longer than anybody can have been away: ten years.</summary>
    public const long OFFLINE_SECOND = 315_360_000;

    /// <summary>In the largest unit of which there is at least one.</summary>
    public static string dayfmt(float second)
    {
        float days = second / HOUR_SECOND / 24;
        return MathF.Floor(days / 365) is > 0 and var years ? strutil.param(DBC.text.n_year, years)
            : MathF.Floor(days / 30) is > 0 and var months ? strutil.param(DBC.text.n_month, months)
            : MathF.Floor(days) is > 0 and var whole ? strutil.param(DBC.text.n_day, whole)
            : MathF.Floor(second / HOUR_SECOND) is > 0 and var hours ? strutil.param(DBC.text.n_hour, hours)
            : MathF.Floor(second / 60) is > 0 and var minutes ? strutil.param(DBC.text.n_minute, minutes)
            : strutil.param(DBC.text.n_second, second);
    }

    public static string time_ago(long second) => second < 60 ? DBC.text.just_now : strutil.param(DBC.text.time_ago, dayfmt(second));

    /// <summary>In its two largest units.</summary>
    public static string D_H_M(float second)
    {
        (string text, double count)[] parts =
        [
            (DBC.text.n_day, Math.Floor(second / (double)DAY_SECOND)), (DBC.text.n_hour, Math.Floor(second % DAY_SECOND / HOUR_SECOND)),
            (DBC.text.n_minute, Math.Floor(second % HOUR_SECOND / 60)), (DBC.text.n_second, Math.Floor(second % 60)),
        ];
        return string.Join(' ', parts.Where(static p => p.count > 0).Take(2).Select(static p => strutil.param(p.text, p.count)));
    }

    public static string D(float second) => strutil.param(DBC.text.n_day, MathF.Ceiling(second / DAY_SECOND));

    public static string H_M_S(int second) => second < HOUR_SECOND ? clock(second / 60, second % 60) : $"{H_M(second)}:{second % 60:00}";
    public static string H_M(int second) => second < HOUR_SECOND ? clock(second / 60, second % 60) : clock(second / HOUR_SECOND, second % HOUR_SECOND / 60);
    public static string M_S_MS(int millisecond) => $"{clock(millisecond / 60000, millisecond / 1000 % 60)}.{millisecond % 1000 / 10:00}";
    public static string hrfmt(float second) => clock((int)second / HOUR_SECOND, (int)(second % HOUR_SECOND) / 60);
    static string clock(int large, int small) => $"{large:00}:{small:00}";

    /// <param name="offset">Whole hours east of UTC.</param>
    public static DateTimeOffset getDate(long milisecond, int offset) =>
        new(BASE_DATETIME.AddMilliseconds(milisecond + (long)offset * HOUR_MINISECOND), TimeSpan.FromHours(offset));

    /// <summary>A moment of the server, in the zone where it stands.</summary>
    public static string datefmt(long second, bool withHours, bool withYears, char spliter)
    {
        var date = serverDate(second);
        return $"{(withYears ? $"{date.Year}/" : "")}{date.Month:00}/{date.Day:00}{(withHours ? $"{spliter}{date.Hour:00}:{date.Minute:00}" : "")}";
    }

    /// <summary>From the date of birth in an identity number. Only around the eighteenth birthday do month and day count.</summary>
    public static int getAge(long second, string IDCardNum)
    {
        if (IDCardNum.Length < 18 || !DateOnly.TryParseExact(IDCardNum.AsSpan(6, 8), "yyyyMMdd", CultureInfo.InvariantCulture, DateTimeStyles.None,
            out var birth)) return 0;
        var today = serverDate(second);
        int years = today.Year - birth.Year;
        if (years == 18) return (birth.Month, birth.Day).CompareTo((today.Month, today.Day)) <= 0 ? 18 : 17;
        return Math.Max(0, years);
    }

    /// <summary>What clock and calendar say at that moment where the server stands.</summary>
    public static DateTimeOffset serverDate(long second) =>
        getDate((second + Runtime.time.timezoneMinutes * 60) * 1000, Runtime.time.timezoneOffset);

    /// <summary>The device's own time of day, counted as if it were UTC.</summary>
    public static long getDeviceTimeMs() => (long)(WallClock.source.GetLocalNow().DateTime - BASE_DATETIME).TotalMilliseconds;
}
