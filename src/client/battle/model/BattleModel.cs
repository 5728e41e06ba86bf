using pb_battle;
using runtime.battle;
using Unit = runtime.battle.Unit;

namespace module.model;

/// <summary>
/// The only writer of fighters while a battle plays, and the place where frames enter the queues. It keeps nothing itself:
/// everything stands in the battle's record, and each change is announced before the call returns.
/// </summary>
public sealed partial class BattleModel : ModelBase
{
    static Data battle => Runtime.battle;

    public override void start() { }

    public void addFrame(Frame frame) => queue(frame).addFrame(frame);

    /// <summary>It plays next.</summary>
    public void insertFrame(Frame frame) => queue(frame).insertFrame(frame);

    /// <summary>Who hears of a new stage finds its queue still empty.</summary>
    static FrameQueue queue(Frame frame)
    {
        if (battle.frameQueues.TryGetValue(frame.stageId, out var queue)) return queue;
        battle.frameQueues.Add(frame.stageId, queue = new(frame.stageId));
        sys.dispatch(BattleNotification.NEW_STAGE, frame.stageId);
        return queue;
    }

    public void updateUnit1(int unitId, UnitUpdate1 update)
    {
        if (battle.getUnit(unitId) is not { } unit) return;
        if (update.HasCurHp) unit.hp.setHp(update.CurHp);
        if (update.HasMaxHp) unit.hp.max = update.MaxHp;
        if (update.HasHpDestroyed) unit.hp.destroyed = update.HpDestroyed;
        if (update.HasAtb10000) unit.atb = update.Atb10000;
        if (update.HasMaxAtb10000) unit.maxAtb = update.MaxAtb10000;
        if (update.HasShield) unit.hp.bfshield = update.Shield;
        if (update.HasSpShield) unit.hp.spshield = update.SpShield;
        if (update.HasPower)
        {
            unit.power = update.Power;
            unit.checkSkillDisable();
            sys.dispatch(BattleNotification.POWER_UPDATE, unitId);
        }
        if (update.HasTemplate && DBC.monsters.TryGetValue(update.Template, out var template))
        {
            (unit.templateId, unit.template) = (update.Template, template);
            sys.dispatch(BattleNotification.UNIT_TRANSFORM, unitId);
        }
        if (update.HasSpecialStance) changeStance(unit, update.SpecialStance);
        if (update.HasPostureBar) unit.posture = update.PostureBar;
        if (update.HasPostureMax) unit.postureMax = update.PostureMax;
        if (update.HasUnselectable) unit.unselectable = update.Unselectable;
        if (update.HasCantRevive) unit.cantRevive = update.CantRevive;
        if (update.HasDebuffInvalidation) unit.buff.setDebuffInvalidation(update.DebuffInvalidation);
        if (update.HasSleepInvalidation) unit.buff.setSleepInvalidation(update.SleepInvalidation);
    }

    /// <summary>Some creatures show the change; that comes before all that waits already.</summary>
    void changeStance(Unit unit, int stance)
    {
        unit.stance = stance;
        if (unit.template.family.hasStanceSwitchAnimation)
            insertFrame(new(unit.stageId, byOrder: false) { stanceSwitch = new() { unitId = unit.id, stance = stance } });
        else sys.dispatch(BattleNotification.UNIT_STANCE, unit.id, stance);
    }

    public void updateUnit2(int unitId, UnitUpdate2 update)
    {
        if (battle.getUnit(unitId) is not { } unit) return;
        if (update.HasSpellReset)
        {
            unit.resetSkill(update.SpellReset.SpellList);
            sys.dispatch(BattleNotification.UNIT_RESET_SKILLS, unitId);
        }
        foreach (var change in update.SpellUpdateList) updateUnitSkill(unit, change);
        if (update.BuffUpdateCount == 0) return;
        foreach (var change in update.BuffUpdateList)
        {
            if (change.HasNewBuff) addUnitBuff(unit, change.NewBuff);
            else if (change.HasRemoveId) removeUnitBuff(unit, change.RemoveId);
            else if (change.HasUpdateId) updateUnitBuff(unit, change);
        }
        unit.buff.sort();
        sys.dispatch(BattleNotification.BUFF_REFRESH, unitId);
    }

    public void updateUnitSkill(Unit unit, SpellUpdate update)
    {
        if (unit.getSkillByNum(update.SpellNumber) is not { } skill) return;
        if (update.HasCooldown) skill.curCooldown = update.Cooldown;
        if (update.HasStackCount) skill.stackCount = update.StackCount;
        sys.dispatch(BattleNotification.SKILL_UPDATE, unit.id);
    }
}
