/*
 * Narrows its owner's victims to the other camp without the effect's caster, which may leave an
 * empty list.
 */
using commdef;

namespace server.battle.effects;

sealed class Smitten() : Manner(BUFF_TYPE.SPBUFF_ATTRACT)
{
    public override IReadOnlyList<Fighter>? victims(Ground ground, Fighter owner, Effect effect) =>
        [.. ground.around(owner).Where(other => other.camp != owner.camp && other != effect.caster)];
}
