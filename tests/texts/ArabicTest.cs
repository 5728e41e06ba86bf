using ArabicTool;

namespace tests.texts;

public class ArabicTest
{
    [Theory]
    [InlineData("لا", "\uFEFB")]
    [InlineData("بلا", "\uFE91\uFEFC")]
    [InlineData("ب", "\uFE8F")]
    [InlineData("ببب", "\uFE91\uFE92\uFE90")]
    [InlineData("على", "\uFECB\uFEE0\uFBFD")]
    [InlineData("بَب", "\uFE91\u064E\uFE90")]
    [InlineData("بَّب", "\uFE91\uFC60\uFE90")]
    [InlineData("لَاَ", "\uFEFB\u064E\u064E")]
    [InlineData("5ب7", "5\uFE8F7")]
    [InlineData("مدرسةب", "\uFEE3\uFEAA\uFEAD\uFEB3\uFE94\uFE8F")]
    [InlineData("ب\nب", "\uFE8F\n\uFE8F")]
    public void letters_take_the_shape_that_their_neighbours_ask_for(string text, string expected) => Assert.Equal(expected, ArabicFixer.Fix(text));

    [Theory]
    [InlineData("ابج", "جبا")]
    [InlineData("<b>ابج</b>", "<b>جبا</b>")]
    [InlineData("ابج 250 Hit", "250 Hit جبا")]
    [InlineData("ابج Two words.", ".Two words جبا")]
    [InlineData("ابج (دهو)", "(وهد) جبا")]
    [InlineData("ابج: «دهو»", "«وهد» :جبا")]
    [InlineData("ابج. HP", "HP .جبا")]
    [InlineData("ابج\n\nدهو", "جبا\n\nوهد")]
    [InlineData("ابج <color=#F00>12%</color> دهو", "وهد <color=#F00>12%</color> جبا")]
    [InlineData("<color=#F00>ابج\nدهو</color>", "<color=#F00>جبا</color>\n<color=#F00>وهد</color>")]
    [InlineData("<color=#F00>ابج: 3</color>", "<color=#F00>3 </color><color=#F00>:جبا</color>")]
    [InlineData("ابج 155٪ دهو ٢٥", "٢٥ وهد 155٪ جبا")]
    [InlineData("ابج <b>هو</b> دهو 20٪ ابج", "جبا 20٪ وهد <b>وه</b> جبا")]
    [InlineData("ابج +5٪ دهو", "وهد +5٪ جبا")]
    [InlineData("ابج</b> دهو", "وهد </b>جبا")]
    [InlineData("اَب", "باَ")]
    public void lines_are_written_as_they_are_seen(string text, string expected)
    {
        Assert.Equal(expected, ArabicUtil.ReverseOnly(text));
        Assert.Equal(expected, ArabicTextTool.ReverseOnly(text));
    }

    [Fact]
    public void line_lengths_that_make_no_sense_lose_no_letter() => Assert.Equal("جبا\n\nوهد", ArabicTextTool.ReverseOnly("ابجدهو", "3|many|70"));

    [Fact]
    public void a_pair_of_tags_is_known_once()
    {
        Assert.True(ArabicTextTool.AddCustomTag("<glow=", "</glow>"));
        Assert.False(ArabicTextTool.AddCustomTag("<glow=", "</glow>"));
        Assert.Equal("<glow=3>با</glow>", ArabicTextTool.ReverseOnly("<glow=3>اب</glow>"));
    }
}
