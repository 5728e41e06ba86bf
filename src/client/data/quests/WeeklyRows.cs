/*
 * Holds the weekly quest tables: quests, their conditions, the schedule by day and the point
 * rewards, with sub-records that start blank and are replaced when boot_struct names columns for
 * them.
 */
using client.data;
using commdef;

namespace dbc;

public class WeeklyQuest
{
    public int id;
    /// <summary>
    /// Unlike reward this starts as null, so it must be set before anyone reads it.
    /// </summary>
    [Derived] public WeeklyCondition condition;
    [Refers(DBCFiles.WEEKLY_QUEST_CONDITION, needed = true)] public WEEKLY_QUEST_CONDITION conditionType;
    public int conditionParam, conditionCount;
    public WeeklyQuestReward reward = new();
}

public class WeeklyCondition
{
    public int type;
    [Localized] public string name, description;
}

public class WeeklySchedule
{
    public int day;
    /// <summary>
    /// Empty rather than null by default, so it can be walked unchecked.
    /// </summary>
    [Refers(DBCFiles.WEEKLY_QUEST)] public int[] quests = [];
}

public class WeeklyPoint
{
    public int id, needPoint;
    public WeeklyPointReward reward = new();
}

public class WeeklyQuestReward
{
    public WEEKLY_QUEST_REWARD type;
    [Goods(nameof(type))] public int param;
    public int count;
}

public class WeeklyPointReward
{
    public WEEKLY_POINT_REWARD type;
    [Goods(nameof(type))] public int param;
    public int count;
}
