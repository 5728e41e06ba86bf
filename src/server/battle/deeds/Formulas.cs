/*
 * Computes the raw amount of a skill effect: the row's value type picks which stats of caster or
 * target count, and its parameters scale them as percentages.
 */
using dbc;
using static commdef.SPELL_VALUE_TYPE;

namespace server.battle.deeds;

/// <summary>What a skill counts by.</summary>
static class Formulas
{
    const double hundred = 100;

    public static double value(SkillEffect row, Fighter caster, Fighter target)
    {
        var (first, second) = (row.valueParam1 / hundred, row.valueParam2 / hundred);
        // With attack 200, parameters 100 and 50 and a target at half HP,
        // SV_ATTACK_BOUND_BY_TARGET_HP gives 200 * (1 + 0.5 * 0.5) = 250. The double comes first,
        // so hp / maxHp loses no fraction.
        return row.valueType switch
        {
            SV_ATTACK => caster.attack * first,
            SV_DEFENSE => caster.defense * first,
            SV_TARGET_MAX_HP => target.body.whole * first,
            SV_CASTER_MAX_HP => caster.body.whole * first,
            SV_ATTACK_WITH_SPEED => caster.attack * first * caster.speed / hundred,
            SV_ATTACK_AND_TARGET_MAX_HP => caster.attack * first + target.body.whole * second,
            SV_ATTACK_AND_MAX_HP => caster.attack * first + caster.body.whole * second,
            SV_ATTACK_BOUND_BY_TARGET_HP => caster.attack * (first + second * target.hp / target.maxHp),
            SV_ATTACK_BOUND_BY_TARGET_LOST_HP => caster.attack * (first + second * (target.maxHp - target.hp) / target.maxHp),
            _ => throw new NotSupportedException($"No skill of this game counts by {row.valueType}.")
        };
    }
}
