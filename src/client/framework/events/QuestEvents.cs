/// <summary>
/// Names the messages for challenges, missions, battle passes and weekly quests. Classes ending in
/// Event carry names that read as requests, such as GET_MISSION_REWARD, while those ending in
/// Notification carry names that read as state changes or calls to re-evaluate progress. The
/// classes hold constants only, so nothing here enforces an order between a request and the
/// notification that follows.
/// </summary>
public static class QuestEvent
{
    public const string GET_CHALLENGE_REWARD = "QuestEvent.GET_CHALLENGE_REWARD", GET_MISSION_REWARD = "QuestEvent.GET_MISSION_REWARD",
        GET_MISSION_GROUP = "QuestEvent.GET_MISSION_GROUP";
}

public static class QuestNotification
{
    /// <summary>
    /// The RECHECK_ names differ in scope: battle pass, weekly and mission each have a plain form
    /// and an _ALL form, and missions add BY_CATEGORY between them. Compare names in full, because
    /// RECHECK_MISSION is also the beginning of RECHECK_MISSION_ALL and a prefix test would match
    /// both.
    /// </summary>
    public const string RECHECK_BATTLEPASS = "QuestNotification.RECHECK_BATTLEPASS",
        RECHECK_BATTLEPASS_ALL = "QuestNotification.RECHECK_BATTLEPASS_ALL",
        RECHECK_CLIENT_CHALLENGE = "QuestNotification.RECHECK_CLIENT_CHALLENGE", CHALLENGE_UPDATE = "QuestNotification.CHALLENGE_UPDATE",
        BATTLEPASS_ACTIVE = "QuestNotification.BATTLEPASS_ACTIVE", CHALLENGE_GROUP_ACTIVE = "QuestNotification.CHALLENGE_GROUP_ACTIVE",
        RECHECK_WEEKLY = "QuestNotification.RECHECK_WEEKLY", RECHECK_WEEKLY_ALL = "QuestNotification.RECHECK_WEEKLY_ALL",
        MISSION_REFRESH = "QuestNotification.MISSION_REFRESH",
        MISSION_GROUP_REWARD_UPDATE = "QuestNotification.MISSION_GROUP_REWARD_UPDATE",
        MISSION_QUEST_UPDATE = "QuestNotification.MISSION_QUEST_UPDATE",
        MISSION_SERVER_COMPLETE = "QuestNotification.MISSION_SERVER_COMPLETE", RECHECK_MISSION = "QuestNotification.RECHECK_MISSION",
        RECHECK_MISSION_BY_CATEGORY = "QuestNotification.RECHECK_MISSION_BY_CATEGORY",
        RECHECK_MISSION_ALL = "QuestNotification.RECHECK_MISSION_ALL";
}

public static class ChallengeNotification { public const string NOTIFY_COMPELTE = "ChallengeNotification.NOTIFY_COMPELTE"; }

public static class MissionNotification { public const string UPDATE = "MissionNotification.UPDATE"; }

public static class WeeklyQuestEvent
{
    /// <summary>
    /// Daily quest rewards and point rewards have separate names, so a handler for GET_REWARD is
    /// not reached by GET_POINT_REWARD.
    /// </summary>
    public const string GET_REWARD = "WeeklyQuestEvent.GET_REWARD", GET_POINT_REWARD = "WeeklyQuestEvent.GET_POINT_REWARD";
}

public static class WeeklyQuestNotification
{
    public const string OPEN = "WeeklyQuestNotification.OPEN", NEW_DAY = "WeeklyQuestNotification.NEW_DAY",
        POINT_UPDATE = "WeeklyQuestNotification.POINT_UPDATE", QUEST_UPDATE = "WeeklyQuestNotification.QUEST_UPDATE",
        POINT_REWARD_GETTED = "WeeklyQuestNotification.POINT_REWARD_GETTED";
}
