using module.service;
using runtime.monster;

namespace module.listener;

/// <summary>The window of the scrolls stays open beneath, and its listener sends the calls.</summary>
public sealed class WindowFissionxListener : ListenerBase
{
    [Inject] readonly WindowFissionx view = null!;
    [Inject] readonly SummonService summonService = null!;

    public override void start()
    {
        sys.listen(SummonNotification.SUMMON_SUCCESS, view.addMonster);
        sys.listen(SummonNotification.SUMMON_BLESSING, view.addBlessing);
        sys.listen(SummonNotification.SUMMON_FAILED, view.summonFailed);
        sys.listen(SummonEvent.PICK_BLESSING, pick);
        sys.listen(HallEvent.TAP_MONSTER, touched);
        sys.listen(SummonNotification.PICKED_BLESSING, view.blessingPick);
    }

    void pick(int index) => summonService.pickBlessing(index);
    void touched(Monster monster) => view.selectedMonster = monster;
}
