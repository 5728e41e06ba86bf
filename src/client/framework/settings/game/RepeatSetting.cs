using commdef;

namespace setting.game;

/// <summary>
/// How often the player wants to repeat a battle. Without a choice the count is what the player has reached in that mode.
/// </summary>
public sealed class RepeatSetting : RoamingData
{
    public int scenarioCount;
    public DungeonRepeatDict dungeonCounts = new();
    public CommonRepeatDict riftCounts = new(), religeonCounts = new();
    public int attrgeonCount, raidCount;

    public int getScenarioCount() => scenarioCount != 0 ? scenarioCount : Runtime.scenario?.getMultiCount() ?? least;
    public int getRaidCount() => raidCount != 0 ? raidCount : Runtime.raid?.getMultiCount() ?? least;
    public int getAttrgeonCount() => attrgeonCount != 0 ? attrgeonCount : Runtime.attrgeon?.getMultiCount() ?? least;

    public int getDungeonCount(DUNGEON_TYPE type) =>
        dungeonCounts.containsKey(type) ? dungeonCounts[type] : Runtime.dungeon?.getMultiCount(type) ?? least;
    public int getReligeonCount(int id) => religeonCounts.containsKey(id) ? religeonCounts[id] : Runtime.religeon?.getMultiCount(id) ?? least;
    public int getRiftCount(int bossId) => riftCounts.containsKey(bossId) ? riftCounts[bossId] : Runtime.rift?.getMultiCount(bossId) ?? least;

    static int least => DBC.constants.defaultMultibattleCount;
}
