/*
 * Carries messages between the flash event window and its service. Wishes such as claiming a
 * reward or refreshing a bounty go straight to the service, and nothing is drawn at that moment.
 * The window changes when a notification arrives, and the hints are then worked out anew after the
 * part that changed.
 */
using module.service;

namespace module.listener;

public sealed class WindowFlasheventListener : ListenerBase
{
    [Inject] readonly WindowFlashevent view = null!;
    [Inject] readonly FlasheventService service = null!;

    public override void start()
    {
        sys.listen(FlasheventEvent.GET_QUEST_REWARD, onGetQuestReward);
        sys.listen(FlasheventEvent.GET_PROGRESS_REWARD, onGetProgressReward);
        sys.listen(FlasheventEvent.GET_BOUNTY_REWARD, onGetBountyReward);
        sys.listen(FlasheventEvent.REFRESH_BOUNTY, onRefreshBounty);
        sys.listen(FlasheventNotification.EVENT_UPDATE, eventUpdateHandler);
        sys.listen(FlasheventNotification.QUEST_UPDATE, questUpdateHandler);
        sys.listen(FlasheventNotification.BOUNTY_UPDATE, bountyUpdateHandler);
        sys.listen(ShopNotification.REFRESH, view.refreshShop);
    }

    /// <summary>
    /// The id is not used: an update redraws the event as a whole, with the currencies beside it,
    /// and not a single row.
    /// </summary>
    void eventUpdateHandler(int id)
    {
        view.refreshCurrency();
        view.refreshEvent();
        view.refreshHint();
    }

    void questUpdateHandler(int id)
    {
        view.updateQuest(id);
        view.refreshHint();
    }

    void bountyUpdateHandler(int slot)
    {
        view.updateBounty(slot);
        view.refreshHint();
    }

    void onGetQuestReward(int questId) => service.claimQuest(questId);
    void onGetProgressReward(int eventId, int point, int monster) => service.claimProgress(eventId, point, monster);
    void onGetBountyReward(int eventId, int slot) => service.claimBounty(eventId, slot);
    void onRefreshBounty(int eventId, int slot) => service.refreshBounty(eventId, slot);
}
