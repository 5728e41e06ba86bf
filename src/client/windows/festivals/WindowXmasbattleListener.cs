/*
 * Redraws the battle window on updates and passes survival reward claims to the service by battle
 * id.
 */
using module.service;

namespace module.listener;

public sealed class WindowXmasbattleListener : ListenerBase
{
    [Inject] readonly WindowXmasbattle view = null!;
    [Inject] readonly FestivalService service = null!;

    public override void start()
    {
        sys.listen(FestivalNotification.UPDATE_BATTLE, view.updateInfo);
        sys.listen(FestivalEvent.GET_SURVIVAL_REWARD, onGetSurvival);
    }

    void onGetSurvival(int battleId) => service.getSurvivalReward(battleId);
}
