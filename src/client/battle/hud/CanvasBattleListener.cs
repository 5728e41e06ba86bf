using module.service;
using runtime.battle;

namespace module.listener;

public sealed class CanvasBattleListener : ListenerBase
{
    [Inject] readonly CanvasBattle view = null!;
    [Inject] readonly BattleService service = null!;
    [Inject] readonly ContinuousService continuous = null!;

    public override void start()
    {
        sys.listen(BattleEvent.CAST_SPELL, onCast);
        sys.listen(BattleEvent.CAST_SWAP, onSwap);
        sys.listen(BattleEvent.RESUME, view.resume);
        sys.listen(BattleEvent.PAUSE, view.pause);
        sys.listen(BattleEvent.DIE_UNIT, view.dieUnit);
        sys.listen(BackgroundEvent.STOP, onStop);
        sys.listen(BattleNotification.UNIT_UPDATE, view.updateUnit);
        sys.listen(BattleNotification.UNIT_RESET_SKILLS, view.resetSkill);
        sys.listen(BattleNotification.BUFF_ADD, onBuff);
        sys.listen(BattleNotification.BUFF_UPDATE, onBuff);
        sys.listen(BattleNotification.BUFF_REFRESH, view.updateBuff);
        sys.listen(BattleNotification.SKILL_UPDATE, view.updateSkill);
        sys.listen(BattleNotification.POWER_UPDATE, view.updateBuff);
        sys.listen(BattleNotification.UNIT_STANCE, onStance);
        sys.listen(BattleNotification.RESUME, view.resume);
        sys.listen(BattleEvent.SPAWN_UNIT, onSpawn);
        sys.listen(BattleNotification.SPECTATE_SPEED_UPDATE, view.onSpeedUpdate);
        sys.listen(BattleNotification.SPECTATOR_UPDATE, view.updateSpectator);
        sys.listen(BattleNotification.ENEMY_FOCUS_UPDATE, view.onFocusUpdate);
        sys.listen(BattleNotification.ALLY_FOCUS_UPDATE, view.onFocusUpdate);
        sys.listen(BattleNotification.END_BATTLE, onEnd);
        sys.listen(ChatNotification.NEW_CHAT, view.showNewChat);
        sys.listen(ChatNotification.IMPORTANT_CHAT, view.showImportantChat);
        sys.listen(DialogEvent.SHOW_DIALOG, onDialog);
        sys.listen(DialogEvent.DIALOG_COMPLETE, onDialogComplete);
    }

    void onCast(int number, int targetId)
    {
        var battle = Runtime.battle;
        if (battle.isTrain && battle.operatingUnit is { } unit && battle.getUnit(targetId) is { } target
            && MonsterHelper.isAdventage(unit.template.school, target.template.school))
        {
            Runtime.train.attackAdvCount++;
            sys.dispatch(BattleEvent.CONDITION_UPDATE);
        }
        service.cast(number, targetId);
    }

    void onSwap(int unitId) => service.swap();
    void onStop(bool value) => continuous.stop(value);
    void onBuff(int unitId, Buff buff) => view.updateBuff(unitId);
    void onStance(int unitId, int stance) => view.updateStance(unitId);

    void onSpawn(SpawnUnits units)
    {
        if (units.wave != 0) view.showSpawn(units.wave);
    }

    void onEnd()
    {
        if (Runtime.battle.isPause) view.resume();
        view.setUIVisible(false);
    }

    void onDialog() => view.setInDialog(true);
    void onDialogComplete(int dialogId) => view.setInDialog(false);
}
