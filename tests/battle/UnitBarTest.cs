using runtime.battle;
using tests.items;

namespace tests.battle;

public sealed class UnitBarTest : ItemsClient
{
    [Theory]
    [InlineData(0, 132)]
    [InlineData(250, 99)]
    public void destroyed_points_shorten_the_bar(int destroyed, float width)
    {
        var bar = Templates.copy(Templates.find("battle/unit_bar_normal")!, t.canvas)!.below<UnitBarNormal>(hidden: true).First();
        bar.init(Unit.fromProto(pb_battle.Unit.CreateBuilder().SetMonsterTemplate(101).SetHp(500).SetMaxHp(1000).SetHpDestroyed(destroyed).Build()));
        t.run();
        Assert.Equal(new(width, 17), ((Box)bar.node.below<Progresser>().First().node.parent!).size);
    }
}
