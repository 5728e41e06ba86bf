namespace tests.lists;

public sealed class GroupsTest : ListClient
{
    [Fact]
    public void groups_close_the_gap_of_a_hidden_child_when_they_are_told()
    {
        open("""
            <layer size="1000 600">
              <hgroup id="h" pad="10 0" gap="5" at="top left"> <layer id="a" size="100 40"/> <layer id="b" size="100 40"/> <layer id="c" size="100 40"/> </hgroup>
              <vgroup id="v" pad="0 7" gap="5" at="bottom left" minHeight="60"> <layer id="d" size="100 40"/> <layer id="e" size="100 40"/> </vgroup>
            </layer>
            """);
        var group = t.find("h").get<HorizontalGroup>()!;
        group.layout();
        Assert.Equal(330, t.find("h").size.X);
        t.find("b").active = false;
        t.run();
        Assert.Equal((330, 270), (t.find("h").size.X, t.find("c").anchored.X));
        group.layout();
        Assert.Equal((225, 165), (t.find("h").size.X, t.find("c").anchored.X));

        var column = t.find("v").get<VerticalGroup>()!;
        column.layout();
        Assert.Equal((99, -72), (t.find("v").size.Y, t.find("e").anchored.Y));
        t.find("d").active = false;
        column.layout();
        Assert.Equal((60, -27), (t.find("v").size.Y, t.find("e").anchored.Y));
    }

    [Fact]
    public void groups_stay_at_their_side_when_they_grow()
    {
        open("""
            <layer size="1000 600">
              <hgroup id="h" size="50 40" at="top left 30 20"> <layer id="a" size="100 40"/> <layer size="100 40"/> </hgroup>
              <vgroup id="v" at="bottom right" size="100 30"> <layer size="100 40"/> <layer id="b" size="100 40"/> </vgroup>
            </layer>
            """);
        t.find("h").get<HorizontalGroup>()!.layout();
        t.find("v").get<VerticalGroup>()!.layout();
        Vector2 left = t.find("a").toScreen(new(t.find("a").rect.x, 0)), foot = t.find("b").toScreen(new(0, t.find("b").rect.y)), corner = t.canvas.toScreen(new(-500, -300));
        Assert.Equal((corner.X + 30, corner.Y), (left.X, foot.Y));
    }

    [Fact]
    public void rows_that_grow_with_their_group_stay_in_it()
    {
        var window = open("""
            <layer size="100 600">
              <vgroup id="v" at="top fill 0 0" gap="5"> <row height="40" id="r"> <layer grow="1" id="l"/> </row> </vgroup>
            </layer>
            """);
        t.run();
        window.sizeDelta = new(1000, 600);
        t.find("v").get<VerticalGroup>()!.layout();
        t.run();
        Assert.Equal((1000, 500, 1000), (t.find("r").size.X, t.find("r").anchored.X, t.find("l").size.X));
    }

    [Fact]
    public void new_children_glide_up_from_below()
    {
        var box = new Box("g", t.canvas) { sizeDelta = new(100, 0) };
        var group = new AnimateSortingGroup { gap = 10, animateTime = 0.5f };
        box.add(group);
        Box[] children = [.. Enumerable.Range(0, 2).Select(i => new Box($"c{i}", box) { sizeDelta = new(100, 40) })];
        t.run(1);
        Assert.Equal((90, -20, -70), (box.size.Y, children[0].anchored.Y, children[1].anchored.Y));
        var third = new Box("c2", box) { sizeDelta = new(100, 40), index = 0 };
        t.run(0.25);
        Assert.InRange(third.anchored.Y, -100, -60);
        t.run(0.5);
        Assert.Equal((-20, -70, -120), (third.anchored.Y, children[0].anchored.Y, children[1].anchored.Y));
    }
}
