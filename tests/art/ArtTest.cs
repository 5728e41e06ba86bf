namespace tests.art;

public sealed class ArtTest
{
    [Fact]
    public void everything_in_the_content_folder_can_be_painted()
    {
        Art.load(Path.Combine(Project.folder, "content"));
        Assert.Empty(Art.mistakes);
        Assert.True(Art.names.Count() > 800);
        Assert.Empty(Art.names.Select(Art.fault).OfType<string>());
        Assert.Same(Art.find("symbol/buff_3"), Art.find("symbol/buff_3"));
        Assert.Equal(new(480, 150), Art.find("chapter_1")!.size);
    }

    [Theory]
    [InlineData("coim", "there is no art 'coim'; did you mean 'coin'?")]
    [InlineData("symbol/coin", "there is no art 'symbol/coin'; did you mean 'coin'?")]
    [InlineData("odd", "icons/a.txt(3): odd: there is no palette 'gould'; did you mean 'gold'?")]
    [InlineData("broken", "icons/shapes.txt(2): 'nonsense' is no outline")]
    [InlineData("twin", "icons/a.txt(5): there is already an icon 'coin' in icons/a.txt(2)")]
    [InlineData("picture", "art/b.xml(3): there is no colour 'blak'; did you mean 'black'?")]
    public void a_mistake_is_told_with_its_place_and_a_guess(string name, string expected)
    {
        Art.load(new Dictionary<string, string>
        {
            ["theme.xml"] = "<theme><color name='black' value='#000000'/><palette name='gold' colors='#FFFFFF #FFFF00'/></theme>",
            ["icons/shapes.txt"] = "disc M0,0H9V9Z\nbad nonsense",
            ["icons/a.txt"] = "[common 64]\ncoin - disc.gold\nodd - disc.gould  # a note\nbroken - bad.gold\ncoin - disc.gold",
            ["art/b.xml"] = "<art>\n<picture name='picture'>\n<flat all='yes' fill='blak'/></picture></art>",
        });
        Assert.Contains(expected, Art.mistakes.Append(Art.fault(name)));
    }
}
