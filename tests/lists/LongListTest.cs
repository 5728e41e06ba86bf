namespace tests.lists;

public sealed class LongListTest : ListClient
{
    DataListVirtual list = null!;

    /// <summary>A window 400 wide and 300 high; the scroll bar takes 14 of the width.</summary>
    DataListVirtual fill(int count, string attributes = "row='renderer/row' gap='10'")
    {
        open($"<scroll id='s' size='400 300'> <list id='l' {attributes}/> </scroll>");
        list = t.find("l").get<DataListVirtual>()!;
        list.datas = numbers(count);
        list.refresh();
        t.run();
        return list;
    }

    string shown => string.Join(", ", list.items.OrderBy(item => item.Key).Select(item => $"{((SampleRow)item.Value).shown}"));
    int made => list.node.children.Count;
    ScrollView scroll => t.find("s").get<ScrollView>()!;

    [Fact]
    public void ten_thousand_rows_need_a_screen_of_row_objects()
    {
        fill(10_000);
        Assert.Equal("row 0, row 1, row 2, row 3, row 4", shown);
        Assert.Equal(10_000 * 60 - 10, t.find("l").size.Y);
        Assert.Equal(386, list.items[0].rectTransform.size.X);
        for (int i = 0; i < 40; i++) t.wheel("s", -1);
        t.run(1);
        Assert.Equal(40 * 120 / 60, list.displayIndexMin);
        Assert.InRange(made, 5, 7);

        list.scrollTo(5000);
        t.run();
        Assert.Equal("row 4997, row 4998, row 4999, row 5000, row 5001, row 5002", shown);
        // Filled at the top, and back where it was in the same frame.
        scroll.position = Vector2.UnitY;
        list.refresh();
        list.scrollTo(5000);
        t.run();
        Assert.EndsWith("row 5002", shown);
        scroll.position = default;
        t.run();
        Assert.EndsWith("row 9999", shown);
        Assert.InRange(made, 5, 7);
    }

    [Fact]
    public void a_list_can_be_dragged_by_its_rows_and_clicked_on_them()
    {
        fill(100);
        int clicked = -1;
        list.onClick = index => clicked = index;
        t.drag("item_4", new(0, 120));
        t.run(3);
        Assert.Equal(-1, clicked);
        Assert.True(list.displayIndexMin > 0);
        t.tap($"l/{list.items[list.displayIndexMin + 2].node.name}");
        Assert.Equal((list.displayIndexMin + 2, clicked), (clicked, list.selectedIndex));
        Assert.True(list.items[clicked].selected);
    }

    [Fact]
    public void cells_fill_their_lines_and_follow_the_width()
    {
        fill(9, "row='renderer/cell' cell='100' gap='10'");
        Assert.Equal((3, 320), (list.displayRowCount, t.find("l").size.Y));
        Assert.Equal(new Vector2(270, -160), list.getPosition(5));
        t.find("s").sizeDelta = new(250, 300);
        t.run(0.1);
        Assert.Equal((2, 540), (list.displayRowCount, t.find("l").size.Y));
        Assert.Equal(new Vector2(160, -50), list.items[1].rectTransform.anchored);
    }

    [Theory]
    [InlineData(VirtualAlign.Start, 0, 50)]
    [InlineData(VirtualAlign.Middle, 0, 85)]
    [InlineData(VirtualAlign.End, 0, 120)]
    [InlineData(VirtualAlign.Start, 1, 160)]
    public void lines_that_are_not_full_stand_where_they_are_told(VirtualAlign align, int baseIndex, float x)
    {
        var box = new Box("l", t.canvas) { sizeDelta = new(500, 0) };
        list = new() { itemSize = new(100), gap = new(10), noScroll = true, align = align, baseIndex = baseIndex, datas = numbers(8) };
        box.add(list);
        list.refresh();
        Assert.Equal((4, x), (list.displayRowCount, list.getPosition(0).X));
        Assert.Equal(baseIndex == 0 ? 210 : 320, box.size.Y);
        var full = numbers(7);
        list.fillupRow(full);
        Assert.Equal(baseIndex == 0 ? 8 : 7, full.Count);
    }

    [Fact]
    public void data_that_stay_keep_their_row_object_and_the_selection()
    {
        fill(100);
        var before = list.items[2];
        list.selectedIndex = 2;
        int told = 0;
        list.onSelect = _ => told++;
        var fewer = numbers(100).Skip(1).ToList();
        list.datas = fewer;
        // The same texts, but new objects.
        list.refresh();
        Assert.Equal((1, 0), (list.selectedIndex, told));
        fewer.RemoveAt(0);
        before = list.items[2];
        list.refresh();
        Assert.Same(before, list.items[1]);
        Assert.Equal((0, true), (list.selectedIndex, list.items[0].selected));
        fewer.RemoveAt(0);
        list.refresh();
        Assert.Equal((-1, 0), (list.selectedIndex, told));
    }

    [Fact]
    public void marks_and_selection_follow_the_data_and_not_the_row_objects()
    {
        fill(100);
        list.type = LIST_SELECT_TYPE.MULTI_CHECK;
        list.multiLimit = 2;
        list.registerDeco(["locked"]);
        list.decorate(list.datas![50]!, "locked", true);
        int refused = 0;
        list.onMultiLimit = () => refused++;
        (list.selectedIndex, list.selectedIndex, list.selectedIndex) = (50, 1, 2);
        Assert.Equal((1, "50 1"), (refused, string.Join(" ", list.selectIndexes)));
        list.scrollTo(50);
        t.run();
        Assert.Equal("50", string.Join(" ", list.items.Where(item => item.Value.selected).Select(item => item.Key)));
        Assert.Equal("50", string.Join(" ", list.items.Where(item => ((SampleRow)item.Value).marks.Count > 0).Select(item => item.Key)));
    }

    [Fact]
    public void a_hidden_list_waits_with_rows_and_selection()
    {
        fill(0);
        Assert.Equal("", shown);
        t.find("s").active = false;
        list.datas = numbers(20);
        list.refresh();
        list.selectedIndex = 3;
        Assert.Equal((3, ""), (list.selectedIndex, shown));
        list.node.above<ScrollView>()!.node.active = true;
        t.run();
        Assert.Equal((3, true, "row 0, row 1, row 2, row 3, row 4"), (list.selectedIndex, list.items[3].selected, shown));
    }

    [Fact]
    public void a_list_that_fits_has_nowhere_to_scroll()
    {
        fill(3);
        Assert.Equal(0, list.getScrollNormalizedPosition(2));
        list.scrollTo(2);
        t.run();
        Assert.Equal("row 0, row 1, row 2", shown);
    }

    [Fact]
    public void arrow_keys_walk_through_a_menu_and_keep_their_row_in_view()
    {
        fill(100).node.add<DropdownAutoscroller>();
        int chosen = -1;
        list.onClick = index => chosen = index;
        for (int i = 0; i < 20; i++) t.press(Key.down);
        t.press(Key.up);
        Assert.InRange(18, list.displayIndexMin + 1, list.displayIndexMax - 1);
        t.press(Key.enter);
        Assert.Equal(18, chosen);
    }

    [Fact]
    public void kept_rows_glide_to_their_new_places()
    {
        fill(5, "row='renderer/row' gap='10' class='DataListCollectionVisual' duration='1'");
        var last = list.items[4].rectTransform;
        list.datas = list.datas!.Reverse().ToList();
        list.refresh();
        Assert.Equal(-265, last.anchored.Y);
        t.run(0.5);
        Assert.InRange(last.anchored.Y, -100, -80);
        t.run(0.6);
        Assert.Equal(-25, last.anchored.Y);
    }
}
