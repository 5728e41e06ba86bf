using System.Runtime.CompilerServices;

namespace tests.lists;

public sealed class ShortListTest : ListClient
{
    DataList list = null!;

    DataList fill(params object?[] datas)
    {
        open("<layer> <col id='l' class='DataList' itemPrefab='renderer/row' size='300 600' gap='10' at='top'/> </layer>");
        list = t.find("l").get<DataList>()!;
        list.datas = datas;
        list.refresh();
        t.run();
        return list;
    }

    string shown => string.Join(" ", list.node.children.Where(n => n.active).Select(n => n.get<SampleRow>()!.shown));

    [Fact]
    public void rows_stand_in_the_order_of_their_data_and_keep_their_objects()
    {
        fill("a", "b", "b", "c");
        Assert.Equal(("a b b c", -205f), (shown, ((Box)list.node.children[3]).anchored.Y));
        var before = list.items.ToArray();
        list.datas = new object[] { "c", "b", "d", "b" };
        list.refresh();
        Assert.Equal("c b d b", shown);
        Assert.Equal([before[3], before[1], before[0], before[2]], list.items);
        list.setFilter(data => data is "c");
        Assert.Equal(("c", false), (shown, list.empty));
        list.datas = null;
        list.refresh();
        Assert.Equal((0, true), (list.length, list.empty));
    }

    [Fact]
    public void the_first_row_is_selected_when_the_selected_one_leaves()
    {
        var told = new List<int>();
        fill("a", "b", "c").onSelect = told.Add;
        list.selectedIndex = 9;
        list.datas = new object[] { "c", "a" };
        list.refresh();
        Assert.Equal("2", string.Join(" ", told));
        Assert.Equal((0, true), (list.selectedIndex, list.items[0].selected));
        list.datas = new object[] { "b", "a" };
        list.refresh();
        list.datas = null;
        list.refresh();
        Assert.Equal("2 0 -1", string.Join(" ", told));
    }

    [Fact]
    public void a_list_takes_only_its_own_rows_with_it()
    {
        fill("a");
        var other = (Box)Templates.copy(Templates.find("panel/a")!, t.canvas)!;
        var second = other.children[0].get<DataList>()!;
        second.datas = new object[] { "b", "c" };
        second.refresh();
        list.node.destroy();
        t.run();
        Assert.Equal("b c", string.Join(" ", second.items.Where(item => item.alive).Select(item => ((SampleRow)item).shown)));
    }

    [Fact]
    public void rows_that_wait_for_the_next_list_hold_none_in_memory()
    {
        var gone = close();
        t.run(0.1);
        GC.Collect();
        Assert.False(gone.IsAlive);
    }

    [MethodImpl(MethodImplOptions.NoInlining)]
    WeakReference close()
    {
        fill("a").fill([]);
        var gone = new WeakReference(list);
        list.node.destroy();
        list = null!;
        return gone;
    }

    [Fact]
    public void marks_survive_with_their_data()
    {
        fill("a", "b").registerDeco(["locked"]);
        list.decorate("b", "locked", true);
        list.datas = new object[] { "b", "c" };
        list.refresh();
        Assert.Equal((1, "locked", ""), (list.getDecorate("b", "locked"), string.Join(" ", ((SampleRow)list.items[0]).marks), string.Join(" ", ((SampleRow)list.items[1]).marks)));
    }
}
