namespace tests.engine;

public sealed class TextTest
{
    readonly Text label = new Box { sizeDelta = new(200, 60) }.add<Text>();

    /// <summary>The characters of each line in the order in which they are seen.</summary>
    string seen() => string.Join("|", label.lines.lines.Select(line => string.Concat(Enumerable.Range(line.first, line.end - line.first)
        .Where(i => label.lines.characters[i].width > 0).OrderBy(i => label.lines.characters[i].x).Select(i => label.text[i]))));

    [Theory]
    [InlineData("Rain falls on the old harbour", "Rain falls on the |old harbour")]
    [InlineData("Level 7\nBrambuck", "Level 7|Brambuck")]
    [InlineData("雨落在旧港口的石头上今天", "雨落在旧港口的石|头上今天")]
    [InlineData("雨落在旧港口的<石头>上", "雨落在旧港口的|<石头>上")]
    [InlineData("<color=#FF0000>Rain</color> falls on <b>the</b> old harbour", "Rain falls on the |old harbour")]
    [InlineData("1 < 2 <c>", "1 < 2 <c>")]
    [InlineData("القوة 250 Hit", "Hit 250 ةوقلا")]
    [InlineData("HP +12% مرحبا", "HP +12% ابحرم")]
    [InlineData("+1,000 ألف", "فلأ +1,000")]
    [InlineData("الهجوم +8٪", "+8٪ موجهلا")]
    [InlineData("x500 ألف", "فلأ x500")]
    [InlineData("ألف (Hit) HP", "HP )Hit( فلأ")]
    [InlineData("\u200Eألف (2d ago)", "فلأ (2d ago)")]
    [InlineData("\u200Eألف（2天前）", "فلأ（2天前）")]
    [InlineData("ألف Hit (!) HP", "Hit (!) HP فلأ")]
    [InlineData("Hit ألف (!) باء", "Hit ءاب )!( فلأ")]
    public void a_text_breaks_and_runs_as_its_readers_expect(string text, string expected)
    {
        label.flow = TextFlow.wrap;
        label.text = text;
        Assert.Equal(expected, seen());
        Assert.All(label.lines.lines, line => Assert.InRange(line.width, 1, 200));
    }

    [Fact]
    public void a_line_that_is_too_long_shrinks_first_and_then_ends_with_dots()
    {
        label.text = "Rain falls";
        Assert.Equal(1, label.lines.zoom);
        label.text = "Rain falls on the old";
        Assert.InRange(label.lines.zoom, 0.7f, 0.99f);
        Assert.False(label.lines.cut);
        label.text = "Rain falls on the old harbour, and nobody minds";
        Assert.True(label.lines.cut);
        Assert.InRange(label.lines.size.X, 180, 200.1f);
        Assert.InRange(label.preferred.X, 500, 700);
        (label.flow, label.text) = (TextFlow.cut, "Rain falls on the old");
        Assert.Equal((1, true), (label.lines.zoom, label.lines.cut));
    }

    [Fact]
    public void a_players_name_cannot_bring_its_own_markup()
    {
        label.text = Markup.escape("<size=90>Me");
        Assert.Equal(TextStyle.usual.size, label.lines.lines[0].height / 1.32f, 2);
        Assert.InRange(label.preferred.X, 120, 180);
    }

    [Fact]
    public void a_number_that_changes_each_frame_leaves_no_garbage_behind()
    {
        string[] numbers = ["1,024", "998"];
        void show(int i)
        {
            label.text = numbers[i % 2];
            _ = label.lines;
        }
        for (int i = 0; i < 100; i++) show(i);
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < 100; i++) show(i);
        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());
    }
}
