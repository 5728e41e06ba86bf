using commdef;
using pb_battle;
using runtime.battle;
using runtime.monster;
using Buff = runtime.battle.Buff;
using Camp = runtime.battle.Camp;
using Cast = runtime.battle.Cast;
using Unit = runtime.battle.Unit;

/// <summary>What others ask of the scene goes to the part whose business it is.</summary>
public sealed partial class SceneBattle
{
    Node ISceneBattle.node => node;

    void onBossSkillCamera(string trigger) => terrain?.cameraTrigger(trigger);
    public void updateWindowMode() => ground.updateWindowMode();
    public void showProgress() => ground.showProgress();
    public void initEnvironment(RTA_ENV environment) => terrain?.switchEnv(environment, true);
    public void changeEnvironment(RTA_ENV environment) => terrain?.switchEnv(environment, false);
    public void vibrate(int level) => ground.vibrate(level);

    public BattleRole? getRole(int unitId) => fighters.find(unitId);
    public Vector3 getCampCenter(Camp camp, bool local) => fighters.getCampCenter(camp, local);
    public Vector3[] outermost() => fighters.outermost();
    public void showUnitBars(int stageId) => fighters.showUnitBars(stageId);
    public void hideUnitBars() => fighters.hideUnitBars();
    public void removeUnit(int unitId) => fighters.removeUnit(unitId);
    public void clearStage(int stageId) => fighters.clearStage(stageId);
    public void updateUnit(int unitId) => getRole(unitId)?.update();
    public void refreshUnit(int unitId) => getRole(unitId)?.refresh();
    public void moveUnit(int unitId, float forward, float seconds) => getRole(unitId)?.castMove(forward, seconds, marks.updateAuraPosition);

    public void updateBuff(int unitId)
    {
        if (getRole(unitId) is { unit.isDied: false } role) role.refreshBuff();
    }

    public float playStageEnter(int stageId, bool noAnimation) => arrivals.playStageEnter(stageId, noAnimation);
    public float delaySpawnEnemy(int stageId, bool noAnimation) => arrivals.delaySpawnEnemy(stageId, noAnimation);
    public void spawnUnits(int[] unitIds) => arrivals.spawnUnits(unitIds);
    public void summonUnits(int[] unitIds) => arrivals.summonUnits(unitIds);
    public void swapUnit(int stageId, int unitId) => arrivals.swapUnit(unitId);
    public void transformUnit(int unitId) => arrivals.transformUnit(unitId);
    public void switchStage(int unitId) => arrivals.switchStage(unitId);

    public void dieUnit(int unitId) => fates.dieUnit(unitId);
    public void suicideUnit(int unitId) => fates.suicideUnit(unitId);
    public void reviveUnit(int unitId, int skillId, int casterId) => fates.reviveUnit(unitId, skillId, casterId);
    void onUnitDyingLivingComplete(int unitId) => fates.removeDyingLivingUnit(unitId);
    public void switchStance(int unitId, int stance) => fates.switchStance(unitId, stance);
    public bool isUnitStancing(int stageId) => fates.isUnitStancing(stageId);
    void onUnitStanceComplete(int unitId) => fates.endStance(unitId);

    public void playBubble(Bubble bubble, Unit? caster = null) => BubblePlayer.play(bubble, caster);
    public float playTurnCast(int stageId, CastGroup group, bool isLastCast) => casts.playTurnCast(stageId, group, isLastCast);
    public float playFailedCast(int stageId, CastFailed cast) => casts.playFailedCast(cast);
    void onUnitSkillComplete(Cast cast) => casts.onUnitSkillComplete(cast);

    public Node[]? playEffect(Vector3 position, float direction, Template? template) => effects.playEffect(position, direction, template);
    public void playProjectile(Vector3 from, Vector3 to, float duration, int dice, Template template, float scale) =>
        effects.playProjectile(from, to, duration, dice, template, scale);
    public void playChain(Node from, Node to, Template template, float scale) => effects.playChain(template, scale, line => line.setAnchor(from, to));
    public void playChain(Node from, Vector3 to, Template template, float scale) => effects.playChain(template, scale, line => line.setAnchor(from, to));
    public void fadeBuff(int unitId, Buff buff) => effects.fadeBuff(unitId, buff.type);
    public void fadeBuff(int unitId, BUFF_TYPE buff) => effects.fadeBuff(unitId, buff);
    void onKillDrop(int unitId, KillLoot loot) => effects.onKillDrop(unitId, loot);
    void onProcBomb(int unitId) => effects.onProcBomb(unitId);

    public static SKILL_SELECT_TARGET[] kindsOf(SPELL_TARGET target) => Targets.kindsOf(target);
    void onSkillSelected(Skill skill) => targets.onSkillSelected(skill);
    void onSwapSelected(bool canSwap) => targets.onSwapSelected(canSwap);
    void onColliderTrigger(Unit unit) => targets.onColliderTrigger(unit);
    public void onUnitSelected(Unit unit) => targets.onUnitSelected(unit);
    public void hideIndicators() => targets.hideIndicators();

    public void focusUnit(int unitId, bool isManual) => marks.focusUnit(unitId, isManual);
    public void supportUnit(int unitId) => marks.supportUnit(unitId);
    public void unselectUnit() => marks.unselectUnit();
    public void onTacticChanged() => focusUnit(0, true);
    void onAllySupportChanged() => supportUnit(0);
    public void turnUnit(int unitId) => marks.turnUnit(unitId);
    public void unturnUnit(int unitId) => marks.unturnUnit(unitId);
    public void showSkillBar() => marks.showSkillBar();
    public void hideSkillBar() => marks.hideSkillBar();

    void onAutoChanged()
    {
        if (!battle.isAuto) unselectUnit();
    }

    public void showAuto()
    {
        hideIndicators();
        marks.showAuto();
    }
}
