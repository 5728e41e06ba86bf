using commdef;
using runtime.common;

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

    /// <summary>0 where battles never repeat.</summary>
    public int getCount(BattlePlace place) => place.scene switch
    {
        BATTLE_SCENE.SCENARIO => getScenarioCount(),
        BATTLE_SCENE.DUNGEON => getDungeonCount(place.dungeonType),
        BATTLE_SCENE.RIFT => getRiftCount(place.id),
        BATTLE_SCENE.RAID => getRaidCount(),
        BATTLE_SCENE.ATTRGEON => getAttrgeonCount(),
        BATTLE_SCENE.RELIGEON => getReligeonCount(place.id),
        _ => 0,
    };

    public void setCount(BattlePlace place, int count)
    {
        switch (place.scene)
        {
            case BATTLE_SCENE.SCENARIO: scenarioCount = count; break;
            case BATTLE_SCENE.DUNGEON: dungeonCounts[place.dungeonType] = count; break;
            case BATTLE_SCENE.RIFT: riftCounts[place.id] = count; break;
            case BATTLE_SCENE.RAID: raidCount = count; break;
            case BATTLE_SCENE.ATTRGEON: attrgeonCount = count; break;
            case BATTLE_SCENE.RELIGEON: religeonCounts[place.id] = count; break;
        }
    }

    /// <summary>The most that the player may choose there.</summary>
    public static int getMost(BattlePlace place) => place.scene switch
    {
        BATTLE_SCENE.SCENARIO => Runtime.scenario.getMultiCount(),
        BATTLE_SCENE.DUNGEON => Runtime.dungeon.getMultiCount(place.dungeonType),
        BATTLE_SCENE.RIFT => Runtime.rift.getMultiCount(place.id),
        BATTLE_SCENE.RAID => Runtime.raid.getMultiCount(),
        BATTLE_SCENE.ATTRGEON => Runtime.attrgeon.getMultiCount(),
        BATTLE_SCENE.RELIGEON => Runtime.religeon.getMultiCount(place.id),
        _ => 0,
    };

    static int least => DBC.constants.defaultMultibattleCount;
}
