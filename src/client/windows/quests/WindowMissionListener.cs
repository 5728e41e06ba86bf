/*
 * Passes user and mission notifications on to the mission window, mostly straight to the method
 * that redraws the part concerned.
 */
namespace module.listener;

public sealed class WindowMissionListener : ListenerBase
{
    [Inject] readonly WindowMission view = null!;

    public override void start()
    {
        sys.listen(UserNotification.UPDATE, view.updateCurrency);
        sys.listen(QuestNotification.MISSION_REFRESH, refresh);
        sys.listen(QuestNotification.MISSION_QUEST_UPDATE, view.update);
        sys.listen(QuestNotification.MISSION_GROUP_REWARD_UPDATE, view.updateGroupReward);
    }

    void refresh()
    {
        view.refreshQuestList();
        view.updateGroupReward();
        // Comes last, because it measures the row's position in the list that was just refreshed.
        view.follow();
    }
}
