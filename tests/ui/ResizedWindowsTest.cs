using commdef;
using samples;

namespace tests.ui;

/// <summary>Players drag the edges of the program's window, and switch to the full screen, while they are in the middle of something.</summary>
public sealed class ResizedWindowsTest
{
    static readonly Vector2 wide = new(1920, 1080), high = new(1440, 1080);

    readonly TestHost host = new();
    Loop loop = null!;

    public ResizedWindowsTest()
    {
        ContentFolder.load(Path.Combine(Project.folder, "content"));
        SampleGame.load(GameTables.content, LANGUAGE_TYPE.LANG_EN);
    }

    [Theory]
    [InlineData("arena", "mapContainer")]
    [InlineData("guild", "tabArea")]
    [InlineData("savedTeams", "panel_deck_0")]
    [InlineData("chat", "pages")]
    public void everything_stands_where_it_would_if_it_had_opened_so(string sample, string part)
    {
        foreach (var (before, now) in new[] { (wide, high), (high, wide) })
        {
            open(sample, now);
            var expected = places(part);
            open(sample, before);
            host.size = now;
            run(1);
            Assert.Equal(expected, places(part));
        }
    }

    void open(string sample, Vector2 size)
    {
        host.size = size;
        Loop.reset();
        loop = new(host);
        SampleView.all[sample].play();
        do run(1);
        while (Samples.steps > 0);
        run(1);
    }

    void run(double seconds)
    {
        for (double passed = 0; passed < seconds; passed += 1 / 30.0) loop.frame(1 / 30.0);
    }

    /// <summary>Of the part and all that it holds, in whole units.</summary>
    static List<(string, int, int)> places(string part) =>
        [.. all(Scenes.all.SelectMany(static scene => scene.roots).SelectMany(all).First(node => node.name == part))
            .Select(static node => (node.name, (int)MathF.Round(node.position.X), (int)MathF.Round(node.position.Y)))];

    static IEnumerable<Node> all(Node branch) => branch.children.Where(static child => child.active).SelectMany(all).Prepend(branch);
}
