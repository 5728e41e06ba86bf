/*
 * Redraws the battle window on updates and passes tag-team reward claims to the service.
 */
using module.service;

namespace module.listener;

public sealed class WindowChunjiebattleListener : ListenerBase
{
    [Inject] readonly WindowChunjiebattle view = null!;
    [Inject] readonly FestivalService service = null!;

    public override void start()
    {
        sys.listen(FestivalNotification.UPDATE_BATTLE, view.updateInfo);
        sys.listen(FestivalEvent.GET_TAGTEAM_REWARD, onGetTagteam);
        sys.listen(FestivalEvent.TOGGLE_SUPPORT_SKILL, onToggleSupport);
    }

    void onToggleSupport()
    {
        // The spells must be rebuilt first, because checkLinearReward counts those not selected to
        // size the extra chest.
        view.updateSupportSpells();
        view.checkLinearReward();
    }

    void onGetTagteam(int battleId, int stage) => service.getTagteamReward(battleId, stage);
}
