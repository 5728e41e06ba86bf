using commdef;
using runtime.rune;

namespace tests.lists;

public sealed class AttrTierGroupTest : ListClient
{
    [Fact]
    public void tags_lie_where_they_are_dropped_and_no_two_of_a_kind()
    {
        open("<layer size='300 400' class='AttrTierGroup'> <vgroup id='vgroup' at='top fill 0'> <list id='attrGrid' row='renderer/row'/> </vgroup> </layer>");
        var group = t.find("layer").get<AttrTierGroup>()!;
        var grid = t.find("attrGrid").get<DataListVirtual>()!;
        var tags = Enumerable.Range(1, 4).Select(static slot => new RatingTag(slot) { slot = (RUNE_SLOT)slot }).ToList();
        group.setAttrs([.. tags]);
        t.run();
        string order() { t.run(); return string.Concat(grid.datas!.Cast<RatingTag>().Select(static tag => tag.level)); }
        Touch at(int row) => new(row < 0 ? new(-50, -50) : grid.items[row].rectTransform.toScreen(grid.items[row].rectTransform.rect.center), default, default, TouchPhase.ended);

        group.moveAttr(tags[2], at(0));
        Assert.Equal("3124", order());
        group.moveAttr(tags[2], at(0));
        group.moveAttr(new(0) { slot = (RUNE_SLOT)6 }, at(1));
        Assert.Equal("3124", order());
        group.moveAttr(tags[2], at(-1));
        Assert.Equal("1243", order());
        group.addAttr(new(9) { slot = (RUNE_SLOT)4 }, at(0));
        Assert.Equal("9123", order());
        Assert.True(group.contains(tags[3]));
        group.removeAttr(tags[3]);
        Assert.False(group.contains(tags[3]));
        Assert.Equal("123", order());
    }
}
