/*
 * Keeps its owner away from its coming to its end; meanwhile he cannot take blows as a guard in
 * Guarded.
 */
using commdef;

namespace server.battle.effects;

sealed class Swallowed() : Manner(BUFF_TYPE.SPBUFF_TRANSFORM_DEVOURED)
{
    public override void come(Ground ground, Fighter owner, Effect effect)
    {
        owner.isAway = true;
        ground.see(owner);
    }

    public override void end(Ground ground, Fighter owner, Effect effect) => owner.isAway = false;
}
