using module.service;

namespace module.listener;

public sealed class WindowAiarewardListener : ListenerBase
{
    [Inject] readonly AiarenaService service = null!;
    [Inject] readonly WindowAiareward view = null!;

    public override void start()
    {
        sys.listen(AiarenaEvent.GET_REWARD, onGetReward);
        sys.listen(AiarenaNotification.REFRESH_REWARD, view.refreshReward);
        sys.listen(AiarenaNotification.REWARD_GOT, rewardGotHandler);
    }

    void onGetReward() => service.getReward();

    /// <summary>After the last reward the first one waits again.</summary>
    void rewardGotHandler()
    {
        if (Runtime.aiarena.rewardData.number == 1) view.scrollToCurrent();
    }
}
