namespace tests.lists;

public sealed class TabsTest : ListClient
{
    [Fact]
    public void a_strip_that_is_built_anew_stays_at_the_page_that_was_touched()
    {
        open("<layer class='AreaTab' size='300 900'> <list id='list' row='renderer/row' width='200'/> </layer>");
        var (tabs, told) = (t.canvas.below<AreaTab>().First(), new List<int>());
        tabs.onChange = told.Add;
        tabs.setTabs(["a", "b", "c", "d"]);
        t.run();
        t.tap(tabs.getTabBtn(2)!.node.name);
        tabs.hideIndexes(1);
        tabs.hideIndexes();
        Assert.Equal([0, 2], told);

        // Who sets the page wants to see it filled, also if it is the same.
        tabs.selectIndex = 2;
        tabs.hideIndexes(0, 2);
        Assert.Equal([0, 2, 2, 1], told);
    }
}
