/*
 * Carries the state part of a bubble onward as events, floating words and entries for the meters.
 * BubblePlayer's play calls playGauge, playCooldowns and then update, which sends the first unit
 * update, the additional part with its deaths and revivals, and the second unit update in that
 * order. Entries reach Runtime.recount only while battle.allRecount or battle.damageRecount is
 * set, and Runtime.train only while battle.isTrain is set. Several methods compare the message
 * with the unit as it stands, so they must run before the event that announces the new state.
 */
using commdef;
using pb_battle;
using static pb_battle.BUBBLE_EVENT_TYPE;
using Unit = runtime.battle.Unit;

/// <summary>The fighter's new state, and what meters and training goals make of it.</summary>
public static partial class BubblePlayer
{
    static void update(Bubble bubble, Unit unit, Unit? caster)
    {
        int id = unit.id;
        if (bubble.HasUnitUpdate1)
        {
            if (caster != null && battle.allRecount) Runtime.recount?.current.addHeal(id, caster, bubble.UnitUpdate1);
            sys.dispatch(BattleEvent.UPDATE_UNIT_1, id, bubble.UnitUpdate1);
        }
        if (bubble.HasAdditional) playAdditional(id, bubble.Additional);
        if (bubble.HasUnitUpdate2)
        {
            // The three calls before the event read the unit as it was: a removed buff must still
            // be in unit.buff.dict, and stackCount must still be the old one. Buffs that go
            // because the fighter dies do not count as removed in training.
            if (!bubble.Additional.NeedPlay.HasDie) checkBuffRemove(unit, bubble.UnitUpdate2);
            if (caster != null && battle.allRecount) Runtime.recount?.current.analysisBuffs(id, caster, bubble.UnitUpdate2);
            if (unit.type != UNIT_TYPE.UNIT_BOSS) sayStacks(unit, bubble.UnitUpdate2);
            sys.dispatch(BattleEvent.UPDATE_UNIT_2, id, bubble.UnitUpdate2);
        }
        // One notification covers both updates, so a bubble that carries both still sends it once,
        // after their own events.
        if (bubble.HasUnitUpdate1 || bubble.HasUnitUpdate2) sys.dispatch(BattleNotification.UNIT_UPDATE, id);
    }

    static void sayStacks(Unit unit, UnitUpdate2 update)
    {
        // Only growth is told: from 2 stacks to 3 gives a word with 3, while 3 to 3 or 3 to 2
        // stays silent. Skill numbers the unit does not have are skipped, as are templates that
        // hide their stacks.
        foreach (var change in update.SpellUpdateList)
            if (change.StackCount > 0 && unit.getSkillByNum(change.SpellNumber) is { template: { hideStack: false, hideStackBubble: false } } skill
                && skill.stackCount < change.StackCount)
                say(unit.id, BUBBLE_TYPE.SKILL_STACK, skill.templateId, change.StackCount);
    }

    static void playAdditional(int id, BubbleAdditional additional)
    {
        // Each bomb gets its own word and is charged to its own caster, not to the one who caused
        // the bubble; the PROC_BOMB event below goes out once for all of them.
        foreach (var bomb in additional.BombDamageList)
        {
            say(id, BUBBLE_TYPE.BOMB_DAMAGE, bomb.Damage);
            countDamage(bomb.CasterId, id, bomb.Damage);
        }
        if (additional.BombDamageCount > 0) sys.dispatch(BattleEvent.PROC_BOMB, id);
        // This damage comes without a caster, so it has its own entry in the recount and does not
        // pass through countDamage.
        if (additional.HasGameplayDamage)
        {
            say(id, BUBBLE_TYPE.GAMEPLAY_DAMAGE, additional.GameplayDamage);
            if (battle.damageRecount) Runtime.recount?.current.addGameplayDamage(additional.GameplayDamage);
        }
        if (additional.HasNeedPlay) liveOrDie(id, additional.NeedPlay);
        if (additional.HasKillLoot) sys.dispatch(BattleEvent.KILL_DROP, id, additional.KillLoot);
        foreach (var reflected in additional.ReflectDamageList)
        {
            say(id, BUBBLE_TYPE.REFLECT_DAMAGE, reflected.Damage);
            countDamage(reflected.CasterId, id, reflected.Damage);
        }
        // These three amounts are shown only when above zero, and no entry for them is made in the
        // recount here.
        if (additional.DebuffPoisonHpDestroy > 0) say(id, BUBBLE_TYPE.DEBUFF_POISON_DAMAGE, additional.DebuffPoisonHpDestroy);
        if (additional.DebuffBurnDamage > 0) say(id, BUBBLE_TYPE.DEBUFF_BURN_DAMAGE, additional.DebuffBurnDamage);
        if (additional.DebuffFrostbiteDamage > 0) say(id, BUBBLE_TYPE.DEBUFF_FROSTBIT_DAMAGE, additional.DebuffFrostbiteDamage);
    }

    static void liveOrDie(int id, NeedPlayTime now)
    {
        // At most one of the three is announced. A message that holds both a revival and a death
        // only revives.
        if (now.HasRevive)
        {
            sys.dispatch(BattleEvent.REVIVE_UNIT, id, now.Revive.SpellId, now.Revive.CasterId);
            if (battle.allRecount) Runtime.recount?.current.addRevive(now.Revive.CasterId, id);
        }
        else if (now.HasDie) sys.dispatch(BattleEvent.DIE_UNIT, id);
        else if (now.HasSwitchCampPosition) sys.dispatch(BattleEvent.SWITCH_CAMP, id, now.SwitchCampPosition);
    }

    static void playGauge(Unit unit, IReadOnlyList<bool> changes, Unit? caster)
    {
        foreach (bool rises in changes) say(unit.id, rises ? BUBBLE_TYPE.GAIN_ATB : BUBBLE_TYPE.LOSE_ATB);
        // The words above appear even without a caster; everything below needs one to credit.
        if (changes.Count == 0 || caster == null) return;
        if (battle.allRecount) Runtime.recount?.current.analysisATB(unit.id, caster, changes);
        if (!battle.isTrain || caster.camp != BATTLE_CAMP.ALLY) return;
        // True means a rise. The changes true, true, false add 2 to increaseATBCount and 1 to
        // decreaseATBCount.
        int raised = changes.Count(static rises => rises);
        Runtime.train.increaseATBCount += raised;
        Runtime.train.decreaseATBCount += changes.Count - raised;
        sys.dispatch(BattleEvent.CONDITION_UPDATE);
    }

    static void playCooldowns(Unit unit, int events, Unit? caster)
    {
        // Both bits may be set in one bubble; then the increase is told and counted before the
        // decrease.
        foreach (var (bit, type, longer) in new[] { (BE_COOLDOWN_ADD, BUBBLE_TYPE.COOLTIME_INCREASE, true), (BE_COOLDOWN_REMOVE, BUBBLE_TYPE.COOLTIME_DECREASE, false) })
        {
            if (!hasBubbleFlag(events, bit)) continue;
            say(unit.id, type);
            if (caster != null && battle.allRecount) Runtime.recount?.current.analysisCD(unit.id, caster, longer);
        }
    }

    static void countDamage(int casterId, int unitId, int damage)
    {
        if (battle.damageRecount) Runtime.recount?.current.addDamage(casterId, unitId, damage);
    }

    static void countForTraining(int damage, DAMAGE_TYPE type)
    {
        var train = Runtime.train;
        // The highest single hit is kept, not the sum: 300 followed by 200 leaves 300. The event
        // goes out after each hit, since the counters may have moved too.
        train.maxDamage = Math.Max(train.maxDamage, damage);
        if (type == DAMAGE_TYPE.DMG_GLANCING) train.glancingCount++;
        if (type == DAMAGE_TYPE.DMG_CRITICAL) train.criticalCount++;
        sys.dispatch(BattleEvent.CONDITION_UPDATE);
    }

    /// <summary>Good ones on friends and bad ones on enemies count.</summary>
    public static void checkBuffAdd(Unit unit, IReadOnlyList<BUFF_TYPE> buffs)
    {
        if (!battle.isTrain) return;
        var wanted = unit.camp == BATTLE_CAMP.ALLY ? BUFF_CATEGORY.BFC_BUFF : BUFF_CATEGORY.BFC_DEBUFF;
        // A type without a template yields null here, which equals neither category, so it is
        // passed over just like special buffs.
        foreach (var type in buffs)
            if (DBC.buffs.GetValueOrDefault(type)?.category == wanted) Runtime.train.appliedBuffs.Add(type);
    }

    public static void checkBuffRemove(Unit unit, UnitUpdate2 update)
    {
        if (!battle.isTrain) return;
        // The message names only the id of the buff instance; its type comes from the unit's own
        // dictionary. Once the buff has left that dictionary nothing can be counted, so this must
        // run before the update is applied.
        foreach (var change in update.BuffUpdateList)
            if (change.HasRemoveId && unit.buff.dict.TryGetValue(change.RemoveId, out var buff)) Runtime.train.removedBuffs.Add(buff.type);
    }
}
