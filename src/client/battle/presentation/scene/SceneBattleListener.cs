using module.model;
using module.service;
using pb_battle;
using runtime.battle;

namespace module.listener;

/// <summary>While a battle plays, its record changes first and then the scene.</summary>
public sealed class SceneBattleListener : ListenerBase
{
    [Inject] readonly SceneBattle view = null!;
    [Inject] readonly BattleModel model = null!;
    [Inject] readonly BattleService service = null!;

    public override void start()
    {
        sys.listen(BattleEvent.UPDATE_UNIT_1, onUpdate1);
        sys.listen(BattleEvent.UPDATE_UNIT_2, onUpdate2);
        sys.listen(BattleEvent.SUICIDE_UNIT, view.suicideUnit);
        sys.listen(BattleEvent.REMOVE_UNIT, onRemove);
        sys.listen(BattleEvent.DIE_UNIT, onDie);
        sys.listen(BattleEvent.REVIVE_UNIT, onRevive);
        sys.listen(BattleEvent.SUMMON_UNIT, onSummon);
        sys.listen(BattleEvent.SPAWN_UNIT, onSpawn);
        sys.listen(BattleEvent.SWITCH_CAMP, onSwitchCamp);
        sys.listen(BattleEvent.AUTO_SPELL, onAuto);
        sys.listen(BattleNotification.NEW_STAGE, view.addStagePlayer);
        sys.listen(BattleNotification.UNIT_UPDATE, view.updateUnit);
        sys.listen(BattleNotification.UNIT_REMOVE, view.removeUnit);
        sys.listen(BattleNotification.UNIT_SPAWN, onUnitsSpawned);
        sys.listen(BattleNotification.UNIT_SUMMON, onUnitsSummoned);
        sys.listen(BattleNotification.BUFF_ADD, onBuff);
        sys.listen(BattleNotification.BUFF_UPDATE, onBuff);
        sys.listen(BattleNotification.BUFF_FADE, onFade);
        sys.listen(BattleNotification.BUFF_REFRESH, view.updateBuff);
        sys.listen(BattleNotification.UNIT_STANCE, view.switchStance);
        sys.listen(BattleNotification.UNIT_TRANSFORM, view.transformUnit);
        sys.listen(BattleNotification.SKILL_UPDATE, view.updateBuff);
        sys.listen(BattleNotification.UNIT_RESET_SKILLS, view.updateBuff);
        sys.listen(BattleNotification.ENEMY_FOCUS_UPDATE, view.onTacticChanged);
        sys.listen(BattleNotification.END_BATTLE, onEnd);
    }

    void onUpdate1(int unitId, UnitUpdate1 update) => model.updateUnit1(unitId, update);
    void onUpdate2(int unitId, UnitUpdate2 update) => model.updateUnit2(unitId, update);

    void onRemove(int unitId) => model.removeUnit(unitId);

    void onDie(int unitId)
    {
        model.changeUnitDie(unitId, true);
        view.dieUnit(unitId);
    }

    void onRevive(int unitId, int skillId, int casterId)
    {
        model.changeUnitDie(unitId, false);
        view.reviveUnit(unitId, skillId, casterId);
    }

    void onSummon(SummonedUnits units) => model.summonUnits(units);
    void onSpawn(SpawnUnits units) => model.spawnUnits(units);
    void onUnitsSummoned(int[] unitIds) => view.summonUnits(unitIds);
    void onUnitsSpawned(int[] unitIds) => view.spawnUnits(unitIds);

    void onSwitchCamp(int unitId, int position)
    {
        model.switchCamp(unitId, position);
        view.switchUnit(unitId);
    }

    void onAuto() => service.auto(Runtime.battle.manualEnemyId, Runtime.battle.focusAllyId);
    void onBuff(int unitId, runtime.battle.Buff buff) => view.updateBuff(unitId);
    void onFade(int unitId, runtime.battle.Buff buff) => view.fadeBuff(unitId, buff);

    void onEnd()
    {
        view.hideUnitBars();
        view.hideIndicators();
    }
}
