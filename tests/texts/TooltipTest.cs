using runtime.common;

namespace tests.texts;

public sealed class TooltipTest
{
    readonly TestClient player = new();
    readonly Box anchor;

    public TooltipTest()
    {
        ContentFolder.load(Path.Combine(Project.folder, "content"));
        InterfaceClasses.register();
        anchor = new("anchor", player.canvas) { sizeDelta = new(100, 50) };
    }

    T show<T>(string template, TooltipData data) where T : BaseTooltip
    {
        var tooltip = Templates.copy(Templates.find("component/" + template)!, player.canvas)!.get<T>()!;
        tooltip.setData(data);
        tooltip.resize();
        tooltip.setAnchor(anchor);
        player.run();
        return tooltip;
    }

    [Theory]
    [InlineData(TOOLTIP_POSITION.TOP, "bottomArrow", 0, 1)]
    [InlineData(TOOLTIP_POSITION.BOTTOM, "topArrow", 0, -1)]
    [InlineData(TOOLTIP_POSITION.LEFT, "rightArrow", -1, 0)]
    [InlineData(TOOLTIP_POSITION.RIGHT, "leftArrow", 1, 0)]
    public void a_tooltip_stands_beside_what_it_explains(TOOLTIP_POSITION side, string arrow, int x, int y)
    {
        var box = (Box)show<DescTooltip>("desc_tooltip", new() { position = side, text = "A {red}red{end} word" }).node;
        Assert.Equal(new Vector2(x, y) * ((box.size + anchor.size) / 2 + new Vector2(35)), box.anchored);
        Assert.True(player.find(arrow).shown);
    }

    [Fact]
    public void a_tooltip_stays_on_the_screen_and_still_points_at_its_anchor()
    {
        anchor.anchored = new(900, 0);
        var box = (Box)show<DescTooltip>("desc_tooltip", new() { position = TOOLTIP_POSITION.TOP, text = "A text that is a little longer" }).node;
        Assert.Equal(960 - 20, box.anchored.X + box.size.X / 2, 2);
        var arrow = player.find("bottomArrow");
        Assert.Equal(900, arrow.position.X, 1f);
        Assert.Equal(-1, MathF.Sign(arrow.anchored.Y));
    }

    [Fact]
    public void a_tooltip_counts_down_and_grows_with_its_text()
    {
        var data = new TooltipData { position = TOOLTIP_POSITION.TOP, text = "Until then", second = 3725 };
        var tooltip = show<DescTooltip>("desc_tooltip", data);
        string time() => player.find("timeLabel").get<Text>()!.text;
        Assert.Equal("01:02:04", time());
        player.run(2);
        Assert.Equal("01:02:02", time());

        var box = (Box)tooltip.node;
        float foot = box.anchored.Y - box.size.Y / 2;
        tooltip.setData(new() { position = TOOLTIP_POSITION.TOP, text = string.Join(' ', Enumerable.Repeat("many words", 30)) });
        player.run();
        Assert.InRange(box.size.X, 500, 640);
        Assert.Equal(foot, box.anchored.Y - box.size.Y / 2, 0.5f);
        Assert.Throws<InvalidOperationException>(() => player.find("timeLabel"));
    }

    [Fact]
    public void a_titled_tooltip_hides_an_empty_remark()
    {
        show<TitleTooltip>("title_tooltip", new() { title = "Lantern Blow", text = "Hits hard." });
        Assert.Equal("Lantern Blow", player.find("nameLabel").get<Text>()!.text);
        Assert.Throws<InvalidOperationException>(() => player.find("desc2Label"));
    }

    [Fact]
    public void a_dotted_line_holds_whole_dots()
    {
        var line = new Box("line", new Box("room", player.canvas) { sizeDelta = new(95, 10) }).add<Image>();
        line.sprite = Art.find("dots");
        line.node.add<DotLine>();
        player.run();
        Assert.Equal(90, line.box.size.X);
    }

    [Fact]
    public void a_tooltip_lists_several_things()
    {
        PrefabHelper.init();
        new Node("copies").add<PrefabHelper>();
        show<MultiTooltip>("multi_tooltip", new() { items = [new() { name = "Guard", description = "Takes the blow." }, new() { name = "Haste" }] });
        Assert.Equal(["Guard", "Haste"], player.find("buffList").below<Text>().Where(static text => text.node.name == "titleLabel").Select(static text => text.text));
    }
}
