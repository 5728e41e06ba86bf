/*
 * Costs its owner value1 percent of body.whole, rounded down, after a skill it has used.
 */
using commdef;

namespace server.battle.effects;

/// <summary>Whatever it does hurts itself.</summary>
sealed class Frostbitten() : Manner(BUFF_TYPE.DEBUFF_FROSTBITE)
{
    public override void act(Ground ground, Fighter owner, Effect effect, Move used)
    {
        int points = owner.body.whole * effect.row.value1 / 100;
        ground.hurt(owner, points, MarkKind.frostbitten);
        // Only after the hurt is it known whether the owner gave up.
        if (!owner.alive) ground.say(owner, MarkKind.givesUp);
        ground.checkFall(owner, effect.caster);
    }
}
