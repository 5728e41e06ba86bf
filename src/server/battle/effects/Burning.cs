/*
 * Hurts its owner by value1 percent of body.whole, rounded down, whenever its turn begins.
 */
using commdef;

namespace server.battle.effects;

sealed class Burning() : Manner(BUFF_TYPE.DEBUFF_DOT)
{
    public override void begin(Ground ground, Fighter owner, Effect effect)
    {
        int points = owner.body.whole * effect.row.value1 / 100;
        // Without a caster the mark is worn and the number 0.
        ground.hurt(owner, points, effect.caster == null ? MarkKind.worn : MarkKind.burnt, effect.caster, effect.caster?.id ?? 0);
        ground.checkFall(owner, effect.caster);
    }
}
