using commdef;
using dbc;
using runtime.dungeon;

namespace tests.items;

public sealed class StagesTest : ItemsClient
{
    static readonly string[] buttons = ["battleBtn", "trainBtn", "testBtn", "lockIcon", "rewardObj"];

    public StagesTest() => Runtime.dungeon = new();

    static string seen(ListItem row) => string.Join(" ", buttons.Where(part => sees(row, part)));

    [Theory]
    [InlineData(0, true, "battleBtn")]
    [InlineData(1, false, "battleBtn rewardObj")]
    [InlineData(2, false, "lockIcon rewardObj")]
    public void a_dungeon_opens_floor_by_floor(int clearOffset, bool rewarded, string expected) =>
        Assert.Equal(expected, seen(show<DungeonFloorRenderer>("dungeon_floor",
            new DungeonFloorInfo { dungeonType = DBC.dungeonFloors.Keys.First(), floor = 1, clearOffset = clearOffset, clearRewardGetted = rewarded })));

    [Fact]
    public void who_looks_into_a_dungeon_that_is_shut_cannot_fight_there()
    {
        var first = new DungeonFloorInfo { dungeonType = DUNGEON_TYPE.DUNG_DRAGON, floor = 1, clearOffset = 1 };
        Assert.Equal("lockIcon rewardObj", seen(show<DungeonFloorRenderer>("dungeon_floor", first)));
        Runtime.dungeon.progresses[DUNGEON_TYPE.DUNG_GIANT] = DungeonHelper.openingFloor;
        Assert.Equal("battleBtn rewardObj", seen(show<DungeonFloorRenderer>("dungeon_floor", first)));
    }

    [Fact]
    public void a_training_before_a_stage_keeps_it_closed()
    {
        (ScenarioFloorRenderer.maxUnlockFloor, ScenarioFloorRenderer.unclearedTrainFloor) = (3, 3);
        ScenarioBattle[] stages = DBC.scenarios[1].battles;
        Assert.Equal(["battleBtn", "lockIcon", "lockIcon"], [.. stages.Skip(1).Take(3).Select(stage => seen(show<ScenarioFloorRenderer>("scenario_floor", stage)))]);
    }

    [Theory]
    [InlineData(9, "testBtn")]
    [InlineData(10, "battleBtn")]
    [InlineData(11, "lockIcon")]
    public void the_tower_is_climbed_upwards(int floor, string expected)
    {
        Runtime.tower = new() { normalProgress = 9, normalThemes = [DBC.towerThemes.Keys.First(), DBC.towerThemes.Keys.First()] };
        Assert.Equal(expected, seen(show<TowerFloorRenderer>("tower_floor", floor)));
    }
}
