namespace tests.lists;

public sealed class BarsTest : ListClient
{
    [Theory]
    [InlineData(50, 0, 0.2f, 0.7f, 0.5, 0.45f)]
    [InlineData(50, 2, 0.2f, 0.7f, 1, 0.45f)]
    [InlineData(0, 0, 0.2f, 1.5f, 0.05, 1)]
    [InlineData(0, 0, 0.2f, -1, 0.05, 0)]
    public void a_bar_runs_to_its_value_at_its_speed(float speed, float fixedSeconds, float from, float to, double after, float seen)
    {
        open($"<bar id='b' size='400 30' value='0.2' increaseSpeed='{speed}' fixedIncreaseSecond='{fixedSeconds}'/>");
        var bar = t.find("b").get<Progresser>()!;
        t.run();
        Assert.Equal(from, bar.percentage);
        float heard = -1;
        bar.onUpdate = value => heard = value;
        bar.update(to);
        t.run(after);
        Assert.Equal(seen, bar.percentage, 0.02f);
        Assert.Equal(bar.percentage, heard);
        Assert.Equal(bar.percentage, t.find("b").get<Bar>()!.value);
    }

    [Fact]
    public void a_shrinking_picture_never_quite_vanishes()
    {
        open("<layer size='400 30'> <image id='b' at='fill' class='Progresser' type='SCALE' minDisplayPercent='0.05'/> </layer>");
        var bar = t.find("b").get<Progresser>()!;
        t.run();
        bar.set(0.01f);
        Assert.Equal(20, t.find("b").size.X);
        bar.set(0);
        Assert.Equal(0, t.find("b").size.X);
        bar.set(1);
        Assert.Equal(400, t.find("b").size.X);
    }

    [Fact]
    public void health_of_many_bars_changes_its_colour_with_each()
    {
        open("<layer class='MultiProgresser' size='400 30' colors='#FF0000 #00FF00 #0000FF'> <image id='bar1' at='fill'/> <image id='bar2' at='fill'/> </layer>");
        var bar = t.find("layer").get<MultiProgresser>()!;
        Image low = t.find("bar1").get<Image>()!, high = t.find("bar2").get<Image>()!;
        string seen(float value)
        {
            bar.set(value);
            return $"{low.color.r}{low.color.g}{low.color.b} {low.fillAmount} {high.color.r}{high.color.g}{high.color.b} {high.fillAmount}";
        }
        Assert.Equal(["100 0.5 100 0", "100 1 100 0", "010 1 001 0.5", "001 1 001 0"], [seen(0.5f), seen(1), seen(2.5f), seen(99)]);
    }

    [Fact]
    public void the_first_icons_of_a_row_are_seen_around_its_middle()
    {
        open("<layer> <layer id='c' size='200 20' class='CountBar' gap='4' at='center'> <image size='20' at='center' repeat='5'/> </layer> </layer>");
        var bar = t.find("c").get<CountBar>()!;
        bar.count = 3;
        t.run();
        Assert.Equal("-24+ 0+ 24+ 48 72", string.Join(" ", bar.node.children.Select(c => $"{((Box)c).anchored.X}{(c.get<Image>()!.enabled ? "+" : "")}")));
    }
}
