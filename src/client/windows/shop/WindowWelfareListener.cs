using module.service;
using runtime.welfare;

namespace module.listener;

public sealed class WindowWelfareListener : ListenerBase
{
    [Inject] readonly WelfareService service = null!;
    [Inject] readonly RewardService rewardService = null!;
    [Inject] readonly WindowWelfare view = null!;

    public override void start()
    {
        sys.listen(WelfareEvent.GET, onGet);
        sys.listen(WelfareNotification.GETTED, onGetted);
        sys.listen(WelfareNotification.TIME_UPDATE, refreshAll);
        sys.listen(WelfareEvent.GET_URL_REWARD, onGetUrlReward);
        sys.listen(GameEvent.CHECK_SCHEDULE, refreshAll);
        sys.listen(UserNotification.ACCOUNT_BINDED, view.refresh);
        sys.listen(GetItemNotification.BIND_ACCOUNT, view.refresh);
        sys.listen(GetItemNotification.URL_REWARD, onUrlReward);
        sys.listen(RewardNotification.CHECKIN_UPDATE, refreshAll);
    }

    void refreshAll()
    {
        view.refresh();
        view.refreshHint();
    }

    void onGet(int id) => service.get(id);
    void onGetted(WelfareItem item) => view.showGetted(item);
    void onGetUrlReward(int id) => rewardService.getUrlReward(id);
    void onUrlReward(int id) => refreshAll();
}
