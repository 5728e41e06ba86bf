/*
 * Ends the freeze when the caster's template is of the fire school; the skill's own is not asked.
 */
using commdef;

namespace server.battle.effects;

/// <summary>Fire sets it free.</summary>
sealed class Frozen() : Manner(BUFF_TYPE.DEBUFF_FREEZE)
{
    public override void feel(Blow blow, Effect effect)
    {
        if (blow.caster.template.school == SCHOOL.SCH_FIRE) blow.ground.remove(blow.target, effect);
    }
}
