/*
 * Lets its owner dodge by chance, rolled only while the blow has no escape yet.
 */
using commdef;

namespace server.battle.effects;

sealed class Nimble() : Manner(BUFF_TYPE.SPBUFF_DODGE)
{
    public override void meet(Blow blow, Effect effect)
    {
        if (blow.escape == null && blow.ground.chance(effect.row.value1)) blow.dodge();
    }
}
