/*
 * Gives back value1 of a blow that has hurt its owner.
 */
using commdef;

namespace server.battle.effects;

sealed class Mirror() : Manner(BUFF_TYPE.BUFF_REFLECTION)
{
    public override void feel(Blow blow, Effect effect) => blow.giveBack(effect.row.value1);
}
