/*
 * Keeps the player's week in Runtime.quest.weekly and announces its changes. weeklyOpenHandler
 * must run first, as it creates the object; until then it is null and the other handlers change
 * nothing. Updates bring the day, points and counters, while the answers to reward requests set
 * the flags of what has been collected.
 */
using pb_quest;

namespace module.service;

/// <summary>The week. The server counts what the player does, and the client finds out from it how far each quest is.</summary>
public sealed partial class QuestService
{
    void weeklyOpenHandler(S_WEEKLY_OPEN message)
    {
        Runtime.quest.weekly = new(message.Weekday, message.PointRewardId);
        sys.dispatch(WeeklyQuestNotification.OPEN);
    }

    void weeklyUpdateHandler(S_WEEKLY_UPDATE message)
    {
        if (Runtime.quest.weekly is not { } weekly) return;
        if (message.HasDay)
        {
            weekly.setDay(message.Day);
            sys.dispatch(WeeklyQuestNotification.NEW_DAY);
        }
        if (message.HasPoint)
        {
            weekly.point = message.Point;
            sys.dispatch(WeeklyQuestNotification.POINT_UPDATE);
        }
        // update returns the conditions to look at again, and each gets its own notification. This
        // comes last, so the rechecks see the new day and points.
        foreach (var condition in weekly.statistic.update(message.AccumulateUpdate)) sys.dispatch(QuestNotification.RECHECK_WEEKLY, condition);
    }

    void weeklyGetRewardHandler(S_WEEKLY_GET_REWARD message)
    {
        // succeeded runs first, so it sees the answer even if the week or the quest is missing.
        // The flag below is set only for a quest that this week contains.
        if (!succeeded(message, message.Result) || Runtime.quest.weekly?.quests.GetValueOrDefault(message.QuestId) is not { } quest) return;
        quest.getted = true;
        sys.dispatch(WeeklyQuestNotification.QUEST_UPDATE, quest);
        sys.dispatch(GetItemNotification.WEEKLY_QUEST, message.QuestId);
        GuideManager.refresh();
    }

    void weeklyGetPointRewardHandler(S_WEEKLY_GET_POINT_REWARD message)
    {
        if (!succeeded(message, message.Result) || Runtime.quest.weekly is not { } weekly) return;
        weekly.pointRewardGot = true;
        sys.dispatch(WeeklyQuestNotification.POINT_REWARD_GETTED);
        // The message names no reward; the id is the one that arrived when the week opened.
        sys.dispatch(GetItemNotification.WEEKLY_POINT, weekly.pointRewardId);
        GuideManager.refresh();
    }
}
