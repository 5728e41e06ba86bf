using module.service;
using pb_monster;
using runtime.monster;
using runtime.summon;
using Monster = runtime.monster.Monster;

namespace module.listener;

public sealed class WindowFissionListener : ListenerBase
{
    [Inject] readonly WindowFission view = null!;
    [Inject] readonly MonsterService service = null!;
    [Inject] readonly SummonService summonService = null!;

    public override void start()
    {
        sys.listen(MonsterEvent.PHYSIQUE_CONFIRM, confirm);
        sys.listen(SummonNotification.SUMMON_SUCCESS, summoned);
        sys.listen(SummonNotification.SUMMON_FAILED, view.summonFailed);
        sys.listen(SummonNotification.SUMMON_BLESSING, blessed);
        sys.listen(MonsterNotification.EVOLVE_COMPLETE, evolved);
        sys.listen(MonsterNotification.POWERUP_COMPLETE, poweredUp);
        sys.listen(MonsterNotification.TRANSFER_COMPLETE, transferred);
        sys.listen(MonsterNotification.PHYSIQUE_COMPLETE, rebuilt);
        sys.listen(MonsterNotification.TALENT_EVOLVE_COMPLETE, studied);
        sys.listen(MonsterNotification.MODIFY_FAILED, view.summonFailed);
        sys.listen(HallEvent.TAP_MONSTER, touched);
        sys.listen(SummonEvent.PICK_BLESSING, pick);
        sys.listen(SummonNotification.PICKED_BLESSING, view.blessingPick);
    }

    void confirm(bool useNew) => service.physiqueConfirm(useNew);
    void pick(int index) => summonService.pickBlessing(index);
    void summoned(Monster monster) => view.summonMonster = monster;
    void blessed(BlessingPick pick) => view.summonBlessing = pick;
    void evolved(S_EVOLVE result) => view.evolveResult = result;
    void poweredUp(S_POWERUP result) => view.powerupResult = result;
    void transferred(S_TRANSFER result) => view.transferResult = result;
    void rebuilt(PendingPhysique result) => view.physiqueResult = result;
    void studied(S_TALENT_EVOLVE result) => view.talentEvolveResult = result;
    void touched(Monster monster) => view.selectedMonster = monster;
}
