using client.data;
using commdef;

namespace dbc;

public class MissionTemplate
{
    public int id, groupId, number;
    [Derived] public int index;
    public int category;
    public MISSION_CONDITION conditionType;
    public int conditionParam1, conditionParam2, conditionParam3, conditionCount;
    public MissionReward[] rewards = [];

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
