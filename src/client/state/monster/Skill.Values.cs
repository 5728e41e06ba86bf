/*
 * Derives a skill's numbers from its template, along two separate paths. getValuesByLevel takes
 * base values from the effects and their extra effects, then applies the level fixes reached by
 * the level passed in, which need not be the skill's own; isDamage decides which extra effects can
 * supply the damage figure. damageFormula instead has describeDamage turn the attack effects into
 * text on first read, and keeps it. That cached text is the one thing written to the skill here.
 */
using commdef;
using dbc;
using static commdef.SPSUB_EMBELLISH;

namespace runtime.monster;

/// <summary>What a skill does at a level, in turns and percent.</summary>
public readonly record struct SkillValues(int cooldown, int rate, float heal, float damage, float shield, float levelShield);

/// <summary>Numbers that follow from the skill's effects.</summary>
public sealed partial class Skill
{
    /// <summary>
    /// Depends on the template and the tables but not on the level, so a change of level need not
    /// clear it.
    /// </summary>
    string? _damageFormula;

    /// <summary>
    /// DefaultIfEmpty supplies a 0 for a skill without effects, where Max alone would throw.
    /// </summary>
    public int attackCount => template.effects.Select(static effect => effect.attackCount).DefaultIfEmpty().Max();
    public string damageFormula => _damageFormula ??= describeDamage();

    public SkillValues getValuesByLevel(int level)
    {
        int cooldown = template.cooldown, rate = 0, heal = 0, damage = 0, shield = 0;
        foreach (var effect in template.effects)
        {
            // The first effect with a rate other than 0 decides; rates of later effects are
            // ignored, not added.
            if (rate == 0) rate = effect.ratePct;
            if (heal == 0 && effect.action == SPELL_ACTION.SA_HEAL) heal = effect.valueParam1;
            // Here too the first value other than 0 wins, in the order of the effects. Within one
            // effect its own heal action, read above, goes before its extra effects. Damage comes
            // from extra effects alone.
            foreach (var extra in effect.extraEffects)
                if (extra.effect == SPELL_EFFECT.SE_HEAL) heal = heal != 0 ? heal : extra.param1;
                else if (extra.effect == SPELL_EFFECT.SE_APPLY_SHIELD) shield = shield != 0 ? shield : extra.param1;
                else if (damage == 0 && isDamage(extra)) damage = extra.param1;
        }
        int healBonus = 0, damageBonus = 0, shieldBonus = 0;
        foreach (var fix in template.levelFixes)
        {
            // Stopping here relies on the fixes being sorted by rising level: a lower one after a
            // higher one would be missed.
            if (fix.level > level) break;
            // Skipped before the lookup, so the table needs no row for SLE_NONE.
            if (fix.type == SPELL_LEVELUP_EFFECT.SLE_NONE) continue;
            int param = DBC.skillLevelups[fix.type].param;
            if (fix.type == SPELL_LEVELUP_EFFECT.SLE_DECREASE_COOLDOWN) cooldown -= param;
            else if (fix.type == SPELL_LEVELUP_EFFECT.SLE_EFFECT_TRIGGER_RATE100) rate += param;
            else if (fix.type == SPELL_LEVELUP_EFFECT.SLE_SHIELD_BONUS_RATE100) shieldBonus += param;
            else if (fix.type == SPELL_LEVELUP_EFFECT.SLE_DAMAGE_BONUS_RATE100) damageBonus += param;
            else if (fix.type == SPELL_LEVELUP_EFFECT.SLE_HEAL_BONUS_RATE100) healBonus += param;
        }
        // Bonuses are summed first and applied once, so they don't compound: 200 with fixes of 10
        // and 20 percent gives 260, not 264.
        float raised = raise(shield, shieldBonus);
        return new(cooldown, rate, raise(heal, healBonus), raise(damage, damageBonus), raised, raised);

        static float raise(float value, int percent) => value + value * percent / 100;
    }

    /// <summary>
    /// The meaning of subEffect depends on the effect, so each case casts it to its own enum before
    /// comparing.
    /// </summary>
    static bool isDamage(SkillExtraEffect extra) => extra.effect switch
    {
        SPELL_EFFECT.SE_ATTACK or SPELL_EFFECT.SE_REMOVE_HP => true,
        SPELL_EFFECT.SE_APPLY_DEBUFF =>
            (SPSUB_APPLY_DEBUFF)extra.subEffect is SPSUB_APPLY_DEBUFF.SUBAD_APPLY_BOMB_BY_ATTACK or SPSUB_APPLY_DEBUFF.SUBAD_APPLY_BOMB_BY_DEFENSE,
        SPELL_EFFECT.SE_EMBELLISH => (SPSUB_EMBELLISH)extra.subEffect is
            SUBEMB_EXTRA_DAMAGE_BY_CASTER_CUR_HP or SUBEMB_EXTRA_DAMAGE_BY_CASTER_DEFESE or SUBEMB_EXTRA_DAMAGE_BY_CASTER_ATTACK
            or SUBEMB_EXTRA_DAMAGE_BY_CASTER_SPEED or SUBEMB_EXTRA_DAMAGE_BY_CASTER_MAX_HP
            or SUBEMB_INCREASE_DAMAGE_VALUE_BY_SHIELD or SUBEMB_INCREASE_DAMAGE_VALUE_BY_ACCUMULATE_DAMAGE
            or SUBEMB_INCREASE_DAMAGE_VALUE_BY_CUR_HP or SUBEMB_INCREASE_DAMAGE_VALUE_BY_TARGET_MAX_HP
            or SUBEMB_FINAL_DAMAGE_BY_CASTER_ATTACK or SUBEMB_FINAL_DAMAGE_BY_CASTER_SPEED or SUBEMB_FINAL_DAMAGE_BY_CASTER_HP_LOST_VALUE
            or SUBEMB_FINAL_DAMAGE_BY_TARGET_CURRENT_HP or SUBEMB_FINAL_DAMAGE_BY_CASTER_MAX_HP,
        _ => false
    };

    /// <summary>The formulas of its first three attacks. Attacks alike in a row count as one that hits more often.</summary>
    string describeDamage()
    {
        List<string> entries = [];
        SkillEffect? previous = null;
        int hits = 0;
        // The limit counts attacks before alike ones are joined, so three alike use it up and a
        // different fourth is not shown.
        foreach (var attack in template.effects.Where(static effect => effect.action == SPELL_ACTION.SA_ATTACK).Take(3))
        {
            if (previous != null && (attack.valueType, attack.valueParam1, attack.valueParam2) == (previous.valueType, previous.valueParam1, previous.valueParam2))
            {
                entries.RemoveAt(entries.Count - 1);
                hits -= previous.attackCount;
            }
            var row = DBC.skillFormulas[attack.valueType];
            // These two kinds hold their second parameter in hundredths: 150 is shown as 1.5.
            bool isFraction = attack.valueType is SPELL_VALUE_TYPE.SV_ATTACK_WITH_SPEED or SPELL_VALUE_TYPE.SV_DEFENSE_WITH_SPEED;
            string entry = strutil.param(row.formula, attack.valueParam1, isFraction ? attack.valueParam2 / 100f : attack.valueParam2);
            // attackCount is read as a running total, so the hits already listed are taken off: a
            // first attack with 2 and a different second one with 3 give 2 hits and 1.
            int times = attack.attackCount - hits;
            // A single hit gets no multiplier. A mixed formula needs the brackets so that the
            // multiplier covers all of it.
            entries.Add(times < 2 ? entry : $"{(row.isMixDamage ? $"({entry})" : entry)}{strutil.x}{times}");
            (previous, hits) = (attack, attack.attackCount);
        }
        return entries.Count == 0 ? "" : strutil.param(DBC.text.skill_formula_damage, string.Join(" , ", entries));
    }
}
