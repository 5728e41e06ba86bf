/*
 * Connects what the server side and other windows announce to the workshop window. start binds
 * each notification to a method of the view, directly where the arguments fit and through a small
 * handler where more is needed; requests to fuse essence go on to the craft service.
 */
using module.service;
using runtime.monster;

namespace module.listener;

public sealed class WindowModifyListener : ListenerBase
{
    [Inject] readonly WindowModify view = null!;
    [Inject] readonly CraftService craftService = null!;

    public override void start()
    {
        sys.listen(MonsterNotification.POWERUP_BOTTLE_COMPLETE, view.showPowerupBottle);
        sys.listen(MonsterNotification.UNITIZE_COMPLETE, view.showUnitize);
        sys.listen(MonsterNotification.PHYSIQUE_COMPLETE, view.showResetPhysique);
        sys.listen(MonsterNotification.MODIFY_COMPLETE, view.clearTargetAndMaterial);
        sys.listen(MonsterNotification.REFRESH, view.refreshList);
        // refreshList takes no monster, so onAdded drops it.
        sys.listen(MonsterNotification.ADD, onAdded);
        sys.listen(MonsterNotification.UPDATE, onUpdated);
        sys.listen(UserNotification.UPDATE, view.refreshCurrency);
        sys.listen(MonsterNotification.BAG_EXTEND, view.refreshCurrency);
        sys.listen(CraftEvent.FUSE_ESSENCE, onFuseEssence);
    }

    void onAdded(Monster monster) => view.refreshList();

    void onUpdated(Monster monster)
    {
        // Locks and list are refreshed whoever was updated; updateMonster restarts the display
        // only if it was the target.
        view.refreshLock();
        view.refreshList();
        view.updateMonster(monster);
    }

    /// <summary>Other windows ask as well, while this one waits below them.</summary>
    void onFuseEssence(int recipe, int count)
    {
        if (view.isFront()) craftService.fuseEssence(recipe, count);
    }
}
