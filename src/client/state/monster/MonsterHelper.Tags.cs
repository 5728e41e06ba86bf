/*
 * Translates the effect rows of a skill into attack modifiers, shown effects and buffs. The public
 * methods walk the skill's effects with their extra effects and hand single entries to private
 * switches, which answer with null, SE_NONE or an empty array when an entry earns no tag. Two
 * rules sit outside the switches: PREVENT_REVIVE for kills and blocked revival, and SE_HEAL for
 * healing actions. Nothing is cached, and besides the skill only DBC.buffGroups is read.
 */
using commdef;
using dbc;
using static ATTACK_MODIFIER;
using static commdef.SPELL_VALUE_TYPE;
using static commdef.SPSUB_EMBELLISH;

/// <summary>The small tags that tell what a skill can do. No table lists them: they follow from the skill's effects.</summary>
public static partial class MonsterHelper
{
    /// <summary>
    /// Tags follow the order of the effects and repeats are kept: an attack with
    /// SV_ATTACK_BOUND_BY_TARGET_LOST_HP that also carries SUBEMB_INCREASE_DAMAGE_BY_TARGET_LOST_HP
    /// yields TARGET_HP_WORSE_DMG twice. A skill that matches nothing gives an empty list, not
    /// null.
    /// </summary>
    public static List<ATTACK_MODIFIER> getAttackModifiers(SkillTemplate skill)
    {
        var modifiers = new List<ATTACK_MODIFIER>();
        foreach (var effect in skill.effects)
        {
            // The value type counts only for an attack: a heal that scales with SV_DEFENSE gets no
            // SCALE_BY_DEFENSE. The pattern also unwraps the nullable result, so null adds
            // nothing.
            if (effect.action == SPELL_ACTION.SA_ATTACK && getModifier(effect.valueType) is { } modifier)
                modifiers.Add(modifier);
            // Extra effects are read whatever the action of their effect is. The number in
            // subEffect has a meaning only together with extra.effect, so each cast or comparison
            // comes after that test. In the last condition && binds before ||: SE_BLOCK_REVIVE is
            // enough alone, SE_KILL needs SUBK_CANT_REVIVE_KILL as well.
            foreach (var extra in effect.extraEffects)
                if (extra.effect == SPELL_EFFECT.SE_EMBELLISH)
                    modifiers.AddRange(getModifiers((SPSUB_EMBELLISH)extra.subEffect));
                else if (extra.effect == SPELL_EFFECT.SE_BLOCK_REVIVE
                    || extra.effect == SPELL_EFFECT.SE_KILL && extra.subEffect == (int)SPSUB_KILL.SUBK_CANT_REVIVE_KILL)
                    modifiers.Add(PREVENT_REVIVE);
        }
        return modifiers;
    }

    /// <summary>
    /// Repeats are kept here too. A healing effect with the extras SE_ATTACK and SE_CHANGE_BAR, the
    /// latter with SUBCB_SET_ATB, gives SE_HEAL and SE_REMOVE_HP.
    /// </summary>
    public static List<SPELL_EFFECT> getSkillEffects(SkillTemplate skill)
    {
        var effects = new List<SPELL_EFFECT>();
        foreach (var effect in skill.effects)
        {
            // Healing as the main action is not among the extra effects, so getShownEffect would
            // not report it.
            if (effect.action == SPELL_ACTION.SA_HEAL)
                effects.Add(SPELL_EFFECT.SE_HEAL);
            // SE_NONE is how getShownEffect says that an extra effect stays hidden, so it must be
            // filtered out before the result leaves.
            effects.AddRange(effect.extraEffects.Select(getShownEffect).Where(shown => shown != SPELL_EFFECT.SE_NONE));
        }
        return effects;
    }

    /// <summary>The buffs and debuffs that a skill can bring, each once.</summary>
    public static List<BUFF_TYPE> getSkillBuffs(SkillTemplate skill) =>
        [.. skill.effects.SelectMany(effect => effect.extraEffects).SelectMany(getBuffs).Distinct()
            .Where(buff => buff != BUFF_TYPE.BUFF_NONE)];

    /// <summary>
    /// Null means that the value type earns no tag. A value type without an arm ends there
    /// silently, so a new one needs an entry here to be shown.
    /// </summary>
    static ATTACK_MODIFIER? getModifier(SPELL_VALUE_TYPE value) => value switch
    {
        SV_ATTACK_BOUND_BY_TARGET_HP => TARGET_HP_BETTER_DMG,
        SV_DEFENSE or SV_DEFENSE_BOUND_BY_TARGET_LOST_HP or SV_ATTACK_AND_DEFENSE => SCALE_BY_DEFENSE,
        SV_ATTACK_AND_TARGET_MAX_HP => SCALE_BY_TARGET_MAXHP,
        SV_ATTACK_AND_MAX_HP or SV_CASTER_MAX_HP => SCALE_BY_MAXHP,
        SV_ATTACK_WITH_SPEED or SV_ATTACK_WITH_OVER_SPEED => SCALE_BY_SPEED,
        SV_ATTACK_BOUND_BY_TARGET_LOST_HP => TARGET_HP_WORSE_DMG,
        _ => null
    };

    /// <summary>
    /// The result is an array because one embellishment can earn two tags:
    /// SUBEMB_IGNORE_DEFENSE_BY_TARGET_LOST_HP gives both IGNORE_DEF and TARGET_HP_WORSE_DMG.
    /// Unlisted ones give an empty array, which AddRange takes without a check.
    /// </summary>
    static ATTACK_MODIFIER[] getModifiers(SPSUB_EMBELLISH embellishment) => embellishment switch
    {
        SUBEMB_INCREASE_DAMAGE_BY_TARGET_DEBUFF_COUNT => [TARGET_DEBUFF_COUNT_DMG],
        SUBEMB_EXTRA_DAMAGE_BY_CASTER_CUR_HP or SUBEMB_EXTRA_DAMAGE_BY_CASTER_DEFESE or SUBEMB_EXTRA_DAMAGE_BY_CASTER_ATTACK
            or SUBEMB_FINAL_DAMAGE_BY_CASTER_ATTACK or SUBEMB_EXTRA_DAMAGE_BY_CASTER_SPEED or SUBEMB_EXTRA_DAMAGE_BY_CASTER_MAX_HP
            or SUBEMB_FINAL_DAMAGE_BY_CASTER_SPEED or SUBEMB_FINAL_DAMAGE_BY_CASTER_HP_LOST_VALUE
            or SUBEMB_FINAL_DAMAGE_BY_TARGET_CURRENT_HP or SUBEMB_FINAL_DAMAGE_BY_CASTER_MAX_HP => [ADDITIONAL_DMG],
        SUBEMB_INCREASE_DAMAGE_VALUE_BY_SHIELD or SUBEMB_INCREASE_DAMAGE_VALUE_BY_ACCUMULATE_DAMAGE
            or SUBEMB_INCREASE_DAMAGE_VALUE_BY_CUR_HP or SUBEMB_INCREASE_DAMAGE_VALUE_BY_ACCUMULATE_HEAL
            or SUBEMB_INCREASE_DAMAGE_VALUE_BY_TARGET_DESTORY_HP => [INCREASE_DMG_VALUE],
        SUBEMB_INCREASE_CRIT or SUBEMB_MUST_CRIT or SUBEMB_INCREASE_CRIT_BY_STACK => [INCREASE_CRIT],
        SUBEMB_CANT_MISS => [NO_GLANCING],
        SUBEMB_CANT_RESIST => [CANNOT_RESIST],
        SUBEMB_IGNORE_DEFENSE or SUBEMB_REDUCE_DEFENSE_BY_STACK or SUBEMB_REDUCE_DEFENSE_BY_CASTER_DEFENSE
            or SUBEMB_REDUCE_DEFENSE_PCT or SUBEMB_IGNORE_DEFENSE_CHANCE_BY_BUFF_COUNT or SUBEMB_IGNORE_DEFENSE_BY_TARGET_LOST_ATB
            or SUBEMB_IGNORE_DEFENSE_BY_HIT_COUNT or SUBEMB_IGNORE_DEFENSE_BY_TARGET_DOT_COUNT => [IGNORE_DEF],
        SUBEMB_IGNORE_FENCE_BUFF or SUBEMB_IGNORE_INVINCIBLE_BUFF or SUBEMB_IGNORE_IMMUNE_DEATH_BUFF => [IGNORE_BUFF],
        SUBEMB_IGNORE_IMMUNE => [IGNORE_IMMUNITY],
        SUBEMB_IGNORE_TARGET_PASSIVE_EFFECT or SUBEMB_IGNORE_ALL_ENEMY_PASSIVE_EFFECT
            or SUBEMB_IGNORE_ALL_X_SCHOOL_ENEMY_PASSIVE_EFFECT => [IGNORE_PASSIVE],
        SUBEMB_CANT_REVIVE => [PREVENT_REVIVE],
        SUBEMB_INCREASE_DAMAGE_BY_TARGET_LOST_HP => [TARGET_HP_WORSE_DMG],
        SUBEMB_IGNORE_DEFENSE_BY_TARGET_LOST_HP => [IGNORE_DEF, TARGET_HP_WORSE_DMG],
        SUBEMB_INCREASE_DAMAGE_VALUE_BY_TARGET_MAX_HP => [SCALE_BY_TARGET_MAXHP, INCREASE_DMG_VALUE],
        SUBEMB_INCREASE_DAMAGE_VALUE_BY_TARGET_LOST_HP => [TARGET_HP_WORSE_DMG, INCREASE_DMG_VALUE],
        _ => []
    };

    /// <summary>
    /// Unlike the other switches, this one lets unlisted effects through unchanged, so a new
    /// SPELL_EFFECT is shown unless an arm hides it. SE_USE_SPELL is the opposite: it is hidden
    /// except as a preemptive counter, which appears as SE_COUNTER.
    /// </summary>
    static SPELL_EFFECT getShownEffect(SkillExtraEffect extra) => extra.effect switch
    {
        SPELL_EFFECT.SE_CHANGE_BAR when extra.subEffect == (int)SPSUB_CHANGE_BAR.SUBCB_SET_ATB => SPELL_EFFECT.SE_NONE,
        SPELL_EFFECT.SE_ATTACK => SPELL_EFFECT.SE_REMOVE_HP,
        SPELL_EFFECT.SE_USE_SPELL =>
            extra.subEffect == (int)SPSUB_CAST.SUBCST_PREEMPTIVE_COUNTER ? SPELL_EFFECT.SE_COUNTER : SPELL_EFFECT.SE_NONE,
        _ => extra.effect
    };

    /// <summary>
    /// The caller, getSkillBuffs, removes repeats and BUFF_NONE, so the arms may return a parameter
    /// as it is.
    /// </summary>
    static BUFF_TYPE[] getBuffs(SkillExtraEffect extra)
    {
        // The casts don't check anything, and not every parameter is a buff: for the sequence and
        // random group cases param1 is the key of a row in DBC.buffGroups. Use first and second
        // only in arms where the sub effect makes them buffs.
        var (first, second) = ((BUFF_TYPE)extra.param1, (BUFF_TYPE)extra.param2);
        // The outer switch must come first, as it decides which enum subEffect belongs to. The
        // fallbacks differ: an unlisted sub effect gives nothing for most effects, but BUFF_SHIELD
        // for SE_APPLY_SHIELD and param1 for SE_APPLY_SPECIAL_BUFF. Replacements report what is
        // put in place, not what is taken away, hence second for a debuff turned into a specific
        // buff.
        return extra.effect switch
        {
            SPELL_EFFECT.SE_EMBELLISH => (SPSUB_EMBELLISH)extra.subEffect == SUBEMB_REPLACE_CAST_DEBUFF ? [second] : [],
            SPELL_EFFECT.SE_APPLY_BUFF => (SPSUB_APPLY_BUFF)extra.subEffect switch
            {
                SPSUB_APPLY_BUFF.SUBAB_APPLY_BUFF or SPSUB_APPLY_BUFF.SUBAB_APPLY_OR_EXTEND_BUFF
                    or SPSUB_APPLY_BUFF.SUBAB_GIVE_BUFF or SPSUB_APPLY_BUFF.SUBAB_APPLY_BUFF_BY_REMOVED_DEBUFF_COUNT => [first],
                SPSUB_APPLY_BUFF.SUBAB_APPLY_NOT_EXISTS_IN_EFFECT_BUFF_SEQUENCE => DBC.buffGroups[extra.param1].buffs,
                SPSUB_APPLY_BUFF.SUBAB_GUARD_FROM_TARGET => [BUFF_TYPE.BUFF_GUARD],
                _ => []
            },
            SPELL_EFFECT.SE_APPLY_SHIELD => (SPSUB_APPLY_SHIELD)extra.subEffect == SPSUB_APPLY_SHIELD.SUBAS_PARTIAL_SHIELD_BY_CASTER_MAXHP
                ? [BUFF_TYPE.SPBUFF_PARTIAL_SHIELD] : [BUFF_TYPE.BUFF_SHIELD],
            SPELL_EFFECT.SE_REMOVE_BUFF =>
                (SPSUB_REMOVE_BUFF)extra.subEffect == SPSUB_REMOVE_BUFF.SUBRB_REPLACE_TO_DOT ? [BUFF_TYPE.DEBUFF_DOT] : [],
            SPELL_EFFECT.SE_APPLY_DEBUFF => (SPSUB_APPLY_DEBUFF)extra.subEffect switch
            {
                SPSUB_APPLY_DEBUFF.SUBAD_APPLY_DEBUFF or SPSUB_APPLY_DEBUFF.SUBAD_APPLY_OR_EXTEND_DEBUFF
                    or SPSUB_APPLY_DEBUFF.SUBAD_APPLY_DEBUFF_CANNOT_RESIST
                    or SPSUB_APPLY_DEBUFF.SUBAD_APPLY_DEBUFF_RANDOM_DURATION => [first],
                SPSUB_APPLY_DEBUFF.SUBAD_APPLY_BOMB_BY_ATTACK or SPSUB_APPLY_DEBUFF.SUBAD_APPLY_BOMB_BY_DEFENSE =>
                    [BUFF_TYPE.DEBUFF_BOMB],
                SPSUB_APPLY_DEBUFF.SUBAD_APPLY_NOT_EXISTS_IN_EFFECT_BUFF_SEQUENCE
                    or SPSUB_APPLY_DEBUFF.SUBAD_APPLY_RANDOM_FROM_GROUP => DBC.buffGroups[extra.param1].buffs,
                _ => []
            },
            SPELL_EFFECT.SE_REMOVE_DEBUFF => (SPSUB_REMOVE_DEBUFF)extra.subEffect switch
            {
                SPSUB_REMOVE_DEBUFF.SUBRD_REPLACE_SPECIFIC_DEBUFF_TO_SPECIFIC_BUFF => [second],
                SPSUB_REMOVE_DEBUFF.SUBRD_REPLACE_DEBUFF_TO_HOT => [BUFF_TYPE.BUFF_HOT],
                _ => []
            },
            SPELL_EFFECT.SE_APPLY_SPECIAL_BUFF => (SPSUB_APPLY_SPBUFF)extra.subEffect switch
            {
                SPSUB_APPLY_SPBUFF.SUBASP_SELF_TRASFORM_TO_TARGET => [BUFF_TYPE.SPBUFF_TRANSFORM],
                SPSUB_APPLY_SPBUFF.SUBASP_TARGET_TRANSFORM_DEVOURED => [BUFF_TYPE.SPBUFF_TRANSFORM_DEVOURED],
                _ => [first]
            },
            _ => []
        };
    }
}
