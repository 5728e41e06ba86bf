/*
 * Translates events of the hall and of summoning into calls on SceneChara. Where the arguments
 * fit, the view's own methods are the handlers; the small methods below reduce a Monster or a
 * BlessingPick to the template ids that the view takes. Once the handlers are in place, start also
 * shows the monster remembered in Runtime.monster, and dispose clears that memory.
 */
using runtime.monster;
using runtime.summon;

namespace module.listener;

public sealed class SceneCharaListener : ListenerBase
{
    [Inject] readonly SceneChara view = null!;

    public override void start()
    {
        sys.listen(HallEvent.SHOW_MONSTER, showMonster);
        sys.listen(HallEvent.SHOW_MONSTER_STANCE, view.showMonster);
        sys.listen(HallEvent.HIDE_MONSTER, view.removeMonster);
        sys.listen(HallEvent.SHOW_SCROLL, view.showScroll);
        sys.listen(HallEvent.HIDE_SCROLL, view.removeScroll);
        sys.listen(HallEvent.RESET_SUMMON_AREA, view.resetSummonArea);
        sys.listen(SummonEvent.SKIP_ANIM, view.skipAnim);
        sys.listen(SummonEvent.COMPLETE_ANIM, view.completeAnim);
        sys.listen(SummonEvent.SUMMON_NORMAL, summonNormal);
        sys.listen(SummonEvent.SUMMON_PERFECT, summonPerfect);
        sys.listen(SummonEvent.SUMMON_BLESSING, summonBlessing);
        sys.listen(SummonEvent.SUMMON_DIRECTLY, summonDirectly);
        sys.listen(SummonEvent.MODIFY_NORMAL, view.showModify);
        sys.listen(SummonEvent.CAMERA_CENTER, view.centerCamera);
        sys.listen(SummonEvent.CAMERA_SIDE, view.sideCamera);
        sys.listen(SummonNotification.PICKED_BLESSING, view.pickMulti);
        // An id of 0 means that nothing is remembered, so the stage stays as it is, as it does
        // without Runtime.monster.
        if (Runtime.monster is { sceneShowId: not 0 } shown) view.showMonster(shown.sceneShowId, shown.sceneShowStance);
    }

    /// <summary>What was shown is remembered only while there is a stage for it.</summary>
    public override void dispose()
    {
        base.dispose();
        if (Runtime.monster != null) Runtime.monster.sceneShowId = 0;
    }

    /// <summary>
    /// This event brings no stance and asks for 0, so a monster now in another stance goes back to
    /// it.
    /// </summary>
    void showMonster(int templateId) => view.showMonster(templateId, 0);
    void summonNormal(Monster monster) => view.summonNormal(monster.templateId);
    void summonPerfect(Monster monster) => view.summonPerfect(monster.templateId);
    void summonDirectly(Monster monster) => view.summonDirect(monster.templateId);
    void summonBlessing(BlessingPick pick) => view.summonPerfectMulti([.. pick.monsters.Select(static monster => monster.templateId)]);
}
