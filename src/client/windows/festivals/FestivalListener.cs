/*
 * Connects a festival page to the service: notifications redraw the matching part of the page, and
 * reward events from the page become service requests. Subclasses supply both ends through page
 * and festivals.
 */
using module.service;

namespace module.listener;

/// <summary>What the pages of all festivals hear and ask for.</summary>
public abstract class FestivalListener : ListenerBase
{
    protected abstract FestivalWindow page { get; }
    protected abstract FestivalService festivals { get; }

    public override void start()
    {
        // The handlers are bound to the page as it is at this moment, so the subclass's injected
        // view must be set before start runs.
        sys.listen(FestivalNotification.UPDATE, page.updateInfo);
        sys.listen(FestivalNotification.QUEST_UPDATE, page.showQuest);
        sys.listen(FestivalNotification.POINT_UPDATE, pointDailyUpdateHandler);
        sys.listen(FestivalEvent.GET_DAILY_REWARD, onGetDailyReward);
        sys.listen(FestivalEvent.GET_PROGRESS_REWARD, onGetProgressReward);
        sys.listen(FestivalEvent.GET_QUEST_REWARD, onGetQuest);
        sys.listen(ShopNotification.REFRESH, page.refreshShop);
    }

    void pointDailyUpdateHandler()
    {
        page.showDailyReward();
        page.showProgressReward();
    }

    void onGetDailyReward(int id) => festivals.getDaily(id);
    /// <summary>
    /// Progress rewards are asked for by festival, while daily and quest rewards go by their own
    /// id.
    /// </summary>
    void onGetProgressReward(int festivalId) => festivals.getProgress(festivalId);
    void onGetQuest(int id) => festivals.getQuestReward(id);
}
