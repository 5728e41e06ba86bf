/*
 * Ends the sleep once a blow has hurt its owner.
 */
using commdef;

namespace server.battle.effects;

/// <summary>Pain wakes.</summary>
sealed class Asleep() : Manner(BUFF_TYPE.DEBUFF_SLEEP)
{
    public override void feel(Blow blow, Effect effect) => blow.ground.remove(blow.target, effect);
}
