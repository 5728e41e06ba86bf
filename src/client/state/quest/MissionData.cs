using commdef;

namespace runtime.quest;

/// <summary>Tasks that lead through the game, one at a time.</summary>
public sealed class MissionData
{
    /// <summary>Null until the server has named it.</summary>
    public MissionQuestVO? curQuest;
    /// <summary>In the order of the series.</summary>
    public readonly OrderedDictionary<int, MissionQuestVO> quests = [];
    public readonly Dictionary<int, List<MissionQuestVO>> groupDict = [];
    public readonly HashSet<int> claimedGroupRewards = [];
    public readonly Dictionary<MISSION_CONDITION, List<MissionQuestVO>> questsByCondition = [];

    public MissionData() { }

    public MissionData(pb_quest.MissionData message)
    {
        foreach (var row in DBC.missionByGroup.Values.SelectMany(static group => group))
        {
            var quest = new MissionQuestVO(row) { status = QUEST_STATUS.LOCKED };
            quests[quest.id] = quest;
            listOf(groupDict, row.groupId).Add(quest);
            listOf(questsByCondition, row.conditionType).Add(quest);
        }
        foreach (int id in message.ClaimedQuestRewardList)
            if (getQuest(id) is { } quest) quest.claimed = true;
        claimedGroupRewards.UnionWith(message.ClaimedGroupRewardList);
        if (message.HasQuestId) setCurrent(message.QuestId);
        curQuest?.curValue = message.QuestValue;
    }

    static List<MissionQuestVO> listOf<K>(Dictionary<K, List<MissionQuestVO>> lists, K key) where K : notnull
    {
        if (!lists.TryGetValue(key, out var list)) lists[key] = list = [];
        return list;
    }

    /// <summary>A mission that the tables don't know leaves everything as it is.</summary>
    public void setCurrent(int questId)
    {
        if (getQuest(questId) is not { } current)
        {
            Log.printWarning($"The server names mission {questId}, which does not exist");
            return;
        }
        curQuest = current;
        foreach (var quest in quests.Values)
            quest.status = quest == current ? QUEST_STATUS.ACTIVE
                : quest.template.number < current.template.number ? QUEST_STATUS.EXPIRED : QUEST_STATUS.LOCKED;
    }

    /// <summary>What has been done for a mission before its turn.</summary>
    public MissionQuestVO? setAhead(pb_quest.MissionCount ahead)
    {
        var quest = getQuest(ahead.QuestId);
        quest?.curValue = ahead.Value;
        return quest;
    }

    public MissionQuestVO? getQuest(int questId) => quests.GetValueOrDefault(questId);
    public bool isGroupClaimed(int id) => claimedGroupRewards.Contains(id);

    /// <summary>How many missions of a group are done: all of those behind the current one, none of those to come.</summary>
    public int getProgress(int groupId) =>
        curQuest == null || curQuest.template.groupId < groupId ? 0
        : curQuest.template.groupId == groupId ? curQuest.template.index + (curQuest.claimed ? 1 : 0)
        : DBC.missionByGroup.GetValueOrDefault(groupId)?.Count ?? 0;

    public int getCollectableCount() =>
        quests.Values.TakeWhile(static quest => quest.status != QUEST_STATUS.LOCKED)
            .Count(static quest => !quest.claimed && (quest.status == QUEST_STATUS.EXPIRED || quest.completed))
        + groupDict.Keys.Sum(getCollectableCount);

    int getCollectableCount(int groupId)
    {
        int progress = getProgress(groupId);
        return DBC.missionGroupRewardByGroup.GetValueOrDefault(groupId)?.Count(reward => !isGroupClaimed(reward.id) && reward.requireCount <= progress) ?? 0;
    }

    /// <summary>The series is over.</summary>
    public bool isAllComplete() => curQuest is { claimed: true } && getCollectableCount() == 0;
}
