namespace tests.templates;

/// <summary>Everything in content/templates, on every shape of screen.</summary>
public sealed class ContentTest
{
    readonly TestClient t = new();

    public ContentTest()
    {
        InterfaceClasses.register();
        // Some views fill themselves from the tables, and other tests leave theirs.
        Sheets.load();
        Sheets.restore();
    }

    [Fact]
    public void every_template_can_be_read()
    {
        ContentFolder.load(Path.Combine(Project.folder, "content"));
        Assert.Empty(Theme.mistakes);
        Assert.Empty(Templates.names.Where(Templates.isWhole).SelectMany(n => Templates.find(n)!.mistakes).Select(m => m.Message).Distinct());
    }

    [Theory]
    [InlineData(1920, 1080, false)]
    [InlineData(2400, 1080, false)]
    [InlineData(1440, 1080, false)]
    [InlineData(1920, 1080, true)]
    public void every_view_fits(int width, int height, bool longTexts)
    {
        ContentFolder.load(Path.Combine(Project.folder, "content"));
        Templates.longTexts = longTexts;
        t.host.size = new(width, height);
        var faults = new List<string>();
        string view = "";
        void hear(LogLevel level, string text) => faults.Add($"{view}: {text}");
        global::engine.Log.written += hear;
        t.run();
        foreach (string name in Preview.names)
        {
            view = name;
            faults.AddRange(LayoutCheck.faults(name).Select(fault => $"{name}: {fault}"));
        }
        global::engine.Log.written -= hear;
        Assert.True(faults.Count == 0, string.Join("\n", faults));
    }

    [Fact]
    public void what_a_player_would_take_for_broken_is_found()
    {
        ContentFolder.load(Path.Combine(Project.folder, "content"));
        Templates.load(new Dictionary<string, string>
        {
            ["window/a"] = """
                <canvas>
                  <text text="Unbelievable" width="90" at="center"/>
                  <row size="300 40" at="top"> <layer width="200"/>
                    <layer size="150 60"/> </row>
                </canvas>
                """,
        });
        Assert.Equal(
        [
            "window/a.xml(2): \"Unbelievable\" does not fit into 90",
            "window/a.xml(4): layer is 50 too wide for its row",
            "window/a.xml(4): layer is 10 too high for its row",
        ], LayoutCheck.faults("a"));
    }
}
