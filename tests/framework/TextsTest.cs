using dbc;

namespace tests.framework;

public sealed class TextsTest
{
    public TextsTest()
    {
        strutil.colorDict.Clear();
        strutil.colorDict["red"] = "#FF0000";
        strutil.setIsArabic(false);
        strutil.setPrepositionalPercent(false);
    }

    [Theory]
    [InlineData("{red}Win{end}!", "<color=#FF0000>Win</color>!")]
    [InlineData("{#FFD700}Gold", "<color=#FFD700>Gold</color>")]
    [InlineData("A{n}B{end}{unknown}", "A\nB")]
    [InlineData("{s30}Big{send} text", "<size=30>Big</size> text")]
    [InlineData("Level {0}", "Level ")]
    [InlineData("{0} of {1}{2}", "5 of <color=#FF0000>x</color>", 5, "{red}x")]
    // A value with its own place in it must not grow for ever.
    [InlineData("{0}", "ha ho ", "ha {1}", "ho {0}")]
    public void marks_become_what_labels_understand(string text, string shown, params object[] values) => Assert.Equal(shown, strutil.format(text, values));

    [Fact]
    public void places_are_filled_in_order_and_other_marks_stay()
    {
        Assert.Equal("3/{n}{2}", strutil.param("{0}/{1}{n}{2}", 3, null));
        Assert.Equal("null", strutil.param("", 3));
    }

    [Theory]
    [InlineData("99,999", 99_999, true)]
    [InlineData("100K", 100_000, true)]
    [InlineData("1,234M", 1_234_567_890, true)]
    [InlineData("999999", 999_999, false)]
    [InlineData("100wan", 1_000_000, false)]
    [InlineData("12yi", 1_234_567_890, false)]
    public void large_numbers_get_short(string shown, long number, bool western) => Assert.Equal(shown, strutil.shorten(number, western));

    [Fact]
    public void numbers_keep_their_signs_and_decimals()
    {
        Assert.Equal(["-5%", "+0", "12.5%", "-0.5"],
            [strutil.percentize(-5, true, false), strutil.percentize(0, false, true), strutil.percentize(12.5f, true, false), strutil.divide10(-5, 1)]);
        Assert.Equal(["12", "1.20", "0.05"], [strutil.divide10(1200, 2), strutil.divide10(120, 2), strutil.divide10(5, 2)]);
        Assert.Equal([2, 4, -2, 0.12f], [strutil.precision(2.5f, 0), strutil.precision(3.5f, 0), strutil.precision(-2.5f, 0), strutil.precision(0.125f, 2)]);
    }

    [Theory]
    [InlineData("Nerrow", NAME_ERROR.NONE)]
    [InlineData("宝石", NAME_ERROR.NONE)]
    [InlineData("abc_1", NAME_ERROR.CONTAINS_INVALID_SYMBOL)]
    [InlineData("a b", NAME_ERROR.CONTAINS_INVALID_SYMBOL)]
    [InlineData("王喆", NAME_ERROR.NONE)]
    [InlineData("हिन्दी", NAME_ERROR.NONE)]
    [InlineData("Nerrow😀", NAME_ERROR.CONTAINS_INVALID_SYMBOL)]
    [InlineData("Ner\u200Brow", NAME_ERROR.CONTAINS_INVALID_SYMBOL)]
    [InlineData("Nerrow\uFE0F", NAME_ERROR.CONTAINS_INVALID_SYMBOL)]
    [InlineData("\u3164\u3164", NAME_ERROR.CONTAINS_INVALID_SYMBOL)]
    [InlineData("9abc", NAME_ERROR.STARTS_WITH_NUMBER)]
    [InlineData("xAdminx", NAME_ERROR.CONTAINS_SPECIAL_WORD)]
    [InlineData("BadWord", NAME_ERROR.CONTAINS_SENSITIVE_WORD)]
    public void names_are_refused_for_a_reason(string name, NAME_ERROR reason)
    {
        strutil.setAsciiRegex("[A-Za-z0-9]");
        strutil.setKeywordRegex("admin");
        strutil.sensitives.Clear();
        strutil.sensitives.Add(new("(badword|ugly)"));
        Assert.Equal(reason, strutil.name_valid(name));
        Assert.Equal("so *******, *** UGLI", strutil.sensitive_replace("so BadWord, *** UGLI"));
        strutil.sensitives.Clear();
        strutil.setKeywordRegex("");
        Assert.Equal(NAME_ERROR.NONE, strutil.name_valid("xAdminx"));
    }

    [Fact]
    public void times_read_in_their_largest_units()
    {
        DBC.text = new UIText { n_year = "{0}y", n_month = "{0}{0|mo|mo|mos|mo}", n_day = "{0}d", n_hour = "{0}h", n_minute = "{0}m", n_second = "{0}s", just_now = "now", time_ago = "{0} ago" };
        Assert.Equal(["1d", "59s", "1y", "1mo", "3mos", "11mo"], [.. ((float[])[90_000, 59, 365 * 86400, 30 * 86400, 90 * 86400, 330 * 86400]).Select(timeutil.dayfmt)]);
        Assert.Equal(["now", "1m ago", "1h 1m", "", "2d"], [timeutil.time_ago(59), timeutil.time_ago(60), timeutil.D_H_M(3661), timeutil.D_H_M(0.5f), timeutil.D(86401)]);
        Assert.Equal(["00:59", "100:00:00", "59:59", "01:00", "01:01.23"],
            [timeutil.H_M_S(59), timeutil.H_M_S(360_000), timeutil.H_M(3599), timeutil.H_M(3600), timeutil.M_S_MS(61_234)]);
    }

    [Fact]
    public void moments_of_the_server_are_told_in_its_own_zone()
    {
        Runtime.time = new();
        Runtime.time.init(0, 8);
        long utc = new DateTimeOffset(2024, 3, 7, 1, 5, 0, default).ToUnixTimeSeconds();
        Assert.Equal(["2024/03/07 09:05", "03/07"], [timeutil.datefmt(utc, true, true, ' '), timeutil.datefmt(utc, false, false, ' ')]);
        Runtime.time.init(0, -3, -30);
        Assert.Equal("2024/03/06 21:35", timeutil.datefmt(utc, true, true, ' '));
        Runtime.time.init(0, 8);
        Assert.Equal([17, 18, 19, 0], [.. ((string[])["20060308", "20060307", "20050901", "2005"])
            .Select(birth => timeutil.getAge(utc, $"123456{birth}1234"[..Math.Min(18, 10 + birth.Length)]))]);
    }

    [Fact]
    public void purchases_that_get_dearer_are_counted_to_the_last_coin()
    {
        Assert.Equal((5, 4), (mathutil.getBuyCount(10, 5, 100), mathutil.getBuyCount(10, 5, 99)));
        Assert.Equal([3, 8], mathutil.FindOptimalCombination([8, 5, 3, 9], 10, 2));
    }
}
