using client.data;
using commdef;
using dbc;
using key = dbc.key;

public static partial class DBC
{
    [Table(DBCFiles.TROPHY_TEMPLATE, key.TROPHY_TEMPLATE.ID)]
    public static Dictionary<int, TrophyTemplate> trophies = [];
    [Table(DBCFiles.PUNCHIN_TEMPLATE, key.PUNCHIN_TEMPLATE.DAY)]
    public static Dictionary<int, PunchinTemplate> punchins = [];
    [Table(DBCFiles.CHECKIN_TEMPLATE, key.CHECKIN_TEMPLATE.ID)]
    public static Dictionary<int, CheckinTemplate> checkins = [];
    [Table(DBCFiles.CHECKIN_REWARD, key.CHECKIN_REWARD.ID, key.CHECKIN_REWARD.DAY)]
    public static Dictionary<int, Dictionary<int, CheckinReward>> checkinRewards = [];
    [Table(DBCFiles.BATTLEPASS_TEMPLATE, key.BATTLEPASS_TEMPLATE.ID)]
    public static Dictionary<int, BattlepassTemplate> battlepasses = [];
    [Table(DBCFiles.CHALLENGE_TEMPLATE, key.CHALLENGE_TEMPLATE.ID)]
    public static Dictionary<int, ChallengeTemplate> challenges = [];
    [Table(DBCFiles.CHALLENGE_CONDITION, key.CHALLENGE_CONDITION.TYPE)]
    public static Dictionary<CHALLENGE_TARGET, ChallengeTargetTemplate> challengeTargets = [];
    [Table(DBCFiles.MISSION_TEMPLATE, key.MISSION_TEMPLATE.ID)]
    public static Dictionary<int, MissionTemplate> missions = [];
    [Table(DBCFiles.MISSION_GROUP_REWARD, key.MISSION_GROUP_REWARD.GROUP_ID)]
    public static Dictionary<int, List<MissionGroupReward>> missionGroupRewardByGroup = [];
    [Table(DBCFiles.WEEKLY_QUEST, key.WEEKLY_QUEST.ID)]
    public static Dictionary<int, WeeklyQuest> weeklyQuests = [];
    [Table(DBCFiles.WEEKLY_QUEST_SCHEDULE, key.WEEKLY_QUEST_SCHEDULE.DAY)]
    public static Dictionary<int, WeeklySchedule> weeklySchedules = [];
    [Table(DBCFiles.WEEKLY_QUEST_POINT_REWARD, key.WEEKLY_QUEST_POINT_REWARD.ID)]
    public static Dictionary<int, WeeklyPoint> weeklyPoints = [];
    [Table(DBCFiles.WEEKLY_QUEST_CONDITION, key.WEEKLY_QUEST_CONDITION.TYPE)]
    public static Dictionary<WEEKLY_QUEST_CONDITION, WeeklyCondition> weeklyConditions = [];
    [Table(DBCFiles.INVITE_REWARD, key.INVITE_REWARD.ID)]
    public static Dictionary<int, InviteReward> inviteRewards = [];
    [Table(DBCFiles.SOCIAL_QUEST_TEMPLATE, key.SOCIAL_QUEST_TEMPLATE.ID)]
    public static Dictionary<int, SocialQuestTemplate> socialQuests = [];
    [Table(DBCFiles.SOCIAL_QUEST_LABEL, key.SOCIAL_QUEST_LABEL.ID)]
    public static Dictionary<int, SocialQuestLabel> socialQuestLabels = [];
    [Table(DBCFiles.URL_REWARD, key.URL_REWARD.ID)]
    public static Dictionary<int, UrlReward> urlRewards = [];
    [Table(DBCFiles.INVITE_CONSTANTS)]
    public static InviteConstants inviteConstants = new();
    [Table(DBCFiles.SOCIAL_CONSTANTS)]
    public static SocialConstants socialConstants = new();

    public static Dictionary<int, MissionGroupReward> missionGroupRewards = [];
    public static Dictionary<int, List<MissionTemplate>> missionByGroup = [];

    static void _applyChallengeGroup()
    {
        foreach (var pass in battlepasses.Values)
            pass.challenges = [];
        foreach (var challenge in challenges.Values)
        {
            var pass = find(battlepasses, challenge.battlepass, DBCFiles.CHALLENGE_TEMPLATE, challenge.id);
            groupOf(pass.challenges, challenge.subtype).Add(challenge.id);
        }
    }

    static void _applyWeeklyQuestData()
    {
        foreach (var quest in weeklyQuests.Values)
            quest.condition = find(weeklyConditions, quest.conditionType, DBCFiles.WEEKLY_QUEST, quest.id);
    }

    static void _applyCheckinRewards()
    {
        foreach (var checkin in checkins.Values)
            if (checkinRewards.TryGetValue(checkin.id, out var days))
                checkin.rewards = [.. days.Values];
    }

    /// <summary>A trophy without a description shows that of the one before it in its group.</summary>
    static void _createTrophyDescription()
    {
        var groups = new Dictionary<int, string>();
        foreach (var trophy in trophies.Values)
        {
            if (string.IsNullOrEmpty(trophy.description) && groups.TryGetValue(trophy.groupId, out var description))
                trophy.description = description;
            groups[trophy.groupId] = trophy.description;
        }
    }

    static void _createMissionGroup()
    {
        missionGroupRewards = [];
        foreach (var rewards in missionGroupRewardByGroup.Values)
        {
            var previous = 0;
            foreach (var reward in rewards)
            {
                missionGroupRewards[reward.id] = reward;
                (reward.prevCount, previous) = (previous, reward.requireCount);
            }
        }

        missionByGroup = [];
        foreach (var mission in missions.Values)
            groupOf(missionByGroup, mission.groupId).Add(mission);
        foreach (var group in missionByGroup.Values)
        {
            group.Sort(MissionTemplate.compare);
            for (var i = 0; i < group.Count; i++)
                group[i].index = i;
        }
    }
}
