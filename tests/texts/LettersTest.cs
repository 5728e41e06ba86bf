using System.Text;

namespace tests.texts;

public sealed class LettersTest
{
    /// <summary>Names of languages that nobody can choose yet.</summary>
    const string notChosen = "日本語한국어ภาษาไทย繁體中文";

    /// <summary>Given names that only the larger table of Chinese letters has, one of them beyond the first plane.</summary>
    const string namesOfPlayers = "喆昇玥璟𬭩";

    /// <summary>Fonts of the system differ from machine to machine, so neither the game nor a Chinese name may need one.</summary>
    [Theory]
    [InlineData("Bold")]
    [InlineData("Regular")]
    public void shipped_fonts_have_every_letter_of_the_game(string weight)
    {
        var fonts = new[] { "NotoSans-", "NotoSansSC-", "NotoSansArabic-" }.Select(name => FontFile.open(name + weight + (name == "NotoSansSC-" ? "-common" : ""))).ToArray();
        var texts = new[] { "texts", "tables", "templates" }
            .SelectMany(static folder => Directory.GetFiles(Path.Combine(Project.folder, "content", folder), "*.*", SearchOption.AllDirectories)).Select(File.ReadAllText);
        var letters = texts.Append(namesOfPlayers).SelectMany(static text => text.EnumerateRunes()).Except(notChosen.EnumerateRunes())
            .Where(static letter => !letter.IsAscii && Rune.GetUnicodeCategory(letter) != System.Globalization.UnicodeCategory.Format);
        Assert.Equal("", string.Concat(letters.Where(letter => !fonts.Any(font => font.has(letter.Value)))));
    }

    [Fact]
    public void a_name_is_seen_as_a_whole_or_refused() =>
        Assert.Equal((true, false), (FontFace.plain.shows("Nerrow王喆"), FontFace.plain.shows("Nerrow\U0010FFFE")));
}
