/*
 * Links the weekly quest window with its service in both directions. Notifications redraw the
 * parts they concern, and OPEN rebuilds the whole week through init. The two claim events become
 * service calls; the window changes only when a notification follows.
 */
using module.service;
using runtime.quest;

namespace module.listener;

public sealed class WindowWeeklyquestListener : ListenerBase
{
    [Inject] readonly WindowWeeklyquest view = null!;
    [Inject] readonly QuestService service = null!;

    public override void start()
    {
        sys.listen(UserNotification.UPDATE, view.updateCurrency);
        sys.listen(WeeklyQuestNotification.OPEN, view.init);
        sys.listen(WeeklyQuestNotification.NEW_DAY, onNewDay);
        sys.listen(WeeklyQuestNotification.POINT_UPDATE, view.updatePoint);
        sys.listen(WeeklyQuestNotification.QUEST_UPDATE, onQuest);
        sys.listen(WeeklyQuestNotification.POINT_REWARD_GETTED, view.updatePoint);
        sys.listen(WeeklyQuestEvent.GET_REWARD, onGetReward);
        sys.listen(WeeklyQuestEvent.GET_POINT_REWARD, onGetPointReward);
    }

    void onGetReward(int id) => service.getWeeklyQuest(id);
    void onGetPointReward() => service.getWeeklyPoint();

    void onNewDay()
    {
        view.updateDay();
        // A new day makes more quests count towards the hints, so redrawing the list is not
        // enough.
        view.checkHint();
    }

    void onQuest(WeeklyQuestVO quest)
    {
        view.updateQuest(quest);
        // Finishing or claiming a quest changes the count on its tab, even if another day is open.
        view.checkHint();
    }
}
