using commdef;

namespace runtime.quest;

/// <summary>Each day of the week opens some quests. All count from the beginning of the week.</summary>
public sealed class WeeklyData
{
    /// <summary>The day of the week's schedule: 1 to 7, Monday first.</summary>
    public int day { get; private set; }
    public WeeklyStatistic statistic;
    public readonly Dictionary<int, WeeklyQuestVO> quests = [];
    public readonly Dictionary<WEEKLY_QUEST_CONDITION, List<WeeklyQuestVO>> questsByCondition = [];
    /// <summary>What the points of the week bring.</summary>
    public int pointRewardId;
    public int point;
    public bool pointRewardGot;

    /// <summary>A new week.</summary>
    public WeeklyData(int day, int pointRewardId)
    {
        this.day = day;
        this.pointRewardId = pointRewardId;
        statistic = new();
        foreach (var schedule in DBC.weeklySchedules.Values)
            foreach (var quest in Received.read([.. schedule.quests.Index().Where(static entry => entry.Item != 0)],
                entry => new WeeklyQuestVO(DBC.weeklyQuests[entry.Item]) { day = schedule.day, index = entry.Index }))
                add(quest);
    }

    public WeeklyData(pb_quest.WeeklyQuestData message) : this(message.Weekday, message.PointRewardId)
    {
        statistic = new(message.Data);
        point = message.Point;
        pointRewardGot = message.PointRewardCollected;
        foreach (int id in message.QuestCollectedList)
            if (quests.TryGetValue(id, out var quest)) quest.getted = true;
    }

    /// <summary>It opens the quests that were waiting for it.</summary>
    public void setDay(int day)
    {
        this.day = day;
        foreach (var quest in questsByCondition.Values.SelectMany(static alike => alike)) quest.isFurture = quest.day > day;
    }

    void add(WeeklyQuestVO quest)
    {
        quest.isFurture = quest.day > day;
        quests[quest.id] = quest;
        if (!questsByCondition.TryGetValue(quest.template.conditionType, out var alike)) questsByCondition[quest.template.conditionType] = alike = [];
        alike.Add(quest);
    }

    public int getCollectableCount() => quests.Values.Count(quest => quest.day <= day && !quest.getted && quest.completed);
}
