using client.data;
using commdef;
using static commdef.MISSION_CONDITION;

namespace dbc;

public class MissionTemplate
{
    public int id, groupId, number;
    [Derived] public int index;
    public int category;
    public MISSION_CONDITION conditionType;
    [Refers(DBCFiles.SCENARIO_FLOOR, nameof(conditionType), MC_SCENARIO_X_PROGRESS, needed = true)] public int conditionParam1;
    public int conditionParam2, conditionParam3, conditionCount;
    public MissionReward[] rewards = [];

    /// <summary>Some conditions name a level to be reached, all others how often.</summary>
    public int goal => conditionType is MC_MONSTER_ATTR_X_TAG_SPD_TO_Y or MC_MONSTER_ATTR_X_TAG_CR_TO_Y or MC_MONSTER_ATTR_X_TAG_HP_TO_Y or MC_MONSTER_ATTR_X_TAG_ACC_TO_Y or MC_MONSTER_ATTR_X_TAG_ATK_TO_Y
        or MC_COMMON_X_ARENATECH_TO_Y_LEVEL or MC_COMMON_X_GUILDTECH_TO_Y_LEVEL or MC_DUNGEON_X_FLOOR_Y_PROGRESS or MC_TOWER_DIFFICULTY_X_FLOOR_Y_PROGRESS
        ? conditionParam2 : conditionCount;

    public static int compare(MissionTemplate a, MissionTemplate b) =>
        a.groupId == b.groupId ? a.number - b.number : a.groupId - b.groupId;
}

public class MissionGroupReward
{
    public int id, groupId;
    [Derived] public int prevCount;
    public int requireCount;
    public MissionReward reward = new();
}

public class MissionReward
{
    public MISSION_REWARD_TYPE type;
    [Goods(nameof(type))] public int param;
    public int count;
}
